import { defineStore } from 'pinia'
import { get, getPage, post } from '@/core/http'
import type { RfmConfig, RfmLevelMember, RfmMemberQuery, RfmSettings, RfmStat } from './types'

/** Members by how recently, how often and for how much they buy. */
export const useRfmStore = defineStore('rfm', {
  actions: {
    statRFMData: get<void, RfmStat>('/api/statRFMData'),
    /** Counts anew at once. */
    refreshRfmData: post<{ tenantId: string }, RfmStat>('/api/refreshRfmData'),
    queryRfmConfig: get<void, RfmConfig | null>('/api/queryRfmConfig'),
    /** `needRefresh`: the service will count anew, which takes it half an hour. */
    saveRFMConfig: post<RfmSettings, { needRefresh: boolean }>('/api/saveRFMConfig'),
    queryRFMLevelMemberList: getPage<RfmMemberQuery, RfmLevelMember>('/api/queryRFMLevelMemberList'),
  },
})
