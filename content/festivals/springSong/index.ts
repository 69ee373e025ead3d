import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import { box, crate, empty, free, gift, web } from '../../items/board'
import type { Chain } from '../../items/chain'
import { withPieces } from '../kit/album'
import type { Festival } from '../kit/festival'
import { type Order, ordersOf, pointShopOf } from '../kit/points'
import { dropOf, dropsFor, filled, growing } from '../kit/producers'
import { album } from './album'
import { springCard } from './card'
import { things } from './things'
import { world } from './world'

const activity = 204

// Items

const garden = { 373: 60, 374: 40 }
const picnic = { 386: 45, 387: 55 }

const chains: Chain[] = [
  {
    group: 372,
    name: '春日小店',
    pictures: 'activityItem204/springshop',
    levels: [
      { name: '一篮春天', des: '点一点，摸出果核和露水。找零用花瓣。', ...growing(1, garden) },
      { name: '帐篷小店', des: '风大的时候，整家店会自己散步。', ...growing(2, garden) },
      { name: '木屋小店', des: '有门了！可是谁也不敲。', ...growing(3, garden) },
      { name: '花园小店', des: '客人进门先问路，出门先打喷嚏。', ...growing(4, garden) },
      { name: '春日百货', des: '一楼卖晴天，二楼卖微风，三楼正在发芽。', ...growing(5, garden) },
    ],
  },
  {
    group: 373,
    name: '果核',
    pictures: 'activityItem204/pit',
    isGoods: true,
    levels: [
      { name: '樱桃核', des: '吐得最远的那一颗。' },
      { name: '桃核', des: '满脸皱纹，其实才一岁。' },
      { name: '发芽的种子', des: '它伸了个懒腰，就回不去了。' },
      { name: '小苗', des: '两片叶子，像在举手回答问题。' },
      { name: '盆里的小树', des: '个子不高，口气不小：要当森林。' },
      { name: '果树', des: '树下站一会儿，就有东西砸中你。' },
      { name: '开花的老树', des: '它一开花，全镇都不好意思走太快。' },
    ],
  },
  {
    group: 374,
    name: '露水',
    pictures: 'activityItem204/dew',
    isGoods: true,
    levels: [
      { name: '露珠', des: '早起的叶子才有。' },
      { name: '三滴露水', des: '挤在一起，谁也不肯先掉。' },
      { name: '一桶露水', des: '走路要慢，它会偷偷跳出来。' },
      { name: '小雨云', des: '只下在需要的地方。偶尔下在头上。' },
      { name: '花园喷泉', des: '鸽子的澡堂，周一不营业。' },
      { name: '彩虹', des: '太阳和雨吵完架，一起画的。' },
    ],
  },
  {
    group: 379,
    name: '盆栽',
    pictures: 'activityItem204/pot',
    isCollection: true,
    levels: [
      {
        name: '等春天的花盆',
        des: '放进种子和露水，虫子们会自己找上门。',
        extraType: 3,
        asks: [
          { items: { 37303: 1, 37402: 1 }, becomes: 37902, likely: 6 },
          { items: { 37304: 1, 37403: 1 }, becomes: 37903, likely: 4 },
        ],
      },
      {
        name: '郁金香盆栽',
        des: '客人到了，点一点请它们下来。',
        ...filled(5, { 38001: 74, 38101: 26 }, dropOf(37901)),
      },
      {
        name: '向日葵盆栽',
        des: '花盘那么大，够开一场虫虫运动会。',
        ...filled(8, { 38001: 42, 38002: 34, 38101: 14, 38102: 10 }, dropOf(37901)),
      },
    ],
  },
  {
    group: 380,
    name: '昆虫',
    pictures: 'activityItem204/insect',
    isGoods: true,
    levels: [
      { name: '蚂蚁', des: '在搬一粒糖，请让一让。' },
      { name: '毛毛虫', des: '暂时没有翅膀，但有很多鞋。' },
      { name: '瓢虫', des: '背上的点点，是自己数着画的。' },
      { name: '蜜蜂', des: '嗡嗡嗡，翻译过来是“借过”。' },
      { name: '蟋蟀', des: '晚上开演唱会，白天补觉。' },
      { name: '蝴蝶', des: '它不记得自己爬过，那双鞋还留着。' },
      { name: '会发光的甲虫', des: '提着灯笼来找朋友。' },
    ],
  },
  {
    group: 381,
    name: '蜂蜜',
    pictures: 'activityItem204/nectar',
    isGoods: true,
    levels: [
      { name: '一朵花蜜', des: '蜜蜂的外卖，趁热喝。' },
      { name: '蜂巢', des: '六边形的家，没有一间是浪费的。' },
      { name: '蜂蜜罐', des: '勺子进去容易，出来要想一想。' },
      { name: '蜂蜜松饼', des: '淋到第三圈，手就停不下来。' },
      { name: '蜂王的蜜', des: '盖子上贴着：只许闻，不许舔。' },
    ],
  },
  {
    group: 385,
    name: '春游队',
    pictures: 'activityItem204/outing',
    levels: [
      { name: '春游背包', des: '点一点，掏出果汁和零食。书在最底下。', ...growing(1, picnic) },
      { name: '春游单车', des: '车铃一响，零食也跟着响。', ...growing(2, picnic) },
      { name: '春游三轮车', des: '后座留给点心，大家走路。', ...growing(3, picnic) },
      { name: '春游巴士', des: '还没出镇子，零食已经吃了一半。', ...growing(4, picnic) },
    ],
  },
  {
    group: 386,
    name: '果汁',
    pictures: 'activityItem204/juice',
    isGoods: true,
    levels: [
      { name: '橘子', des: '剥开的时候，它会喷你一下。' },
      { name: '盒装果汁', des: '吸到最后，全班都听得见。' },
      { name: '鲜榨果汁', des: '刚刚还是三个橘子。' },
      { name: '水果茶', des: '底下沉着宝藏，吸管在打捞。' },
      { name: '花园特调', des: '小伞是给冰块遮太阳的。' },
      { name: '一大壶果茶', des: '见者有份，杯子自带。' },
    ],
  },
  {
    group: 387,
    name: '零食',
    pictures: 'activityItem204/treat',
    isGoods: true,
    levels: [
      { name: '水果糖', des: '剥糖纸的声音，藏不住的。' },
      { name: '棒棒糖', des: '转一圈，是昨天；再转一圈，是童年。' },
      { name: '曲奇', des: '掰成两半，大的那半给你。' },
      { name: '甜甜圈', des: '中间的洞也很好吃，就是找不到了。' },
      { name: '纸杯蛋糕', des: '先舔奶油，再认错。' },
      { name: '草莓蛋糕', des: '草莓只有一颗，眼睛有好多双。' },
      { name: '春天的生日蛋糕', des: '蜡烛插了四根：春夏秋冬，今天吹第一根。' },
    ],
  },
  {
    group: 388,
    name: '童谣',
    pictures: 'activityItem204/rhyme',
    isGoods: true,
    levels: [
      { name: '一个音符', des: '路上捡的，还热乎着。' },
      { name: '沙锤', des: '里面不是沙子，是掉队的豆子。' },
      { name: '小铃铛', des: '系在鞋上，捉迷藏就输定了。' },
      { name: '小花鼓', des: '咚咚锵！邻居也醒了。' },
      { name: '小喇叭', des: '鼓起腮帮子，像两只小笼包。' },
      { name: '小提琴', des: '刚学的时候，猫搬去了隔壁。' },
      { name: '手风琴', des: '一拉一合，像歌在呼吸。' },
      { name: '春日音乐会', des: '谁会唱哪一句，就站哪一排。' },
    ],
  },
  {
    group: 389,
    name: '野餐',
    pictures: 'activityItem204/picnic',
    isCollection: true,
    levels: [
      {
        name: '野餐垫',
        des: '摆上果汁和零食，有人就要开始唱歌了。',
        extraType: 3,
        asks: [
          { items: { 38602: 1, 38703: 1 }, becomes: 38902, likely: 6 },
          { items: { 38603: 1, 38704: 1 }, becomes: 38903, likely: 4 },
        ],
      },
      {
        name: '野餐开始啦',
        des: '点一点，一人唱一句。',
        ...filled(5, { 38801: 75, 38802: 25 }, dropOf(38901)),
      },
      {
        name: '全镇野餐',
        des: '垫子不够大，草地来帮忙。',
        ...filled(7, { 38801: 40, 38802: 35, 38803: 25 }, dropOf(38901)),
      },
    ],
  },
  {
    group: 391,
    name: '时光胶囊',
    pictures: 'activityItem204/capsule',
    isCollection: true,
    levels: [
      {
        name: '空的时光胶囊',
        des: '放进昆虫和蜂蜜，埋起来，假装忘记。',
        extraType: 3,
        asks: [
          { items: { 38003: 1, 38102: 1 }, becomes: 39102, likely: 6 },
          { items: { 38004: 1, 38103: 1 }, becomes: 39103, likely: 4 },
        ],
      },
      {
        name: '挖出来的时光胶囊',
        des: '点一点，看看从前的自己留了什么。',
        ...filled(3, { 38801: 45, 5201: 30, 5801: 15, 5401: 10 }, dropOf(39101)),
      },
      {
        name: '闪光的时光胶囊',
        des: '纸条上写着：“给长大的我，别太忙。”',
        ...filled(5, { 38802: 40, 5202: 24, 5802: 12, 5301: 12, 20901: 7, 21101: 5 }, dropOf(39101)),
      },
    ],
  },
]

