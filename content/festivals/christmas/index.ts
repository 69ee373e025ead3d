import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import { box, crate, empty, free, gift, web } from '../../items/board'
import type { Chain } from '../../items/chain'
import { withPieces } from '../kit/album'
import type { Festival } from '../kit/festival'
import { mergesFor, type Order, ordersOf, pointShopOf } from '../kit/points'
import { dropOf, dropsFor, filled, stocked } from '../kit/producers'
import { album } from './album'
import { winterCard } from './card'
import { things } from './things'
import { world } from './world'

const activity = 201

// Items

const chains: Chain[] = [
  {
    group: 321,
    name: '雪人',
    pictures: 'activityItem201/snowman',
    levels: [
      { name: '雪球', des: '先别扔！再滚一滚，它有大用处。' },
      { name: '大雪球', des: '身子有了，还差一个圆脑袋。' },
      {
        name: '雪人',
        des: '点一点，它会生产毛线、圣诞树和糖果。',
        ...stocked(60, { 32201: 42, 32301: 26, 32601: 32 }),
      },
      {
        name: '扫雪的雪人',
        des: '一边扫雪，一边把扫出来的好东西递给你。',
        ...stocked(80, { 32201: 33, 32202: 9, 32301: 20, 32302: 6, 32601: 25, 32602: 7 }),
      },
      {
        name: '雪人一家',
        des: '大雪人负责找，小雪人负责递，偶尔偷吃一颗。',
        ...stocked(100, {
          32201: 27,
          32202: 12,
          32203: 4,
          32301: 16,
          32302: 7,
          32303: 2,
          32601: 20,
          32602: 9,
          32603: 3,
        }),
      },
    ],
  },
  {
    group: 322,
    name: '毛线',
    pictures: 'activityItem201/knitting',
    isGoods: true,
    levels: [
      { name: '毛线球', des: '小猫看中很久了，快收好。' },
      { name: '毛线袜', des: '左脚的织好了，右脚的在路上。' },
      { name: '毛线手套', des: '团雪球专用，暖和又趁手。' },
      { name: '毛线围巾', des: '绕三圈刚好，绕四圈看不见路。' },
      { name: '毛呢大衣', des: '口袋很深，适合藏糖。' },
      { name: '圣诞帽', des: '戴上它，说话会不由自主变成“吼吼吼”。' },
      { name: '毛线圣诞老人', des: '织了整整一个月，半个月花在胡子上。' },
      { name: '毛线圣诞老两口', des: '奶奶说不是照着谁织的。爷爷说，嗯，不是。' },
    ],
  },
  {
    group: 323,
    name: '圣诞树',
    pictures: 'activityItem201/firtree',
    isGoods: true,
    levels: [
      { name: '小树苗', des: '才两片叶子，已经在打听星星的价钱。' },
      { name: '盆栽小树', des: '站在窗台上练习当主角。' },
      { name: '大松树', des: '个子有了，就差一身亮晶晶。' },
      { name: '圣诞树', des: '彩灯亮起来，它一动也不敢动。' },
      { name: '星光圣诞树', des: '顶上那颗是真的在眨眼睛。' },
      { name: '礼物圣诞树', des: '树下的盒子，谁摇谁是小狗。' },
      { name: '水晶球里的圣诞树', des: '晃一晃就下雪，还不用扫。' },
      { name: '雪山上的圣诞树', des: '山顶那棵最亮，晚归的船都朝它开。' },
    ],
  },
  {
    group: 324,
    name: '圣诞袜',
    pictures: 'activityItem201/stocking',
    isCollection: true,
    levels: [
      {
        name: '空空的圣诞袜',
        des: '把它要的东西放进去，它就鼓起来啦。',
        extraType: 3,
        asks: [{ items: { 32206: 1, 32304: 1 }, becomes: 32402 }],
      },
      {
        name: '鼓鼓的圣诞袜',
        des: '点一点，把平安夜的惊喜一件件掏出来。',
        ...filled(18, { 32701: 50, 32702: 35, 32703: 15 }, dropOf(32401)),
      },
    ],
  },
  {
    group: 325,
    name: '礼物盒',
    pictures: 'activityItem201/giftbox',
    isCollection: true,
    levels: [
      {
        name: '空礼物盒',
        des: '丝带都打好了，里面还什么也没有。',
        extraType: 3,
        asks: [{ items: { 32605: 1, 32304: 1 }, becomes: 32502 }],
      },
      {
        name: '装满的礼物盒',
        des: '点一点，拆礼物的声音最好听。',
        ...filled(12, { 32801: 50, 32802: 35, 32803: 15 }, dropOf(32501)),
      },
    ],
  },
  {
    group: 326,
    name: '糖果',
    pictures: 'activityItem201/candy',
    isGoods: true,
    levels: [
      { name: '水果糖', des: '糖纸留着，可以看见彩色的雪。' },
      { name: '棒棒糖', des: '含着它说话，谁都听不懂，谁都会笑。' },
      { name: '巧克力', des: '这不是零食，是紧急情况专用。现在就挺紧急的。' },
      { name: '圣诞曲奇', des: '给圣诞老人留的。真的，别看我。' },
      { name: '拐杖糖', des: '扶不了路，但很能扶心情。' },
      { name: '圣诞蛋糕', des: '奶油上的脚印，肯定不是海鸥的。好吧，是。' },
      { name: '姜饼屋', des: '房租很便宜，就是房客老在啃墙。' },
      { name: '糖果城堡', des: '国王牙疼，搬走了，欢迎入住。' },
    ],
  },
  {
    group: 327,
    name: '平安夜',
    pictures: 'activityItem201/eve',
    isGoods: true,
    levels: [
      { name: '红丝带', des: '给椅子系一个，椅子也坐直了。' },
      { name: '金铃铛', des: '叮铃一声，雪地里所有耳朵都竖起来。' },
      { name: '红蜡烛', des: '给走夜路的人留的，风也绕着它走。' },
      { name: '愿望星', des: '一颗星只管一个愿望，想好再说。' },
      { name: '雪橇', des: '上坡靠人，下坡靠喊。' },
      { name: '驯鹿', des: '它不认路，但认得胡萝卜。' },
      { name: '驯鹿雪橇', des: '请系好围巾，前方到站：所有人的屋顶。' },
    ],
  },
  {
    group: 328,
    name: '玩具',
    pictures: 'activityItem201/plaything',
    isGoods: true,
    levels: [
      { name: '溜溜球', des: '甩出去的烦恼，它会变成笑声收回来。' },
      { name: '套娃', des: '打开一个，又一个，最小的那个在打盹。' },
      { name: '抱抱熊', des: '出厂检验只有一项：抱一下。' },
      { name: '小鼓', des: '送给小朋友之前，先问问邻居。' },
      { name: '小火车', des: '从沙发站开往床底站，请坐好。' },
      { name: '旋转木马', des: '转了一圈又一圈，没有一匹马觉得远。' },
      { name: '玩具马戏团', des: '压轴节目：小丑努力不笑。从没成功过。' },
    ],
  },
  {
    group: 329,
    name: '热饮车',
    pictures: 'activityItem201/stove',
    levels: [
      { name: '一根木柴', des: '冻得硬邦邦的，正想找个火堆聊聊。' },
      { name: '小火堆', des: '烤烤手，再来一堆就能烧水了。' },
      {
        name: '大茶壶',
        des: '点一点，倒出来的都是热的。',
        ...stocked(50, { 33001: 70, 33002: 30 }),
      },
      {
        name: '热饮车',
        des: '停在哪里，哪里的雪就先化一圈。',
        ...stocked(80, { 33001: 40, 33002: 35, 33003: 25 }),
      },
    ],
  },
  {
    group: 330,
    name: '暖身餐',
    pictures: 'activityItem201/warmth',
    isGoods: true,
    levels: [
      { name: '热牛奶', des: '喝完自动获得一副白胡子，可以去面试。' },
      { name: '姜茶', des: '辣一下，暖一路。' },
      { name: '热可可', des: '上面漂着的，是一小朵听话的云。' },
      { name: '鸡汤面', des: '呼噜一口，眼镜全白了。' },
      { name: '奶酪锅', des: '谁的面包掉进去，谁唱歌。' },
      { name: '大炖锅', des: '一锅能暖整条街，锅底归最晚回家的人。' },
      { name: '圣诞大餐', des: '摆好了。先别动，等人齐。好，动！' },
    ],
  },
]

