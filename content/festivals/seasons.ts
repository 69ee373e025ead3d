import { buildDate } from '../events/today'
import { festivals } from './all'

export interface Season {
  start: Date
  end: Date
}

/** The next time that each festival comes, or this one, if it still runs. */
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

/** Those that a build knows. */
export const seasons = seasonsFrom(buildDate)

/** A moment as the tables write it: year, month, day and hour. */
export function momentOf(date: Date): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours()].join('|')
}

/** The same for tables that write it as a time. */
export const timeOf = (date: Date) =>
  `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}_${date.getHours()}:00:00`

export const dayMs = 86_400_000
