import { type Chain, oneOf } from './chain'

/** What helps on the board itself. */
export const helpers: Chain[] = [
  {
    group: 209,
    name: '充能卡',
    pictures: 'helpers/charge',
    levels: [
      { name: '小充能卡', des: '拖到生产道具上，多生产5次。' },
      { name: '中充能卡', des: '拖到生产道具上，多生产10次。' },
      { name: '大充能卡', des: '拖到生产道具上，多生产20次。' },
    ],
  },
  {
    group: 210,
    name: '拆分剪刀',
    pictures: 'helpers/split',
    levels: [
      { name: '铜剪刀', des: '把4级以内的道具，拆成两个低一级的。' },
      { name: '银剪刀', des: '把6级以内的道具，拆成两个低一级的。' },
      { name: '金剪刀', des: '把8级以内的道具，拆成两个低一级的。' },
    ],
  },
  {
    group: 211,
    name: '沙漏',
    pictures: 'helpers/hourglass',
    levels: [
      { name: '小沙漏', des: '双击使用，棋盘上的时间快进1小时。' },
      { name: '中沙漏', des: '双击使用，棋盘上的时间快进2小时。' },
      { name: '大沙漏', des: '双击使用，棋盘上的时间快进4小时。' },
    ],
  },
  {
    group: 212,
    name: '复制卡',
    pictures: 'helpers/copy',
    levels: [
      { name: '小复制卡', des: '拖到4级以内的道具上，变出一模一样的一个。', extraType: 4 },
      { name: '中复制卡', des: '拖到6级以内的道具上，变出一模一样的一个。', extraType: 4 },
      { name: '大复制卡', des: '拖到8级以内的道具上，变出一模一样的一个。', extraType: 4 },
    ],
  },
  {
    group: 214,
    name: '时光机',
    pictures: 'helpers/timemachine',
    levels: [
      { name: '小时光机', des: '双击启动，周围的道具加速2小时。' },
      { name: '中时光机', des: '双击启动，周围的道具加速4小时。' },
      { name: '大时光机', des: '双击启动，周围的道具加速8小时。' },
      { name: '超级时光机', des: '双击启动，周围的道具加速16小时。' },
    ],
  },
  {
    group: 57,
    name: '回收箱',
    pictures: 'helpers/recycling',
    isCollection: true,
    levels: [
      { name: '回收箱', des: '用不上的放进来，攒满了换体力。', extraType: 7, extraValue: '40|5803' },
      { name: '大回收箱', des: '胃口更大，回报也更大方。', extraType: 7, extraValue: '120|5804' },
    ],
  },
  {
    group: 56,
    name: '来访的客人',
    pictures: 'helpers/guest',
    isCollection: true,
    levels: [
      {
        name: '修理工',
        des: '“车子抛锚了，能借我点东西吗？”',
        extraType: 3,
        asks: [
          { items: { 1103: 1, 1202: 1 }, becomes: 5802 },
          { items: { 1102: 2, 1203: 1 }, becomes: 5402 },
          { items: { 1104: 1, 1201: 2 }, becomes: 5203 },
        ],
      },
      {
        name: '花农',
        des: '“明天有花展，就差这几样了。”',
        extraType: 3,
        asks: [
          { items: { 1403: 1, 1703: 1 }, becomes: 4802 },
          { items: { 1404: 1, 1702: 1 }, becomes: 5803 },
          { items: { 1402: 2, 1704: 1 }, becomes: 5403 },
        ],
      },
      {
        name: '大厨',
        des: '“客人已经坐下了，快帮帮我！”',
        extraType: 3,
        asks: [
          { items: { 2204: 1, 2303: 1 }, becomes: 4803 },
          { items: { 2203: 1, 2304: 1, 1704: 1 }, becomes: 5803 },
          { items: { 2205: 1, 2302: 2 }, becomes: 5302 },
        ],
      },
      {
        name: '老船长',
        des: '“出海前，总得带点陆地上的东西。”',
        extraType: 3,
        asks: [
          { items: { 2604: 1, 2704: 1 }, becomes: 4902 },
          { items: { 2605: 1, 2304: 1 }, becomes: 5804 },
          { items: { 2705: 1, 1404: 1 }, becomes: 5303 },
        ],
      },
      {
        name: '画家',
        des: '“我想画下小镇的一天，需要几个模特。”',
        extraType: 3,
        asks: [
          { items: { 3104: 1, 3304: 1, 1405: 1 }, becomes: 4903 },
          { items: { 3804: 1, 3904: 1, 2205: 1 }, becomes: 5804 },
          { items: { 3305: 1, 3803: 1, 2604: 1 }, becomes: 5303 },
        ],
      },
    ],
  },
]

