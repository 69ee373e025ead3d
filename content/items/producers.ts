import { type Chain, type Level, oneOf } from './chain'
import { skyProducers } from './sky'

interface Growth {
  charges: number
  likely: number[]
}

/** By level, from the first one that gives anything: the charges, and how likely each level of goods is. */
const townGrowth: Growth[] = [
  { charges: 60, likely: [100] },
  { charges: 70, likely: [85, 15] },
  { charges: 80, likely: [60, 30, 10] },
  { charges: 90, likely: [40, 35, 20, 5] },
  { charges: 100, likely: [25, 35, 25, 15] },
]
/** The first level of a producer that gives anything. Lower levels are parts. */
const townProducing = 4
/** The weight of a part for another producer of the same kind, against 10,000 for all goods. */
const partChance = 500
/** After this many goods without such a part, one comes for sure. */
const guaranteedAfter = 30

export interface Producer extends Chain {
  firstProducing?: number
  growth?: Growth[]
  /** The chains of its goods, and the level from which on it gives each. */
  gives: [chain: number, fromLevel: number][]
}

/** The producers of the town. Each is built from parts, and gives more and better goods with every merge. */
const townProducers: Producer[] = [
  {
    group: 10,
    name: '清洁车',
    pictures: 'producers/cart',
    gives: [
      [11, 4],
      [12, 4],
      [15, 5],
      [16, 6],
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
    pictures: 'producers/planter',
    gives: [
      [14, 4],
      [17, 4],
      [18, 5],
      [2, 6],
      [19, 6],
    ],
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
  {
    group: 20,
    name: '厨房',
    pictures: 'producers/kitchen',
    gives: [
      [22, 4],
      [23, 4],
      [24, 5],
      [25, 6],
      [32, 6],
    ],
    levels: [
      { name: '木汤勺', des: '尝一口，就知道还差一点盐。' },
      { name: '一套餐具', des: '刀叉摆好，就等开饭。' },
      { name: '厨师锅', des: '洗得锃亮，就差一个灶台。' },
      { name: '小餐车', des: '点一点，面包和甜点热乎乎地出来。' },
      { name: '老烤箱', des: '叮！饮料也一起准备好了。' },
      { name: '大灶台', des: '四个火眼一起忙，家常菜最香。' },
      { name: '街角餐馆', des: '还没开门，香味先排到了街尾。' },
      { name: '星级餐厅', des: '桌子要提前预订，笑容不用。' },
    ],
  },
  {
    group: 21,
    name: '小船',
    pictures: 'producers/boat',
    gives: [
      [26, 4],
      [27, 4],
      [28, 5],
      [29, 6],
      [30, 6],
    ],
    levels: [
      { name: '一捆缆绳', des: '闻起来有海风的味道。' },
      { name: '救生圈', des: '安全第一，浪花第二。' },
      { name: '船锚', des: '有了它，船就不会跟着海鸥跑。' },
      { name: '小划艇', des: '点一点，看看今天海里有什么。' },
      { name: '帆船', des: '风来了！到更远的沙滩去。' },
      { name: '快艇', des: '一溜烟，海鲜还活蹦乱跳。' },
      { name: '游艇', des: '甲板上能看见一整片日落。' },
      { name: '澜屿号', des: '小镇的名字，写在船头上。' },
    ],
  },
  {
    group: 36,
    name: '工坊',
    pictures: 'producers/workshop',
    gives: [
      [31, 4],
      [33, 4],
      [34, 5],
    ],
    levels: [
      { name: '一根木头', des: '数数年轮，它比你大。' },
      { name: '一摞木板', des: '刨得光溜溜，不会扎手。' },
      { name: '安全帽', des: '戴好了，开工！' },
      { name: '装修车', des: '点一点，家具和布料都有了。' },
      { name: '木工小屋', des: '窗口的灯，也是这里做的。' },
      { name: '大吊车', des: '盖房子？交给它的长胳膊。' },
      { name: '家具厂', des: '烟囱冒出来的，是新家的味道。' },
      { name: '设计大楼', des: '小镇将来的样子，都画在这里。' },
    ],
  },
  {
    group: 74,
    name: '集市',
    pictures: 'producers/market',
    gives: [
      [38, 4],
      [39, 4],
      [40, 5],
    ],
    levels: [
      { name: '一串彩旗', des: '挂起来，就有了过节的样子。' },
      { name: '小招牌', des: '写点什么好呢？“欢迎光临”！' },
      { name: '遮阳篷', des: '红白条纹，远远就能看见。' },
      { name: '小摊位', des: '点一点，信纸和玩具任你挑。' },
      { name: '便利店', des: '深夜还亮着灯，放着好听的歌。' },
      { name: '百货商店', des: '逛一圈，过节的东西就齐了。' },
      { name: '喷泉广场', des: '画家和小狗都爱来这里。' },
      { name: '游乐园', des: '大人也可以排队。' },
    ],
  },
]

const producers = [...townProducers, ...skyProducers]

export const producerChains: Chain[] = producers.map(
  ({ firstProducing = townProducing, growth = townGrowth, ...producer }) => ({
    ...producer,
    levels: producer.levels.map((level, index): Level => {
      const itemLv = index + 1
      if (itemLv < firstProducing) return { sellCoin: itemLv, ...level }
      const { charges, likely } = growth[itemLv - firstProducing]!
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
          BottomLine: `${producer.group * 100 + 1}|${guaranteedAfter}`,
          startStorageMerge: charges,
          totalStorage: charges,
          startStorage: charges / 2,
          refreshStorageTime: `${charges / 2}|600`,
          diamondSpeed: 6,
          videoSpeed: 1,
        },
      }
    }),
  }),
)
