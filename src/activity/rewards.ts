import { CurrencyChangeType, DropTpye } from '../framework/tables/LevelUtils'
import { defineReward } from '../rewards/kinds'
import { MLAManager } from './MLAManager'
import { SevenDayHappyManager } from './SevenDayHappyManager'

defineReward(DropTpye.MainLineActivityCoin, {
  grant: ({ Num }, { MLAId = 0 }) => MLAManager.Instance.addPassExp(MLAId, Number(Num)),
  name: '通行证经验',
  picture: (_id, passId) => `merge/mla/${passId || 'hb_naicha'}`,
  flight: 'mainLineActivityCoin',
  log: CurrencyChangeType.GetMainLineXp,
})

/** Each pass has draw coins of its own. */
const drawCoins: Record<string, string> = { 102: 'merge/mla/hb_choujiang2', 105: 'merge/mla/hb_choujiang3' }

defineReward(DropTpye.LuckyDrawCoin, {
  grant: (award, { MLAId }) =>
    MLAManager.Instance.addRaffleCoin(MLAId || award.MLAId || 0, Number(award.Num)),
  name: '抽奖券',
  picture: (_id, passId = '') => drawCoins[passId] ?? 'merge/mla/hb_choujiang',
  flight: 'luckyDrawCoin',
})

defineReward(DropTpye.SevenDayHappyXp, {
  grant: ({ Num }) => SevenDayHappyManager.Instance.addExp(Number(Num)),
  name: '活动积分',
  picture: 'merge/newest/img_hua',
  flight: 'sevenDayHappy',
})
