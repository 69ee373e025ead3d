import { dayMs, gameNow, hourMs } from '../../framework/gameClock'

/** Days begin at 04:00 of UTC+8 for everybody, since friends everywhere share a board. */
const dayBeginMs = 4 * hourMs
/** So long nobody has a board, while the new day's are prepared. */
const pauseMs = 2 * hourMs

/** The days of gift boards, by number. The server counts them in the same way. */
export const dayOf = (time: number) => Math.floor((time + dayBeginMs) / dayMs)
/** The date of such a day, as "12月3日". */
export function dayText(day: number): string {
  const date = new Date(day * dayMs)
  return `${date.getUTCMonth() + 1}月${date.getUTCDate()}日`
}
const sinceBegin = (time: number) => (time + dayBeginMs) % dayMs

/** Between 04:00 and 06:00 boards are out of reach. */
export function isPause(time = gameNow()): boolean {
  return sinceBegin(time) < pauseMs
}

/**
 * For how many more seconds a board or a card of this time is good. 0: no more. -1: one can't tell now, since boards are
 * out of reach, or since it comes from the future.
 */
export function secondsLeft(start: number): number {
  const now = gameNow()
  if (isPause(now) || now < start) return -1
  if (isPause(start) || dayOf(start) !== dayOf(now)) return 0
  return (dayMs - sinceBegin(now)) / 1000
}
