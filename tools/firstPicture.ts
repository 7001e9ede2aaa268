import { execFile } from 'node:child_process'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { build, type Plugin, type Rolldown } from 'vite'
import { symbolOf } from './iconSprite.ts'

const FOLDER = 'node_modules/.cache/first'

/** Builds the first screens for Node and has them drawn there, in a process that may pretend to be a browser. */
async function drawFirst(): Promise<Record<string, string>> {
  await build({
    logLevel: 'error',
    publicDir: false,
    build: { ssr: 'tools/first/draw.ts', outDir: FOLDER, rolldownOptions: { output: { codeSplitting: false } } },
    ssr: { noExternal: ['vant'] },
  })
  const { stdout } = await promisify(execFile)(process.execPath, [join(FOLDER, 'draw.js')])
  return JSON.parse(stdout)
}

/** The files that a screen needs besides the start. They are fetched together with it, and read while it runs. */
const OWN: Record<string, string[]> = { guide: ['Guide'], home: ['later'] }

function ownFiles(bundle: Rolldown.OutputBundle, roots: string[] = []) {
  const found = new Set<Rolldown.OutputChunk>()
  const take = (part: Rolldown.OutputBundle[string]) => {
    if (part.type !== 'chunk' || found.has(part)) return
    found.add(part)
    part.imports.forEach(file => take(bundle[file]))
  }
  for (const part of Object.values(bundle)) if (roots.includes(part.name!)) take(part)
  const chunks = [...found].filter(({ name }) => !['start', 'rolldown-runtime'].includes(name))
  return {
    scripts: chunks.map(({ fileName }) => fileName),
    styles: chunks.flatMap(({ viteMetadata }) => [...viteMetadata!.importedCss]),
  }
}

/**
 * Puts pictures of the guide, the sign-in page and the home tab's frame into `index.html`, with all styles and icons that
 * they need, so that something can be read before any script has come.
 */
export function firstPicture(): Plugin {
  let pictures: ReturnType<typeof drawFirst>
  let startStyles: string[]
  return {
    name: 'first-picture',
    apply: (_, { command, isSsrBuild }) => command === 'build' && !isSsrBuild,
    buildStart() {
      pictures = drawFirst()
      pictures.catch(() => {}) // told when the page is written
    },
    generateBundle: {
      order: 'pre',
      handler(_, bundle) {
        // In the page itself: no screen is to fetch them again.
        const start = Object.values(bundle).find(({ type, name }) => type === 'chunk' && name === 'start')
        const sheets = (start as Rolldown.OutputChunk).viteMetadata!.importedCss
        startStyles = [...sheets].map(file => sourceOf(bundle, file))
        for (const file of sheets) delete bundle[file]
        sheets.clear()
      },
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html, { bundle }) {
        const drawn = await pictures
        const icons = new Set(
          [
            ...Object.values(drawn)
              .join()
              .matchAll(/#icon-([\w-]+)/g),
          ].map(([, id]) => id),
        )
        const templates = Object.entries(drawn).map(([name, picture]) => {
          const { scripts, styles } = ownFiles(bundle!, OWN[name])
          const links = [
            ...scripts.map(file => `<link rel="modulepreload" crossorigin href="/${file}">`),
            ...styles.map(file => `<link rel="stylesheet" crossorigin href="/${file}">`),
          ]
          // The guide's picture is nothing without its own styles, which are few.
          if (name === 'guide') links.push(`<style>${styles.map(file => sourceOf(bundle!, file)).join('')}</style>`)
          return `<template id="first-${name}">${links.join('')}${picture}</template>`
        })
        const sprite = `<div hidden><svg>${[...icons].map(symbolOf).join('')}</svg></div>`
        return html
          .replace(/^ +\/\/ .*\n/gm, '') // the page's comments, which everybody would load
          .replace('</head>', () => `<style>${startStyles.join('')}</style></head>`)
          .replace('<!-- the first pictures -->', () => sprite + templates.join(''))
      },
    },
  }
}

function sourceOf(bundle: Rolldown.OutputBundle, file: string) {
  const part = bundle[file]
  return String(part.type === 'asset' ? part.source : part.code)
}
