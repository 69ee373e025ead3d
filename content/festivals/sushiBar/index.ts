import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import { box, crate, empty, free, gift, web } from '../../items/board'
import { type Chain, type Level, oneOf } from '../../items/chain'
import { withPieces } from '../kit/album'
import type { Festival } from '../kit/festival'
import { mergesFor, type Order, ordersOf, pointShopOf } from '../kit/points'
import { dropOf, dropsFor, growing, just } from '../kit/producers'
import { album } from './album'
import { sushiCard } from './card'
import { things } from './things'
import { world } from './world'

const activity = 206

// Items

const fishing = { 424: 100 }
const cooking = { 427: 79, 428: 21 }

/** Each cut takes energy. The more the catch was merged before, the more a cut gives. */
const cut = (cuts: number, gives: Record<number, number>): Pick<Level, 'extraType' | 'taps'> => ({
  extraType: 1,
  taps: { gives: oneOf(gives), startStorageMerge: cuts, totalStorage: cuts },
})

const chains: Chain[] = [
  {
    group: 423,
    name: '游艇',
    pictures: 'activityItem206/yacht',
    levels: [
      { name: '小游艇', des: '点一点，下竿！海伯说他只是不爱游泳。', ...growing(1, fishing) },
      { name: '快艇', des: '鱼还没反应过来，已经在船上了。', ...growing(2, fishing) },
      { name: '白帆船', des: '不用油，用海伯吹牛的风。', ...growing(3, fishing) },
      { name: '渡轮', des: '左边坐客人，右边坐鱼。', ...growing(4, fishing) },
      { name: '远洋大船', des: '大到海伯在船上迷了两次路。', ...growing(5, fishing) },
    ],
  },
  {
    group: 424,
    name: '渔获',
    pictures: 'activityItem206/catch',
    isGoods: true,
    levels: [
      { name: '海藻', des: '双击处理，大海的头发，该剪剪了。', ...cut(1, { 42501: 1 }) },
      { name: '海胆', des: '双击处理，脾气在外面，温柔在里面。', ...cut(2, { 42501: 60, 42502: 40 }) },
      {
        name: '小虾',
        des: '双击处理，它一路倒着走，走进了网里。',
        ...cut(3, { 42501: 30, 42502: 45, 42503: 25 }),
      },
      {
        name: '活蹦乱跳的鱼',
        des: '双击处理，先得追上它。',
        ...cut(3, { 42502: 45, 42503: 42, 42504: 13 }),
      },
      {
        name: '鱿鱼',
        des: '双击处理，十只手，没有一只肯松开。',
        ...cut(3, { 42503: 50, 42504: 40, 42505: 10 }),
      },
      {
        name: '章鱼',
        des: '双击处理，它临走还想借个罐子。',
        ...cut(4, { 42504: 84, 42505: 12, 42506: 4 }),
      },
      {
        name: '龙虾',
        des: '双击处理，先剪彩，再剪钳子上的绳。',
        ...cut(4, { 42505: 78, 42506: 17, 42507: 5 }),
      },
      {
        name: '金枪鱼王',
        des: '双击处理，请全镇的砧板都借来。',
        ...cut(5, { 42506: 88, 42507: 12 }),
      },
    ],
  },
  {
    group: 425,
    name: '鲜切食材',
    pictures: 'activityItem206/slice',
    isGoods: true,
    levels: [
      { name: '海藻丝', des: '切得比高师傅的胡子还细。' },
      { name: '鱼籽', des: '一颗一颗，在嘴里放小鞭炮。' },
      { name: '炸虾', des: '穿了件金黄的外套，脆的。' },
      { name: '鱼板', des: '中间有个漩涡，小心被卷走。' },
      { name: '三文鱼片', des: '条纹是天生的，不是画的。' },
      { name: '蟹肉', des: '剥了半小时，吃了半秒钟。' },
      { name: '蒲烧鳗鱼', des: '刷三遍酱，香味先到隔壁镇。' },
      { name: '大腹三片', des: '放在舌头上，它自己就化了。' },
    ],
  },
  {
    group: 426,
    name: '米铺',
    pictures: 'activityItem206/ricemill',
    levels: [
      { name: '一捆稻穗', des: '点一点，打下米饭，还夹着几片紫菜。', ...growing(1, cooking) },
      { name: '老米缸', des: '见过三代人的饭量，从不说破。', ...growing(2, cooking) },
      { name: '大饭锅', des: '它咕嘟的时候，谁也别掀盖子。', ...growing(3, cooking) },
      { name: '海边米铺', des: '老板说：多一粒不退，少一粒管饱。', ...growing(4, cooking) },
    ],
  },
  {
    group: 427,
    name: '米饭',
    pictures: 'activityItem206/rice',
    isGoods: true,
    levels: [
      { name: '一勺米饭', des: '数过了，三百二十一粒。' },
      { name: '饭团', des: '三个角，先咬哪个都对。' },
      { name: '满满一碗饭', des: '尖尖的，田婶盛的。' },
      { name: '寿司饭', des: '用扇子扇凉的。和紫菜合在一起，就能卷手卷。' },
    ],
  },
  {
    group: 428,
    name: '紫菜',
    pictures: 'activityItem206/nori',
    isGoods: true,
    levels: [
      { name: '紫菜片', des: '薄得能看见对面的人在流口水。' },
      { name: '一叠紫菜', des: '别在有风的地方数。' },
      { name: '紫菜卷', des: '卷起来是望远镜，看完就吃掉。' },
      { name: '紫菜礼盒', des: '送礼的人，自己先尝了两片。' },
    ],
  },
  {
    group: 429,
    name: '半成品',
    pictures: 'activityItem206/base',
    levels: [
      { name: '半成品手卷', des: '差一样食材。两个合起来，能铺一盒便当。' },
      { name: '便当底', des: '米饭铺好了。放一样食材，盖子就舍不得盖。' },
    ],
  },
  {
    group: 430,
    name: '寿司手卷',
    pictures: 'activityItem206/handroll',
    isGoods: true,
    levels: [
      { name: '海藻手卷', des: '咬一口，听见浪花在嚼你。' },
      { name: '鱼籽手卷', des: '掉一颗，捡一颗，一颗也不能少。' },
      { name: '炸虾手卷', des: '虾尾巴露在外面，当把手。' },
      { name: '鱼板手卷', des: '盯着看三秒，就会饿。' },
      { name: '三文鱼手卷', des: '高师傅卷这个的时候，从不说话。' },
      { name: '蟹肉手卷', des: '横着吃也可以。' },
      { name: '鳗鱼手卷', des: '酱汁流到手腕，请别浪费。' },
      { name: '大腹手卷', des: '吃完的人，都要先坐一会儿。' },
    ],
  },
  {
    group: 431,
    name: '胡萝卜花便当',
    pictures: 'activityItem206/bento',
    isGoods: true,
    levels: [
      { name: '海藻便当', des: '角落那朵小花，是高师傅刻的第一朵。' },
      { name: '鱼籽便当', des: '小花旁边铺了一片晚霞。' },
      { name: '炸虾便当', des: '炸虾想摘那朵花，够不着。' },
      { name: '鱼板便当', des: '两个圆圆的东西，一个会转，一个会笑。' },
      { name: '三文鱼便当', des: '打开盖子，办公室突然安静了。' },
      { name: '蟹肉便当', des: '附纸条：“剥壳的人手很酸，请说好吃。”' },
      { name: '鳗鱼便当', des: '饭不硬，刀不歪，花也不掉。等红笔。' },
      { name: '大腹便当', des: '盒子擦了三遍，指纹都不好意思留。' },
    ],
  },
  {
    group: 432,
    name: '拼图碎片',
    pictures: 'activityItem206/puzzle',
    levels: [
      { name: '一块拼图', des: '绿色的。不是树，就是草。' },
      { name: '两块拼图', des: '咔嗒一声，它们认识很久了。' },
      { name: '相片一角', des: '有半顶帽子，像是海伯的。' },
      { name: '半张相片', des: '能看见笑，还看不见是谁在笑。' },
      { name: '相册拼图', des: '拿去相册，能补上照片的一格。', sellCoin: 100, sellTips: 1 },
    ],
  },
]

