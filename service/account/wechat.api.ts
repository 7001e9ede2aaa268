/*
 * Keeps one WeChat membership card per enterprise and imitates its review. Creating or changing a
 * card notes the time, and the status is worked out from that time when asked, so no timer or
 * stored state is involved. Both code routes draw the same picture for an enterprise.
 */
import type { WxCardInfo } from '@/store/wechat/types'
import { get, post } from '../api'
import { newId, ofTenant, table } from '../core/data'
import { filled, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { draw } from '../files'
import type { Session } from './people'

/**
 * In milliseconds, like the Date.now() values it is added to.
 */
const REVIEW = 8_000
const UNDER_REVIEW = 1
const APPROVED = 3

/** An enterprise's WeChat membership card, and when WeChat was last given it to review. */
const cards = table<{ tenantId: string; sentDate: number; cardInfo: WxCardInfo }>('wxCards')

const cardFields = {
  brandName: filled,
  title: filled,
  logoUrl: text,
  logoOssUrl: text,
  bgUrl: text,
  bgOssUrl: text,
  notice: text,
  description: text,
  servicePhone: text,
  prerogative: text,
}

const cardOf = ({ tenant }: Session) => cards.find(ofTenant(tenant.id))

get('/api/tenant/cardInfo', {}, (_, session) => ({ cardInfo: cardOf(session)?.cardInfo }))

post('/api/tenant/createWechatCard', { right: '4900', fields: cardFields }, (form, session) => {
  // A second card is answered with a message and no cardId, and the existing card stays as it is.
  if (cardOf(session)) return { message: '企业已有微信会员卡' }
  const tenantId = session.tenant.id
  // tenantId and cardId follow the form, so no form value can replace them.
  const cardInfo = { ...form, tenantId, cardId: newId() }
  cards.push({ tenantId, sentDate: Date.now(), cardInfo })
  return { cardId: cardInfo.cardId }
})
post('/api/tenant/modifyWechatCardInfo', { right: '4900', fields: cardFields }, (form, session) => {
  const card = cardOf(session) ?? refuse('企业还没有微信会员卡')
  // cardFields has neither tenantId nor cardId, so the card keeps its identity.
  Object.assign(card.cardInfo, form)
  // Each change starts the review again.
  card.sentDate = Date.now()
  return { cardId: card.cardInfo.cardId }
})
get('/api/tenant/wxcardInfo', { fields: { cardId: filled } }, ({ cardId }) => {
  const card = cards.find(({ cardInfo }) => cardInfo.cardId === cardId) ?? refuse('微信会员卡不存在')
  // A card sent at 10000 is still under review at 18000 and approved from 18001.
  return { status: card.sentDate + REVIEW < Date.now() ? APPROVED : UNDER_REVIEW }
})

const drawCode = ({ tenant }: Session) => draw(`card ${tenant.id}`, 'code')

post('/api/generateWxCardMiniCode', {}, (_, session) => ({ wxcardQrcode: drawCode(session) }))
post('/api/tenant/createQRcode', {}, (_, session) => ({ wxcardQrcode: drawCode(session) }))
