/*
 * Binds the service's printer endpoints to store actions and holds no state, so a caller keeps
 * what a request returns. Adding and editing send the same form to one path and differ only in the
 * verb.
 */
import { defineStore } from 'pinia'
import { get, getList, post, postId, put } from '@/core/http'
import type { PrintDevice, PrintDeviceForm } from './types'

export const usePrintDevicesStore = defineStore('printDevices', {
  actions: {
    queryPrintDevicesList: getList<void, PrintDevice>('/api/queryPrintDevicesList'),
    addPrintDevices: post<PrintDeviceForm>('/api/print-devices'),
    editPrintDevices: put<PrintDeviceForm>('/api/print-devices'),
    delPrintDevices: postId('/api/print-devices/'),
    /** Asks the printer itself. */
    queryPrintDeviceStatus: get<{ sn: string }, PrintDevice | undefined>('/api/queryPrintDeviceStatus'),
  },
})