/** What can be merged into a half-made roll or box, and what comes of it, for every ingredient. */
const fillings = [1, 2, 3, 4, 5, 6, 7, 8].flatMap(level => [
  { prop1: 42901, prop2: 42500 + level, makes: 43000 + level },
  { prop1: 42902, prop2: 42500 + level, makes: 43100 + level },
])
/** The drop of the first recipe. `UINewMergePathView` knows its id. */
const firstRecipe = 17_152

// The board

/**
 * The guide taps the yacht, merges its seaweed into the web below, and the result into the one two rows up.
 * Later it needs a web with the first ingredient, and one with nori.
 */
const opening = [
  [crate(42504), gift(5202), box(42404), crate(42503), box(42405), gift(42302), crate(42505)],
  [box(42703), crate(42802), box(42502), web(42501), crate(42403), gift(5801), box(42702)],
  [crate(42404), box(42402), web(42402), empty, web(42801), box(42701), crate(42703)],
  [box(42502), gift(42601), web(42402), empty, empty, web(42701), box(42802)],
  [crate(42403), web(42501), empty, free(42301), empty, web(42502), gift(42301)],
  [gift(5401), box(42402), web(42401), empty, web(42801), box(42403), crate(42503)],
  [box(42702), crate(42503), gift(42601), web(42403), crate(42702), box(42404), crate(42901)],
  [crate(42405), box(42801), box(42504), crate(42504), gift(5302), crate(42405), gift(20901)],
  [gift(42602), crate(42505), box(43001), gift(5203), crate(42506), box(42406), crate(43003)],
]

