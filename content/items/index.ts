import { festivalChains } from '../festivals/all'
import type { Chain } from './chain'
import { chests } from './chests'
import { cleaning } from './cleaning'
import { currency } from './currency'
import { garden } from './garden'
import { dreams, helpers } from './helpers'
import { home } from './home'
import { kitchen } from './kitchen'
import { producerChains } from './producers'
import { sea } from './sea'
import { skyGoods } from './sky'
import { town } from './town'

/** All chains of the game. */
export const chains: Chain[] = [
  ...producerChains,
  ...cleaning,
  ...garden,
  ...kitchen,
  ...sea,
  ...home,
  ...town,
  ...skyGoods,
  ...chests,
  ...helpers,
  ...dreams,
  ...festivalChains,
  ...currency,
]
