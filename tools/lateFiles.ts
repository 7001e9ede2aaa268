import { resolve } from 'node:path'
import type { Plugin } from 'vite'

/** Has all that is imported late fetched by `src/core/lateFiles.ts`, which takes the place of the bundler's own helper. */
export const lateFiles = (): Plugin => ({
  name: 'late-files',
  enforce: 'pre',
  resolveId: id => (id === '\0vite/preload-helper.js' ? resolve('src/core/lateFiles.ts') : undefined),
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        // Those of the start are there already.
        resolveDependencies: (file, files) =>
          [...new Set([file, ...files])].filter(name => !/(start|rolldown-runtime)-/.test(name)),
      },
    },
  }),
})
