import type { Chain } from './chain'
import { currency } from './currency'

/** All chains of the game. */
export const chains: Chain[] = [...currency]
