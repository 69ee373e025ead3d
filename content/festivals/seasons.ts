import { buildDate } from '../events/today'
import { festivalRows } from '.'

/** Month, day and hour at which each festival begins, wherever the player is. */
const dates: Record<string, [month: number, day: number, hour: number]> = {
  201: [12, 22, 18],
  202: [1, 14, 10],
  203: [2, 13, 10],
  204: [3, 18, 18],
  205: [4, 27, 19],
  206: [5, 31, 12],
}

export interface Season {
  start: Date
  end: Date
}

/** The next time that each festival comes, or this one, if it still runs. */
export function seasonsFrom(now: Date): Record<string, Season> {
  const acts = festivalRows('act')
  const seasonIn = (id: string, year: number): Season => {
    const [month, day, hour] = dates[id]!
    const start = new Date(year, month - 1, day, hour)
    return { start, end: new Date(year, month - 1, day, hour + acts[id]!.actTimes) }
  }
  const next = (id: string) => {
    const years = [-1, 0, 1].map(later => seasonIn(id, now.getFullYear() + later))
    return years.find(({ end }) => end > now)!
  }
  return Object.fromEntries(Object.keys(dates).map(id => [id, next(id)]))
}

/** Those that a build knows. */
export const seasons = seasonsFrom(buildDate)

/** A moment as the tables write it: year, month, day and hour. */
export function momentOf(date: Date): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours()].join('|')
}
