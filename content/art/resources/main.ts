import type { Pictures } from '../../kit/draw'
import { meadow } from '../scenery'

/** Lies behind all screens, and shows while one of them loads. */
export const pictures: Pictures = {
  'main/meadow': meadow(375, 850).detailed(0.8),
}
