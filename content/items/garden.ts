import type { Chain } from './chain'

/** What the garden gives. */
export const garden: Chain[] = [
  {
    group: 14,
    name: '鲜花',
    pictures: 'flower',
    isGoods: true,
    levels: [
      { name: '嫩芽', des: '刚睁开眼睛，看什么都新鲜。' },
      { name: '小盆栽', des: '住进了新家，正在努力长高。' },
      { name: '小雏菊', des: '太阳一出来，它就笑了。' },
      { name: '郁金香', des: '捧着一杯露水，请春天喝。' },
      { name: '玫瑰', des: '有人要收到惊喜了。' },
      { name: '向日葵', des: '跟着太阳走，从不迷路。' },
      { name: '花束', des: '扎上彩纸，送给最想见的人。' },
      { name: '花篮', des: '花店开张，门口少不了它。' },
      { name: '鲜花车', des: '推到哪条街，哪条街就是春天。' },
      { name: '花之拱门', des: '从下面走过，会有好事发生。' },
    ],
  },
]
