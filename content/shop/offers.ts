import type {
  AlterAwardRow,
  AlterRow,
  DropRow,
  GrowthfundRow,
  HBLackRow,
  PayRow,
  ShowLBRow,
  SystemRow,
  WeeklyCardRow,
} from '../../src/framework/tables/Tables'
import { heroinePrefab } from '../../src/map/people/who'
import { passTables } from '../events/passes'
import { today } from '../events/today'
import { festivals } from '../festivals/all'
import { buildings } from '../story/buildings'
import {
  coins,
  contentsOf,
  day,
  diamonds,
  dropsOf,
  energy,
  forCoins,
  forDiamonds,
  free,
  type Goods,
  item,
  productsOf,
  type Reward,
  shelfOf,
  tickets,
  videos,
  yuan,
} from './shops'

/** All goods of this file. The keys are the ids in `shopDrop` at which their contents begin. */
const stock = new Map<number, Goods[]>()
function stocked(first: number, goods: Goods[]) {
  stock.set(first, goods)
  return shelfOf(goods, first)
}

// Gifts of a level or a building

/**
 * Everybody can buy each of these once, for half the shop's price. In builds without money they cost videos,
 * and hold less.
 */
const byPrice: Record<number, Reward[]> = {
  1: [diamonds(10), coins(200), item(5803)],
  3: [diamonds(33), coins(600), item(5804)],
  6: [diamonds(66), coins(1200), item(5804, 2)],
  12: [diamonds(130), coins(2000), item(5805, 2)],
  18: [diamonds(195), coins(3000), item(5805, 3)],
  30: [diamonds(330), coins(4800), item(5805, 5)],
}
const byVideos: Record<number, Reward[]> = {
  1: [diamonds(3), coins(120), item(5802)],
  2: [diamonds(6), coins(240), item(5803)],
  3: [diamonds(10), coins(400), item(5803, 2)],
}

interface Occasion {
  title: string
  /** Reaching this level, or finishing the building with this name, brings the gift. */
  after: number | string
  yuan: number
  videos: number
  /** What the gift holds besides the goods of its price. */
  extra: Reward
}

/** Saves refer to these by index: add new ones at the end. */
const occasions: Occasion[] = [
  { title: '开业大吉礼包', after: 'bell', yuan: 1, videos: 1, extra: item(4802) },
  { title: '花下野餐礼包', after: 'pavilion', yuan: 3, videos: 2, extra: item(2003) },
  { title: '新店开张礼包', after: 'shopsign', yuan: 6, videos: 2, extra: item(3603) },
  { title: '搬家帮手礼包', after: 'yard', yuan: 6, videos: 3, extra: item(7403) },
  { title: '第一百块蛋糕礼包', after: 'bigcake', yuan: 12, videos: 3, extra: item(20903) },
  { title: '起飞前检查礼包', after: 'helicopter', yuan: 12, videos: 3, extra: item(21401) },
  { title: '工具借你礼包', after: 6, yuan: 1, videos: 1, extra: item(1003) },
  { title: '两位数礼包', after: 10, yuan: 3, videos: 2, extra: item(4803) },
  { title: '半夜也营业礼包', after: 15, yuan: 6, videos: 3, extra: item(21102) },
  { title: '镇长加班礼包', after: 20, yuan: 12, videos: 3, extra: item(4804) },
  { title: '灯塔亮着礼包', after: 25, yuan: 12, videos: 3, extra: item(4904) },
  { title: '海鸥也羡慕礼包', after: 30, yuan: 18, videos: 3, extra: item(4805) },
  { title: '老街坊礼包', after: 35, yuan: 18, videos: 3, extra: item(4905) },
  { title: '全镇鼓掌礼包', after: 40, yuan: 18, videos: 3, extra: item(21203) },
  { title: '浪花数不清礼包', after: 45, yuan: 18, videos: 3, extra: item(21402) },
  { title: '半百不老礼包', after: 50, yuan: 30, videos: 3, extra: item(4805, 2) },
  { title: '星星排队礼包', after: 55, yuan: 30, videos: 3, extra: item(4905, 2) },
  { title: '传说中的镇长礼包', after: 60, yuan: 30, videos: 3, extra: item(5305) },
]
const [moneyGifts, videoGifts] = [4000, 4100]
const hoursOfGift = 24
const single = ([kind, id]: Reward): Reward => [kind, id, 1]

/** A gift's row without contents and price: it has a single price, in other fields than goods of the shop. */
function giftRow({
  title,
  after,
}: Occasion): Pick<HBLackRow, 'giftTitle' | 'lvLimit' | 'taskLimit' | 'leftTime'> {
  const building = buildings.find(({ name }) => name === after)
  return {
    giftTitle: title,
    lvLimit: building?.level ?? Number(after),
    taskLimit: building?.task ?? 1,
    leftTime: hoursOfGift,
  }
}

