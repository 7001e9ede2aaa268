import type { Plugin } from 'vite'

/** Somebody waits for it, and will not call most of what it holds. */
const AWAITED = 'later'

/**
 * Has the browser compile the start in one go, and screens while they are fetched ahead, not under the first tap on them.
 * Packages stay as they are, for most of what they hold is never called. The hint counts only as the first line of a file.
 */
export const compileHint = (): Plugin => ({
  name: 'compile-hint',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const part of Object.values(bundle))
        if (part.type === 'chunk' && part.name !== AWAITED && part.moduleIds.some(id => id.endsWith('.vue')))
          part.code = `//# allFunctionsCalledOnLoad\n${part.code}`
    },
  },
})
