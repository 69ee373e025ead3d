import { gameNow } from '../framework/gameClock'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { MLAType } from '../framework/tables/LevelUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UserManager } from './UserManager'

/** From this level on, players see season passes. */
export const passLevel = 10

export const timeOf = (moment?: string | number) => TimeUtils.stringConvertToTimeStamp(moment)

/** When the time to claim a pass's rewards ends. */
export function deadlineOf({ awardTime, endTime }: RowOf<'MainlineActivity'>): number {
  return timeOf(awardTime) || timeOf(endTime)
}

/** The phase that a season pass is in; closed for players below `passLevel`. */
export function passPhase(passId: RowId): MLAType {
  const row = ConfigManager.Instance.getDataByID('MainlineActivity', passId)
  if (!row || UserManager.Instance.getLevel() < passLevel) return MLAType.Close
  const now = gameNow()
  if (now >= timeOf(row.endTime)) return now < deadlineOf(row) ? MLAType.End : MLAType.Close
  return now < timeOf(row.startTime) ? MLAType.Preview : MLAType.Open
}
