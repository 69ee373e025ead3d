import { gameNow } from '../../framework/gameClock'
import { TimeUtils } from '../../framework/text/TimeUtils'

/** Seconds until a moment, rounded up. */
export function secondsUntil(moment: number): number {
  return Math.max(0, Math.ceil((moment - gameNow()) / 1000))
}

/** "3日5时20分", and on the last day "5时20分9秒". */
export function longTime(seconds: number): string {
  const { d, h, m, s } = TimeUtils.cdTimeToString3(seconds)
  return d > 0 ? `${d}日${h}时${m}分` : `${h}时${m}分${s}秒`
}
