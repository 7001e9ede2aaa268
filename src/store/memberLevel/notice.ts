import { toast } from '@/store/toast'

/** The service grades the members anew when thresholds have changed. */
export const tellOfRegrading = (title: string) =>
  toast.success('会员等级将在30分钟内完成更新，在此期间内会员仍享有原等级福利！', { title, hasBtn: true })