// Orders

const orders: Order[] = [
  ['sailor', [42403], '今天钓到一只虾！不算小，是站得远。', { 42601: 1 }],
  ['cook', [42502], '开张第一盘。手别抖，手别抖，胡子也别抖。', { 42301: 1 }],
  ['farmer', [42702], '饭团配茄子。不要茄子？那饭团配两个茄子。'],
  ['boy', [42402], '我给它取名叫刺刺。它不理我。', { 42601: 1 }],
  ['grandma', [42703], '盛尖一点。平的那叫汤底。', { 42302: 1 }],
  ['girl', [42802], '立案：紫菜少了一片。证人嘴边有点绿。'],
  ['grandpa', [42404, 42702], '老船长说这条鱼有精神。比他有精神。', { 42602: 1 }],
  ['baker', [42503], '头一回见比面包还脆的衣服。', { 5801: 1 }],
  ['cook', [42704], '上次说饭太硬？这回我扇了它二十分钟。', { 42302: 1 }],
  ['teacher', [43001], '我只是路过。真的。……有筷子吗？', { 42602: 1 }],
  ['mechanic', [42504, 42403], '这漩涡转几圈？我拆了三片，没找到发条。'],
  ['singer', [43002, 42502], '吃这个能练口型：啵，啵，啵。', { 42303: 1 }],
  ['doctor', [42803, 42703], '用它听心跳，听见肚子在叫。先治肚子。', { 5202: 1 }],
  ['painter', [42405, 42703], '它喷了我一身墨。正好，墨用完了。', { 42602: 1 }],
  ['sailor', [43003], '出海带一个，虾尾巴还能当船桨。', { 42302: 1 }],
  ['builder', [42704, 42505], '垒墙和捏饭一个道理：别压太实。', { 5801: 2 }],
  ['girl', [43101], '花是你刻的？我数了，五个花瓣，结案。', { 42602: 1 }],
  ['farmer', [42505, 42404], '颜色真好，像我家秋天的柿子。', { 42303: 1 }],
  ['gardener', [43102, 42503], '想送给一个人，又怕她只看见鱼籽。', { 20901: 1 }],
  ['boy', [43004, 42504], '它在转！我盯着看，我也在转！', { 42602: 1 }],
  ['grandpa', [43003, 42803], '望远镜配炸虾。望见老伴来了，赶紧咽。', { 5202: 1 }],
  ['landlordsSon', [42405, 42405], '从天上看，它们像两粒芝麻。下来一看，真香。', { 42303: 1 }],
  ['cook', [42505, 42704, 42404], '刀要稳，一刀下去……好，这片留给猫。', { 5302: 1 }],
  ['grandma', [43103, 42405], '给老头子带的。他说不饿，眼睛不是这么说的。', { 42603: 1 }],
  ['teacher', [43005, 42504], '作业批到第三十本，需要一点橙色。', { 21101: 1 }],
  ['singer', [42406, 42405], '请它来打鼓，一个人顶四个。', { 5802: 1 }],
  ['baker', [43104, 43003], '凌晨四点的便当，和我的面包换。', { 42303: 1 }],
  ['mechanic', [43005, 42804], '礼盒的扣子我改良了，现在打不开。', { 5203: 1 }],
  ['doctor', [42506, 42505], '剥它要二十分钟，比吃药管用。', { 42603: 1 }],
  ['painter', [43105, 42505], '我画了它，吃了它，现在只剩画了。', { 5302: 1 }],
  ['sailor', [42406, 42506], '它抱着我的腿上的船。不是钓的，是缘分。', { 20901: 1 }],
  ['builder', [43005, 43005], '一手一个，所以没法上梯子。太可惜了。', { 5802: 1 }],
  ['girl', [43006, 42406], '横着拿，竖着咬，斜着笑。项目验收通过。', { 42303: 1 }],
  ['farmer', [42506, 42506, 42703], '饭我带了，茄子我也带了，就差你们家的蟹。', { 5203: 1 }],
  ['cook', [43105, 43105, 42804], '便当要系丝带。蝴蝶结？沈少爷，过来一下！', { 42603: 1 }],
  ['boy', [42407, 42704], '它跟我握手！它一直握着！快来人！', { 21101: 1 }],
  ['grandma', [43006, 43006], '一个给孙子，一个给假装不要的那位。', { 5802: 1 }],
  ['gardener', [43106, 42506], '卡片写好了，压在蟹肉底下，但愿他不吃纸。', { 5302: 1 }],
  ['teacher', [43104, 43005, 43005], '朋友托我买的。对，朋友。她喜欢鱼板。', { 42304: 1 }],
  ['grandpa', [42507, 42804], '香味把我从书房拽来的。我可没跑。', { 5203: 1 }],
  ['singer', [43006, 42507], '唱渔歌的报酬：一半进肚子，一半进口袋。', { 42603: 1 }],
  ['landlordsSon', [43106, 43106], '云上没有外卖，请打包到三千米。', { 5802: 1 }],
  ['mechanic', [42407, 42506], '龙虾钳比我的扳手还紧，想请教一下。', { 20902: 1 }],
  ['doctor', [43007, 42804], '失眠的人闻一下，就更睡不着了。饿的。', { 5302: 1 }],
  ['baker', [42507, 42804, 42406], '我想试试鳗鱼面包。请先别告诉田婶。', { 5802: 1 }],
  ['painter', [43106, 43106, 43005], '盖子当调色盘，还你的时候是彩色的。', { 5203: 1 }],
  ['cook', [43007, 43007], '夜里不吃泡面了，今晚吃自己做的。', { 21102: 1 }],
  ['girl', [42407, 43106, 42704], '龙虾失踪案，嫌疑犯打了个饱嗝。', { 5802: 1 }],
  ['builder', [43106, 43106, 43006], '码头的新凳子做好了，坐下来就该开饭。', { 5303: 1 }],
  ['farmer', [42507, 42507, 42704], '全镇聚餐，我按人头算，再乘以二。', { 5802: 1 }],
  ['boy', [43007, 43007], '海鸥借走了一个。所以我要两个。', { 5203: 1 }],
  ['grandma', [43107, 42804], '听说有人想打一百分。先让我尝尝，我给一百零一。', { 5303: 1 }],
  ['sailor', [42407, 42507, 42507], '竿弯了，腰弯了，我没弯！……扶我一把。', { 5802: 1 }],
  ['gardener', [43007, 43106, 43106], '野餐带什么花？带胡萝卜花，能吃。', { 20902: 1 }],
  ['singer', [42508, 42804], '唱到最高的那个音，就是它化开的声音。', { 5803: 1 }],
  ['grandpa', [43107, 43107], '钥匙我会锉，胡萝卜花，让我也试试。', { 5303: 1 }],
  ['sailor', [42408, 42704, 42704], '大家伙！今晚全镇听我讲怎么钓的，讲三遍。', { 5803: 1 }],
  ['teacher', [43107, 43007, 43007], '红墨水用完了。没事，我用嘴打分。', { 21102: 1 }],
  ['girl', [43008, 43107], '最后一个手卷，分成十七份，尺子我带了。', { 5803: 1 }],
  ['cook', [43108, 43008], '给红笔客人留了位子，靠窗，醋少放。', { 5305: 1 }],
]

