import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import { box, crate, empty, free, gift, web } from '../../items/board'
import { type Chain, oneOf } from '../../items/chain'
import { drawn } from '../../kit/draw'
import type { Festival } from '../kit/festival'
import { mergesFor, type Order, ordersOf, pointShopOf } from '../kit/points'
import { dropOf, dropsFor, filled, opened, stocked } from '../kit/producers'
import { rabbitYearCard } from './card'
import { things } from './things'
import { goldIngot, world } from './world'

const activity = 202

// Items

const chains: Chain[] = [
  {
    group: 334,
    name: '菜篮子',
    pictures: 'activityItem202/basket',
    levels: [
      {
        name: '菜篮子',
        des: '点一点，取出做年夜饭的食材。',
        ...stocked(60, { 33501: 20, 33601: 40, 33701: 40 }),
      },
      {
        name: '满满的菜篮子',
        des: '说好只买三样，拎回来三十样。',
        ...stocked(70, { 33501: 18, 33502: 2, 33601: 36, 33602: 5, 33701: 35, 33702: 4 }),
      },
      {
        name: '买菜小车',
        des: '轮子吱呀吱呀，唱的都是菜价。',
        ...stocked(85, { 33501: 16, 33502: 4, 33601: 30, 33602: 11, 33701: 29, 33702: 10 }),
      },
      {
        name: '年货大卡车',
        des: '倒车请注意，倒车请注意，年来了。',
        ...stocked(100, {
          33501: 13,
          33502: 5,
          33503: 1,
          33601: 28,
          33602: 10,
          33603: 4,
          33701: 27,
          33702: 9,
          33703: 3,
        }),
      },
    ],
  },
  {
    group: 335,
    name: '面团',
    pictures: 'activityItem202/dough',
    levels: [
      { name: '新麦穗', des: '沉甸甸的，想当一回主食。', sellCoin: 1 },
      { name: '一袋面粉', des: '打喷嚏之前，请先离它三步远。', sellCoin: 2 },
      { name: '一盆面糊', des: '能摊饼，能贴对联，多才多艺。', sellCoin: 4 },
      { name: '小面团', des: '揉它，别客气，它不记仇。', sellCoin: 7 },
      {
        name: '醒着的面团',
        des: '等它睡五分钟。旁边留一格空位，它醒来要伸懒腰。',
        mergeDropId: 0,
        sellCoin: 12,
        sellTips: 1,
        extraType: 5,
        extraValue: dropOf(33506),
        drops: {
          gives: oneOf({ 33501: 1 }),
          selfDropCD: 300,
          selfDropMax: 1,
          diamondSpeed: 3,
          videoSpeed: 1,
        },
      },
      {
        name: '发好的面团',
        des: '胖了整整一圈，就等一份馅。',
        sellCoin: 20,
        sellTips: 1,
        extraType: 3,
        asks: [
          { items: { 34101: 1 }, becomes: 34301, likely: 5 },
          { items: { 34102: 1 }, becomes: 34302, likely: 3 },
          { items: { 34103: 1 }, becomes: 34303, likely: 2 },
        ],
      },
    ],
  },
  {
    group: 336,
    name: '蔬菜',
    pictures: 'activityItem202/veggie',
    isGoods: true,
    levels: [
      { name: '大蒜', des: '吃完先别急着拜年。' },
      { name: '生姜', des: '长得像山，脾气也像。' },
      { name: '韭菜', des: '割了又长，跟红包正好相反。' },
      { name: '大白菜', des: '百财百财，抱一棵回家就不慌。' },
      { name: '香菇', des: '泡开以后，整个厨房都知道它来了。' },
      { name: '胡萝卜', des: '给兔子留的。菜刀，你往旁边让让。' },
      { name: '什锦素菜', des: '十种菜挤一盘，谁也没吵架。' },
      { name: '全家福砂锅', des: '盖子一掀，大家先许愿，再动筷子。' },
    ],
  },
  {
    group: 337,
    name: '荤菜',
    pictures: 'activityItem202/meaty',
    isGoods: true,
    levels: [
      { name: '鸡蛋', des: '立得住的那颗，今年运气最好。' },
      { name: '一窝鸡蛋', des: '母鸡说，过年加班，三倍工资。' },
      { name: '大虾', des: '弯着腰进门，它最懂礼貌。' },
      { name: '五花肉', des: '五层，刚好一人一层。' },
      { name: '大鸡腿', des: '全桌都在让，最后给了最小的那个。' },
      { name: '螃蟹', des: '横着来拜年，也算心意。' },
      { name: '大龙虾', des: '穿得比谁都红，以为自己是主持人。' },
      { name: '年年有余', des: '这条鱼只准看，要留到明年吃。' },
    ],
  },
  {
    group: 338,
    name: '砧板',
    pictures: 'activityItem202/choppingboard',
    levels: [
      { name: '一截老树桩', des: '在院子里坐了十年，想换个工作。' },
      { name: '粗木板', des: '刨一刨，能听见松树的味道。' },
      { name: '小砧板', des: '切葱花够了，剁肉会跳起来。' },
      { name: '厚砧板', des: '两块合成一块，邻居就知道你家要包饺子。' },
      {
        name: '妈妈的砧板',
        des: '放上菜和肉，咚咚咚，就是家里的声音。',
        mergeDropId: 0,
        extraType: 3,
        asks: [
          { items: { 33603: 1, 33702: 1 }, becomes: 33806, likely: 3 },
          { items: { 33604: 1, 33704: 1 }, becomes: 33807, likely: 1 },
        ],
      },
      {
        name: '剁好的韭菜鸡蛋',
        des: '点一点，把馅盛出来。砧板还能接着用。',
        mergeDropId: 0,
        ...filled(3, { 34101: 1 }, dropOf(33805)),
      },
      {
        name: '剁好的白菜猪肉',
        des: '点一点，盛馅！手酸了，心里香。',
        ...filled(4, { 34101: 50, 34102: 50 }, dropOf(33805)),
      },
    ],
  },
  {
    group: 341,
    name: '馅料',
    pictures: 'activityItem202/filling',
    isGoods: true,
    levels: [
      { name: '韭菜鸡蛋馅', des: '黄的绿的，像春天先来报了个到。' },
      { name: '白菜猪肉馅', des: '顺时针搅一百下，数错了从头来。' },
      { name: '三鲜虾仁馅', des: '第三鲜是什么？奶奶说是耐心。' },
    ],
  },
  {
    group: 342,
    name: '年夜饭',
    pictures: 'activityItem202/reunion',
    isGoods: true,
    levels: [
      { name: '饺子', des: '十八个褶，最后一个是用来夸自己的。' },
      { name: '一碗饺子', des: '醋自己倒，硬币自己找。' },
      { name: '一笼蒸饺', des: '掀盖子的人，要负责第一声“哇”。' },
      { name: '长寿面', des: '热乎乎的，要一口气吃完！' },
      { name: '红烧鱼', des: '鱼头朝着谁，谁讲一个笑话。' },
      { name: '团圆火锅', des: '一口锅里捞来捞去，就捞成了一家人。' },
      { name: '满桌年夜饭', des: '菜凉了可以热，人要先到齐。' },
    ],
  },
  {
    group: 343,
    name: '饺子锅',
    pictures: 'activityItem202/dumplingpot',
    isCollection: true,
    levels: [
      {
        name: '韭菜鸡蛋饺子锅',
        des: '点一点，捞饺子！浮起来的都熟了。',
        ...opened(10, { 34201: 60, 34202: 30, 34203: 10 }),
      },
      {
        name: '白菜猪肉饺子锅',
        des: '点三次凉水，它才肯出锅。',
        ...opened(12, { 34201: 45, 34202: 35, 34203: 20 }),
      },
      {
        name: '三鲜虾仁饺子锅',
        des: '香得隔壁把年夜饭端过来一起吃了。',
        ...opened(14, { 34201: 25, 34202: 40, 34203: 35 }),
      },
    ],
  },
  {
    group: 344,
    name: '财神爷',
    pictures: 'activityItem202/fortune',
    levels: [
      {
        name: '财神爷',
        des: '点一点，他从袖子里掏出一样又一样福气。',
        ...stocked(50, { 34501: 85, 34502: 15 }),
      },
      {
        name: '财神爷和他的箱子',
        des: '袖子装不下了，今年改用箱子。',
        ...stocked(80, { 34501: 65, 34502: 25, 34503: 10 }),
      },
    ],
  },
  {
    group: 345,
    name: '福气',
    pictures: 'activityItem202/blessing',
    isGoods: true,
    levels: [
      { name: '大吉橘子', des: '先说吉利话，再剥皮。' },
      { name: '鞭炮', des: '捂好耳朵，眼睛不用捂。' },
      { name: '红包', des: '嘴上说不要，口袋已经张开了。' },
      { name: '花鼓', des: '咚！年兽搬家了。咚咚！邻居也想搬。' },
      { name: '折扇', des: '大冬天扇什么？扇风度。' },
      { name: '锦鲤旗', des: '锦鲤抢着跃龙门，旗杆说慢点慢点。' },
      { name: '烟花', des: '响一声，全镇一起抬头。' },
      { name: '祥瑞兔', des: '蹦进谁家，谁家一整年都蹦蹦跳跳。' },
    ],
  },
]

