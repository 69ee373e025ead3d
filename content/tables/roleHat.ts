import type { Tables } from '../../src/framework/tables/Tables'
import { hats, isCovering } from '../drawings/hats'
import { atStart, inShop, type Notes, numbered, partRows } from '../looks/rows'

const notes: Notes<keyof typeof hats> = {
  santa: [3, '圣诞狂欢', '驯鹿托人捎来的，尺寸刚好。'],
  straw: [2, '5月通行证', '草帽底下，自带一片阴凉。'],
  captain: [3, inShop, '戴上它，灯塔会朝你眨眼。'],
  toque: [2, inShop, '帽子越高，蛋糕越软。'],
  bobble: [2, '12月通行证', '顶上的毛球，见人就想被捏。'],
  witch: [4, inShop, '里面装得下一只猫和半个晚上。'],
  wreath: [3, '7月通行证', '岛上每种花，各出一朵。'],
  beret: [2, '11月通行证', '歪一点，画就好看一点。'],
  souwester: [2, '4月通行证', '老渔民说，雨见了它都绕路。'],
  party: [1, inShop, '每天都有人过生日，借个光。'],
  coralCrown: [5, inShop, '龙宫开会时，她坐第一排。'],
  bunny: [4, '9月通行证', '月亮上那只，说想认识一下。'],
  diver: [3, '8月通行证', '看鱼的时候，鱼也在看它。'],
  post: [2, inShop, '信到了，人也到了。'],
  octopus: [3, inShop, '八只手，一起抱住你的头。'],
  tiger: [4, '6月通行证', '不凶，就是饿了。'],
  pumpkin: [3, '10月通行证', '里头的瓤，早煮成汤了。'],
  headphones: [3, '1月通行证', '一直在放同一首歌：海。'],
  hairpins: [4, '祥瑞兔年', '红绸一系，年就到了。'],
  captainRed: [4, inShop, '红帆升起来，出发！'],
  toqueMint: [2, inShop, '薄荷色的，奶油不容易化。'],
  hairpinsJade: [4, inShop, '走路的时候，叮叮当当。'],
  bobbleSky: [2, inShop, '湖面结冰那天织好的。'],
  bobbleMoss: [1, inShop, '松鼠以为那是它家的果子。'],
  witchRose: [4, inShop, '咒语只有一句：你真好看。'],
  strawberry: [3, inShop, '今天也是草莓味的脑袋。'],
  wreathLilac: [3, '3月通行证', '紫藤说：带我一起走吧。'],
  beretNavy: [2, inShop, '沾了一点海，画了一下午。'],
  souwesterSky: [2, inShop, '雾散了，帽子还是雾的颜色。'],
  santaMoss: [3, inShop, '圣诞树的亲戚，不发光。'],
  partyRose: [1, inShop, '蛋糕在哪儿？我先戴好了。'],
  bunnyRose: [4, inShop, '听见有人说胡萝卜。'],
  strawberrySnow: [3, inShop, '还没熟透，已经很甜。'],
  octopusLilac: [4, inShop, '它说自己是章鱼里最时髦的。'],
  strawSky: [3, '春日童谣', '帽檐上挂着一截风筝线。'],
  headphonesRose: [3, inShop, '珊瑚电台，正在播放。'],
  hairpinsPlum: [4, '2月通行证', '左边一盏灯，右边一盏灯，中间是你。'],
}

const none = {
  name: '不戴帽子',
  text: '让头发晒晒太阳。',
  access: atStart,
  quality: 0,
  icon: 'hat_none',
  spineName: 'base',
}

const names = Object.keys(hats) as (keyof typeof hats)[]
const worn = partRows('hat', hats, notes).map((row, index) => {
  return isCovering(names[index]!) ? { ...row, covers: 1 } : row
})

export const rows: Tables['roleHat'] = numbered([none, ...worn])
