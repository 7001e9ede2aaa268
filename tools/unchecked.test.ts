// @vitest-environment node
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { expect, it } from 'vitest'
import { routes } from '../src/core/router/routes'

/* What stands in texts, where no type checks it. */

const read = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(name => ending.test(name) && !name.endsWith('.test.ts'))
    .map(name => ({ name, text: readFileSync(`${folder}/${name}`, 'utf8') }))
/**
 * Gives the first group of each match. The pattern needs its g flag, without which matchAll
 * throws.
 */
const all = (text: string, pattern: RegExp) => Array.from(text.matchAll(pattern), ([, found]) => found)

const app = read('src', /\.(vue|ts|css)$/)
const source = app.map(({ text }) => text).join('\n')
const styles = [...app, ...read('public/themes', /\.css$/)].map(({ name, text }) =>
  name.endsWith('.css') ? text : all(text, /<style>([^]*?)<\/style>/g).join('\n'),
)
const css = [readFileSync('index.html', 'utf8'), ...styles].join('\n')

it('the stand-in answers whatever a store asks', () => {
  /** Declared by a store, but no screen asks them. */
  const unasked = ['/sysapi/changeShopBookIndustryOpenState', '/api/queryShopAndClerkList', '/api/scanCodeRequestAuth']
  // The path ends before a question mark, so '/api/list?page=1' gives /api/list.
  const paths = (text: string) => all(text, /['`](\/(?:api|sysapi)\/[^'`?]*)/g)
  const answered = read('service', /\.ts$/).flatMap(({ text }) => paths(text))
  // A placeholder stands for one word: `/api/shops/${id}` becomes ^/api/shops/\w+$. A path that
  // ends in a slash takes whatever follows.
  const patterns = answered.map(
    path => new RegExp(`^${path.replace(/\$\{.*?\}/g, '\\w+')}${path.endsWith('/') ? '.*' : '$'}`),
  )
  const asked = app.flatMap(({ name, text }) => (name.startsWith('store') ? paths(text) : []))
  // A path with a placeholder is compared only up to it: for `/api/shops/${id}` it is enough that
  // an answered path starts with /api/shops/.
  const isAnswered = (path: string) => {
    const [start, ...ids] = path.split('${')
    return ids.length ? answered.some(one => one.startsWith(start)) : patterns.some(pattern => pattern.test(path))
  }
  // The lists must be equal, so this also fails once a path in `unasked` gets its answer or leaves
  // its store.
  expect(asked.filter(path => !isAnswered(path))).toEqual(unasked)
})

it('every class of a template has its style', () => {
  /** Found by scripts, or by whoever embeds the app. */
  const hooks = ['class-panes__group', 'native', 'on-back', 'scrollbox__pulldown__before']
  const known = new Set([...all(css, /\.([a-z][\w-]*)/gi), ...hooks])
  const used = app.flatMap(({ name, text }) => {
    if (!name.endsWith('.vue')) return []
    // Without a template indexOf gives -1, which leaves the last character alone and so no
    // classes.
    const template = text.slice(text.indexOf('\n<template>'))
    // Reads the keys of bound objects: { 'is-on': open, wide: full } gives is-on and wide. Names
    // in arrays or conditions go unseen.
    const bound = all(template, /:[a-z-]*class="([^"]*)"/g).flatMap(value => all(value, /[{,]\s*'?([\w-]+)'?:/g))
    return [...all(template, /\s(?:[a-z]+-)*class="([^"]*)"/g).flatMap(names => names.split(/\s+/)), ...bound]
  })
  expect(used.filter(name => !name.startsWith('van-') && !known.has(name))).toEqual([])
})

it('every button and every switch has a name for those who do not see it', () => {
  const controls = /<(button|Van(?:Checkbox|Radio|Switch))\b(?:"[^"]*"|[^">])*>(?:(?<=\/>)|[^]*?<\/\1>)/g
  /** Tags say nothing; a component other than an icon may. */
  const silent = /<(?!slot|(?!SvgIcon|Van)[A-Z])(?:"[^"]*"|[^">])*>/g
  // Without a label or a filled alt, something must remain once the silent tags are gone: a button
  // with only an SvgIcon leaves nothing, one with a slot passes.
  const isNamed = (control: string) => /aria-label=|alt="[^"]/.test(control) || control.replace(silent, '').trim()
  const found = app.flatMap(({ text }) => Array.from(text.matchAll(controls), ([control]) => control))
  expect(found.filter(control => !isNamed(control))).toEqual([])
})

it('every token has its value', () => {
  // A value may also be set by a script, as a key such as '--gap': size.
  const known = new Set(all(`${css}${source}`, /(--[\w-]+)['"]?\s*:/g))
  const used = all(source, /var\((--[\w-]+)/g)
  expect(used.filter(token => !token.startsWith('--van-') && !known.has(token))).toEqual([])
})

it('every screen has its route, and every route its screen', () => {
  const screens = app.flatMap(({ name }) => (/^pages\/.*\.vue$/.test(name) ? basename(name, '.vue') : []))
  // Sorted lists keep duplicates, so two routes to one screen fail as well. UnknownAddress is the
  // one page expected outside the list of routes.
  expect(screens.sort()).toEqual([...routes.map(([, name]) => name), 'UnknownAddress'].sort())
})

it('the stand-in sows all of its demonstration data', () => {
  const sown = readFileSync('service/server.ts', 'utf8')
  const seeds = read('service', /\.seed\.ts$/).map(({ name }) => name.replace('.ts', ''))
  expect(seeds.filter(name => !sown.includes(`import './${name}'`))).toEqual([])
})

it('the map of the house leads to what is there', () => {
  const map = readFileSync('CONTRIBUTING.md', 'utf8')
  // Targets with a colon, such as web addresses, are not matched.
  const links = all(map, /\]\(([^:)]+)\)/g)
  const places = all(map, /`((?:src|service|core|components|store)\/[\w/.]+)`/g)
  // A place may leave out src/ and .ts: core/router/routes is found as src/core/router/routes.ts.
  const isThere = (place: string) =>
    [place, `${place}.ts`, `src/${place}`, `src/${place}.ts`].some(path => existsSync(path))
  expect([...links, ...places].filter(place => !isThere(place))).toEqual([])
})
