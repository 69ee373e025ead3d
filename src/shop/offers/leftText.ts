import { dayMs, gameNow, hourMs } from '../../framework/gameClock'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'

/** A gift that ends later than this shows the time until midnight instead. */
const monthMs = 31 * dayMs

/** How long a gift is still there: days and hours, or hours and minutes on its last day. */
export function leftText(shopType: RowId): string {
  const { endTime = '' } = ConfigManager.Instance.getDataByID('showLB', shopType) ?? {}
  const now = gameNow()
  const end = ConfigUtils.getTimeWithFormatString(endTime)
  const midnight = TimeUtils.normalTime(TimeUtils.normalTime(now) + 36 * hourMs)
  const left = (end - now > monthMs ? midnight : end) - now
  const { d, h, m } = TimeUtils.cdTimeToString3(Math.max(Math.floor(left / 1000) || 0, 0))
  return d > 0 ? `${d}天${h}小时` : `${h}小时${m}分`
}
