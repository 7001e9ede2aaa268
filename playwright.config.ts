import { existsSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { resolve } from 'node:path'
import { defineConfig } from '@playwright/test'

const old = resolve('node_modules/.cache/old-chromium')

/** Journeys through the built app in a real browser, against the stand-in service. */
export default defineConfig({
  testDir: 'tests/journeys',
  outputDir: 'test-results/journeys',
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  // Patient, since the machine may be busy: only a failure waits as long.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  retries: 1,
  fullyParallel: true,
  workers: Math.ceil(availableParallelism() / 2), // by the cores that this process may use, not by those there are
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    trace: 'retain-on-failure',
    // On a busy machine a press can start on a sheet that is still sliding and end beside what it was meant for.
    contextOptions: { reducedMotion: 'reduce' },
  },
  projects: [
    { name: 'new', use: { launchOptions: { executablePath: process.env.CHROMIUM || undefined } } },
    {
      name: 'old',
      grep: existsSync(old) ? /@old/ : /^$/,
      // With the flags for a browser of today it hangs.
      use: {
        launchOptions: {
          executablePath: old,
          ignoreDefaultArgs: true,
          args: ['--headless', '--no-sandbox', '--disable-gpu', '--remote-debugging-pipe', '--no-startup-window'],
        },
      },
    },
  ],
})
