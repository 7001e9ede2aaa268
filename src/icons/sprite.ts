import symbols from 'virtual:icons'

// From here on every icon id can be drawn; icons that were drawn before appear now.
const sprite = document.createElement('div')
sprite.hidden = true
sprite.innerHTML = `<svg>${symbols}</svg>`
document.body.prepend(sprite)