// The board

/** The guide counts on the snowman in the middle of the first row, and on the wool around the cell below it. */
const opening = [
  [box(32604), crate(32203), web(32201), free(32103), crate(32302), box(32603), crate(32304)],
  [crate(32303), box(32602), web(32201), empty, web(32202), box(32302), box(32204)],
  [gift(5801), web(32601), empty, empty, empty, web(32301), gift(5801)],
  [box(32204), crate(32602), empty, empty, empty, crate(32302), box(32604)],
  [crate(32303), box(32303), web(32602), empty, web(32302), box(32603), crate(32203)],
  [gift(32901), crate(32203), box(32303), web(32203), box(32603), crate(32204), gift(32901)],
  [box(32304), crate(32604), gift(32102), crate(32304), gift(32102), crate(32604), box(32304)],
  [crate(32205), box(32204), crate(32604), gift(5802), crate(32304), box(32204), crate(32605)],
  [gift(5302), crate(32605), box(32305), gift(21101), box(32305), crate(32205), gift(5203)],
]

// Orders

const orders: Order[] = [
  ['girl', [32203], '圣诞老人招聘处开门了，面试先试手套。', { 32401: 1 }],
  ['boy', [32602], '给圣诞老人写信，邮票不够，拿棒棒糖抵。'],
  ['builder', [32302], '先种棵矮的，挂星星就不用爬梯子了。'],
  ['grandma', [32202, 32602], '袜子里先放一颗糖，它夜里才不会饿。'],
  ['sailor', [32204], '我来应聘！围巾一围，胡子显得更长。'],
  ['baker', [32603], '巧克力锁进柜子，钥匙归你。我防的是我自己。', { 32902: 1 }],
  ['gardener', [32303, 32201], '松树说它不冷。我还是想给它绕一圈毛线。'],
  ['teacher', [32203, 32603], '作文题《我见过的圣诞老人》，交卷的来领巧克力。', { 5802: 1 }],
  ['grandpa', [32604], '曲奇是留给圣诞老人的，我只尝一个角。圆的也有角。', { 32902: 1 }],
  ['mechanic', [32304], '彩灯修好了，还多出四个零件。先挂到树上。', { 32102: 1 }],
  ['girl', [32604, 32203], '二号候选人石大爷：胡子满分，偷吃曲奇，扣一百分。'],
  ['singer', [32304, 32203], '在树底下唱歌最好，忘了词，大家也在看树。', { 32501: 1 }],

  ['doctor', [33003, 32204], '处方：热可可一杯，围巾一条，雪仗一场。'],
  ['boy', [32205, 32603], '穿上大衣滚下坡，我就是全镇最大的雪球。'],
  ['cook', [33004], '夜里三点来碗鸡汤面，比泡面多一点体面。', { 5803: 1 }],
  ['builder', [32305, 32604], '烟囱我量过了。圣诞老人，饼干得戒。', { 32102: 1 }],
  ['sailor', [33004, 32605], '第二轮考爬烟囱。我先吃饱，卡也卡得稳一点。'],
  ['farmer', [32605, 32205], '拐杖糖插进地里，兔子以为萝卜改款了。'],
  ['grandma', [32704], '星星挂低一点。太高了，老伴够不着许愿。'],
  ['painter', [32306], '画了一棵树，树下的礼物我能不能先拆一个？为了艺术。'],
  ['teacher', [32206, 32604], '帽子借我戴一节课，看谁还敢打瞌睡。'],
  ['baker', [32704, 32605], '今晚我要熬到八点零五分，亲眼看看星星！', { 32102: 1 }],
  ['mechanic', [33005, 32305], '多的零件拼成了一把自动叉子，它只往我碗里送。'],
  ['boy', [32804, 32605], '鼓是送给妹妹的。什么？我没有妹妹？那先放我这儿。'],

  ['gardener', [32306, 32606], '我在树上系了张卡片，没写名字。树不会说出去吧？'],
  ['grandpa', [32705, 33005], '年轻时我用雪橇接过老伴，她说颠得牙疼，笑了一路。', { 32902: 1 }],
  ['doctor', [32206, 33006], '三号候选人体检：比烟囱宽两圈，心肠没算在内。'],
  ['cook', [32607], '姜饼屋少了一面墙。豆豆，嘴边的窗户擦一擦。', { 32102: 1 }],
  ['singer', [32705, 32306], '坐着雪橇练高音，下坡那一句特别到位。'],
  ['farmer', [33006, 32606], '这锅没放茄子。好吧，放了一个，它自己跳进去的。', { 5803: 1 }],
  ['painter', [32805, 32206], '小火车画到一半开走了。小澜，你怎么也上车了？'],
  ['builder', [32207], '毛线做的圣诞老人能过烟囱，我建议录取他。'],
  ['sailor', [32706], '驯鹿也晕船？来，我们两个一起看远处。'],
  ['teacher', [32806, 32605], '排队骑木马，一人三圈。豆豆，三圈不是三十圈。'],
  ['baker', [32607, 33006], '姜饼屋盖好了，炖锅也热着。八点零三分，我就闭一下眼睛。'],
  ['girl', [32706, 32306], '立案：树顶的星星不见了。先换棵新树，再派驯鹿去追海鸥。'],

  ['grandma', [32207, 33006], '锅里给借借留一碗。别审它了，它也想过个节。', { 5803: 1 }],
  ['mechanic', [32806, 32306], '木马会转了，停不下来也算功能，对吧？'],
  ['gardener', [32307, 32606], '有人在卡片背面画了一朵花！我请全镇吃蛋糕，看谁脸红。'],
  ['cook', [32607, 33006], '点心台归我，谁负责试吃，谁负责刷盘子。', { 5803: 1 }],
  ['doctor', [32706, 33006], '驯鹿急救车开张：专治冻红的鼻子和没人陪。'],
  ['boy', [32806, 32207], '牙又松了一颗！能不能跟圣诞老人换一匹木马？'],
  ['builder', [32307, 32207], '十二米的饭桌抬来了！空位先让毛线老人坐着，等人换。', { 21101: 1 }],
  ['singer', [32706, 33007], '先吃饱再找歌词。最后一句老躲着我，可能也饿了。'],
  ['farmer', [32707], '驯鹿吃了我三垄胡萝卜，现在它得给我送货。'],
  ['teacher', [32207, 32806], '《我见过的圣诞老人》批完了，二十份写的都是邻居。', { 5803: 1 }],
  ['painter', [32307, 32706], '照着驯鹿，这回真画完了！就差签名，手冻住了。'],
  ['grandpa', [32608], '城堡是给老伴的。大门我锉过了，开关很顺。'],

  ['girl', [32208], '终审！四位候选人全卡在烟囱里，并列第一。', { 5804: 1 }],
  ['sailor', [32707, 33006], '雪橇我会划！……不是划？那这桨怎么办？'],
  ['baker', [32607, 32706], '我又睡着了！醒来门口一串鹿蹄印，快给它留点姜饼。'],
  ['mechanic', [32807, 32206], '帐篷撑起来了，零件一个没多。我有点慌。', { 5804: 1 }],
  ['gardener', [32308], '想送一份不会谢的礼物，收件人……先空着。'],
  ['doctor', [32207, 33007], '今天没人来看病，都来送吃的。我一个人吃不完。'],
  ['cook', [32608], '菜单改了八遍，最后一行写的是：坐下，一起吃。', { 5804: 1 }],
  ['boy', [32807, 32606], '马戏团缺个小丑。我不用化妆，我缺门牙。'],
  ['farmer', [32707, 32606], '给每家门口放一块蛋糕，雪地里的脚印我会扫掉。'],
  ['singer', [32208], '词想起来了！原来最后一句是“进来坐”。'],
  ['grandma', [32307, 33007], '灯开着，门没锁，今晚谁敲门都是圣诞老人。'],
  ['girl', [32707, 32807], '结案：圣诞老人找到了，一共十七位，全镇录取！', { 5305: 1 }],
]

