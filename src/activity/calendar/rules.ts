import { progress } from '../../data/progress'
import { UserManager } from '../../data/UserManager'
import { dayMs, hourMs } from '../../framework/gameClock'
import type { RowOf } from '../../framework/tables/ConfigManager'
import { TimeUtils } from '../../framework/text/TimeUtils'

enum LimitType {
  Level = 1,
  Task,
  Date,
  Week,
  Activity,
}

/** How an unlocked activity opens. All other kinds open at once. */
export enum ActPreviewType {
  HourOnly = 1,
  WeekShow,
  MonthShow,
  ActLock,
}

export interface Verdict {
  holds: boolean
  /** When the rule began to hold, or will. 0 if only an event can tell. */
  moment: number
}

type Catalog = RowOf<'actCatalog'>
/** Whether an activity has run to its end before. */
type WasClosed = (actId: number) => boolean

/** Whether an activity is unlocked. */
export function unlockVerdict(row: Catalog, now: number, wasClosed: WasClosed): Verdict {
  const { limitValue } = row
  switch (row.limitType) {
    case LimitType.Level:
      return { holds: UserManager.Instance.getLevel() >= Number(limitValue), moment: now }
    case LimitType.Task:
      return { holds: progress().finished().includes(Number(limitValue)), moment: now }
    case LimitType.Date:
      return since(dateOf(limitValue), now)
    case LimitType.Week:
      // A week begins with Monday, so Sunday is its seventh day.
      return since(weekMoment(limitValue, now, new Date(now).getDay() || 7), now)
    case LimitType.Activity:
      return { holds: wasClosed(Number(limitValue)), moment: 0 }
    default:
      return { holds: false, moment: 0 }
  }
}

/** Whether an unlocked activity opens. */
export function openingVerdict(
  row: Catalog,
  unlocked: { startTime: number; extraArg: number },
  now: number,
  wasClosed: WasClosed,
): Verdict {
  const { previewValue = 0 } = row
  switch (row.preview) {
    case ActPreviewType.HourOnly:
      return since(unlocked.startTime + Number(previewValue) * hourMs, now)
    case ActPreviewType.WeekShow:
      return since(weekMoment(previewValue, now, new Date(now).getDay()), now)
    case ActPreviewType.MonthShow:
      return since(dateOf(previewValue), now)
    case ActPreviewType.ActLock:
      return { holds: wasClosed(Number(previewValue)), moment: 0 }
    default:
      return { holds: true, moment: unlocked.extraArg }
  }
}

/** A date of the tables, such as "2026|12|22|18". 0 for anything else. */
export function dateOf(text: unknown): number {
  return TimeUtils.stringConvertToTimeStamp(String(text ?? '')) || 0
}

/** A moment of 0 never comes. */
function since(moment: number, now: number): Verdict {
  return { holds: moment !== 0 && moment < now, moment }
}

/** The time in this week of a weekday and hour like "6|18". Today is weekday `day`; minutes are as now. */
function weekMoment(value: unknown, now: number, day: number): number {
  const [weekday, hour] = String(value).split('|').map(Number)
  return now - (day - weekday!) * dayMs - (new Date(now).getHours() - hour!) * hourMs || 0
}
