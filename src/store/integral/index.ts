import { defineStore } from 'pinia'
import { get, post, put } from '@/core/http'
import type { MemberInfo } from '@/store/member/types'
import type { IntegralCalcResult, IntegralConfig, IntegralDeductInfo, IntegralQuestion } from './types'

const queryCurrentIntegralConfig = get<{ tenantId: string; type: string }, IntegralConfig | null>(
  '/api/queryCurrentIntegralConfig',
)

export const useIntegralStore = defineStore('integral', {
  state: () => ({
    currentConfig: null as IntegralConfig | null,
    /** The points that pay in the payment under way. */
    deductInfo: null as IntegralDeductInfo | null,
  }),
  actions: {
    /** `type` is the business mode that asks. Null for an enterprise without a scheme. */
    async queryCurrentIntegralConfig(question: { tenantId: string; type: string }) {
      return (this.currentConfig = await queryCurrentIntegralConfig(question))
    },
    calcIntegral: get<IntegralQuestion, IntegralCalcResult>('/api/calcIntegral'),
    /** Adds points; a negative number takes them. */
    modifyMemberIntegral: post<{ id: string; integral: number }, MemberInfo>('/api/modifyMemberIntegral'),
    saveOrUpdateIntegralConfig: post<IntegralConfig>('/api/saveOrUpdateIntegralConfig'),
    ctrlIntegralSwitch: put<{ tenantId: string; switchPlan: boolean }, IntegralConfig>('/api/ctrlIntegralSwitch'),

    setDeductInfo(info: IntegralDeductInfo | null) {
      this.deductInfo = info
    },
  },
})
