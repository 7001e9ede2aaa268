/*
 * Adds up the response bodies of documents, scripts, style sheets and images that finish before
 * the sign-in heading appears, and holds the sum against `LIMIT`. The paused clock keeps out
 * whatever waits for a timer.
 */
import { LIMIT } from '../../tools/startSize'
import { expect, test } from './app'

test(`a new browser loads at most ${LIMIT} KB until the sign-in page is drawn`, async ({ page }) => {
  const sizes: Promise<number>[] = []
  page.on('requestfinished', request => {
    if (['document', 'script', 'stylesheet', 'image'].includes(request.resourceType()))
      sizes.push(request.sizes().then(({ responseBodySize }) => responseBodySize))
  })
  await page.clock.install({ time: 0 })
  await page.clock.pauseAt(60_000) // what is fetched ahead waits for its time
  await page.goto('/#/login')
  await page.getByRole('heading', { name: '欢迎登录岚络会员' }).waitFor()
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
  expect(total / 1024).toBeLessThan(LIMIT)
})