/** Items from stockings and gift boxes take more effort than those from the snowman. */
const dearer: Record<number, number> = { 327: 1.4, 328: 1.3 }
const effortOf = (id: number) => mergesFor(id) * (dearer[Math.floor(id / 100)] ?? 1)

// What the points buy

const { HeadFrame, Card, Diamonds, Hairstyle, Clothes, Hat, Prop, Strength } = DropTpye

/** The points of all orders together are enough for everything. */
const shop = pointShopOf(activity, {
  '第一阶段：初雪': [
    [Strength, 0, 30, 20, 2],
    [Prop, 4801, 1, 25, 2],
    [Prop, 20901, 1, 40],
    [Prop, 5302, 1, 25, 2],
    [Prop, 21101, 1, 40],
    [Diamonds, 0, 10, 30],
  ],
  '第二阶段：烛光': [
    [Strength, 0, 50, 30, 2],
    [Prop, 4802, 1, 40, 2],
    [Prop, 21001, 1, 45],
    [Prop, 21401, 1, 55],
    [Diamonds, 0, 20, 50],
    [Hat, 2, 1, 110],
    [HeadFrame, 12, 1, 75],
  ],
  '第三阶段：鹿铃': [
    [Prop, 4902, 1, 55, 2],
    [Prop, 20902, 1, 90],
    [Prop, 21201, 1, 75],
    [Prop, 5304, 1, 85],
    [Diamonds, 0, 40, 100],
    [Hairstyle, 6, 1, 160],
    [Card, 11, 1, 75],
  ],
  '第四阶段：平安夜': [
    [Strength, 0, 40, 30, 3],
    [Prop, 5305, 1, 100],
    [Clothes, 2, 1, 320],
  ],
})

