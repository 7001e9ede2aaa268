/*
 * Opens the orders that customers place themselves to the clerks: paged lists for takeaways and
 * for tables, the steps of the kitchen, and the printing of a ticket. Requests that change or
 * print an order first pass through `ownOrder`, which checks that the session reaches the order's
 * shop.
 */
import { getPage, post } from '../api'
import { figure, filled, flag, oneOf, text, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { orderRow, ownOrder, tableOrders, takeaways, takeStep, type TableOrders } from './orders'
import { printers } from './printers'

getPage(
  '/api/queryMealOrderList',
  { fields: { tabKey: text, inProgress: flag, searchWords: text } },
  ({ tabKey, inProgress, searchWords }, session) => takeaways(session, tabKey, inProgress, searchWords).map(orderRow),
)

/** Several in one text. */
const joined: Field<string[]> = (value, name) => text(value, name).split(',').filter(Boolean)

// The joined fields turn 'SKIPPER,FREE_OF_CHARGE' into two entries and an empty text into an empty
// list, which `tableOrders` takes as no restriction.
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

post(
  '/api/takeOutMeal/patchReceipt',
  { fields: { orderId: filled, printType: text } },
  ({ orderId, printType }, session) => {
    const { shopId, orderNo } = ownOrder(orderId, session)
    // The shop of the order decides on the printer, not the shop of the session, which may be
    // absent for a post of the enterprise.
    const printer = printers.find(one => one.shopId === shopId) ?? refuse('门店未绑定打印机，请先添加打印机')
    console.log(`${printer.printerName} printed ${orderNo} ${printType}`)
  },
)
