import { box, crate, empty, free, gift, web } from '../../items/board'
import { type Chain, oneOf } from '../../items/chain'
import type { Festival } from '../kit/festival'
import { levelsOf, prizeOf } from '../kit/levels'
import { filled, opened, patient, returning, stocked, thanks } from '../kit/producers'
import { summerCard } from './card'
import { things } from './things'
import { world } from './world'

/** The drops that replace a used-up ice machine and a used-up pot by empty ones. */
const [emptyMachine, emptyPot] = [400_013, 400_014]

/** The locker holds parts of a fridge, which gives ice for cold drinks, and seeds of sunflowers. Both bring shells. */
const chains: Chain[] = [
  {
    group: 406,
    name: '储物柜',
    pictures: 'activityItem205/locker',
    isCollection: true,
    levels: [
      {
        name: '储物柜',
        des: '点一点，翻出去年夏天塞进去的东西。',
        ...patient(20, 4, { 40701: 62, 40702: 10, 41001: 28 }),
      },
    ],
  },
  {
    group: 407,
    name: '冰箱',
    pictures: 'activityItem205/fridge',
    levels: [
      { name: '小零件', des: '红姐修完东西多出来的，她说不要紧。', sellCoin: 1 },
      { name: '小齿轮', des: '转得动，就是不知道该转什么。', sellCoin: 2 },
      { name: '旧插头', des: '它一直在找那个对的插座。', sellCoin: 3 },
      { name: '红姐的工具箱', des: '说明书在最下面，从来没人翻到过。', sellCoin: 5 },
      {
        name: '小冰箱',
        des: '点一点，拿出冰和水果。开门乘凉只许三秒。',
        sellCoin: 10,
        sellTips: 1,
        ...stocked(40, { 40901: 60, 40801: 40 }),
      },
      {
        name: '双门冰箱',
        des: '左边放冰，右边放豆豆藏的糖。',
        sellCoin: 20,
        sellTips: 1,
        ...stocked(50, { 40901: 36, 40902: 24, 40801: 24, 40802: 16 }),
      },
      {
        name: '大冰箱',
        des: '高师傅来过一次，说想搬进去住。',
        sellCoin: 40,
        sellTips: 1,
        ...stocked(60, { 40901: 18, 40902: 22, 40903: 20, 40801: 12, 40802: 15, 40803: 13 }),
      },
      {
        name: '冷饮车',
        des: '音乐一响，全镇的拖鞋都在跑。',
        sellCoin: 80,
        sellTips: 1,
        ...stocked(70, { 40902: 22, 40903: 23, 40904: 15, 40802: 15, 40803: 15, 40804: 10 }),
      },
      {
        name: '冰雪小屋',
        des: '门口写着：进来请穿外套，出去请脱。',
        sellCoin: 160,
        sellTips: 1,
        ...stocked(80, { 40903: 28, 40904: 22, 40905: 10, 40803: 18, 40804: 15, 40805: 7 }),
      },
    ],
  },
  {
    group: 408,
    name: '夏日水果',
    pictures: 'activityItem205/summerfruit',
    isGoods: true,
    levels: [
      { name: '酸柠檬', des: '看它一眼，嘴就先酸了。' },
      { name: '奇异果', des: '毛茸茸的，摸一下再切。' },
      { name: '小蜜橘', des: '剥开就要分，这是规矩。' },
      { name: '香蕉', des: '弯着腰，像在防晒。' },
      { name: '椰子', des: '敲三下，里面有人答应就是熟了。' },
      { name: '沙瓤西瓜', des: '中间那一勺，先给奶奶。' },
      {
        name: '水果冰碗',
        des: '双击请客。一人一把勺子，碗只有一个。',
        ...opened(3, { 41905: 100 }),
      },
    ],
  },
  {
    group: 409,
    name: '冰',
    pictures: 'activityItem205/coldice',
    isGoods: true,
    levels: [
      { name: '水滴', des: '从海伯的帽子上掉下来的。' },
      { name: '水珠', des: '手拉着手，准备一起变冷。' },
      { name: '雪花', des: '夏天见到它，要先许愿再擦汗。' },
      { name: '小雪云', des: '只下一张桌子那么大的雪。' },
      { name: '冰块', des: '放进刨冰机，或者放在额头上。' },
      { name: '冰桶', des: '谁的脚在里面？拿出来。' },
      { name: '雪山', des: '冰箱冷冻层最里面，就有一座。' },
      {
        name: '夏天的雪人',
        des: '双击请它上街。抱一下，瘦一圈。',
        ...opened(5, { 41905: 100 }),
      },
    ],
  },
  {
    group: 410,
    name: '向日葵苗',
    pictures: 'activityItem205/sunseed',
    levels: [
      { name: '葵花籽', des: '别嗑！这是要种的。' },
      { name: '发芽的种子', des: '探出头来，先问：太阳在哪边？' },
      { name: '小绿苗', des: '一天一个样，早上差点没认出来。' },
      { name: '高高的苗', des: '长得比豆豆快，豆豆很不服气。' },
      {
        name: '向日葵花苞',
        des: '双击摘下来送人，种进花盆会开得更久。',
        ...opened(6, { 41905: 100 }),
      },
    ],
  },
  {
    group: 421,
    name: '刨冰机',
    pictures: 'activityItem205/icemachine',
    isCollection: true,
    levels: [
      {
        name: '刨冰机',
        des: '放进它想要的，摇三圈，胳膊也凉快了。',
        extraType: 3,
        asks: [
          { items: { 40905: 1 }, becomes: 42102, likely: 2 },
          { items: { 40903: 1, 40803: 1 }, becomes: 42102, likely: 3 },
          { items: { 40904: 1, 40803: 1 }, becomes: 42103, likely: 4 },
          { items: { 40905: 1, 40804: 1 }, becomes: 42103, likely: 5 },
          { items: { 40906: 1, 40805: 1 }, becomes: 42104, likely: 8 },
          { items: { 40907: 1, 40806: 1 }, becomes: 42105, likely: 8, after: 6 },
        ],
      },
      {
        name: '凉丝丝的一机',
        des: '第一杯总是给摇把手的人。',
        ...filled(8, { 41101: 75, 41102: 25 }, emptyMachine),
      },
      {
        name: '冒白气的一机',
        des: '站近一点，刘海会结霜。',
        ...filled(10, { 41101: 35, 41102: 40, 41103: 25 }, emptyMachine),
      },
      {
        name: '堆成小山的一机',
        des: '快拿杯子，杯子不够就拿帽子。',
        ...filled(14, { 41102: 35, 41103: 40, 41104: 25 }, emptyMachine),
      },
      {
        name: '一整个冬天',
        des: '十二月打来电话，问是不是你拿的。',
        ...filled(18, { 41103: 35, 41104: 40, 41105: 25 }, emptyMachine),
      },
    ],
  },
  {
    group: 411,
    name: '冷饮',
    pictures: 'activityItem205/colddrink',
    levels: [
      { name: '冰果汁', des: '吸到最后呼噜一声，才算喝完。' },
      { name: '海盐甜筒', des: '跟太阳比赛，你先舔这边。' },
      {
        name: '珍珠冰茶',
        des: '双击递给客人。最后一颗总吸不上来。',
        ...opened(2, { 41903: 100 }),
      },
      {
        name: '小城刨冰',
        des: '双击递给客人。第一口太急，脑门会“嗡”。',
        ...opened(3, { 41903: 80, 41904: 20 }),
      },
      {
        name: '三球冰淇淋',
        des: '双击递给客人。三个球，正好三个愿望。',
        ...opened(5, { 41904: 100 }),
      },
      {
        name: '海风特饮',
        des: '双击递给客人。小伞归借借遮阳。',
        ...opened(7, { 41905: 100 }),
      },
      {
        name: '西瓜大刨冰',
        des: '双击递给客人。一个人点，五个人来帮忙。',
        ...opened(16, { 41905: 100 }),
      },
      {
        name: '烟花冰淇淋',
        des: '双击递给客人。整条街都会“哇”。',
        ...opened(36, { 41905: 100 }),
      },
    ],
  },
  {
    group: 415,
    name: '向日葵花盆',
    pictures: 'activityItem205/sunpot',
    isCollection: true,
    levels: [
      {
        name: '空空的花盆',
        des: '空空的，正好装得下一个夏天。',
        extraType: 3,
        asks: [
          { items: { 41002: 1 }, becomes: 41502, likely: 4 },
          { items: { 41003: 1, 40903: 1 }, becomes: 41503, likely: 6 },
          { items: { 41004: 1, 40904: 1 }, becomes: 41504, likely: 6 },
          { items: { 41005: 1, 40905: 1 }, becomes: 41505, likely: 4 },
        ],
      },
      {
        name: '一朵向日葵',
        des: '借借来嗑瓜子，留下几个贝壳，说是借你的。',
        ...filled(4, { 41903: 50, 41904: 50 }, emptyPot),
      },
      {
        name: '两朵向日葵',
        des: '白天看太阳，晚上看对方。',
        ...filled(6, { 41904: 100 }, emptyPot),
      },
      {
        name: '一盆向日葵',
        des: '借借带了朋友来。朋友比较讲道理。',
        ...filled(8, { 41905: 100 }, emptyPot),
      },
      {
        name: '大太阳花',
        des: '开三回。每一回，海鸥们都来还贝壳。',
        ...returning(10, { rounds: 3, hours: 2 }, { 41905: 100 }, emptyPot),
      },
    ],
  },
  {
    group: 419,
    name: '贝壳',
    pictures: 'activityItem205/shells',
    levels: [
      { name: '小海螺', des: '双击收下。放在耳边，它会说“喂”。' },
      { name: '珍珠贝', des: '不是不理你，它在含着珍珠说话。' },
      { name: '红珊瑚', des: '海浪送来的，连根带祝福。' },
      { name: '一桶贝壳', des: '沙子也在里面，沙子不要钱。' },
      { name: '海螺王冠', des: '戴上它，退潮也得先问过你。' },
    ],
  },
  {
    group: 420,
    name: '海边谢礼',
    pictures: 'activityItem205/beachgift',
    levels: [
      { name: '夏天明信片', des: '双击翻过来。背面写着“玩得开心”。', ...thanks(1) },
      { name: '墨镜盒', des: '双击打开。墨镜已经在沈少爷脸上了。', ...thanks(2) },
      { name: '沙滩背包', des: '双击打开。先倒沙子，再倒礼物。', ...thanks(3) },
      { name: '救生圈礼盒', des: '双击打开。掉进海里也不会沉，试过了。', ...thanks(4) },
      { name: '帆船大礼', des: '双击打开。船上装满了，风只好走路回去。', ...thanks(5) },
    ],
  },
]

