import { router } from '@/core/router'

/** Opens one of the maker's policies: "usage_protocol" or "privacy_policy". */
export const goWord = (title: string, type: string) =>
  router.push({ path: '/htmlTextSHow', query: { typeTitle: title, type } })
