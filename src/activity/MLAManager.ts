import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { ConfigManager, type RowId } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { gameNow } from '../framework/gameClock'
import { MLAType, type UseConditionType } from '../framework/LevelUtils'
import { TimeUtils } from '../framework/TimeUtils'
import { UIManager } from '../framework/UIManager'
import { instanceOf } from '../host/instances'

declare module '../framework/payloads' {
  interface EventPayloads {
    [GameEvent.MLAAddExp]: [{ exp: number }]
    [GameEvent.MLARefreshRaffleCoin]: [amount: number]
  }
}

/** What the player has gathered in one season pass. */
interface PassData {
  exp: number
  raffleCoin: number
}

/** Passes are closed to players below this level. */
const openLevel = 10

/** Season passes. Their windows and rewards are still to come; what is gathered is kept. */
export class MLAManager extends SavedSection<Record<string, PassData>> {
  static get Instance(): MLAManager {
    return instanceOf(MLAManager)
  }

  protected readonly key = 'MLAData'

  protected fresh(): Record<string, PassData> {
    return {}
  }

  judgePassOpen(passId: RowId): MLAType {
    const row = ConfigManager.Instance.getDataByID('MainlineActivity', passId)
    if (!row || UserManager.Instance.getLevel() < openLevel) return MLAType.Close
    const now = gameNow()
    const time = (moment: string) => TimeUtils.stringConvertToTimeStamp(moment)
    if (now >= time(row.endTime))
      return row.awardTime && now < time(row.awardTime) ? MLAType.End : MLAType.Close
    return now < time(row.startTime) ? MLAType.Preview : MLAType.Open
  }

  /** The passes in a phase. */
  getActivity(phase: MLAType): RowId[] {
    return ConfigManager.Instance.getDataByLimit(
      'MainlineActivity',
      row => this.judgePassOpen(row.id) === phase,
    ).map(row => row.id)
  }

  addPassExp(passId: RowId, amount: number): void {
    if (this.judgePassOpen(passId) !== MLAType.Open) return
    this.passData(passId).exp += amount
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.MLAAddExp, { exp: amount })
  }

  addRaffleCoin(passId: RowId, amount: number): void {
    if (this.judgePassOpen(passId) !== MLAType.Open) {
      UIManager.Instance.ShowTips('活动已结束，抽奖券失效')
      return
    }
    this.passData(passId).raffleCoin += amount
    EventMonitor.Instance.Dispach(GameEvent.MLARefreshRaffleCoin, amount)
    this.saveData()
  }

  private passData(passId: RowId): PassData {
    this.data[passId] ??= { exp: 0, raffleCoin: 0 }
    return this.data[passId]
  }

  /** Counts play for the daily tasks of the passes. */
  useConditionChangeEveryDayData(_condition: UseConditionType, _count = 1): void {}

  /** The pass that takes an item as experience; 0 for none. */
  judgeIsPassExp(_position: unknown, _itemId: RowId): RowId {
    return 0
  }

  checkActExp(_passId: RowId, _itemId: RowId): number {
    return 0
  }

  byGradeAddPassExp(passId: RowId, itemId: RowId): void {
    this.addPassExp(passId, this.checkActExp(passId, itemId))
  }

  /** Whether an item may be sold because its pass has ended. */
  judgeIsCanSell(_itemId: RowId): boolean {
    return false
  }

  judgeHaveNoReward(_passId: RowId): boolean {
    return false
  }

  judgeHaveNoRewardTask(_passId: RowId): boolean {
    return false
  }

  judgeIsCanLuckDraw(_passId: RowId): boolean {
    return false
  }

  /** Rewards of closed passes that were not claimed, by pass. */
  getAllNoReward(): Record<string, [number, number][]> {
    return {}
  }

  /** Marks what the player has reached in a pass as received. */
  reviseRewardData(_passId: RowId): void {}
}
