import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { CurrencyChangeType, DropTpye } from '../framework/tables/LevelUtils'
import { defineReward } from '../rewards/kinds'
import { MLAManager } from './MLAManager'
import { SevenDayHappyManager } from './SevenDayHappyManager'

/** The icon of a pass's experience. */
function signOf(passId?: RowId): string {
  const pass = ConfigManager.Instance.getDataByID('MainlineActivity', passId)
  return pass ? `ui/MLA/xp/${pass.enterIcon}` : 'merge/mla/hb_naicha'
}

defineReward(DropTpye.MainLineActivityCoin, {
  grant: ({ Num }, { MLAId = 0 }) => MLAManager.Instance.addPassExp(MLAId, Num),
  name: '通行证经验',
  picture: (_id, passId) => signOf(passId),
  flight: 'mainLineActivityCoin',
  log: CurrencyChangeType.GetMainLineXp,
})

/** Passes may have draw coins of their own. */
const drawRewardOf = (passId?: RowId) =>
  ConfigManager.Instance.getDataByID('activityInfo', passId)?.drawReward ?? 'hb_choujiang'

defineReward(DropTpye.LuckyDrawCoin, {
  grant: (award, { MLAId }) => MLAManager.Instance.addRaffleCoin(MLAId || award.MLAId || 0, award.Num),
  name: '抽奖券',
  picture: (_id, passId) => `merge/mla/${drawRewardOf(passId)}`,
  flight: 'luckyDrawCoin',
})

defineReward(DropTpye.SevenDayHappyXp, {
  grant: ({ Num }) => SevenDayHappyManager.Instance.addExp(Num),
  name: '活动积分',
  picture: 'merge/newest/img_hua',
  flight: 'sevenDayHappy',
})
