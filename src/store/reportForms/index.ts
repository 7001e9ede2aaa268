/*
 * Offers the report requests as actions and keeps the filter and the pay mode chips between
 * screens. No request reads that state: a caller turns the filter into parameters itself and
 * passes them in. The two setters are the actions that write it.
 */
import { defineStore } from 'pinia'
import { get, getList, getPage } from '@/core/http'
import type {
  BookDayBills,
  CashierTakings,
  DayOf,
  GoodsTakings,
  GoodsTakingsTotals,
  OfShop,
  PayModeChip,
  PayTypeBill,
  SalesAnalysis,
  SalesFilter,
} from './types'

/** Operating reports, and the filter that their lists share. */
export const useReportFormsStore = defineStore('reportForms', {
  // Bare empty literals would tell TypeScript nothing of the keys and elements, hence the casts.
  state: () => ({
    filterParms: {} as Partial<SalesFilter>,
    payModes: [] as PayModeChip[],
  }),
  actions: {
    statsBillByUser: getList<OfShop & { start: number; end: number }, CashierTakings>('/api/statsBillByUser'),
    statsBillsListByPayType: getPage<
      OfShop & { accountId: string; payType: string; startTime: number; endTime: number },
      DayOf<PayTypeBill>,
      { 'total-money'?: number }
    >('/api/statsBillsListByPayType'),
    statisticalAnalysis: get<
      OfShop & { start: number; end?: number; startTime: number; endTime?: number },
      SalesAnalysis | undefined
    >('/api/statisticalAnalysis'),
    /** `sort` is "money" or "num" with "asc" or "desc" behind a comma. */
    queryAnalysisDetailGroupGoods: getPage<
      OfShop & { startTime: number; endTime: number; sort: string[] },
      GoodsTakings,
      GoodsTakingsTotals
    >('/api/queryAnalysisDetailGroupGoods'),
    /** The payments of one booking. */
    billsList: getPage<OfShop & { bookId: string }, BookDayBills>('/api/billsList'),

    // Replaces the record instead of merging it, so a key that `filter` lacks is no longer set
    // afterwards.
    setFilterParms(filter: Partial<SalesFilter>) {
      this.filterParms = filter
    },
    // Each chip carries its own `active` flag, so the choice is stored along with the list.
    setPayModes(modes: PayModeChip[]) {
      this.payModes = modes
    },
  },
})