// The board

/** The guide needs a basket that is free at the start. */
const opening = [
  [box(33704), crate(33604), box(33503), gift(5801), crate(33503), box(33604), crate(33704)],
  [crate(33603), box(33602), web(33502), crate(33602), web(33602), box(33703), crate(33503)],
  [box(33702), web(33601), empty, empty, empty, web(33701), box(33603)],
  [gift(33401), crate(33702), empty, free(33401), empty, crate(33602), gift(33401)],
  [box(33603), web(33701), empty, empty, empty, web(33601), box(33702)],
  [crate(33703), box(33602), web(33702), crate(33502), web(33502), box(33603), crate(33703)],
  [box(33604), gift(33801), box(33703), web(33603), box(33503), gift(33801), crate(33704)],
  [crate(33705), crate(33604), gift(33802), crate(33504), gift(33803), box(33704), crate(33605)],
  [gift(5302), box(33705), gift(5802), gift(33804), crate(33605), box(33705), gift(5203)],
]

// Orders

const orders: Order[] = [
  ['grandma', [33602], '切两片姜煮水，进门的人先暖一暖。', { 33805: 1 }],
  ['boy', [33702], '奶奶说吃鸡蛋能长高。我先站在上面试试。'],
  ['baker', [33502], '面粉备好了，今年我一定守岁守到……几点来着？'],
  ['farmer', [33603], '谁把韭菜咬成了平头？地上全是小脚印。'],
  ['teacher', [33703], '写对联要力气。一只虾，换一个“福”字。', { 33401: 1 }],
  ['cook', [33604], '白菜寓意百财，所以我买了两车。放哪儿？没想过。'],
  ['builder', [33503], '面糊借我贴对联。横批贴门槛上，行不行？'],
  ['sailor', [33703, 33602], '虾跳出锅了！年夜饭第一道菜，正在追。', { 5802: 1 }],
  ['girl', [33604, 33702], '立项：守岁工程。第一阶段，存粮。'],
  ['grandpa', [33704], '饺子里要包一枚硬币。包哪个？我哪儿知道。咳。', { 33401: 1 }],
  ['mechanic', [33504], '擀面机造好了，一分钟三百张皮，张张是方的。'],
  ['gardener', [33604, 33703], '萝卜地里蹲着一只兔子，我说借过，它说嘘。', { 34401: 1 }],

  ['singer', [34504, 33603], '新年歌练好了，鼓负责响，我负责像在唱。'],
  ['boy', [33705, 34503], '红包先交给妈妈保管。妈妈，保管到几岁？'],
  ['doctor', [33605], '新年第一张处方：走着去拜年，走得越远越有效。', { 5803: 1 }],
  ['builder', [33605, 33704], '灯笼挂好了，在我肩膀那么高。庆功菜呢？', { 33401: 1 }],
  ['sailor', [33705, 34504], '舞龙缺个龙头。我不会转弯，但我会喊。'],
  ['farmer', [33606], '又少三根胡萝卜！留了张字条，上面就一个爪印。'],
  ['grandma', [34204], '小澜第一次和面，面是好面，就是把盆也和进去了。'],
  ['painter', [34505, 33605], '扇面画兔子，画到耳朵，扇子不够长。'],
  ['teacher', [33606, 33704], '豆豆的寒假作业被兔子吃了。这回，我信。'],
  ['cook', [34205, 33605], '这条鱼我烧了三遍，前两遍是烧给锅看的。', { 33401: 1 }],
  ['mechanic', [34505, 33705], '机器兔会蹦了，蹦一下掉一颗螺丝，刚好一路捡回来。'],
  ['girl', [33706], '第二阶段：找硬币。已排查三十个饺子，豆豆快撑住了。'],

  ['gardener', [34506, 33606], '给兔子搭了个窝，门牌写“一号”，它好像不太满意。'],
  ['grandpa', [34205, 34505], '鱼头一转，又朝着我。笑话我准备了五十年，就一个。'],
  ['doctor', [33606, 33706], '吃撑的请排左边，还想吃的排右边。怎么都在右边？'],
  ['cook', [33707], '龙虾太有精神，先请它坐主位，等会儿再谈下锅。', { 33401: 1 }],
  ['singer', [34205, 34506], '歌词里有“年年有余”，我每次唱到这儿就饿。'],
  ['farmer', [33607], '兔子把拔出来的萝卜排成一行，是想跟我交朋友吧？', { 34401: 1 }],
  ['painter', [34506, 33706], '给每家门上画了只兔子，画到最后一家，门开了，饭好了。'],
  ['builder', [33706, 34205], '舞狮要站人肩膀？我演尾巴，尾巴贴地。', { 5803: 1 }],
  ['sailor', [33707], '我跟龙虾比划拳，它出剪刀，一直出剪刀。'],
  ['boy', [34206], '火锅里捞到硬币了！……是瓶盖。'],
  ['baker', [34206, 33606], '守岁要诀：坐着，睁眼，聊天。第二步好难。'],
  ['girl', [34507], '第三阶段：抬头。全镇脖子已经准备就绪。'],

  ['grandma', [34206, 33706], '多摆一副碗筷。路过的也是客，飞过的也是。'],
  ['mechanic', [34507, 33605], '烟花架子多出来一根管子，点了会怎样？大家退后。', { 5803: 1 }],
  ['teacher', [33607, 34506], '红墨水用完了，剩下的“福”字我用番茄酱写的。'],
  ['cook', [33707, 33606], '借借叼走了一只虾钳，放下一枚贝壳。不赊账，进步了。'],
  ['doctor', [33607, 34206], '听诊器里有咚咚咚的声音，别怕，是隔壁在剁馅。'],
  ['boy', [34507, 33706], '我把愿望写在烟花上了。它飞得太快，没念完。', { 5803: 1 }],
  ['builder', [33707, 34506], '沈少爷家的长桌抬来了。他在门口数人，数着数着笑了。'],
  ['singer', [34507, 34206], '烟花一响，没人听得见我忘词，真是好日子。'],
  ['farmer', [33607, 33707], '兔子一家来拜年，大的作揖，小的作揖，最小的摔了一跤。', { 21101: 1 }],
  ['gardener', [34507, 33607], '素菜盘里那朵萝卜花是我雕的。烟花一亮，它也开了。'],
  ['painter', [34207, 34506], '想画全家福。你们能不能停一下筷子？不能？那我也吃。'],
  ['grandpa', [34206, 33707], '今年硬币还在我碗里。巧了，巧了。', { 5803: 1 }],

  ['girl', [33608], '硬币案告破！奶奶盛饺子的时候，勺子拐了个弯。'],
  ['sailor', [33708], '这条鱼我钓了三天，它陪我聊了三天，舍不得吃了。', { 5804: 1 }],
  ['baker', [34207, 33706], '守到零点了！原来钟敲十二下。以前我都只听见两下。'],
  ['mechanic', [34508], '我的机器兔和真兔子交上朋友了，螺丝都归它捡。'],
  ['teacher', [34507, 33607], '新学期第一课：说一句吉利话。豆豆说：放假。', { 5804: 1 }],
  ['doctor', [34207, 33606], '全镇体检合格，共同症状：脸笑酸了。'],
  ['cook', [33708], '年年有余，余的那一半，明早给我下面吃。'],
  ['boy', [34207, 34506], '奶奶悄悄说，明年的硬币包在我碗里。我谁也不告诉！', { 5804: 1 }],
  ['farmer', [33608], '明年多种一垄胡萝卜，牌子我写好了：随便吃。'],
  ['singer', [34508], '兔子坐在第一排，耳朵打着拍子。今晚我一个字没忘。'],
  ['grandma', [34207, 33707], '谁说吃完年夜饭就散？碗还没洗呢，都别想走。'],
  ['girl', [34207, 34508], '守岁工程竣工。验收意见：明年，原班人马，原桌。', { 5305: 1 }],
]

