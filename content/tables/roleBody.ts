import type { Tables } from '../../src/framework/tables/Tables'
import { type ClothesName, clothes } from '../drawings/clothes'
import { atStart, inShop, type Notes, numbered, partRows } from '../looks/rows'

const notes: Notes<ClothesName> = {
  wisteria: [0, atStart, '风吹过紫藤花架时的颜色。'],
  winter: [3, '圣诞狂欢', '扣子是牛角的，心是暖的。'],
  farm: [3, '5月通行证', '口袋里总有一颗没种下去的豆子。'],
  sailor: [3, '6月通行证', '领巾一系，谁都得喊一声船长。'],
  rain: [3, '4月通行证', '穿上它，雨就停了。每次都这样。'],
  witch: [4, '10月通行证', '星星是一颗一颗缝上去的。'],
  festive: [4, '祥瑞兔年', '祥云绣了三朵，福气管够一年。'],
  sleepy: [2, '1月通行证', '穿着它出门，不算迟到。'],
  ballGown: [5, '3月通行证', '转一圈，落一地花瓣。'],
  mint: [2, '春日童谣', '闻起来凉凉的，其实是心理作用。'],
  beach: [4, '7月通行证', '扶桑花开了，海也跟着开了。'],
  baker: [3, '寿司情缘', '围裙上的草莓酱，洗不掉也不想洗。'],
  moon: [5, '9月通行证', '月光织的布，摸着有点凉。'],
  autumn: [3, '11月通行证', '毛衣是枫糖色，袖口有松鼠咬过。'],
  diver: [4, '8月通行证', '跟小丑鱼打招呼的正式着装。'],
  lemon: [2, inShop, '一颗柠檬，两勺太阳。'],
  sky: [1, inShop, '把晴天裁成了一格一格。'],
  cocoa: [2, inShop, '下午三点，刚好配布丁。'],
  snowyNight: [4, '12月通行证', '口袋里装着半句歌词，和一点雪。'],
  lantern: [4, '2月通行证', '走到哪儿，哪儿的灯笼就先亮一盏。'],
}

export const rows: Tables['roleBody'] = numbered(partRows('clothes', clothes, notes))
