const [minute, day] = [60, 86_400]
const chinaTime = 8 * 3600
/** A period of minutes that would end later than this ends at midnight. */
const horizon = 10 * day

/** The most seconds that lie between one end and the next. */
export function lengthOfPeriod(minutes: number, sixHours: number): number {
  return minutes > 0 ? Math.max(day, minutes * minute) : (day / 4) * sixHours
}

/**
 * Seconds until the current period ends, 0 where there is none. Periods in minutes count from midnight in
 * China, those in units of six hours from the day on which the player registered.
 */
export function leftOfPeriod(minutes: number, sixHours: number, nowMs: number, registeredMs: number): number {
  const now = nowMs / 1000
  if (minutes > 0) {
    const sinceMidnight = Math.floor((now + chinaTime) % day)
    const length = minutes * minute
    const end = (Math.floor(sinceMidnight / length) + 1) * length
    return Math.floor((end <= horizon ? end : day) - sinceMidnight)
  }
  if (sixHours > 0) {
    const registered = registeredMs / 1000
    const length = (day / 4) * sixHours
    return Math.floor(length - ((now - (registered - (registered % day))) % length))
  }
  return 0
}
