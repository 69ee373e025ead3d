import type { Pictures } from '../../kit/draw'
import { meadow } from '../scenery'

/** What lies behind all screens, and is seen while one of them is on its way. */
export const pictures: Pictures = {
  'main/meadow': meadow(375, 850).detailed(0.8),
}
