import { defineStore } from 'pinia'
import { get, post } from '@/core/http'
import { isEmpty } from '@/core/text'
import type { OpenState, PickupSettings, SaleOrderConfig, ScanOrderConfig, ScanOrderConfigForm } from './types'

/** How a shop's guests order: one record for those who scan a code in the shop, one for all others. */
export const useGoodsSaleOrderConfigStore = defineStore('goodsSaleOrderConfig', {
  state: () => ({
    /** The second record, while several screens edit it. */
    goodsSaleOrderConfig: {} as SaleOrderConfig,
    /** Part of the first record, on its way to its own screen and back. */
    cacaheMealConfig: {} as PickupSettings,
    /** Clerks who are told of new orders. */
    checkedUserIds: [] as string[],
  }),
  actions: {
    queryGoodsSaleOrderConfig: get<void, SaleOrderConfig | undefined>('/api/goodsv3/queryGoodsSaleOrderConfig'),
    /** Changes what it is given; the rest stays. */
    saveGoodsSaleOrderConfig: post<SaleOrderConfig>('/api/goodsv3/saveGoodsSaleOrderConfig'),
    queryMealConfig: get<{ type: 'SCAN_CODE' }, ScanOrderConfig | undefined>(
      '/api/mealConfig/queryGoodsSaleOrderConfig',
    ),
    saveAllConfig: post<ScanOrderConfigForm & { type: 'SCAN_CODE'; spaceFeeMethod: 'none' }>(
      '/api/mealConfig/saveAllConfig',
    ),
    settingPickupMethod: post<PickupSettings, PickupSettings | undefined>('/api/mealConfig/settingPickupMethod'),
    changeConfigOpenState: post<{ id: string; openState: OpenState }>('/api/mealConfig/changeConfigOpenState'),
    /** Answers the text of a new code to order with. */
    genQrCode: get<void, string>('/api/meal/genQrCode'),

    /** The second record as it is being edited, or as it is stored when the browser has loaded the app anew. */
    async editedConfig(): Promise<SaleOrderConfig> {
      const edited = this.goodsSaleOrderConfig
      return { ...(isEmpty(edited) ? await this.queryGoodsSaleOrderConfig() : edited) }
    },
    pushGoodsSaleOrderConfig(changes: SaleOrderConfig) {
      Object.assign(this.goodsSaleOrderConfig, changes)
    },
    removeGoodsSaleOrderConfig() {
      this.goodsSaleOrderConfig = {}
    },
    setCacaheMealConfig(settings: PickupSettings = {}) {
      this.cacaheMealConfig = settings
    },
    setCheckedUserIds(ids: string[] = []) {
      this.checkedUserIds = ids
    },
  },
})