/** 圣诞狂欢: a snowman gives, a stocking and a gift box ask, and the whole town looks for its Santa. */
export const christmas: Festival = {
  id: activity,
  begins: [12, 22, 18],
  pays: 'points',
  hasPreview: true,
  act: {
    actType: 2,
    actTitle: '圣诞狂欢',
    actRules: [
      '点一点雪人，拿出毛线、圣诞树和糖果，两个一样的合成更好的。',
      '圣诞袜和礼物盒空着会难过，按它们的愿望装满，就能掏出惊喜。',
      '交出大家要的东西，就能得到<color=#e8552e>雪花积分</c>，拿去积分商城换礼物。',
      '货架一次只亮一层，搬空了，上面那层才点灯。',
      '从第9张订单起，每张都夹着拼图碎片。合成5级，就能在相册里补上一格照片。',
      '活动有15天。雪化之前把积分花完，剩下的要等到明年冬天。',
    ].join('/n'),
    actImg: 'act_mulu_2',
    actTimes: 360,
    mergeEnterType: 3,
  },
  look: {
    title: ['圣诞', '狂欢'],
    titleEdge: 0x143a86,
    sign: 'christmas-tree',
    worth: 'snowflake',
    card: winterCard,
    world,
    orderFrame: 'merge_kuang_hd_sd',
    things,
  },
  chains,
  board: opening,
  album,
  tables: {
    // The guide merges the first items that the snowman gives.
    fixedProp: { [activity]: { itemId: 32103, dropList: '32201' } },
    drop: dropsFor([32401, 32501]),
    independentTask: ordersOf(activity, 211_301, withPieces(album, orders), effortOf),
    ...shop,
  },
}
