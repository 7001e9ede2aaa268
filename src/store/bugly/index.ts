/*
 * Starts the crash reporter of the native shell once and passes it the user id. The time of the
 * confirmed start doubles as the flag by which later calls of init skip the start.
 */
import { defineStore } from 'pinia'
import { isAndroidApp, shell } from '@/core/shell'

/** Crash reports of the native shell. */
export const useBuglyStore = defineStore('bugly', {
  state: () => ({
    /** When the start was confirmed, in ms. */
    bugly: undefined as number | undefined,
  }),
  actions: {
    async init(userId?: string) {
      const reports = shell.crashReports
      if (!reports) return
      try {
        if (!this.bugly) {
          const common = { debug: true, channel: 'test', develop: true, version: '1.0' }
          await reports.start(
            isAndroidApp()
              ? { ...common, delay: 20000, package: import.meta.env.ANDROID_PACKAGE }
              : {
                  ...common,
                  device_id: shell.device?.uuid,
                  block_monitor_enable: true,
                  block_monitor_timeout: 10000,
                },
          )
          reports.monitorScriptErrors()
          // Set only once the start has resolved, so after a failure the next call tries again.
          this.bugly = Date.now()
        }
        if (userId) reports.setUserId(userId)
      } catch (error) {
        // A failure is logged and goes no further, so it does not reject init for its caller.
        console.error(error)
      }
    },
  },
})
