import { box, crate, empty, free, gift, web } from '../../items/board'
import { type Chain, oneOf } from '../../items/chain'
import type { Festival } from '../kit/festival'
import { levelsOf, prizeOf } from '../kit/levels'
import { filled, opened, patient, stocked, thanks } from '../kit/producers'
import { roseCard } from './card'
import { things } from './things'
import { world } from './world'

/** The drops that replace a used-up oven and a used-up glass by empty ones. */
const [emptyOven, emptyGlass] = [400_011, 400_012]

/** From wishes to fruit, from fruit to cakes, from cakes to rose seedlings, and from those to roses. */
const chains: Chain[] = [
  {
    group: 356,
    name: '心愿板',
    pictures: 'activityItem203/wishboard',
    isCollection: true,
    levels: [
      {
        name: '心愿板',
        des: '点一点，看看约会还缺什么。',
        ...patient(16, 4, { 35701: 85, 35702: 15 }),
      },
    ],
  },
  {
    group: 357,
    name: '采购',
    pictures: 'activityItem203/orchard',
    levels: [
      { name: '小布袋', des: '只买三样。嗯，只买三样。', sellCoin: 1 },
      { name: '竹篮子', des: '跟桂花奶奶借的，还的时候要装满。', sellCoin: 2 },
      { name: '老自行车', des: '后座本来要坐人，今天坐草莓。', sellCoin: 3 },
      { name: '小三轮', des: '喇叭坏了，海伯坐在上面喊。', sellCoin: 5 },
      {
        name: '水果车',
        des: '点一点，取出新鲜水果和做甜品的材料。',
        sellCoin: 10,
        sellTips: 1,
        ...stocked(40, { 35801: 65, 35901: 35 }),
      },
      {
        name: '水果小货车',
        des: '开得很慢，怕桃子晕车。',
        sellCoin: 20,
        sellTips: 1,
        ...stocked(50, { 35801: 40, 35802: 25, 35901: 20, 35902: 15 }),
      },
      {
        name: '水果铺',
        des: '老板说不甜不要钱，到今天还没亏过。',
        sellCoin: 40,
        sellTips: 1,
        ...stocked(60, { 35801: 20, 35802: 25, 35803: 20, 35901: 10, 35902: 15, 35903: 10 }),
      },
      {
        name: '小果园',
        des: '每棵树上都刻着两个名字，树不介意。',
        sellCoin: 80,
        sellTips: 1,
        ...stocked(70, { 35802: 25, 35803: 25, 35804: 15, 35902: 12, 35903: 13, 35904: 10 }),
      },
      {
        name: '山坡果园',
        des: '从这里看海，水果会甜一点。',
        sellCoin: 160,
        sellTips: 1,
        ...stocked(80, { 35803: 30, 35804: 25, 35805: 10, 35903: 15, 35904: 13, 35905: 7 }),
      },
    ],
  },
  {
    group: 358,
    name: '约会水果',
    pictures: 'activityItem203/sweetfruit',
    isGoods: true,
    levels: [
      { name: '蓝莓', des: '吃完要笑一个，看看牙蓝了没有。' },
      { name: '双生樱桃', des: '天生就是两个人。' },
      { name: '草莓', des: '穿着红裙子，等烤箱叫它的名字。' },
      { name: '红脸桃子', des: '脸红了，还没人夸它呢。' },
      { name: '紫葡萄', des: '一人一颗，最后一颗推来推去。' },
      { name: '芒果', des: '白衬衫请坐远一点。' },
      { name: '金菠萝', des: '外面扎手，心里甜，像石大爷。' },
      {
        name: '约会果篮',
        des: '双击送人。提着重，心里轻。',
        ...opened(5, { 36605: 100 }),
      },
    ],
  },
  {
    group: 359,
    name: '甜品材料',
    pictures: 'activityItem203/baking',
    isGoods: true,
    levels: [
      { name: '土鸡蛋', des: '单手打蛋很帅，蛋壳自己挑。' },
      { name: '鲜牛奶', des: '早上送到的，瓶子上还画了一颗心。' },
      { name: '黄油', des: '放软一点，什么都好商量。' },
      { name: '糖炒栗子', des: '剥了半小时，吃了三秒。' },
      { name: '玫瑰蜜', des: '蜜蜂说：省着点，飞了一个夏天呢。' },
      { name: '巧克力', des: '说不出口的话，先让它去说。' },
      {
        name: '糖果罐',
        des: '双击送人。盖子拧不开，正好请人帮忙。',
        ...opened(3, { 36605: 100 }),
      },
    ],
  },
  {
    group: 368,
    name: '烤箱',
    pictures: 'activityItem203/oven',
    isCollection: true,
    levels: [
      {
        name: '小烤箱',
        des: '要什么都写在单子上，放齐了就“叮”。',
        extraType: 3,
        asks: [
          { items: { 35803: 1 }, becomes: 36802, likely: 2 },
          { items: { 35803: 1, 35903: 1 }, becomes: 36802, likely: 3 },
          { items: { 35804: 1, 35903: 1 }, becomes: 36803, likely: 4 },
          { items: { 35805: 1, 35904: 1 }, becomes: 36803, likely: 5 },
          { items: { 35806: 1, 35905: 1 }, becomes: 36804, likely: 8 },
          { items: { 35807: 1, 35906: 1 }, becomes: 36805, likely: 8 },
        ],
      },
      {
        name: '一炉曲奇',
        des: '香味已经从窗户出去约人了。',
        ...filled(8, { 36001: 75, 36002: 25 }, emptyOven),
      },
      {
        name: '一炉松饼',
        des: '戴上手套再拿，别逞强。',
        ...filled(10, { 36001: 35, 36002: 40, 36003: 25 }, emptyOven),
      },
      {
        name: '一炉纸杯蛋糕',
        des: '排得整整齐齐，像来相亲的。',
        ...filled(14, { 36002: 35, 36003: 40, 36004: 25 }, emptyOven),
      },
      {
        name: '一炉大蛋糕',
        des: '烤箱也没想到自己装得下。',
        ...filled(18, { 36003: 35, 36004: 40, 36005: 25 }, emptyOven),
      },
    ],
  },
  {
    group: 360,
    name: '甜品',
    pictures: 'activityItem203/dessert',
    levels: [
      { name: '可可曲奇', des: '掉了一块渣，蚂蚁也在约会。' },
      { name: '心动甜甜圈', des: '中间那个洞，是留给对方的。' },
      {
        name: '枫糖华夫饼',
        des: '双击端上桌。每个格子里都藏着糖浆。',
        ...opened(2, { 36603: 60, 36101: 40 }),
      },
      {
        name: '焦糖布丁',
        des: '双击端上桌。它比客人还紧张，一直在抖。',
        ...opened(3, { 36603: 65, 36102: 35 }),
      },
      {
        name: '蜜糖派',
        des: '双击端上桌。切两块，大的那块给你。',
        ...opened(5, { 36604: 75, 36102: 25 }),
      },
      {
        name: '彩糖杯子蛋糕',
        des: '双击端上桌。奶油沾在鼻子上，先别告诉他。',
        ...opened(7, { 36605: 75, 36102: 25 }),
      },
      {
        name: '草莓奶油蛋糕',
        des: '双击端上桌。一颗草莓两把叉子，看谁先让。',
        ...opened(16, { 36605: 80, 36102: 20 }),
      },
      {
        name: '三层大蛋糕',
        des: '双击端上桌。隔壁桌也跟着鼓起掌来。',
        ...opened(36, { 36605: 85, 36102: 15 }),
      },
    ],
  },
  {
    group: 361,
    name: '玫瑰苗',
    pictures: 'activityItem203/rosebush',
    levels: [
      { name: '玫瑰种子', des: '客人吃得高兴，从信封里倒出来的。' },
      { name: '玫瑰芽', des: '才两片叶子，就想开花了。' },
      { name: '玫瑰苗', des: '阿禾说每天夸它一句，长得快。' },
      { name: '玫瑰花苞', des: '知道答案，就是不说。' },
      {
        name: '盆栽玫瑰',
        des: '双击剪几枝。种进玻璃盏，会开更多。',
        ...opened(3, { 36605: 100 }),
      },
    ],
  },
  {
    group: 362,
    name: '玻璃盏',
    pictures: 'activityItem203/roseglass',
    isCollection: true,
    levels: [
      {
        name: '玻璃盏',
        des: '种一株玫瑰进去，它会替你慢慢开。',
        extraType: 3,
        asks: [
          { items: { 36102: 1 }, becomes: 36202, likely: 2 },
          { items: { 36103: 1 }, becomes: 36203, likely: 4 },
          { items: { 36104: 1, 35903: 1 }, becomes: 36204, likely: 6 },
          { items: { 36105: 1, 35905: 1 }, becomes: 36205, likely: 6 },
        ],
      },
      {
        name: '第一朵玫瑰',
        des: '开得有点歪，可它是朝着你开的。',
        ...filled(4, { 36603: 100 }, emptyGlass),
      },
      { name: '两朵玫瑰', des: '它们也约好了，一起开。', ...filled(5, { 36604: 100 }, emptyGlass) },
      {
        name: '满盏玫瑰',
        des: '玻璃都映红了，假装是灯光。',
        ...filled(7, { 36605: 100 }, emptyGlass),
      },
      {
        name: '不谢的玫瑰',
        des: '石大爷看了半天，说：像那年的。',
        ...filled(20, { 36605: 100 }, emptyGlass),
      },
    ],
  },
  {
    group: 366,
    name: '玫瑰',
    pictures: 'activityItem203/roses',
    levels: [
      { name: '一枝玫瑰', des: '双击收下，约会又近了一点。' },
      { name: '两枝玫瑰', des: '一枝给你，一枝也给你。' },
      { name: '玫瑰花束', des: '先闻一闻，再想送给谁。' },
      { name: '玫瑰花篮', des: '提着它走过街，全镇都知道了。' },
      { name: '玫瑰之心', des: '九十九朵。还有一朵，在等的人手里。' },
    ],
  },
  {
    group: 367,
    name: '玫瑰谢礼',
    pictures: 'activityItem203/sweetgift',
    levels: [
      { name: '小情书', des: '双击拆开。没署名，字倒是很眼熟。', ...thanks(1) },
      { name: '巧克力盒', des: '双击拆开。少了一颗，豆豆说不是他。', ...thanks(2) },
      { name: '小熊礼物', des: '双击拆开。小熊留下，礼物归你。', ...thanks(3) },
      { name: '丝带礼盒', des: '双击拆开。蝴蝶结打了七遍，请慢一点。', ...thanks(4) },
      { name: '约会大礼', des: '双击拆开。气球先飞走了，别的都在。', ...thanks(5) },
    ],
  },
]