function giftsFor(first: number, goodsOf: (occasion: Occasion) => Goods): Record<string, HBLackRow> {
  const goods = occasions.map(goodsOf)
  stock.set(first + 1, goods)
  return Object.fromEntries(
    occasions.map((occasion, index) => {
      const [id, price] = [first + index + 1, goods[index]!.price]
      const cost = price.itemPrice
        ? { goodid: id, giftPrice: price.itemPrice, textPrice: `单买要${2 * price.itemPrice}元` }
        : { vedioNum: price.vedioNum }
      return [index + 1, { ...giftRow(occasion), dropIds: id, btnType: price.btnType, ...cost }]
    }),
  )
}

// Gifts for those who run short

/** The gifts of a list come one after the other. Every day starts again with the first one. */
const shortages: { id: number; title: string; bill: string; forVideos: Reward[][]; forMoney: Reward[][] }[] =
  [
    {
      id: 1001,
      title: '口袋漏了个洞？',
      bill: '应急金币',
      forVideos: [[coins(300)], [coins(650)], [coins(1000)]],
      forMoney: [[coins(300)], [coins(4000)], [coins(8000)]],
    },
    {
      id: 1002,
      title: '钻石离家出走了？',
      bill: '应急钻石',
      forVideos: [[diamonds(6)], [diamonds(13)], [diamonds(20)]],
      forMoney: [[diamonds(6)], [diamonds(62), item(5804, 3)], [diamonds(120), item(5805, 3)]],
    },
    {
      id: 1003,
      title: '先坐下，喝口汤',
      bill: '应急体力',
      forVideos: [[energy(50)], [energy(100)], [item(5805)]],
      forMoney: [[energy(50)], [item(5805, 3), energy(50)], [item(5805, 6), energy(100)]],
    },
  ]
const prices = [videos(1), yuan(6), yuan(12)]

function shortageRows(first: number, isMoney: boolean): Record<string, HBLackRow> {
  return Object.fromEntries(
    shortages.map(({ id, title, bill, forVideos, forMoney }) => {
      const goods = (isMoney ? forMoney : forVideos).map((gives, step) => ({
        name: bill,
        gives,
        price: isMoney ? prices[step]! : videos(step + 1),
      }))
      const { itemPrice, shopNums, ...row } = stocked(first + 10 * (id - 1000), goods)
      return [id, { ...row, ...(isMoney && { giftPrice: itemPrice }), giftTitle: title, refreshTime: 24 }]
    }),
  )
}

export const HBLack: Record<string, HBLackRow> = {
  ...giftsFor(moneyGifts, one => ({
    name: one.title,
    gives: [...byPrice[one.yuan]!, one.extra],
    price: yuan(one.yuan),
  })),
  ...shortageRows(4200, true),
}
export const HBLackFree: Record<string, HBLackRow> = {
  ...giftsFor(videoGifts, one => ({
    gives: [...byVideos[one.videos]!, single(one.extra)],
    price: videos(one.videos),
  })),
  ...shortageRows(4300, false),
}

// Gifts that appear by themselves

const lastDay = { date: '2029/12/31', parts: '2029|12|31|23|59|59' }
const threeDays = 3 * day

interface Visit extends Omit<ShowLBRow, 'dropIds'> {
  goods: Goods[]
}

