/*
 * Fills three tables with sample data: which shops take bookings, which of their services can be
 * booked, and bookings around the present day. Each seed reads the table filled by the one before
 * it, so their order matters. Choices come from counters and remainders, not from chance, while
 * the times follow the current date. A shop without a service on its shelves drops out at the
 * first seed and so gets no bookings either.
 */
import { DAY, HOUR, MINUTE } from '@/core/date'
import { newConfig } from '@/store/bookIndustry/config'
import type { BookRefund, ConfigType, PaidState } from '@/store/bookIndustry/types'
import { clerks, posts, shops } from '../account/people'
import { add, newId, ofTenant, seed } from '../core/data'
import { goods, offerOf } from '../goods/goods'
import { members } from '../members/members'
import { bookings, payBack, type Booking } from './bookings'
import { bookServices, industries, shopIndustries, type BookService } from './services'

const open = () => shops.filter(({ status }) => status === 'normal')
const servicesIn = (shopId: string) =>
  goods.filter(({ id, label }) => label === 'service' && offerOf(shopId, id)?.isShelves)

/** Restaurants have none yet. */
seed(shopIndustries, () => {
  const { id: industryId, ...industry } = industries.find(({ coverImg }) => coverImg === 'living-service')!
  for (const { id: shopId, tenantId } of open())
    if (servicesIn(shopId).length) add(shopIndustries, { ...industry, industryId, shopId, tenantId })
})

const staffOf = (shopId: string) =>
  clerks.filter(({ roleId }) => posts.find(({ id }) => id === roleId)?.shopId === shopId).map(({ id }) => id)

seed(bookServices, () => {
  for (const { id: shopBookIndustryId, shopId, tenantId } of shopIndustries) {
    const configure = (configType: ConfigType, skuId: string, rest: Partial<BookService>) =>
      add<BookService>(bookServices, {
        ...newConfig(configType, shopBookIndustryId),
        openState: 'OPEN',
        businessStartTime: '09:00:00',
        businessEndTime: '20:59:59',
        serviceInterval: 60,
        shopClerkList: staffOf(shopId),
        ...rest,
        tenantId,
        shopId,
        skuId,
      })
    // Of six services, the first five can be booked at the shop, with deposits of 0, 20, 40, 60
    // and 0, and those at indexes 1 and 5 at the customer's door. Only the first sku is used, so a
    // goods needs at least one.
    servicesIn(shopId).forEach(({ skus: [{ id }] }, at, { length }) => {
      // The last one is left to be made bookable.
      if (at < length - 1)
        configure('TO_SHOP', id, {
          depositMoney: (at % 4) * 20,
          advanceBookTime: at % 2 ? 30 : '',
          memCanCancel: at % 3 !== 2,
          bookRule: at ? '' : '请提前十分钟到店；迟到超过二十分钟，预约将自动取消，押金全额退还。',
        })
      if (at % 4 === 1)
        configure('TO_DOOR', id, {
          depositMoney: 50,
          toDoorFee: 20,
          farthestToDoorDis: '5.0',
          bookCancelLimitTimeType: 'BEFORE_MINUTE',
          bookCancelLimitTime: 120,
        })
    })
  }
})

/**
 * BOOKED among the past states gives bookings that nobody served, which the list then finds as
 * EXPIRE.
 */
const PAST: PaidState[] = ['COMPLETE', 'BOOKED', 'COMPLETE', 'REFUSE_REFUND', 'REFUND', 'CANCEL']
const AHEAD: PaidState[] = ['PAID', 'BOOKED', 'UN_PAID', 'BOOKED', 'PAID', 'REFUNDING', 'REFUSE_ING']
/**
 * States missing here get no refund. '1' and '2' match what the endpoints for cancelling and
 * refusing write.
 */
const BACK: Partial<Record<PaidState, BookRefund['cancelState']>> = {
  CANCEL: '0',
  REFUND: '1',
  REFUNDING: '0',
  REFUSE_ING: '2',
  REFUSE_REFUND: '2',
}

/** From yesterday, where nobody came or served, to four days ahead. */
seed(bookings, () => {
  const midnight = new Date().setHours(0, 0, 0, 0)
  open().forEach(({ id: shopId }, place) => {
    const offered = bookServices.filter(service => service.shopId === shopId)
    for (let day = -1, at = 0; offered.length && day < 5; day++)
      for (let turn = 0; turn < 11; turn++, at++) {
        // Starts run hourly from 9:00 to 19:00, so the last booking ends at 20:00, within the
        // business hours set above.
        const start = midnight + day * DAY + (9 + turn) * HOUR
        const states = start < Date.now() ? PAST : AHEAD
        const service = offered[(at * 5) % offered.length]
        const isThere = !day && turn === 3 // a clerk is with a customer just now
        book(
          isThere ? (offered.find(({ configType }) => configType === 'TO_DOOR') ?? service) : service,
          isThere ? 'TO_DOOR' : states[at % states.length],
          start,
          at + place * 7,
        )
      }
  })
})

function book(service: BookService, paidState: PaidState, start: number, at: number) {
  const { tenantId, shopId, skuId, configType, businessStartTime, businessEndTime, serviceInterval } = service
  const { goodsName, imgs } = goods.find(({ skus }) => skus.some(({ id }) => id === skuId))!
  const customers = members.filter(ofTenant(tenantId))
  const staff = staffOf(shopId)
  // At least a day before the visit and never later than now. A booking more than a day ahead with
  // `at` 30 was made 30 * 7 = 210 minutes ago and, unless unpaid, paid two minutes after that.
  const createdDate = Math.min(start - DAY, Date.now()) - at * 7 * MINUTE
  const isDoor = configType === 'TO_DOOR'
  const booking = add<Booking>(bookings, {
    tenantId,
    shopId,
    skuId,
    goodsName,
    goodsCoverPic: imgs[0],
    memberId: customers[(at * 7) % customers.length].id,
    clerkId: at % 4 ? staff[at % staff.length] : '',
    paidState,
    configType,
    bookOnDoorStartTime: start,
    bookOnDoorEndTime: start + HOUR,
    bookUserName: at % 5 ? '' : '陈女士（替母亲预约）',
    book_userMobleNo: at % 5 ? '' : '13600136000',
    address: isDoor ? '北京市朝阳区望京街道阜通东大街6号院3号楼2单元1801室' : '',
    remark: at % 6 ? '' : '第一次来，颈椎不太好，请安排手法轻一些的师傅。',
    createdDate,
    payDate: paidState === 'UN_PAID' ? undefined : createdDate + 2 * MINUTE,
    transactionId: paidState === 'UN_PAID' ? '' : `42000${createdDate}${at}`,
    businessStartTime,
    businessEndTime,
    serviceInterval,
    advanceBookTime: service.advanceBookTime,
    depositMoney: Number(service.depositMoney),
    toDoorFee: Number(service.toDoorFee),
    spent: 0,
    refunds: [],
  })
  const cancelState = BACK[paidState]
  // Must follow `add`, since `payBack` reads the amounts of the row and appends to its refunds.
  // Nothing is spent yet, so the whole deposit and fee can go back.
  if (cancelState)
    payBack(
      booking,
      { deposit: booking.depositMoney, fee: booking.toDoorFee },
      { id: newId(), cancelState, operatePerson: cancelState === '0' ? '会员' : '店长', refundReason: '门店客满' },
    )
}
