import { gameDay, msOfDay } from '../../data/contract/days'
import { dayMs, gameNow, hourMs } from '../../framework/gameClock'

/** How long all boards are closed, while those of the new day are prepared. */
const pauseMs = 2 * hourMs

/** The date of a game's day, as "12月3日". */
export function dayText(day: number): string {
  const date = new Date(day * dayMs)
  return `${date.getUTCMonth() + 1}月${date.getUTCDate()}日`
}

/** Between 04:00 and 06:00 boards are out of reach. */
export function isPause(time = gameNow()): boolean {
  return msOfDay(time) < pauseMs
}

/**
 * For how many more seconds a board or a card from this time is valid; 0 when it has expired. -1 when that
 * can't be told: boards are closed now, or the time lies in the future.
 */
export function secondsLeft(start: number): number {
  const now = gameNow()
  if (isPause(now) || now < start) return -1
  if (isPause(start) || gameDay(start) !== gameDay(now)) return 0
  return (dayMs - msOfDay(now)) / 1000
}
