import { defineStore } from 'pinia'
import { get, getPage } from '@/core/http'
import type {
  Comparison,
  GoodsQuery,
  GoodsRank,
  HistoryQuery,
  MemberAnalysis,
  OrderAnalysis,
  Overview,
  ServiceAnalysis,
  TrafficAnalysis,
} from './types'

/** The figures of the takeaway: of today, and of a past period. */
export const useDataCenterStore = defineStore('dataCenter', {
  actions: {
    dataCenterOverviewNow: get<Comparison, Overview | undefined>('/api/dataCenterOverviewNow'),
    /** `eData` is a chart that the service has built. */
    dataCenterPredictEcharts: get<Comparison, { eData?: object } | undefined>('/api/dataCenterPredictEcharts'),
    dataCenterHisOrderAys: get<HistoryQuery, OrderAnalysis | undefined>('/api/dataCenterHisOrderAys'),
    dataCenterHisFlowAys: get<HistoryQuery, TrafficAnalysis | undefined>('/api/dataCenterHisFlowAys'),
    dataCenterHisMemberAys: get<HistoryQuery, MemberAnalysis | undefined>('/api/dataCenterHisMemberAys'),
    dataCenterHisServiceAys: get<HistoryQuery, ServiceAnalysis | undefined>('/api/dataCenterHisServiceAys'),
    dataCenterOfGoods: getPage<GoodsQuery, GoodsRank>('/api/dataCenterOfGoods'),
  },
})
