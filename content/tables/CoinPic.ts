import type { Tables } from '../../src/framework/tables/Tables'
import { CoinPic } from '../shop/shops'

/** Pictures of rewards that are no items, by their kind. */
export const rows: Tables['CoinPic'] = {
  2: { spriteName: 'newest/item_jinbi4' },
  3: { spriteName: 'shop/item_zuanshi1' },
  4: { spriteName: 'newest/item_tili2' },
  ...CoinPic,
}
