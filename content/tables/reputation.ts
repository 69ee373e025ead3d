import type { Tables } from '../../src/framework/tables/Tables'
import { type TitleBadgeName, titleBadges } from '../drawings/frames/badges'
import { inShop, type Notes, numbered, onLadder, ornamentRows } from '../looks/rows'

const notes: Notes<TitleBadgeName> = {
  star: [3, '9月通行证', '全镇都听说你了。'],
  fish: [4, onLadder, '鱼看见你，自己往桶里跳。'],
  daisies: [3, '5月通行证', '每朵花都叫得出名字。'],
  crown: [5, onLadder, '账本从没错过一分钱。'],
  snow: [3, '2月通行证', '脚印很长，梅花很香。'],
  lanterns: [4, '祥瑞兔年', '灯谜全猜中了，除了最后一个。'],
  cake: [4, onLadder, '香味走到哪儿，队就排到哪儿。'],
  kite: [2, '春日童谣', '风往哪儿吹，就往哪儿跑。'],
  sushi: [3, '寿司情缘', '米饭三百二十粒，不多不少。'],
  pearls: [3, inShop, '一口气，能潜到故事里。'],
  clouds: [3, '8月通行证', '住在云上，偶尔下来买菜。'],
  cat: [4, inShop, '职位是猫给的，工资也是。'],
}

export const rows: Tables['reputation'] = numbered(
  ornamentRows('title', titleBadges, notes).map(row => ({ ...row, reputationPic: row.icon })),
)
