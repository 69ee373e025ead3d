/** The game's wall clock: UTC+8, for everybody. */
const zoneMs = 8 * 3_600_000
export const dayMs = 86_400_000

/** "2026-01-05 08:00:00" */
export function dateText(time: number): string {
  return new Date(time + zoneMs).toISOString().slice(0, 19).replace('T', ' ')
}

/** Whether this is a real date in the form of `dateText`. */
export function isDateText(value: string): boolean {
  if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(value)) return false
  const time = Date.parse(`${value.replace(' ', 'T')}+08:00`)
  return !Number.isNaN(time) && dateText(time) === value
}

/** Reads a date of the tables, such as "2024/01/01_10:00:00". Without a time it begins at midnight. */
export function readDate(text: string): number {
  const [year, month = 1, day = 1, ...time] = text.split(/\D+/).map(Number)
  const [hours = 0, minutes = 0, seconds = 0] = time
  return Date.UTC(year!, month - 1, day, hours, minutes, seconds) - zoneMs
}
