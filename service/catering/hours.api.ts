/*
 * Answers a shop's opening hours on two paths and replaces those of the session's own shop.
 * Reading takes the shop asked for or else the session's, while saving checks the days and hands
 * the ranges on as plain texts to be split where they are stored.
 */
import { shopOf } from '../account/people'
import { get, post } from '../api'
import { text, texts, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { hoursOf, setHours } from './hours'

get('/api/queryOpenTimeByShop', { fields: { shopId: text } }, ({ shopId }, { shop }) => hoursOf(shopId || shop?.id))
get('/api/queryShopOpenTime', { fields: { shopId: text } }, ({ shopId }, { shop }) => hoursOf(shopId || shop?.id))

/**
 * Days may come as texts: '3' passes the comparison and is then turned into 3. An empty list
 * passes too.
 */
const weekdays: Field<number[]> = days =>
  Array.isArray(days) && days.every(day => day >= 1 && day <= 7) ? days.map(Number) : refuse('请选择正确的营业日')

post(
  '/api/addShopTime',
  { right: '4003', fields: { weekList: weekdays, openTimeList: texts, leaveTimeList: texts } },
  ({ weekList, openTimeList, leaveTimeList }, session) =>
    setHours(shopOf(session).id, weekList, openTimeList, leaveTimeList),
)