/** Offers that appear together. Those for money hold what the shop sells for the crossed-out price. */
const visits: Record<number, Visit> = {
  /** A balloon that comes by once a day. */
  11001: {
    level: '8,99',
    startTime: '2026/01/01_00:00:00',
    endTime: `${lastDay.date}_23:59:59`,
    resetTime1: day,
    goods: [{ name: '风捎来的包裹', gives: [energy(30), diamonds(3), item(4801)], price: videos(1) }],
  },
  // Once in a player's life
  12001: {
    level: '6,99',
    showWay: '1',
    weight: 300,
    resetTime1: threeDays,
    lifeNums: '1|1|1',
    goods: [
      { name: '初次见面', gives: [...byPrice[1]!, item(20902)], price: yuan(1) },
      { name: '老朋友价', gives: [...byPrice[3]!, item(4803)], price: yuan(3) },
      { name: '自家人价', gives: [...byPrice[6]!, item(4804)], price: yuan(6) },
    ],
  },
  12002: {
    level: '6,15',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '邻居多炖了一碗', gives: [energy(40), item(4801)], price: videos(1) },
      { name: '菜篮子', gives: [diamonds(30), coins(400), item(5804)], price: yuan(3) },
      { name: '大菜篮子', gives: [diamonds(60), coins(800), item(5804), item(4803)], price: yuan(6) },
    ],
  },
  12003: {
    level: '6,15',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '借借还回来的', gives: [coins(200), item(20902), diamonds(2)], price: videos(1) },
      { name: '木匠的下午', gives: [diamonds(30), item(4803), item(21002, 3)], price: yuan(3) },
      {
        name: '木匠的一整天',
        gives: [diamonds(60), item(4804), item(21102), item(20903, 3)],
        price: yuan(6),
      },
    ],
  },
  12004: {
    level: '16,30',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '海伯的鱼汤', gives: [energy(40), tickets(2)], price: videos(1) },
      { name: '小渔网', gives: [diamonds(60), item(4904), item(5804, 2)], price: yuan(6) },
      { name: '大渔网', gives: [diamonds(120), coins(1200), item(4905), item(5804, 2)], price: yuan(12) },
    ],
  },
  12005: {
    level: '16,30',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '多出来的零件', gives: [item(1003), item(4802)], price: videos(1) },
      {
        name: '红姐的工具袋',
        gives: [diamonds(60), item(21102), item(21202), item(21002, 3)],
        price: yuan(6),
      },
      { name: '红姐的工具房', gives: [diamonds(120), item(21103), item(21401), item(4905)], price: yuan(12) },
    ],
  },
  12006: {
    level: '31,99',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '桂花糕一块', gives: [energy(40), item(20902)], price: videos(1) },
      { name: '桂花糕一盒', gives: [diamonds(60), coins(1200), item(5804)], price: yuan(6) },
      { name: '桂花糕一车', gives: [diamonds(180), coins(2400), item(5805, 2)], price: yuan(18) },
    ],
  },
  12007: {
    level: '31,99',
    showWay: '1',
    weight: 100,
    resetTime1: threeDays,
    goods: [
      { name: '谁掉的皮肤券', gives: [tickets(8)], price: videos(1) },
      { name: '小彩的调色盘', gives: [diamonds(60), tickets(30), coins(500)], price: yuan(6) },
      { name: '小彩的画室', gives: [diamonds(180), tickets(80), coins(1600)], price: yuan(18) },
    ],
  },
  // Beside the energy window
  12101: {
    level: '6,99',
    showWay: '6',
    weight: 100,
    resetTime1: day,
    goods: [
      { name: '一碗面', gives: [energy(50)], price: videos(1) },
      { name: '一桌菜', gives: [item(5804, 4)], price: yuan(3) },
      { name: '一周的伙食', gives: [item(5805, 3), energy(60)], price: yuan(6) },
    ],
  },
}

/** Offers beside the board of each festival and in each season pass, renewed daily until it ends. */
const companions = (
  owners: number[],
  showWay: string,
  owner: (id: number) => Partial<ShowLBRow>,
  names: string[],
) =>
  Object.fromEntries(
    owners.map((id): [number, Visit] => [
      12500 + id,
      {
        ...owner(id),
        level: '6,99',
        showWay,
        resetTime1: day,
        goods: [
          { name: names[0]!, gives: [energy(30), coins(60)], price: videos(1) },
          { name: names[1]!, gives: [diamonds(60), energy(100)], price: yuan(6) },
        ],
      },
    ]),
  )
const passIds = Object.keys(passTables(...today).MainlineActivity).map(Number)
const festivalIds = festivals.map(({ id }) => id)
const allVisits: Record<string, Visit> = {
  ...visits,
  ...companions(passIds, '7', MLAId => ({ MLAId }), ['庆典小吃', '庆典大餐']),
  ...companions(festivalIds, '8', activityId => ({ activityId }), ['赶集垫肚子', '收摊吃夜宵']),
}

/** In tenths of the price that is crossed out. */
const [halfPrice, reduced] = [5, 6]

export const showLB: Record<string, ShowLBRow> = Object.fromEntries(
  Object.entries(allVisits).map(([id, { goods, ...row }]) => {
    const tenths = row.lifeNums ? halfPrice : reduced
    const isMoney = ({ price }: Goods) => price.btnType === 7
    const offer = {
      promotionText: goods.map(one => (isMoney(one) ? tenths : 1)).join('|'),
      oldPrice: goods.map(one => (isMoney(one) ? (10 * one.price.itemPrice!) / tenths : 0)).join('|'),
    }
    return [
      id,
      {
        shopTitle: goods.map(({ name }) => name).join('|'),
        mapIcon: 'gift',
        bgIcon: 'cart',
        ...(row.showWay === '1' && { mapIconShow: 1 }),
        ...row,
        ...(goods.some(isMoney) && offer),
        ...stocked(10 * Number(id), goods),
      },
    ]
  }),
)

// The weekly card

const firstMonday = Date.UTC(2026, 11, 21)
const weeks = 158
const weekMs = 604_800_000
const cardDrops = 7001

