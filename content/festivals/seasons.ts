import { buildDate } from '../events/today'
import { festivals } from './all'

export interface Season {
  start: Date
  end: Date
}

/** When each festival runs: now, or the next time. */
export function seasonsFrom(now: Date): Record<string, Season> {
  const seasons = festivals.flatMap(({ id, begins, act }) => {
    if (!begins) return []
    const [month, day, hour] = begins
    const years = [-1, 0, 1].map((later): Season => {
      const year = now.getFullYear() + later
      return {
        start: new Date(year, month - 1, day, hour),
        end: new Date(year, month - 1, day, hour + Number(act.actTimes)),
      }
    })
    return [[id, years.find(({ end }) => end > now)!]]
  })
  return Object.fromEntries(seasons)
}

/** The festivals of a build. */
export const seasons = seasonsFrom(buildDate)

/** Year, month, day and hour, as most tables write a time. */
export function momentOf(date: Date): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours()].join('|')
}

/** The same in the form `2026/12/1_4:00:00`, for the other tables. */
export const timeOf = (date: Date) =>
  `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}_${date.getHours()}:00:00`

export const dayMs = 86_400_000
