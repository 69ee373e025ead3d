import type { Tables } from '../../src/framework/tables/Tables'
import { type HeadFrameName, headFrames } from '../drawings/frames/heads'
import { atStart, inShop, type Notes, numbered, onLadder, ornamentRows } from '../looks/rows'

const notes: Notes<HeadFrameName> = {
  wood: [0, atStart, '船上拆下来的圆窗，擦一擦还能用。'],
  kite: [2, '春日童谣', '线在你手里，放心飞。'],
  sushi: [3, '寿司情缘', '转了一圈，又转回你面前。'],
  daisies: [3, '3月通行证', '数花瓣的话，结果都是“喜欢”。'],
  lifebuoy: [2, inShop, '海鸥说这是它的座位。'],
  crown: [5, onLadder, '桂叶是全镇一起编的。'],
  snow: [3, '12月通行证', '知更鸟落下来，雪就停了。'],
  lanterns: [4, '祥瑞兔年', '灯亮着，就是在等你。'],
  roses: [3, inShop, '每朵花里都折着一句话。'],
  waves: [4, onLadder, '浪有多高，船就有多稳。'],
  pearls: [3, inShop, '贝壳打了个哈欠，就露馅了。'],
  moon: [4, '圣诞狂欢', '兔子在上面捣了一夜年糕。'],
  clouds: [3, '6月通行证', '彩虹的两头，都在你这儿。'],
  cat: [4, inShop, '它抱住了，就不松爪子。'],
}

export const rows: Tables['headFrame'] = numbered(
  ornamentRows('frame', headFrames, notes).map(row => ({ ...row, headFramePic: row.icon })),
)
