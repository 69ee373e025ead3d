import { lightning } from '../../../effects/lightning'

/** Slanting bolts over a running time machine. */
export const figure = lightning('animation', [60, -50, 130], 1.9)