const weekly: Goods = {
  name: '海风周卡',
  gives: [diamonds(120), coins(400), item(4803)],
  price: yuan(12),
}
const everyDay: Goods = { gives: [diamonds(20), energy(50)], price: free }
stock.set(cardDrops, [weekly, everyDay])

/** A new one begins every Monday. */
export const weeklyCard: Record<string, WeeklyCardRow> = Object.fromEntries(
  Array.from({ length: weeks }, (_, week) => {
    const monday = new Date(firstMonday + week * weekMs).toISOString().slice(0, 10).replaceAll('-', '/')
    return [
      week + 1,
      {
        startTime: `${monday}_00:00:00`,
        payId: cardDrops,
        getNowId: cardDrops,
        everyDayGetId: cardDrops + 1,
        titleImg: 'weeklyCard/title_haifeng',
        bg_Img: 'weeklyCard/bg_haifeng',
        spinePrefab: `prefabs/npc/${heroinePrefab}`,
        enterButtonImg: 'weeklyCard/enter_haifeng',
        cardTips: '七天的都给你留着，周日半夜收摊',
      },
    ]
  }),
)

// The growth fund

/** The rewards of each level. The diamonds add up to 3200. */
const ladder: [level: number, diamonds: number, besides: Reward, isSpecial?: boolean][] = [
  [5, 60, energy(50)],
  [8, 80, coins(400)],
  [10, 120, item(4803), true],
  [12, 120, item(5803, 2)],
  [15, 150, coins(800)],
  [18, 150, item(21102)],
  [20, 200, item(4805), true],
  [23, 150, item(5804)],
  [26, 150, coins(1200)],
  [30, 240, item(4905), true],
  [35, 200, item(21202)],
  [40, 260, item(21402), true],
  [45, 240, coins(2000)],
  [50, 300, item(4805, 2), true],
  [55, 300, item(5805, 2)],
  [60, 480, item(21404), true],
]
const fundDrops = 600_000
const fundProduct = 10_001

export const growthfund: Record<string, GrowthfundRow> = Object.fromEntries(
  ladder.map(([level, , , isSpecial], index) => [
    index + 1,
    { level, fundaward: fundDrops + level, ...(isSpecial && { tag: 1 }) },
  ]),
)

/** Rows of the table `drop`. */
export const drop: Record<string, DropRow> = Object.fromEntries(
  ladder.map(([level, count, besides]) => [fundDrops + level, contentsOf([diamonds(count), besides])]),
)

// The pedlar: the goods come one after the other, and every morning starts again with the first one

const chain: Goods[] = [
  { gives: [energy(15), coins(50)], price: free },
  { gives: [item(4801), diamonds(5)], price: videos(1) },
  { gives: [item(20901), tickets(1)], price: free },
  { gives: [item(5803), tickets(3)], price: videos(1) },
  { gives: [coins(150), item(21001)], price: free },
  { gives: [item(4802), item(5802)], price: forCoins(300) },
  { gives: [item(4803), diamonds(8)], price: videos(2) },
  { gives: [tickets(3), diamonds(3)], price: free },
  { gives: [item(5804), item(20902)], price: forDiamonds(12) },
  { gives: [item(4903), item(5803)], price: forCoins(500) },
  { gives: [item(4904), item(21101)], price: forDiamonds(22) },
  { gives: [item(4803), tickets(5)], price: free },
]
const pedlarDrops = 8001
stock.set(pedlarDrops, chain)

export const alter: Record<string, AlterRow> = {
  1: { alterEnd: lastDay.parts, resetType: 1, resetTime: 4, enterImg: 'pedlar' },
}

export const alterAward: Record<string, AlterAwardRow> = Object.fromEntries(
  chain.map(({ price }, index) => [
    index + 1,
    {
      alterId: 1,
      btnType: price.btnType,
      value: price.itemPrice ?? price.vedioNum ?? 0,
      shopDropId: pedlarDrops + index,
    },
  ]),
)

// The tables that all offers share

export const shopDrop: Record<string, DropRow> = Object.assign(
  {},
  ...[...stock].map(([first, goods]) => dropsOf(goods, first)),
)

export const pay: Record<string, PayRow> = {
  1: { price: 1, title: '测试商品', desc: '只在测试支付时出现' },
  2: { price: 1, title: '测试商品（苹果）', desc: '只在苹果设备上测试支付时出现' },
  11: { price: 6, title: '测试礼包', desc: '金币×100、钻石×100、体力×100、小青蛙×2' },
  ...Object.assign({}, ...[...stock].map(([first, goods]) => productsOf(goods, first))),
  [fundProduct]: { price: 30, title: '成长基金', desc: '从5级到60级，每到一站领一份，一共3200颗钻石' },
}

/** Rows of the table `system`. */
export const system: Record<string, SystemRow> = {
  growthfund: { openLevel: 7 },
  weeklyCard: { openLevel: 9 },
}