/** The first steps: tap the wish board, and merge the bag from cobweb to cobweb into a fruit cart. */
const board = [
  [box(35807), gift(36603), crate(36006), box(36104), crate(36006), gift(36603), box(35807)],
  [crate(35906), box(35806), crate(36005), gift(35803), box(36004), crate(35905), box(35906)],
  [gift(5801), crate(36103), box(35804), web(35704), crate(35903), box(36103), gift(21401)],
  [box(35805), crate(35803), web(35702), web(35703), box(35802), crate(35904), box(35805)],
  [gift(36602), box(35902), web(35701), crate(35801), box(35901), gift(36602), crate(35803)],
  [crate(35904), box(35802), empty, free(35601), empty, free(36801), crate(35804)],
  [box(36003), crate(35901), empty, empty, empty, empty, box(36002)],
  [gift(5201), box(35903), crate(35802), gift(36201), crate(36001), box(35804), gift(5201)],
  [gift(36603), box(35806), crate(36004), box(35905), crate(36004), box(35806), gift(36603)],
]

const rewards = {
  thanks: 367,
  specials: [20901, 4802, 21101, 4901, 21001, 4803, 21401, 4902, 21201, 4804],
  prize: [4805, 5305, 21404],
}

export const roses: Festival = {
  id: 203,
  begins: [2, 13, 10],
  pays: 'levels',
  act: {
    actType: 2,
    actTitle: '玫瑰之约',
    actRules: [
      '点心愿板出门采购，把袋子合成水果车，取出水果和材料。',
      '烤箱要什么，就放什么。甜品端上桌，客人会留下玫瑰和玫瑰苗。',
      '把玫瑰苗种进玻璃盏，能收到更多的<color=#e0457b>玫瑰</c>。',
      '双击收下玫瑰，约会就升一级。每一级都有谢礼，送到小镇的棋盘上。',
      '玫瑰合得越大越划算，不过只开到活动结束那天。',
    ].join('/n'),
    actImg: 'act_mulu_4',
    actTimes: 392,
    itemGroup: 366,
    gradeExp: '1|3|8|20|50',
    mergeEnterType: 3,
    Rewards: 16288,
  },
  look: {
    title: ['玫瑰之约'],
    titleEdge: 0xa01a4c,
    sign: 'bouquet',
    worth: 'rose',
    rider: 'love-letter',
    card: roseCard,
    world,
    things,
  },
  chains,
  board,
  tables: {
    actLevel: levelsOf(203, 366, rewards),
    fixedProp: {
      35601: { itemId: 35601, dropList: '35701' },
      // The oven asks for small wishes first, so that it soon bakes something.
      36801: { itemId: 36801, dropList: '1,2,2,3,3,4,3,4,5,4,5' },
      36201: { itemId: 36201, dropList: '1,1,2,2,3' },
    },
    drop: {
      [emptyOven]: oneOf({ 36801: 1 }),
      [emptyGlass]: oneOf({ 36201: 1 }),
      16288: prizeOf(rewards),
    },
  },
}
