import type { Tables } from '../../src/framework/tables/Tables'
import { type NameCardName, nameCards } from '../drawings/frames/cards'
import { atStart, inShop, type Notes, numbered, onLadder, ornamentRows } from '../looks/rows'

const notes: Notes<NameCardName> = {
  letter: [0, atStart, '寄信人：海。收信人：你。'],
  daisies: [3, '4月通行证', '小路弯弯，花比路多。'],
  waves: [4, onLadder, '顺风的日子，名字也走得快。'],
  crown: [5, onLadder, '金色是自己挣来的。'],
  snow: [3, '1月通行证', '窗户亮着，汤还热着。'],
  lanterns: [4, '祥瑞兔年', '一盏一盏，照到家门口。'],
  roses: [3, inShop, '花园没有门，随便进。'],
  kite: [2, '春日童谣', '抬头，全是朋友放的风筝。'],
  sushi: [3, '寿司情缘', '下一盘，就是你的。'],
  pearls: [3, inShop, '小鱼路过，念了一遍你的名字。'],
  moon: [4, '圣诞狂欢', '月亮今晚加班。'],
  clouds: [3, '7月通行证', '踩上去软软的，别穿鞋。'],
}

export const rows: Tables['card'] = numbered(
  ornamentRows('card', nameCards, notes).map(row => ({
    ...row,
    icon: `${row.icon}_icon`,
    cardPic: row.icon,
  })),
)
