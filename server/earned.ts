import { levelStepOf } from '../src/data/contract/limits'
import { isRecord } from '../src/framework/isRecord'
import { dayMs } from './dates'
import type { Leaderboard, Rules } from './leaderboards'
import type { PlayerRequest } from './requests'

/** Points that may have been earned since the last upload. The largest orders pay half as many. */
const margin = 300
/** More points than a day's energy can bring. Any beyond that wait for the next days. */
const maxPointsPerDay = 3000
const maxNotedValue = 1e9

/** What the server notes of a save at its upload, so that it needn't parse the whole save each time. */
export interface Noted {
  level: number
  /** The points that the save has for activities and passes, as JSON. */
  earned: string
}

/** What the server's copy of the save says about a player on a leaderboard. */
interface Standing {
  /** The lowest `levelStep` in which this player may compete. */
  step: number
  /** The most points that can have been earned so far. */
  points: number
}

export function summaryOfSave(save: Record<string, unknown>, rules: Rules): Noted {
  const finished = finishedIn(save, rules)
  const activities = Object.values(rules.rank ?? {}).map(({ List }) => Number(List))
  const earned = Object.fromEntries(
    activities.map(activity => {
      const orders = ordersOf(rules, activity)
      const points = sumOf(orders.filter(([id]) => finished.has(id)))
      // A festival counts the points of its orders, every other activity its experience.
      return [activity, orders.length > 0 ? points : experienceIn(save, activity)]
    }),
  )
  return { level: wholeIn(fieldsOf(save.user).level), earned: JSON.stringify(earned) }
}

/** The ids of finished festival orders. The save's list may contain anything else, too. */
function finishedIn({ task }: Record<string, unknown>, { independentTask = {} }: Rules): Set<string> {
  const orders = new Set<unknown>(Object.keys(independentTask).flatMap(id => [id, Number(id)]))
  const { taskFinish } = fieldsOf(task)
  return new Set(Array.isArray(taskFinish) ? taskFinish.filter(id => orders.has(id)).map(String) : [])
}

/** The points that each order of a festival pays, by its id. */
function ordersOf({ independentTask = {} }: Rules, activity: number): [id: string, points: number][] {
  const rows = Object.entries(independentTask).filter(([, { actid }]) => Number(actid) === activity)
  return rows.map(([id, { ticket }]) => [id, wholeIn(ticket)])
}

const sumOf = (orders: [string, number][]) => orders.reduce((sum, [, points]) => sum + points, 0)

function experienceIn({ MLA, activityMerge }: Record<string, unknown>, activity: number): number {
  const { exp } = fieldsOf(fieldsOf(MLA)[activity])
  const { actExp, actExpToday = actExp } = fieldsOf(fieldsOf(activityMerge)[activity])
  return wholeIn(exp) + wholeIn(actExpToday)
}

export async function standingFromSave(
  request: PlayerRequest,
  { id, start }: Leaderboard,
): Promise<Standing> {
  const { rules, now } = request
  const { level, earned } = await storedSummaryOf(request)
  const activity = Number(rules.rank![id]!.List)
  const points = JSON.parse(earned)[activity] ?? 0
  const days = Math.ceil((now + 1 - start) / dayMs)
  // Capped at what all orders pay together: nobody could catch up with a player who had more.
  const maxPoints = sumOf(ordersOf(rules, activity)) || maxNotedValue
  return {
    step: levelStepOf(level),
    points: Math.min(margin + Math.min(points, days * maxPointsPerDay), maxPoints),
  }
}

async function storedSummaryOf({ player, database, rules }: PlayerRequest): Promise<Noted> {
  const [row] = await database.query<Noted & { save: string | null }>(
    'select level, earned, case when earned is null then save end as save from player where id = $1',
    [player],
  )
  if (row?.earned) return row
  const noted = summaryOfSave(JSON.parse(row?.save ?? '{}'), rules)
  if (!row?.save) return noted
  // The save was uploaded before the server stored summaries. A newer one, uploaded meanwhile, has its own.
  const sql = 'update player set level = $2, earned = $3 where id = $1 and earned is null'
  await database.query(sql, [player, noted.level, noted.earned])
  return noted
}

// These never throw, whatever a save contains: the server accepts every save.
const isPlain = (value: unknown) => typeof value === 'number' || typeof value === 'string'
const fieldsOf = (value: unknown) => (isRecord(value) ? value : {})
const wholeIn = (value: unknown) =>
  isPlain(value) ? Math.min(Math.max(Math.floor(Number(value) || 0), 0), maxNotedValue) : 0
