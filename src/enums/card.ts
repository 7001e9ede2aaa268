export const CARD_TYPE_TIMES = 'times_count'
export const CARD_TYPE_SECTION = 'time_interval'
export const CARD_TYPE_STORE = 'store'
export const CARD_TYPE_RIGHTS = 'rights'

/** States: the first two of a card on sale, the others mostly of a card that a member holds. */
export const CARD_ST_NORMAL = 'normal'
export const CARD_ST_HALT = 'halt'
export const CARD_ST_UNOPEN = 'unopen'
export const CARD_ST_INUSE = 'inuse'
export const CARD_ST_STOP = 'stop'
export const CARD_ST_EXPIRE = 'expire'
export const CARD_ST_DEL = 'del'
export const CARD_ST_USEUP = 'useup'
export const CARD_ST_UNPAY = 'unpay'
export const CARD_ST_INVALID = 'invalid'

/** Changes of a member's card. */
export const CARD_CT_STOP = 'stop'
export const CARD_CT_OPEN = 'open'
export const CARD_CT_ADD_SERVICE = 'add_service'
export const CARD_CT_UPDATE = 'update'
export const CARD_CT_RECOVERY = 'recovery'

/** Stock updates. */
export const CARD_SKU_UT_ADD = 'add'
export const CARD_SKU_UT_SUB = 'sub'

/** When a sold card opens: at once, or at its first use. */
export const CARD_OPEN_TYPE_OPEN = 'open'
export const CARD_OPEN_TYPE_FUSE = 'first_use'
