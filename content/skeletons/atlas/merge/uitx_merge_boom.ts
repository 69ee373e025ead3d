import { burst } from '../../../effects/burst'

/** A booster has hit an item. */
export const figure = burst('uitx_merge_boom', 'spark_blue', 'ring_blue', 0.6)
