import { type Chain, type Level, oneOf } from './chain'

/** From its first level that produces, how many charges it has, and how likely each level of its goods is. */
const growth = [
  { charges: 60, likely: [100] },
  { charges: 70, likely: [85, 15] },
  { charges: 80, likely: [70, 25, 5] },
  { charges: 90, likely: [55, 30, 15] },
  { charges: 100, likely: [40, 35, 25] },
]
/** Below this level it is a heap of parts. */
export const firstProducing = 4
/** How often in 10,000 taps a part of another one of its kind turns up. */
const partChance = 300

interface Producer extends Chain {
  /** The chains whose goods it gives, each from one of its levels on. */
  gives: [chain: number, fromLevel: number][]
}

/** What a player produces with. Each comes as parts, and gets better and more versatile with every merge. */
const producers: Producer[] = [
  {
    group: 10,
    name: '清洁车',
    pictures: 'cart',
    gives: [
      [11, 4],
      [12, 4],
    ],
    levels: [
      { name: '一小堆钢材', des: '别看它不起眼，小镇要从这里翻新。' },
      { name: '一大堆钢材', des: '再来一堆，就够焊一辆小推车了。' },
      { name: '小推车', des: '推起来咕噜咕噜响，还缺一个伙伴。' },
      { name: '清洁车', des: '点一点，打扫和修理的家伙都在里面。' },
      { name: '双层清洁车', des: '多了一层，香皂和毛巾也有地方放了。' },
      { name: '电动清洁车', des: '不用推啦，它自己会嗡嗡地往前开。' },
      { name: '清洁卡车', des: '整条街的灰尘见了它都要让路。' },
      { name: '金牌清洁车', des: '小镇最亮的一颗星，装着最好的工具。' },
    ],
  },
  {
    group: 13,
    name: '园艺车',
    pictures: 'planter',
    gives: [[14, 4]],
    levels: [
      { name: '一袋种子', des: '摇一摇，沙沙响，春天就在里面。' },
      { name: '小花铲', des: '松松土，种子睡得更香。' },
      { name: '园艺篮', des: '手套、花铲、种子，一样都不少。' },
      { name: '园艺车', des: '点一点，花苗和蔬菜就到手了。' },
      { name: '绿荫园艺车', des: '多了一把遮阳伞，水果也爱来乘凉。' },
      { name: '玻璃小花房', des: '下雪天里面也开着花。' },
      { name: '阳光大温室', des: '蝴蝶飞进来，就不想走了。' },
      { name: '空中花园', des: '站在这里，能闻到四个季节的香味。' },
    ],
  },
]

export const producerChains: Chain[] = producers.map(producer => ({
  ...producer,
  levels: producer.levels.map((level, index): Level => {
    const itemLv = index + 1
    if (itemLv < firstProducing) return { sellCoin: itemLv, ...level }
    const { charges, likely } = growth[itemLv - firstProducing]
    const chains = producer.gives.filter(([, fromLevel]) => fromLevel <= itemLv)
    const goods = chains.flatMap(([chain]) =>
      likely.map((chance, index) => [chain * 100 + index + 1, Math.round((chance * 100) / chains.length)]),
    )
    return {
      sellCoin: 10 * 2 ** (itemLv - firstProducing),
      sellTips: 1,
      ...level,
      taps: {
        gives: oneOf({ ...Object.fromEntries(goods), [producer.group * 100 + 1]: partChance }),
        startStorageMerge: charges,
        totalStorage: charges,
        startStorage: charges / 2,
        refreshStorageTime: `${charges / 2}|600`,
        diamondSpeed: 6,
        videoSpeed: 1,
      },
    }
  }),
}))

/** The producers that give goods of a chain: where the player is sent who asks for them. */
export function sourcesOf(group: number): number[] {
  return producers.flatMap(producer =>
    producer.gives
      .filter(([chain]) => chain === group)
      .map(([, fromLevel]) => producer.group * 100 + fromLevel),
  )
}
