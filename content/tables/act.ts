import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals'

export const rows: Tables['act'] = {
  101: {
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
    grade: 1,
    mergeEnterType: 1,
    Rewards: 16289,
  },
  ...festivalRows('act'),
}
