import { Window } from 'happy-dom'

/* A browser that has never seen the app and whose service never answers, for whoever is imported after this. */

const window = new Window({ url: 'http://localhost/' })
Object.assign(window, { shell: { http: { send: () => new Promise(() => {}) } } })
const names = ['document', 'location', 'history', 'localStorage', 'sessionStorage', 'navigator', 'addEventListener']
for (const name of ['window', ...names])
  Object.defineProperty(globalThis, name, { value: name === 'window' ? window : window[name as 'document'] })
