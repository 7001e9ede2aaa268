import { defineStore } from 'pinia'
import { get, getList, post, postId } from '@/core/http'
import type { LevelForm, LevelSettings, Regrading, TenantLevel, Thresholds } from './types'

export const useMemberLevelStore = defineStore('memberLevel', {
  actions: {
    /** From the lowest. */
    tenantLevelList: getList<void, TenantLevel>('/api/memberLevel/tenantLevelList'),
    querySetting: get<void, LevelSettings>('/api/memberLevel/querySetting'),
    settingState: post<LevelSettings, LevelSettings>('/api/memberLevel/settingState'),
    setMoneyScore: post<Thresholds, Regrading | undefined>('/api/memberLevel/setMoneyScore'),
    /** With an `id` the level is edited. */
    addLevel: post<LevelForm, Regrading | undefined>('/api/memberLevel/addLevel'),
    deleteLevel: postId('/api/memberLevel/deleteLevel/'),
  },
})