/** The first steps: merge a part from the locker from cobweb to cobweb into a fridge. */
const board = [
  [crate(40806), gift(41903), box(41106), crate(40907), box(41106), gift(41903), crate(40806)],
  [box(40906), crate(40805), box(41104), crate(40905), gift(41501), box(40906), crate(40907)],
  [gift(5801), box(40902), crate(40901), box(40802), crate(40803), box(41104), gift(21401)],
  [crate(40903), web(40703), web(40704), crate(40801), box(40902), crate(41103), box(40805)],
  [gift(41902), web(40702), web(40701), gift(40905), box(40801), gift(41902), crate(40903)],
  [box(40804), crate(40901), empty, free(40601), empty, free(42101), box(40904)],
  [crate(41103), box(40802), empty, empty, empty, empty, crate(41102)],
  [gift(5201), crate(40904), box(40803), gift(41501), box(41101), crate(40804), gift(5201)],
  [gift(41903), crate(40906), box(41105), crate(40805), box(41105), crate(40906), gift(41903)],
]

const rewards = {
  thanks: 420,
  specials: [20901, 4901, 21101, 4802, 21201, 4902, 21001, 4803, 21401, 4903],
  prize: [4905, 5305, 21404],
}

export const summer: Festival = {
  id: 205,
  begins: [4, 27, 19],
  pays: 'levels',
  act: {
    actType: 2,
    actTitle: '小城夏天',
    actRules: [
      '从储物柜里翻出零件，合成冰箱，就有冰和水果了。',
      '刨冰机想要什么，就放什么。冷饮递给客人，换来<color=#1f8fc4>贝壳</c>。',
      '葵花籽发了芽，种进空花盆。海鸥来嗑瓜子，也会留下贝壳。',
      '双击收下贝壳，夏天就升一级。每一级的谢礼，都送到小镇的棋盘上。',
      '贝壳合大了再收，一个顶好几个。活动结束，潮水就退了。',
    ].join('/n'),
    actImg: 'act_mulu_6',
    actTimes: 412,
    itemGroup: 419,
    gradeExp: '1|3|8|20|50',
    mergeEnterType: 3,
    Rewards: 16482,
  },
  look: {
    title: ['小城夏天'],
    titleEdge: 0x0f5a8a,
    sign: 'beach-with-umbrella',
    worth: 'spiral-shell',
    rider: 'sailboat',
    card: summerCard,
    world,
    things,
  },
  chains,
  board,
  tables: {
    actLevel: levelsOf(205, 419, rewards),
    fixedProp: {
      40601: { itemId: 40601, dropList: '40701' },
      // The ice machine first asks for the ice that is already there, then for little, so that it soon gives
      // something cold.
      42101: { itemId: 42101, dropList: '1,2,2,3,3,4,3,4,5,4,5' },
      41501: { itemId: 41501, dropList: '1,1,2,2,3' },
    },
    drop: {
      [emptyMachine]: oneOf({ 42101: 1 }),
      [emptyPot]: oneOf({ 41501: 1 }),
      16482: prizeOf(rewards),
    },
  },
}
