import type { Tables } from '../../../src/framework/tables/Tables'
import { box, crate, empty, free, gift, web } from '../../items/board'
import { type Chain, oneOf } from '../../items/chain'
import type { Festival } from '../kit/festival'
import { filled, opened, stocked, thanks } from '../kit/producers'
import { skewerCard } from './card'
import { things } from './things'
import { world } from './world'

/** What the last level brings besides. All players see it before they begin. */
const prize = [4805, 5305, 21403]

/** The drop that replaces a used-up pot by an empty one. */
const emptyPot = 400_003

const chains: Chain[] = [
  {
    group: 301,
    name: '购物车',
    pictures: 'activityItem101/stallcart',
    levels: [
      { name: '购物袋', des: '先列个清单，别买多了。' },
      { name: '拉杆箱', des: '阿姨们买菜的秘密武器。' },
      { name: '购物车', des: '点一点，拿出新鲜的食材。', ...stocked(50, { 30301: 70, 30201: 30 }) },
      {
        name: '满满的购物车',
        des: '全场八折，一不小心就装满了。',
        ...stocked(60, { 30301: 45, 30302: 20, 30201: 25, 30202: 10 }),
      },
      {
        name: '冷藏货车',
        des: '天不亮就出发，食材还带着露水。',
        ...stocked(70, { 30301: 25, 30302: 25, 30303: 10, 30201: 15, 30202: 15, 30203: 10 }),
      },
    ],
  },
  {
    group: 302,
    name: '荤菜',
    pictures: 'activityItem101/meat',
    isGoods: true,
    levels: [
      { name: '鱼丸', des: '弹弹的，掉地上会跳三下。' },
      { name: '培根', des: '卷什么都好吃。' },
      { name: '鸡腿', des: '只有两个，谁吃？' },
      { name: '牛肉', des: '涮八秒，不能多。' },
      { name: '大骨头', des: '汤好不好，全看它。' },
    ],
  },
  {
    group: 303,
    name: '素菜',
    pictures: 'activityItem101/greens',
    isGoods: true,
    levels: [
      { name: '菜叶', des: '洗干净，水灵灵的。' },
      { name: '小青菜', des: '涮一下就熟。' },
      { name: '娃娃菜', des: '清甜清甜的，涮锅少不了它。' },
      { name: '香菇', des: '吸饱了汤，一口爆汁。' },
      { name: '土豆', des: '切成片，排好队下锅。' },
      { name: '甜椒', des: '不辣，只是脸绿。' },
    ],
  },
  {
    group: 304,
    name: '涮锅',
    pictures: 'activityItem101/hotpot',
    isCollection: true,
    levels: [
      {
        name: '涮锅',
        des: '把需要的食材放进来，咕嘟咕嘟。',
        extraType: 3,
        asks: [
          { items: { 30303: 1 }, becomes: 30501, likely: 1 },
          { items: { 30302: 1, 30202: 1 }, becomes: 30501, likely: 1 },
          { items: { 30303: 1, 30202: 1 }, becomes: 30502, likely: 2 },
          { items: { 30304: 1, 30203: 1 }, becomes: 30503, likely: 6 },
          { items: { 30305: 1, 30204: 1 }, becomes: 30504, likely: 6 },
          { items: { 30306: 1, 30205: 1 }, becomes: 30505, likely: 3 },
        ],
      },
    ],
  },
  {
    group: 305,
    name: '煮好的锅',
    pictures: 'activityItem101/cookedpot',
    isCollection: true,
    levels: [
      { name: '清汤锅', des: '煮好了，快把串串拿出来！', ...filled(8, { 30601: 100 }, emptyPot) },
      { name: '番茄锅', des: '酸酸甜甜，连汤也喝光。', ...filled(10, { 30601: 50, 30602: 50 }, emptyPot) },
      {
        name: '菌菇锅',
        des: '鲜得眉毛都要掉下来。',
        ...filled(12, { 30602: 30, 30603: 40, 31005: 30 }, emptyPot),
      },
      {
        name: '麻辣锅',
        des: '一边喊辣，一边不停手。',
        ...filled(16, { 30603: 30, 30604: 30, 31005: 40 }, emptyPot),
      },
      {
        name: '全家福锅',
        des: '菜单上没有，只煮给最好的朋友。',
        ...filled(20, { 30604: 30, 30605: 25, 31005: 45 }, emptyPot),
      },
    ],
  },
  {
    group: 306,
    name: '串串',
    pictures: 'activityItem101/skewer',
    levels: [
      { name: '青菜串', des: '再合一合，就能拿出去叫卖。' },
      { name: '豆腐串', des: '外面烫，里面嫩，小心嘴。' },
      { name: '鱼丸串', des: '双击叫卖，换来人气。', ...opened(1, { 31003: 1 }) },
      { name: '香菇串', des: '双击叫卖，路过的人都停下来。', ...opened(1, { 31005: 1 }) },
      { name: '鲜虾串', des: '双击叫卖，队伍排到了街角。', ...opened(5, { 31005: 1 }) },
      { name: '牛肉串', des: '双击叫卖，报纸也来采访。', ...opened(13, { 31005: 1 }) },
      { name: '豪华拼盘', des: '双击叫卖，全镇都在谈论它。', ...opened(30, { 31005: 1 }) },
      { name: '招牌串串桶', des: '双击叫卖，离买车又近了一大步！', ...opened(66, { 31005: 1 }) },
    ],
  },
  {
    group: 310,
    name: '人气',
    pictures: 'activityItem101/fame',
    levels: [
      { name: '一颗心', des: '双击收下，小摊又多了一个朋友。' },
      { name: '两颗心', des: '朋友带来了朋友。' },
      { name: '闪亮的心', des: '有人为了你，特地坐电车来。' },
      { name: '系着丝带的心', des: '老顾客送的，舍不得拆。' },
      { name: '燃烧的心', des: '今晚全镇都想吃串串。' },
    ],
  },
  {
    group: 311,
    name: '小摊谢礼',
    pictures: 'activityItem101/thanks',
    levels: [
      { name: '小红包', des: '双击打开，顾客的一点心意。', ...thanks(1) },
      { name: '零钱袋', des: '双击打开，叮叮当当。', ...thanks(2) },
      { name: '谢礼盒', des: '双击打开，丝带可以留着。', ...thanks(3) },
      { name: '金礼盒', des: '双击打开，里面的东西会发光。', ...thanks(4) },
      { name: '心愿礼车', des: '双击打开，买车的梦想装满了一整车。', ...thanks(5) },
    ],
  },
]