/** Dumplings take dough and filling. */
const effortOf = (id: number) => mergesFor(id) * (Math.floor(id / 100) === 342 ? 1.3 : 1)

// What the points buy

const { Reputation, HeadFrame, Card, Diamonds, Hairstyle, Clothes, Hat, Prop, Strength } = DropTpye

/** The points of all orders together are enough for everything. */
const shop = pointShopOf(activity, {
  '第一阶段：开门红': [
    [Strength, 0, 30, 20, 2],
    [Prop, 4801, 1, 25, 2],
    [Prop, 5202, 1, 12, 3],
    [Prop, 21101, 1, 40],
    [Prop, 5302, 1, 25, 2],
    [Diamonds, 0, 10, 30],
    [Reputation, 6, 1, 40],
  ],
  '第二阶段：步步高': [
    [Strength, 0, 50, 30, 2],
    [Prop, 4901, 1, 35, 2],
    [Prop, 21002, 1, 70],
    [Prop, 21201, 1, 55],
    [Diamonds, 0, 20, 50],
    [Hat, 20, 1, 110],
    [Card, 6, 1, 55],
  ],
  '第三阶段：年年余': [
    [Prop, 4803, 1, 60, 2],
    [Prop, 21102, 1, 75],
    [Prop, 21402, 1, 90],
    [Prop, 5304, 1, 85],
    [Diamonds, 0, 40, 100],
    [Hairstyle, 15, 1, 160],
    [HeadFrame, 8, 1, 65],
  ],
  '第四阶段：玉兔到': [
    [Strength, 0, 40, 30, 3],
    [Prop, 5305, 1, 100],
    [Clothes, 7, 1, 320],
  ],
})

