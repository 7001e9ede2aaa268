/*
 * Offers the calls for member levels: the list, the settings, the thresholds and single levels.
 * The store holds no state, so callers keep the answers themselves. Changing thresholds or adding
 * a level may answer a `Regrading`, which tells whether members are about to be graded anew.
 */
import { defineStore } from 'pinia'
import { get, getList, post, postId } from '@/core/http'
import type { LevelForm, LevelSettings, Regrading, TenantLevel, Thresholds } from './types'

/**
 * Has no `id`, because nothing is saved yet. All callers without settings get this same object, so
 * copy it before changing it.
 */
const NOT_SAVED: LevelSettings = { openState: false, autoIssue: false, upgradeBy: '' }

export const useMemberLevelStore = defineStore('memberLevel', {
  actions: {
    /** From the lowest. */
    tenantLevelList: getList<void, TenantLevel>('/api/memberLevel/tenantLevelList'),
    /** Off until somebody has saved them. */
    querySetting: async (): Promise<LevelSettings> =>
      (await get<void, LevelSettings | undefined>('/api/memberLevel/querySetting')()) ?? NOT_SAVED,
    settingState: post<LevelSettings, LevelSettings>('/api/memberLevel/settingState'),
    setMoneyScore: post<Thresholds, Regrading | undefined>('/api/memberLevel/setMoneyScore'),
    /** With an `id` the level is edited. */
    addLevel: post<LevelForm, Regrading | undefined>('/api/memberLevel/addLevel'),
    deleteLevel: postId('/api/memberLevel/deleteLevel/'),
  },
})
