import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { publicKey } from './service/keys.ts'
import { compileHint } from './tools/compileHint.ts'
import { fieldNames } from './tools/fieldNames.ts'
import { firstPicture } from './tools/firstPicture.ts'
import { iconSprite } from './tools/iconSprite.ts'
import { kitMends } from './tools/kitMends.ts'
import { kitControl, kitStyles } from './tools/kitStyles.ts'
import { lateFiles } from './tools/lateFiles.ts'
import { startPage } from './tools/startPage.ts'
import { groups, startSize } from './tools/startSize.ts'

// Without a key of its own, a build is one for the stand-in service.
process.env.PUBKEY ||= publicKey()

export default defineConfig({
  resolve: { alias: { '@': new URL('./src', import.meta.url).pathname } },
  envPrefix: [
    'BUILD_MODE',
    'BACKSTAGE_PATH',
    'MAP_',
    'PICTURE_STORE',
    'MINI_PROGRAM_',
    'NOT_404',
    'PUBKEY',
    'ERROR_',
    'ANALYTICS_',
    'MAKER_',
    'DOWNLOAD_PAGE',
    'ANDROID_PACKAGE',
    'PASSWORD_HINT',
  ],
  plugins: [
    vue(),
    // Templates name the kit's controls and those of our own that lie at the top of `components/` without an import.
    Components({ dirs: [], globs: ['src/components/*.vue'], resolvers: [kitControl], dts: false }),
    iconSprite(),
    kitMends(),
    kitStyles(),
    fieldNames(),
    startPage(),
    firstPicture(),
    startSize(),
    lateFiles(),
    compileHint(),
  ],
  define: { __VUE_OPTIONS_API__: 'false' },
  // Without these, `npm run dev` reloads the page whenever a screen is the first to use a package or a control of the kit.
  optimizeDeps: {
    entries: ['index.html', 'phone/index.html', 'src/**/*.vue'],
    include: ['vant/es/*/index.mjs', 'vant/es/*/style/index.mjs'],
  },
  build: {
    target: ['chrome87', 'safari14'],
    reportCompressedSize: false,
    chunkSizeWarningLimit: 700, // the charts are one file, which comes when the first is drawn
    rolldownOptions: { output: { codeSplitting: { groups } } },
  },
  test: {
    environment: 'happy-dom',
    include: ['{src,service,phone,tools}/**/*.test.ts'],
    setupFiles: ['tests/setup.ts'],
    // The machine may be busy.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    server: { deps: { inline: ['vant'] } }, // its styles are imported by its scripts
  },
})
