export const NORMAL = 'normal'
export const DEL = 'del'

export const DEFAULT_ROLE_TYPE = 'DEFAULT_MANAGE'
export const DEFAULT_ROLE_NAME = '超级管理员'
/** Stands for a member without name and mobile number. */
export const DEFAULT_MEMBER_NAME = '会员'
