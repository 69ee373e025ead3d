import type { Tables } from '../../src/framework/tables/Tables'

/** Letters from the people of the town, and codes that the players' club gives away. */
export const rows: Tables['mail'] = {
  1: {
    type: 2,
    title: '欢迎来到澜屿！',
    sender: '镇上的居民们',
    content:
      '亲爱的小澜：\n\n' +
      '海风把你吹来的那天，码头三年来头一回有了客人。谢谢你愿意留下，和我们一起把小镇修好。\n\n' +
      '我们凑了一点心意，买花种、买油漆都用得上。累了就到海边坐一坐，小镇会等你。',
    reward: '2|100,4|30',
  },
  2: {
    type: 2,
    title: '小助理的三条笔记',
    sender: '小助理',
    content:
      '小澜，这几件事我悄悄记了下来：\n\n' +
      '1. 订单上要什么，就先合并什么，棋盘会宽敞很多。\n' +
      '2. 暂时用不上的道具可以放进仓库。\n' +
      '3. 体力会自己慢慢恢复，不用一直守着。',
  },
  3: {
    type: 2,
    title: '第一位客人的谢礼',
    sender: '旅店的第一位客人',
    content:
      '小澜，你可真能干！\n\n' +
      '昨晚坐船路过，远远看见旅店亮着灯，就住下了。被子里全是太阳的味道。<color=#e0552f>这些钻石</color>请一定收下，别跟我客气。',
    reward: '3|10,5202|1',
    needLevel: 5,
  },
  4: {
    type: 2,
    title: '灯塔守夜人来信',
    sender: '灯塔守夜人',
    content:
      '夜里从塔上望下去，亮着的窗户比你来的那天多了一倍。\n\n' +
      '我数了数，每一盏都是你点亮的。电池给你，我这儿还有备用的。',
    reward: '3|15,5803|1',
    needLevel: 10,
  },

  101: { type: 1, title: '见面礼', content: 'LANYU2026', reward: '2|88,4|20' },
  102: { type: 1, title: '俱乐部小礼包', content: '小镇你好', reward: '3|5,4|30' },
  103: { type: 1, title: '镇长礼包', content: 'MAYOR10', reward: '2|200,3|10', needLevel: 10 },
}
