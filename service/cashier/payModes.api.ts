/*
 * Lists the opened pay modes, leaving out excluded ids and, with `lineMode`, those not marked
 * online.
 */
import { get } from '../api'
import { flag, texts } from '../core/fields'
import { payModes } from './payModes'

get('/api/queryTenantPayOpend', { fields: { excludeTypes: texts, lineMode: flag } }, ({ excludeTypes, lineMode }) =>
  payModes.filter(({ id, online }) => !excludeTypes.includes(id) && (online || !lineMode)),
)
