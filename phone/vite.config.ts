import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'

const here = (path: string) => new URL(path, import.meta.url).pathname

export default defineConfig({
  root: here('.'),
  base: '/phone/',
  publicDir: false,
  resolve: { alias: { '@': here('../src') } },
  plugins: [vue()],
  build: {
    outDir: '../dist-phone',
    emptyOutDir: true,
    rolldownOptions: {
      input: { index: here('index.html'), bridge: here('bridge.ts'), map: here('map.ts') },
      output: {
        entryFileNames: '[name].js',
        // The map is loaded as a plain script, whose names would otherwise be the whole page's.
        postBanner: chunk => (chunk.name === 'map' ? '(() => {' : ''),
        postFooter: chunk => (chunk.name === 'map' ? '})()' : ''),
      },
    },
  },
})
