import type { Tables } from '../../src/framework/config/Tables'

/** The shops of the build without real money. */
export const rows: Tables['shopFree'] = {
  /** Energy, for diamonds at a price that doubles, or for a video. */
  6: {
    shopTitle: '体力补给',
    dropIds: '601|602',
    btnType: '4|5',
    itemPrice: '10|0',
    shopNums: '5|5',
    resetTime1: 1440,
  },
}
