import { get } from './api'

/** The catalogue is empty so far. */
get('/api/goodsv3/stGoodsAmount', {}, () => ({ allCount: 0 }))
