import type { Chain } from './chain'
import { chests } from './chests'
import { cleaning } from './cleaning'
import { currency } from './currency'
import { garden } from './garden'
import { producerChains } from './producers'

/** All chains of the game. */
export const chains: Chain[] = [...producerChains, ...cleaning, ...garden, ...chests, ...currency]
