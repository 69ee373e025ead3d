import type { Tables } from '../../src/framework/tables/Tables'
import { system as offers } from '../shop/offers'
import { buildings } from '../story/buildings'

/** The player's level from which each part of the game is open. */
export const rows: Tables['system'] = {
  shop: { openLevel: 2 },
  depot: { openLevel: 2 },
  atlas: { openLevel: 3 },
  playerClub: { openLevel: 4 },
  shareGift: { openLevel: 4 },
  sevenDayHappy: { openLevel: 5 },
  showLB: { openLevel: 6 },
  activity: { openLevel: 10 },
  ...offers,
  // The helicopter opens the world.
  worldMap: { openTask: buildings.find(({ name }) => name === 'helicopter')!.task },
}