// The board

/** The guide merges from the cell beside the shop into the web at its left, and from there into the one above. */
const opening = [
  [crate(37304), box(37402), web(37302), gift(5201), crate(37303), box(37403), gift(37202)],
  [gift(5801), box(37302), web(37301), empty, free(37201), web(37401), box(38603)],
  [crate(37403), box(37401), empty, empty, empty, box(37302), crate(38703)],
  [box(38002), web(37402), empty, empty, empty, web(37303), gift(38501)],
  [crate(37404), gift(5401), web(37301), web(37401), web(37302), crate(37304), box(38803)],
  [box(38003), crate(37303), box(38702), gift(37201), box(38602), crate(38102), crate(38603)],
  [crate(38604), box(38802), crate(38703), box(38103), crate(38004), box(38803), gift(5802)],
  [gift(20901), crate(37405), box(38704), crate(38804), box(37305), crate(38604), box(38705)],
  [box(38805), crate(38005), gift(5302), box(37306), gift(5203), crate(38104), gift(21101)],
]

// Orders

const orders: Order[] = [
  ['teacher', [37303], '童谣第一句：“春天在哪里？”在土里，还没起床。', { 37901: 1 }],
  ['boy', [37402], '我跟小草比谁喝得多。它赢了，我输在憋不住。', { 38501: 1 }],
  ['gardener', [37302, 37401], '埋一颗核，浇一口水，剩下的交给耳朵。', { 37201: 1 }],
  ['girl', [37403], '给蜗牛洗澡。它说不急，我等了一上午。', { 38501: 1 }],
  ['grandma', [37304], '老头子说种不活。那我就种给他看。', { 38901: 1 }],
  ['baker', [38602], '春游带三盒：一盒喝，一盒洒，一盒送人。', { 37201: 1 }],
  ['singer', [38702], '含着它唱歌，高音会变甜。', { 5801: 1 }],
  ['farmer', [37303, 37403], '种一排，数一排。数错了，就多种几棵。', { 38502: 1 }],
  ['boy', [38003, 37303], '我想认识那只穿波点裙的！只看五分钟。', { 37202: 1 }],
  ['doctor', [38603, 38702], '咳嗽的小朋友，处方是一杯橘子和一个拥抱。', { 39101: 1 }],
  ['painter', [38002, 37404], '它一直在动，我画了八双鞋，还少六双。', { 5202: 1 }],
  ['cook', [38103, 38702], '甜点师说要“花的味道”，我总不能煮花瓶。', { 38501: 1 }],
  ['grandpa', [38703, 38604], '掰成两半。小的那半给我，我说的是嘴上。', { 37202: 1 }],
  ['mechanic', [38802, 37404], '它沙沙响。我拆开看了，没坏，本来就响。', { 5801: 2 }],
  ['sailor', [37304, 37404], '船上种棵小苗，出海就不算离开陆地。', { 38502: 1 }],
  ['girl', [38803, 38704], '给小猫系上，它走到哪儿我都找得到。它不同意。', { 20901: 1 }],
  ['teacher', [38004, 37304], '自然课请来一位老师，嗡嗡地讲了半小时。', { 37201: 1 }],
  ['farmer', [37404, 37304], '求求你，只下我家地里。隔壁在晒被子。', { 5202: 1 }],
  ['baker', [38103, 38704], '面团睡不着，我给它加一勺甜的。', { 38502: 1 }],
  ['boy', [38604, 38704], '左手一个，右手一个，没有手写作业了。', { 37203: 1 }],
  ['builder', [37306], '给工地种点绿的。梯子我只上两格，够高了。', { 5801: 2 }],
  ['singer', [38804, 38604], '副歌要敲三下。第四下是我没忍住。', { 37901: 1 }],
  ['grandma', [38704, 38605], '牙口不好，从中间的洞开始吃。', { 5301: 1 }],
  ['gardener', [38004, 37405], '果园请帮手，管吃管喝，还管飞。', { 38503: 1 }],
  ['cook', [38605, 38103], '客人说要“春天的味道”，别太早，也别太晚。', { 21101: 1 }],
  ['painter', [38005, 37404], '草丛里有人拉琴，我想给他画张海报。', { 5202: 2 }],
  ['teacher', [38804, 38705], '全班打拍子。豆豆打的是自己的拍子。', { 37203: 1 }],
  ['doctor', [37305, 37405], '诊所没病人，候诊室给小树坐。', { 5802: 1 }],
  ['landlordsSon', [38605, 38705], '飞机上不许开伞。杯子里的小伞，可以。', { 38901: 1 }],
  ['girl', [38706], '许愿用的。先许愿，再吃掉证据。', { 38503: 1 }],
  ['grandpa', [38005, 38104], '它唱得比收音机准，我请它吃点甜的。', { 5302: 1 }],
  ['mechanic', [37405, 37306], '喷泉不响了？我修好了，还多出两个零件。', { 20901: 1 }],
  ['baker', [38104, 38706], '第一锅糊了，第二锅被闻光了，这是第三锅。', { 37203: 1 }],
  ['sailor', [38805, 37405], '雾天要吹它。晴天吹，是因为好玩。', { 5802: 1 }],
  ['boy', [38706, 38605], '作业写完了！……写完名字了。', { 5203: 1 }],
  ['farmer', [37306, 38605], '一棵树，三代人乘凉，四代人偷摘。', { 38503: 1 }],
  ['singer', [38805, 38004, 37406], '我的新乐队：一个吹，一个嗡。', { 21101: 1 }],
  ['gardener', [38006, 37405], '花等了它整整一年，它说只是路过。', { 5802: 1 }],
  ['teacher', [37405, 38706], '春天作文：《喷泉为什么也爱吃甜的》。', { 37204: 1 }],
  ['grandma', [38606, 38104], '老姐妹划拳，输的喝酸的，赢的加蜜。', { 5302: 1 }],
  ['painter', [37406, 38006], '颜色都在天上了，我去把画笔洗洗。', { 5203: 1 }],
  ['cook', [38706, 38606], '就一颗草莓。我闭着眼睛，谁拿走了我没看见。', { 20902: 1 }],
  ['builder', [37306, 37406], '树屋盖好了，先给树喝口水，辛苦它了。', { 5802: 1 }],
  ['girl', [38006, 38803, 37306], '蝴蝶停在铃铛上，它就不响了，好懂事。', { 5302: 1 }],
  ['doctor', [38606, 38606], '春困门诊：每人一杯，喝完原地跳三下。', { 38503: 1 }],
  ['grandpa', [38806, 37406], '年轻时拉给她听，她说好听。她那天耳朵进水了。', { 5203: 1 }],
  ['mechanic', [38805, 37406, 38606], '我给喇叭接上了水管。别站在前面。', { 21102: 1 }],
  ['boy', [38707, 38604], '换牙了，只能吃软的。蛋糕最软！', { 5802: 1 }],
  ['baker', [38105, 37307], '蜂王订了一批面包，先付的蜜。', { 5303: 1 }],
  ['sailor', [37406, 37406, 38606], '彩虹的那一头是码头，我量过。', { 5802: 1 }],
  ['farmer', [37307, 37406], '它开花那天，我给全镇的茄子放了假。', { 20902: 1 }],
  ['singer', [38806, 38005, 37307], '二重奏。蟋蟀要求排在我前面。', { 5203: 1 }],
  ['teacher', [38006, 38104, 38707], '蝴蝶带路，松饼压阵，春游出发！', { 5803: 1 }],
  ['gardener', [37307, 37406], '老树渴了会唱歌，听，跑调了。', { 5303: 1 }],
  ['grandma', [38707, 38606], '给春天过生日。它每年都迟到，每年都年轻。', { 21102: 1 }],
  ['painter', [38007, 37406], '停电的晚上，请它当我的台灯。', { 5803: 1 }],
  ['cook', [38606, 38606, 38707], '全镇的下午茶。沈少爷带来了十二米的桌布。', { 5204: 1 }],
  ['girl', [38807, 38707], '一拉一合，像大家一起呼吸。我站中间。', { 5803: 1 }],
  ['boy', [38007, 37406, 38606], '天黑了有灯笼，天亮了有彩虹，我不回家了！', { 5303: 1 }],
  ['teacher', [38808, 37307], '最后一句我想好了：“春天在哪里？在你家。”', { 5305: 1 }],
]

