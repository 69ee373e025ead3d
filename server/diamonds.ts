import type { Queries } from './database'
import { dayMs } from './dates'
import { type Answer, dataOf, isWhole, malformed, type PlayerRequest, type Requests } from './requests'

/**
 * What every player starts with here. Whoever has played before the server kept the diamonds needs a row in "wallet"
 * first, since no balance is taken from the device.
 */
const startDiamonds = 30
/** More than the largest pack that is sold. */
const largestGrant = 10_000
/** What a player can be given in 24 hours. */
const dayLimit = 20_000
const mostResets = 2 ** 31 - 1
const longestQueue = 1000

interface Wallet {
  diamonds: number
  reset_count: number
}

interface Change {
  /** Names the change: one that comes again has the same time. */
  time: number
  /** Below 0 when diamonds are spent. */
  amount: number
  reason: string
}

/** The wallet of diamonds, where the server keeps it. The balances that the requests tell are not looked at. */
export const diamondRequests: Requests = {
  '/verify/addDiamond': request => {
    const { addValue, type } = dataOf(request)
    if (!isGrant(addValue)) return malformed
    return change(request, [{ time: request.body.ts as number, amount: addValue, reason: textOf(type) }])
  },

  '/verify/useDiamond': request => {
    const { useValue } = dataOf(request)
    if (!isWhole(useValue, 1, 2 ** 31 - 1)) return malformed
    return change(request, [{ time: request.body.ts as number, amount: -useValue, reason: 'use' }])
  },

  /** Grants that could not be sent in their time. One that can't be right must not hold up the others. */
  '/verify/flowingDiamond': async request => {
    const { flowing } = dataOf(request)
    if (!Array.isArray(flowing) || flowing.length > longestQueue) return malformed
    const changes = flowing.flatMap(entry => {
      const [kind, amount, reason, time] = Array.isArray(entry) ? entry : []
      const isRight = kind === 'diamond' && isGrant(amount) && isWhole(time, 1, Number.MAX_SAFE_INTEGER)
      return isRight ? [{ time, amount, reason: textOf(reason) }] : []
    })
    const { code, data } = await change(request, changes)
    return { code: Math.min(code, 0), data }
  },
}

function textOf(reason: unknown): string {
  return typeof reason === 'string' ? reason.replaceAll('\0', '') : ''
}

function isGrant(amount: unknown): amount is number {
  return isWhole(amount, 1, largestGrant)
}

/** Makes those changes that are new and allowed. Answers 1 when one wasn't allowed, and what the player has now. */
async function change(request: PlayerRequest, asked: Change[]): Promise<Answer> {
  const { player, database, now } = request
  const { resetCount = 0 } = dataOf(request)
  if (!isWhole(resetCount, 0, mostResets)) return malformed

  return database.transaction(async ({ query }) => {
    // Whoever else changes this wallet waits from here on.
    await query('insert into wallet values ($1, 0, -1) on conflict do nothing', [player])
    const [wallet] = await query<Wallet>('select * from wallet where player = $1 for update', [player])
    let { diamonds, reset_count } = wallet!
    let changes = asked
    if (resetCount > reset_count) {
      diamonds = 0
      reset_count = resetCount
      changes = [{ time: -resetCount, amount: startDiamonds, reason: 'start' }, ...asked]
    }

    let code = 0
    for (const { time, amount, reason } of changes) {
      const known = 'select 1 from diamond_change where player = $1 and time = $2 and amount = $3'
      if ((await query(known, [player, time, amount])).length > 0) continue
      const isAllowed =
        amount < 0
          ? diamonds + amount >= 0
          : (await givenSince(query, player, now - dayMs)) + amount <= dayLimit
      if (!isAllowed) {
        code = 1
        continue
      }
      diamonds += amount
      const change = [player, time, amount, reason.slice(0, 100), now]
      await query('insert into diamond_change values ($1, $2, $3, $4, $5)', change)
    }
    const update = 'update wallet set diamonds = $2, reset_count = $3 where player = $1'
    await query(update, [player, diamonds, reset_count])
    return { code, data: diamonds }
  })
}

async function givenSince(query: Queries['query'], player: string, since: number): Promise<number> {
  const [row] = await query<{ given: number }>(
    `select coalesce(sum(amount), 0)::integer as given from diamond_change
    where player = $1 and amount > 0 and made_at > $2`,
    [player, since],
  )
  return row!.given
}