/** What the rice and nori of a roll or box take, in items of the lowest level. */
const bases: Record<number, number> = { 429: 9, 430: 9, 431: 18 }
const effortOf = (id: number) => (bases[Math.floor(id / 100)] ?? 0) + mergesFor(id)

// What the points buy

const { Reputation, Card, Diamonds, HeadFrame, Hairstyle, Clothes, Prop, Strength } = DropTpye

/** The points of all orders together are enough for everything. */
const shop = pointShopOf(activity, {
  '第一阶段：海藻味': [
    [Strength, 0, 30, 20, 2],
    [Prop, 4801, 1, 30, 2],
    [Prop, 20901, 1, 40],
    [Prop, 5302, 1, 30, 2],
    [Prop, 21101, 1, 40],
    [Reputation, 9, 1, 40],
  ],
  '第二阶段：鱼籽味': [
    [Strength, 0, 50, 35, 2],
    [Prop, 4802, 1, 45, 2],
    [Prop, 21001, 1, 50],
    [Diamonds, 0, 20, 60],
    [Card, 9, 1, 60],
    [HeadFrame, 3, 1, 80],
  ],
  '第三阶段：鳗鱼味': [
    [Prop, 4902, 1, 70, 2],
    [Prop, 21201, 1, 80],
    [Prop, 20902, 1, 100],
    [Prop, 5304, 1, 90],
    [Diamonds, 0, 40, 120],
    [Hairstyle, 29, 1, 210],
  ],
  '第四阶段：一百分': [
    [Strength, 0, 40, 30, 5],
    [Prop, 5305, 1, 120],
    [Clothes, 12, 1, 420],
  ],
})