// What the points buy

const { Reputation, Card, Diamonds, HeadFrame, Hairstyle, Clothes, Hat, Prop, Strength } = DropTpye

/** The points of all orders together are enough for everything. */
const shop = pointShopOf(activity, {
  '第一阶段：冒芽': [
    [Strength, 0, 30, 20, 2],
    [Prop, 4801, 1, 25, 2],
    [Prop, 20901, 1, 40],
    [Prop, 5302, 1, 25, 2],
    [Prop, 21101, 1, 40],
    [HeadFrame, 2, 1, 60],
  ],
  '第二阶段：开花': [
    [Strength, 0, 50, 30, 2],
    [Prop, 4802, 1, 40, 2],
    [Prop, 21001, 1, 45],
    [Card, 8, 1, 50],
    [Reputation, 8, 1, 55],
    [Hat, 36, 1, 110],
  ],
  '第三阶段：满园春': [
    [Prop, 4902, 1, 50, 2],
    [Strength, 0, 40, 30, 3],
    [Prop, 5305, 1, 90],
    [Diamonds, 0, 50, 110],
    [Hairstyle, 22, 1, 120],
    [Clothes, 10, 1, 180],
  ],
})

/** 春日童谣: seeds and picnics bring insects and songs to a small shop, and orders pay flower buds. */
export const springSong: Festival = {
  id: activity,
  begins: [3, 18, 18],
  pays: 'points',
  act: {
    actType: 2,
    actTitle: '春日童谣',
    actRules: [
      '春日小店开门啦！点一点，拿出果核和露水。',
      '把种子和露水放进花盆，昆虫和蜂蜜就来了。',
      '把果汁和零食摆上野餐垫，大家就唱起童谣。',
      '交出大家要的东西，收获<color=#e8552e>花苞币</color>。',
      '从第11张订单起，每张都夹着拼图碎片。合成5级，就能在相册里补上一格照片。',
      '花苞币能在积分商城换礼物，还有春天的新衣裳。一层换完，下一层才开门。',
      '活动有15天，别让春天等太久。',
    ].join('/n'),
    actImg: 'act_mulu_5',
    actTimes: 365,
    mergeEnterType: 3,
  },
  look: {
    title: ['春日', '童谣'],
    titleEdge: 0x1f6a3a,
    sign: 'kite',
    worth: 'cherry-blossom',
    card: springCard,
    world,
    things,
  },
  chains,
  board: opening,
  album,
  tables: {
    // The guide merges the first items that the shop gives.
    fixedProp: { [activity]: { itemId: 37201, dropList: '37301' } },
    drop: dropsFor([37901, 38901, 39101]),
    independentTask: ordersOf(activity, 218_001, withPieces(album, orders, 10)),
    ...shop,
  },
}
