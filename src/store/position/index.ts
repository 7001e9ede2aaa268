/*
 * Offers the calls for posts and their rights: listing, creating, changing and deleting posts, and
 * reading which rights exist and which a post has. No state is kept, so a screen has to load the
 * tree of rights and the granted ids separately and combine them. Whether a post is still bound to
 * a user is a call of its own; deleting does not make it.
 */
import { defineStore } from 'pinia'
import { get, getList, post, putId } from '@/core/http'
import type { AuthTreeItem, StationForm, StationInfo } from './types'

export const usePositionStore = defineStore('position', {
  actions: {
    queryStationList: getList<{ tenantId: string; shopId?: string; name?: string }, StationInfo>(
      '/api/queryStationList',
    ),
    createStation: post<StationForm>('/api/createStation'),
    updateStation: post<StationForm>('/api/updateStation'),
    delStation: putId('/api/delStation/'),
    /** All rights that can be granted in a shop; an empty `shopId` asks for the enterprise's. */
    queryJurisListByUser: getList<{ shopId: string; tenantId: string }, AuthTreeItem>('/api/queryJurisListByUser'),
    queryAuthListByRole: get<{ roleId: string }, { appList?: { id: string }[] } | undefined>(
      '/api/queryAuthListByRole',
    ),
    checkPostIsBindUser: get<{ stationId: string }, { isBind: boolean }>('/api/checkPostIsBindUser'),
  },
})
