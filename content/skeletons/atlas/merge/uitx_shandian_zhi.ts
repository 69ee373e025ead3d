import { lightning } from '../../../effects/lightning'

/** Upright bolts over a running time machine. */
export const figure = lightning('uitx_shandian_zhi', [0, 180], 1.4)
