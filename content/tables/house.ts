import type { Tables } from '../../src/framework/tables/Tables'

const gift = 'ui/common/img_ck_gezi_gift'

/** Where more slots of the warehouse come from. */
export const rows: Tables['house'] = {
  /** One for each friend who has accepted an invitation. */
  1: { time: -1, maxNum: 5, imgGezi: gift, bindType: 1 },
  /** Slots from rewards. */
  2: { time: -1, maxNum: 10, imgGezi: gift },
}
