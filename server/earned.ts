import { levelStepOf } from '../src/data/contract/limits'
import { isRecord } from '../src/framework/isRecord'
import type { Rules } from './leaderboards'
import type { PlayerRequest } from './requests'

/** What may have been earned since the save came last. */
const margin = 500

/** What the server's copy of the save says about a player on a leaderboard. */
interface Standing {
  /** Among players of which levels this one belongs at least. */
  step: number
  /** More points can't have been earned so far. */
  points: number
}

export async function standingOf({ player, database, rules }: PlayerRequest, id: string): Promise<Standing> {
  const [row] = await database.query<{ save: string | null }>('select save from player where id = $1', [
    player,
  ])
  const { user, MLA }: Record<string, unknown> = JSON.parse(row?.save ?? '{}')
  const activity = rules.rank?.[id]?.List ?? 0
  const pass = fieldsOf(fieldsOf(MLA)[activity])
  return {
    step: levelStepOf(numberIn(fieldsOf(user).level)),
    points: margin + (pointsOfOrders(rules, activity) || numberIn(pass.exp)),
  }
}

/** All that the orders of a festival pay together. A season pass has none, and counts its experience. */
function pointsOfOrders({ independentTask = {} }: Rules, activity: number): number {
  const orders = Object.values(independentTask).filter(({ actid }) => Number(actid) === activity)
  return orders.reduce((sum, { ticket }) => sum + numberIn(ticket), 0)
}

const fieldsOf = (value: unknown) => (isRecord(value) ? value : {})
const numberIn = (value: unknown) => Number(value) || 0
