import type { Tables } from '../../src/framework/tables/Tables'
import { type HairName, hairs } from '../drawings/hairs'
import { atStart, inShop, type Notes, numbered, partRows } from '../looks/rows'

const notes: Notes<HairName> = {
  long: [0, atStart, '耳边别着花，海风就认得路。'],
  bob: [1, '4月通行证', '雨天也不打结的长度。'],
  plaits: [2, '新人嘉年华', '左边三股，右边也是三股，数过了。'],
  tails: [2, '12月通行证', '跑起来像两只小尾巴。'],
  sideTail: [2, '6月通行证', '另一边留给风。'],
  wool: [2, '圣诞狂欢', '小羊说：这个发型，我熟。'],
  buns: [2, '2月通行证', '两颗团子，不许偷吃。'],
  princess: [3, '10月通行证', '齐得像拿尺子量过。真的量过。'],
  waves: [3, '7月通行证', '海浪路过，顺手烫的。'],
  pixie: [2, '小楼大扫除', '洗完头，三分钟就干。'],
  topBun: [2, '1月通行证', '赖床的人，五秒就能扎好。'],
  wreathPlait: [3, '5月通行证', '花是今早摘的，辫子是昨晚编的。'],
  jellyfish: [4, '8月通行证', '在水里看，它会自己游。'],
  halfUp: [3, '3月通行证', '蝴蝶停下来，就不走了。'],
  bunsInk: [3, '祥瑞兔年', '墨色的团子，芝麻馅。'],
  loops: [5, '9月通行证', '从画里借来的发型，说好要还。'],
  longHoney: [2, inShop, '太阳晒久了，头发有点甜。'],
  bobRose: [4, '小楼大扫除', '樱花开的那天，头发也跟着开了。'],
  tailsRose: [3, inShop, '两束草莓味的好心情。'],
  plaitsCopper: [3, '11月通行证', '枫糖熬到这个颜色，刚刚好。'],
  princessMoon: [5, '小楼大扫除', '月亮从发梢上滑下来。'],
  pixieMint: [3, '春日童谣', '比春天早到了一点点。'],
  wavesSea: [4, '小楼大扫除', '凑近听，有浪花的声音。'],
  ponytail: [1, inShop, '扎高一点，个子也高一点。'],
  topBunHoney: [3, '11月通行证', '蜜蜂跟了一路，解释不清。'],
  woolMoon: [3, '10月通行证', '借了云朵的烫发棒。'],
  jellyfishRose: [4, inShop, '粉色水母，不蜇人。'],
  halfUpMint: [3, inShop, '头上那片海藻，是故意的。'],
  ponytailInk: [3, '寿司情缘', '甩一下，像毛笔写了个一字。'],
}

export const rows: Tables['roleHead'] = numbered(partRows('hair', hairs, notes))
