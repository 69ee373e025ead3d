import { type Chain, type Level, oneOf } from './chain'

/** Sold on the spot: the tap brings something, free of charge, until nothing is left. */
const sold = (things: number, gives: Record<number, number>): Pick<Level, 'extraType' | 'taps'> => ({
  extraType: 1,
  taps: { gives: oneOf(gives), startStorageMerge: things, totalStorage: things, consumeEnergy: 1 },
})

/** What the shopping cart gives: vegetables first, and meat. */
const shopping = (charges: number, gives: Record<number, number>): Pick<Level, 'taps'> => ({
  taps: {
    gives: oneOf(gives),
    startStorageMerge: charges,
    totalStorage: charges,
    startStorage: charges / 2,
    refreshStorageTime: `${charges / 2}|600`,
    diamondSpeed: 6,
    videoSpeed: 1,
  },
})

/** What the last level brings besides. All players see it before they begin. */
export const stallPrize = [4805, 5305, 21403]

/** The drop that makes an empty pot again. */
export const emptyPot = 400_003

/** Skewers out of a pot that has been cooked: when all are taken, the pot can be filled again. */
const cooked = (
  things: number,
  gives: Record<number, number>,
): Pick<Level, 'extraType' | 'extraValue' | 'taps'> => ({
  extraType: 2,
  extraValue: emptyPot,
  taps: { gives: oneOf(gives), startStorageMerge: things, totalStorage: things, consumeEnergy: 1 },
})

/** The skewer stall: shop, fill the pot, take the skewers out, sell them, and save for a car. */
export const skewerStall: Chain[] = [
  {
    group: 301,
    name: '购物车',
    pictures: 'activityItem101/stallcart',
    levels: [
      { name: '购物袋', des: '先列个清单，别买多了。' },
      { name: '拉杆箱', des: '阿姨们买菜的秘密武器。' },
      { name: '购物车', des: '点一点，拿出新鲜的食材。', ...shopping(40, { 30301: 70, 30201: 30 }) },
      {
        name: '满满的购物车',
        des: '全场八折，一不小心就装满了。',
        ...shopping(50, { 30301: 45, 30302: 20, 30201: 25, 30202: 10 }),
      },
      {
        name: '冷藏货车',
        des: '天不亮就出发，食材还带着露水。',
        ...shopping(60, { 30301: 25, 30302: 25, 30303: 10, 30201: 15, 30202: 15, 30203: 10 }),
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
          { items: { 30303: 1 }, becomes: 30501, likely: 8 },
          { items: { 30302: 1, 30202: 1 }, becomes: 30501, likely: 8 },
          { items: { 30303: 1, 30202: 1 }, becomes: 30502, likely: 8 },
          { items: { 30304: 1, 30203: 1 }, becomes: 30503, likely: 6 },
          { items: { 30305: 1, 30204: 1 }, becomes: 30504, likely: 4 },
          { items: { 30306: 1, 30205: 1 }, becomes: 30505, likely: 1 },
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
      { name: '清汤锅', des: '煮好了，快把串串拿出来！', ...cooked(8, { 30601: 100 }) },
      { name: '番茄锅', des: '酸酸甜甜，连汤也喝光。', ...cooked(10, { 30601: 60, 30602: 40 }) },
      { name: '菌菇锅', des: '鲜得眉毛都要掉下来。', ...cooked(12, { 30601: 20, 30602: 45, 30603: 35 }) },
      { name: '麻辣锅', des: '一边喊辣，一边不停手。', ...cooked(14, { 30602: 30, 30603: 45, 30604: 25 }) },
      {
        name: '全家福锅',
        des: '菜单上没有，只煮给最好的朋友。',
        ...cooked(16, { 30603: 35, 30604: 40, 30605: 25 }),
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
      { name: '鱼丸串', des: '双击叫卖，换来人气。', ...sold(1, { 31003: 1 }) },
      { name: '香菇串', des: '双击叫卖，路过的人都停下来。', ...sold(1, { 31004: 1 }) },
      { name: '鲜虾串', des: '双击叫卖，队伍排到了街角。', ...sold(2, { 31005: 1 }) },
      { name: '牛肉串', des: '双击叫卖，报纸也来采访。', ...sold(5, { 31005: 1 }) },
      { name: '豪华拼盘', des: '双击叫卖，全镇都在谈论它。', ...sold(14, { 31005: 1 }) },
      { name: '招牌串串桶', des: '双击叫卖，离买车又近了一大步！', ...sold(30, { 31005: 1 }) },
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
      { name: '小红包', des: '双击打开，顾客的一点心意。', ...sold(2, { 5201: 50, 5801: 30, 5401: 20 }) },
      { name: '零钱袋', des: '双击打开，叮叮当当。', ...sold(3, { 5202: 45, 5801: 30, 5401: 25 }) },
      {
        name: '谢礼盒',
        des: '双击打开，丝带可以留着。',
        ...sold(4, { 5202: 30, 5301: 25, 5802: 25, 5402: 20 }),
      },
      {
        name: '金礼盒',
        des: '双击打开，里面的东西会发光。',
        ...sold(5, { 5203: 25, 5302: 20, 5802: 20, 5402: 20, 20901: 15 }),
      },
      {
        name: '心愿礼车',
        des: '双击打开，买车的梦想装满了一整车。',
        ...sold(7, { 5204: 20, 5303: 20, 5803: 20, 5403: 20, 21001: 10, 21101: 10 }),
      },
    ],
  },
]
