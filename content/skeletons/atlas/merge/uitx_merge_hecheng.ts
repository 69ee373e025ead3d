import { burst } from '../../../effects/burst'

/** Two items have become one: a flash, a ring, and sparks that fly out. */
export const figure = burst('uitx_merge_hecheng', 'spark', 'ring', 0.5)
