/*
 * Fills an empty review table with 27 reviews for each shop whose status is normal, going round
 * the texts in `WORDS`. Shops and members are read while it runs, so their rows must be in place
 * by then.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { shops } from '../account/people'
import { add, daysAgo, ofTenant, seed } from '../core/data'
import { draw, store } from '../files'
import { members } from '../members/members'
import { reviews, showingShops } from './reviews'

const WORDS: [score: number, description: string, picture?: string, reply?: string][] = [
  [5, '送得很快，汤还是滚烫的，包装也仔细，下次还点。', '牛肉面', '谢谢喜欢，期待您再来！'],
  [1, '等了一个半小时，面都坨了，打电话也没人接。'],
  [4.5, '味道一直很稳定，就是柠檬茶有点甜。', '柠檬茶'],
  [3, '还行吧，分量比以前少。'],
  [5, '', '套餐'],
  [2, '点的不要香菜，结果满满一层香菜，希望以后能看一下备注。', '', '非常抱歉，已经提醒后厨，下次给您补一份小菜。'],
  [4, '带父母来吃，老人很喜欢，服务员还主动换了靠窗的位置。'],
  [5, '团建点了二十份，每一份都写好了名字，太贴心了！！！强烈推荐双人下午茶套餐，甜品和茶都不错。', '下午茶'],
]

seed(reviews, () => {
  // Stored once ahead of the loop, so that the reviews of all shops share one film.
  const film = store('video/webm', readFileSync(join(import.meta.dirname, '../videocoupons/film.webm')))
  for (const { id: shopId, tenantId } of shops.filter(({ status }) => status === 'normal')) {
    const guests = members.filter(ofTenant(tenantId))
    for (let at = 0; at < 27; at++) {
      const [score, description, picture, merchantReply] = WORDS[at % WORDS.length]
      // Steps of 7 mix the guests: of ten, the first four reviews take numbers 0, 7, 4 and 1.
      // Without members the index is NaN and the fallback name is used.
      const guest = guests[(at * 7) % guests.length]
      // For `at` 8 the first text returns, with three pictures, a video and a date 13.7 days back.
      // The last review is 44.3 days old, beyond the 30 days of the shortest filter.
      add(reviews, {
        tenantId,
        shopId,
        avatar: guest?.avatar,
        nickName: guest?.memberName || '微信用户',
        regularCustomer: at % 3 ? 0 : 1,
        score,
        description,
        detailImages: picture
          ? [picture, '小票', '环境']
              .slice(0, 1 + (at % 3))
              .map(word => draw(word))
              .join()
          : '',
        detailVideo: at % 8 === 0 ? `${film},${film}` : '',
        createdDate: daysAgo(at * 1.7 + 0.1),
        merchantReply,
        merchantSetVisible: score > 1,
        commentTop: at === 7,
      })
    }
    if (guests.length % 2) showingShops.push(shopId)
  }
})