/** The guide counts on the cart, the pot and the cobwebs between them. */
const board = [
  [box(30305), gift(31002), gift(30201), crate(30204), gift(5301), gift(31002), box(30305)],
  [crate(30204), box(30304), gift(31001), box(30303), gift(31001), crate(30304), box(30204)],
  [gift(5801), crate(30303), box(30202), web(30301), crate(30302), box(30203), gift(21401)],
  [box(30203), box(30202), crate(30302), free(30103), web(30301), box(30202), crate(30303)],
  [gift(31001), crate(30302), empty, empty, web(30302), crate(30303), gift(31001)],
  [box(30204), gift(30102), empty, free(30401), empty, box(30303), crate(30204)],
  [crate(30303), box(30202), crate(30302), empty, box(30302), crate(30202), box(30304)],
  [gift(5201), crate(30304), box(30203), gift(30102), crate(30203), box(30304), gift(5201)],
  [gift(31002), box(30305), crate(30204), box(30204), crate(30204), box(30305), gift(31002)],
]

/** The total experience that completes each level. Players with two visits a day reach the last one. */
const experience = [
  20, 60, 140, 320, 600, 910, 1270, 1690, 2160, 2680, 3260, 3890, 4570, 5310, 6100, 6940, 7840, 8790, 9790,
  10_850, 11_960, 13_130, 14_350, 15_620, 16_950, 18_330, 19_760, 21_250,
]
/** The same in older builds. Saves from those may still have a board, even long after its end. */
const before = [
  20, 60, 80, 120, 170, 240, 330, 430, 540, 660, 790, 930, 1090, 1250, 1430, 1610, 1800, 2010, 2220, 2440,
  2670, 2900, 3150, 3400, 3660, 3940, 4210, 4500,
]
/** Small presents at first, larger ones later. Every fourth level gives something special on top. */
const thanksOf = (level: number) => `${31100 + Math.min(1 + Math.floor(level / 6), 5)}|1`
const specials = ['20901|1', '4802|1', '21101|1', '4902|1', '21001|1', '4803|1']
const rewardsOf = (level: number) => {
  if (level === experience.length) return [thanksOf(level), ...prize.map(id => `${id}|1`)].join()
  const special = level % 4 === 0 && specials[level / 4 - 1]
  return special ? `${thanksOf(level)},${special}` : thanksOf(level)
}

const levels: Tables['actLevel'] = Object.fromEntries(
  [...experience, 999_999].map((total, index) => {
    const level = index + 1
    const rewardItemList = level > experience.length ? '' : rewardsOf(level)
    return [
      level,
      { actId: 101, actexpId: 310, level, experience: total, before: before[index], rewardItemList },
    ]
  }),
)

/** The stall: buy food, fill the pot, take out the skewers, sell them, and save for a car. */
export const skewerStall: Festival = {
  id: 101,
  pays: 'levels',
  act: {
    actType: 1,
    actTitle: '卖串串，买车车！',
    actRules: [
      '从购物车里拿出食材，合成涮锅需要的样子。',
      '把食材放进涮锅，煮好以后就能拿出串串。',
      '高级的串串可以叫卖，换来<color=#e8552e>人气</c>。',
      '人气越高，小摊等级越高，每一级都有谢礼，会送到小镇的棋盘上。',
    ].join('/n'),
    actImg: 'act_mulu_1',
    actTimes: 72,
    itemGroup: 310,
    gradeExp: '1|3|8|20|50',
    mergeEnterType: 1,
    Rewards: 16289,
  },
  look: {
    title: ['卖串串，买车车！'],
    titleEdge: 0x5c1f5c,
    sign: 'oden',
    worth: 'red-heart',
    rider: 'automobile',
    card: skewerCard,
    world,
    things,
  },
  chains,
  board,
  tables: {
    actLevel: levels,
    // The first steps: the cart gives vegetables first, and the pot asks for them.
    fixedProp: {
      2: { itemId: 30103, dropList: '30301' },
      3: { itemId: 30401, dropList: '1,2,3,2,3,4,3,4,4,5' },
    },
    drop: {
      [emptyPot]: oneOf({ 30401: 1 }),
      16289: { type: '5,5,5', propId: prize.join(), num: '1,1,1' },
    },
  },
}
