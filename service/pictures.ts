import { createHash } from 'node:crypto'

/** Pictures that are drawn when they are asked for: the demonstration data needs hundreds. */
export const arts = { word, code, poster, face, sign }

export interface Drawing {
  art: keyof typeof arts
  text: string
}

const svg = (parts: string, height = 100) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="${height * 6}" viewBox="0 0 100 ${height}">${parts}</svg>`

/** Somebody's own words may hold signs that mean something in a drawing. */
const plain = (text: string) => text.replace(/[<&]/g, sign => `&#${sign.charCodeAt(0)};`)

const bytes = (text: string) => createHash('sha512').update(text).digest()

/** A word on a coloured ground. */
function word(text: string) {
  const [first, second, third] = bytes(text)
  const hue = (first * 360) / 256
  const size = Math.min(44, 84 / text.length)
  return svg(
    `<rect width="100" height="100" fill="hsl(${hue} 42% 58%)"/>` +
      `<circle cx="${second / 2.56}" cy="12" r="38" fill="hsl(${hue + 24} 52% 68%)" opacity=".6"/>` +
      `<circle cx="${third / 2.56}" cy="96" r="30" fill="hsl(${hue - 24} 46% 46%)" opacity=".5"/>` +
      `<text x="50" y="50" font-size="${size}" font-family="sans-serif" font-weight="600" fill="#fff" ` +
      `text-anchor="middle" dominant-baseline="central">${plain(text)}</text>`,
  )
}

function code(text: string) {
  return svg(`<rect width="100" height="100" fill="#fff"/>${mark(text)}`)
}

/** A bag of coupons with the code by which it is received. */
function poster(text: string) {
  return svg(
    `<rect width="100" height="150" fill="#1a73e8"/><circle cx="88" cy="10" r="34" fill="#fff" opacity=".12"/>` +
      `<text x="50" y="22" font-size="${Math.min(10, 84 / text.length)}" font-family="sans-serif" font-weight="600" ` +
      `fill="#fff" text-anchor="middle">${plain(text)}</text><rect x="10" y="38" width="80" height="98" rx="6" fill="#fff"/>` +
      `<g transform="translate(14 40) scale(.72)">${mark(text)}</g>` +
      `<text x="50" y="126" font-size="5" font-family="sans-serif" text-anchor="middle">微信扫码领取</text>`,
    150,
  )
}

/** Looks like a mini-program code; no scanner reads it. */
function mark(text: string) {
  const dots = [...bytes(text)].flatMap((byte, ray) =>
    [24, 28, 32, 36, 40, 44]
      .filter((_, bit) => byte & (1 << bit))
      .map(radius => `<circle cx="${radius}" r="1.3" transform="rotate(${(ray * 360) / 64})"/>`),
  )
  const eyes = [225, 315, 135].map(
    angle =>
      `<g transform="rotate(${angle}) translate(40)"><circle r="8" fill="#fff"/>` +
      `<circle r="5" fill="none" stroke="#000" stroke-width="2"/><circle r="2"/></g>`,
  )
  return `<g transform="translate(50 50)">${dots.join('')}${eyes.join('')}<circle r="16" fill="#07c160"/></g>`
}

/** The ground of a card, as wide as a bank card. The text is its hue in degrees. */
function face(hue: string) {
  const tone = (shift: number, light: number) => `hsl(${Number(hue) + shift} 48% ${light}%)`
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="686" height="320" viewBox="0 0 343 160" preserveAspectRatio="xMidYMid slice">' +
    `<linearGradient id="a" x2="1" y2=".4"><stop stop-color="${tone(0, 24)}"/>` +
    `<stop offset="1" stop-color="${tone(18, 42)}"/></linearGradient><rect width="343" height="160" fill="url(#a)"/>` +
    `<path d="M150 160 235 62l38 40 30-34 70 92z" fill="${tone(24, 52)}" opacity=".35"/>` +
    `<circle cx="290" cy="6" r="58" fill="${tone(30, 60)}" opacity=".25"/></svg>`
  )
}

/** A few strokes on a light ground, small. The text is their hue in degrees and their path. */
function sign(text: string) {
  const [hue, ...path] = text.split(' ')
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48">' +
    `<rect width="48" height="48" rx="12" fill="hsl(${hue} 75% 93%)"/><path d="${path.join(' ')}" fill="none" ` +
    `stroke="hsl(${hue} 65% 34%)" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/></svg>`
  )
}
