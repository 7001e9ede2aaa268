import { getPage, post } from '../api'
import { figure, filled, flag, oneOf, text, type Field } from '../core/fields'
import { orderRow, ownOrder, tableOrders, takeaways, takeStep, type TableOrders } from './orders'

getPage(
  '/api/queryMealOrderList',
  { fields: { tabKey: text, inProgress: flag, searchWords: text } },
  ({ tabKey, inProgress, searchWords }, session) => takeaways(session, tabKey, inProgress, searchWords).map(orderRow),
)

/** Several in one text. */
const joined: Field<string[]> = (value, name) => text(value, name).split(',').filter(Boolean)

getPage<TableOrders>(
  '/api/meal/queryOrderList',
  {
    fields: {
      searchWords: text,
      tabKey: text,
      startTime: figure,
      endTime: figure,
      status: joined,
      payTypes: joined,
      cleanType: joined,
    },
  },
  (query, session) => tableOrders(session, query),
)

post(
  '/api/takeOutMeal/makeMeal',
  { fields: { type: oneOf('1', '2', '3', '4'), orderId: filled } },
  ({ type, orderId }, session) => takeStep(ownOrder(orderId, session), type),
)
