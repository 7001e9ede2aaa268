import type { Page } from '@playwright/test'
import { go, openApp, OWNER, signIn, test } from './app'

/*
 * Taps whatever is there, quickly and without sense, on a slow, failing or vanishing network. The console must stay
 * clean, as in every journey. By hand, after work on what all screens share: `MONKEYS=100 npx playwright test monkey`.
 */

const STEPS = 150
const CONTROLS =
  'button, a, input, article, [role=button], [role=checkbox], .van-cell, .van-picker-column, .van-overlay'
const TYPED = ['小美', '13812345678', '0', '-1.5', '!@#', '长'.repeat(60)]
const FAILING = ['', '/api/', '/api/query', '/api/update']
const PEOPLE = [
  OWNER,
  { ...OWNER, username: '13800138003' },
  { ...OWNER, username: 'canyin', tenantName: '岚络餐饮体验店' },
]

/** Always the same numbers below `n` for the same seed. */
function dice(seed: number) {
  let state = seed
  return (n: number) => {
    state = (state * 48271) % 2147483647
    return state % n
  }
}

/** The middle of one of the controls that a finger could touch now. */
const target = (page: Page, choice: number) =>
  page.evaluate(
    ([controls, choice]) => {
      const spots = [...document.querySelectorAll(controls)].flatMap(control => {
        const { x, y, width, height } = control.getBoundingClientRect()
        const spot = { x: x + width / 2, y: y + height / 2, typing: control.matches('input:not([readonly])') }
        return width && control.contains(document.elementFromPoint(spot.x, spot.y)) ? spot : []
      })
      return spots[choice % spots.length]
    },
    [CONTROLS, choice] as const,
  )

for (let seed = 1; seed <= Number(process.env.MONKEYS ?? 0); seed++) {
  test.describe(() => {
    test.use({ expectedErrors: /Failed to (load resource|fetch dynamically imported module)|Unable to preload CSS/ })

    test(`monkey ${seed}`, async ({ page, context, request, service }) => {
      test.setTimeout(180_000)
      const roll = dice(seed)
      const person = PEOPLE[seed % PEOPLE.length]
      // The question whether to call would wait for an answer outside the page.
      await page.addInitScript(() =>
        addEventListener('click', e => (e.target as Element).closest('[href^=tel]') && e.preventDefault(), true),
      )
      await openApp(page, seed % 2 ? '/' : '/phone.html')
      await signIn(page, person)

      for (let step = 0; step < STEPS; step++) {
        const act = roll(50)
        if (act < 6) await page.goBack({ timeout: 1000 }).catch(() => {})
        else if (act === 6) await go(page, '/my')
        else if (act === 7) await service.mode({ delay: roll(500), fail: FAILING[roll(FAILING.length)] })
        else if (act === 8) {
          await context.setOffline(true)
          await page.waitForTimeout(roll(1500))
          await context.setOffline(false)
        } else {
          const spot = await target(page, roll(1000)).catch(() => undefined) // the page may just be loading again
          if (spot) {
            await page.touchscreen.tap(spot.x, spot.y)
            if (act < 15) await page.touchscreen.tap(spot.x, spot.y)
            if (spot.typing) await page.keyboard.type(TYPED[roll(TYPED.length)])
          }
        }
        if (/#\/(login|guide)$/.test(page.url())) {
          await service.mode({ delay: 0, fail: '' })
          await request.post('/standin/reset') // the account may be gone
          await page.goto('about:blank')
          await page.goto('/#/login')
          await signIn(page, person)
        }
        await page.waitForTimeout(roll(250))
      }
    })
  })
}
