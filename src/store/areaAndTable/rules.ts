import type { DinnerTableBatch, DinnerTableForm } from './types'

/** What is missing from a table, or nothing. */
export function tableFault({ areaId, dinnerTableName, maxMealCount, codeList }: DinnerTableForm) {
  if (!areaId) return '请选择区域'
  if (!dinnerTableName.trim()) return '请输入桌位名称'
  if (!maxMealCount.trim()) return '请输入建议人数 (人)'
  const unnamed = codeList.findIndex(({ codeName }) => !codeName.trim())
  if (unnamed >= 0) return `请输入第${unnamed + 1}个二维码名称`
}

export function batchFault({ areaId, dinnerCount, maxMealCount }: DinnerTableBatch) {
  if (!areaId) return '请选择区域'
  if (!dinnerCount.trim()) return '请输入餐台数量'
  if (!maxMealCount.trim()) return '请输入建议人数 (人)'
}

const EMAIL =
  /^[a-z0-9](?:[._-]*[a-z0-9])*@(?:(?:[a-z0-9][-a-z0-9]*[a-z0-9][^-a-z0-9])+[a-z0-9]+|(?:[a-z0-9][-a-z0-9]*[a-z0-9][^-a-z0-9])*[a-z0-9][-a-z0-9]*[a-z0-9][-a-z0-9][a-z0-9]+)$/

/** For the mail that brings codes. Unlike elsewhere, anything may stand where an address has its dot. */
export function codeMailFault(email: string) {
  if (!email) return '请先填写邮箱'
  if (!EMAIL.test(email)) return '请填写正确邮箱'
}