/** 祥瑞兔年: a basket gives food, a chopping board gives filling, and there are dumplings for all. */
export const newYear: Festival = {
  id: activity,
  begins: [1, 14, 10],
  pays: 'points',
  act: {
    actType: 2,
    actTitle: '祥瑞兔年',
    actRules: [
      '点一点菜篮子，取出做年夜饭的食材，两个一样的合成更好的。',
      '面团要醒五分钟。趁这工夫，用妈妈的砧板把菜和肉剁成馅。',
      '馅包进面团，下锅！捞出来的饺子还能合成一整桌年夜饭。',
      '把大家要的年货交出去，就能得到<color=#e8552e>元宝</c>，积分商城里的礼物等着你挑。',
      '先把眼前的货架买空，后面的才掀帘子。活动有16天，没花完的元宝要等明年过年才响。',
    ].join('/n'),
    actImg: 'act_mulu_3',
    actTimes: 392,
    mergeEnterType: 3,
  },
  look: {
    title: ['祥瑞', '兔年'],
    titleEdge: 0x8a1226,
    sign: 'rabbit-face',
    worth: drawn(goldIngot()).within(64),
    card: rabbitYearCard,
    world,
    orderFrame: 'merge_kuang_hd_xn',
    things,
  },
  chains,
  board: opening,
  tables: {
    // The first dough asks for what the first chopping board gives.
    fixedProp: {
      [activity]: { itemId: 33805, dropList: '1' },
      [activity * 10]: { itemId: 33506, dropList: '1' },
    },
    drop: dropsFor([33506, 33805]),
    independentTask: ordersOf(activity, 214_011, orders, effortOf),
    ...shop,
  },
}
