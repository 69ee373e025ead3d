import type { Tables } from '../../src/framework/tables/Tables'

/** Texts that layouts refer to by id. */
export const rows: Tables['words'] = {
  1: { zh: '重置游戏' },
  2: { zh: '兑换礼包' },
  3: { zh: '联系客服' },
  4: { zh: '意见反馈' },
}