/** Who and what one meets in dreams: a flowerpot for two plants, what grows in it, and where they come from. */
export const dreams: Chain[] = [
  {
    group: 393,
    name: '花盆',
    pictures: 'helpers/flowerpot',
    isCollection: true,
    levels: [
      { name: '空花盆', des: '放进两样梦里的花草，看看会开出什么。', extraType: 8, extraValue: '1|2' },
      { name: '开花的花盆', des: '再点一下，把花摘下来。', extraType: 8, extraValue: '1|2' },
    ],
  },
  {
    group: 402,
    name: '兔子',
    pictures: 'helpers/rabbit',
    isCollection: true,
    levels: [
      {
        name: '梦游的兔子',
        des: '“我梦见了胡萝卜。你也闻到了吗？”',
        extraType: 3,
        asks: [
          { items: { 1703: 2, 1702: 1 }, becomes: 40304 },
          { items: { 1703: 1, 1701: 2 }, becomes: 40303 },
        ],
      },
    ],
  },
  {
    group: 404,
    name: '炼药锅',
    pictures: 'helpers/cauldron',
    isCollection: true,
    levels: [
      {
        name: '炼药锅',
        des: '用不上的丢进来。它吃饱了，会吐出一朵蘑菇。',
        extraType: 7,
        extraValue: '60|40305',
      },
    ],
  },
  {
    group: 394,
    name: '梦的温室',
    pictures: 'helpers/dreamhouse',
    levels: [
      { name: '月光玻璃', des: '两片拼在一起，梦就有了屋顶。' },
      {
        name: '梦的温室',
        des: '点一点，摘几朵只在梦里开的花。',
        taps: {
          gives: oneOf({ 40301: 75, 40302: 25 }),
          startStorageMerge: 10,
          totalStorage: 10,
          startStorage: 5,
          refreshStorageTime: '5|1800',
          diamondSpeed: 10,
          videoSpeed: 2,
        },
      },
    ],
  },
  {
    group: 403,
    name: '梦里的花草',
    pictures: 'helpers/dreamplant',
    levels: [
      { name: '玫瑰花', des: '闭上眼睛，才闻得到香味。' },
      { name: '荷花', des: '把云当成了池塘，开得很认真。' },
      { name: '藤蔓', des: '顺着它往上爬，能爬进下一个梦。' },
      { name: '树', des: '树上结的是哈欠，熟了就掉下来。' },
      { name: '蘑菇', des: '下梦雨的时候，借你当伞。' },
    ],
  },
  {
    group: 395,
    name: '梦之花',
    pictures: 'helpers/dreamflower',
    isGoods: true,
    levels: [
      { name: '晚安花', des: '闻一闻，就打了个哈欠。', sellCoin: 10 },
      { name: '星光花', des: '天黑以后，它自己会亮。', sellCoin: 22 },
      { name: '月牙花', des: '弯弯的花瓣，可以坐一只萤火虫。', sellCoin: 48 },
      { name: '彩虹花', des: '每片花瓣都有自己的颜色。', sellCoin: 105 },
      { name: '太阳花冠', des: '戴上它，一整天都是好天气。', sellCoin: 230 },
      { name: '梦之花', des: '听说它只为努力的人开。', sellCoin: 500 },
    ],
  },
]