/** 寿司情缘: a yacht, a rice shop and a cook who wants a hundred points from a guest with a red pen. */
export const sushiBar: Festival = {
  id: activity,
  begins: [5, 31, 12],
  pays: 'points',
  shopStays: 7,
  act: {
    actType: 2,
    actTitle: '寿司情缘',
    actRules: [
      '上游艇钓鱼！钓到的海鲜先合成，再双击处理，更省体力。',
      '米铺打出米饭和紫菜。寿司饭配紫菜片，就是半成品手卷。',
      '手卷放一样食材，变成寿司手卷；两个手卷铺成便当底，再放一样食材，变成便当。',
      '交出客人点的菜，赚取<color=#e8552e>小鱼积分</color>，在积分商城换礼物。一层换完，下一层才开门。',
      '从第9张订单起，每张都夹着拼图碎片。合成5级，就能在相册里补上一格照片。',
      '活动有15天。谁在用红笔打分？做下去就知道了。',
    ].join('/n'),
    actImg: 'act_mulu_7',
    actTimes: 371,
    mergeEnterType: 3,
  },
  look: {
    title: ['寿司', '情缘'],
    titleEdge: 0x14296a,
    sign: 'sushi',
    worth: 'fish',
    card: sushiCard,
    world,
    orderFrame: 'merge_kuang_hd_ssqy',
    things,
  },
  chains,
  board: opening,
  album,
  tables: {
    // The guide relies on what the yacht and the rice shop give first.
    fixedProp: {
      [activity]: { itemId: 42301, dropList: '42401' },
      [activity + 1]: { itemId: 42601, dropList: '42701' },
    },
    propCombo: Object.fromEntries([
      [1, { prop1: 42704, prop2: 42801, mergeDropId: firstRecipe }],
      ...fillings.map(({ prop1, prop2, makes }, index) => [
        index + 2,
        { prop1, prop2, mergeDropId: dropOf(makes) },
      ]),
    ]),
    drop: {
      [firstRecipe]: just(42901),
      ...dropsFor(fillings.map(({ makes }) => makes)),
    },
    independentTask: ordersOf(activity, 222_001, withPieces(album, orders), effortOf),
    ...shop,
  },
}
