import type { Answered } from '../src/data/contract/contract'
import type { Queries } from './database'
import { dayMs } from './dates'
import { isWhole, malformed, type PlayerRequest, type Requests } from './requests'

/**
 * The diamonds of a new player. Whoever played before the server kept diamonds needs a row in the table
 * `wallet` first, since the server takes no balance from a device.
 */
const startDiamonds = 30
/** More than the largest pack that is sold. */
const maxGrant = 10_000
/** What a player can be given in 24 hours. */
const dayLimit = 20_000
const maxResetCount = 2 ** 31 - 1
const maxQueueLength = 1000

interface Wallet {
  diamonds: number
  reset_count: number
}

interface Change {
  /** Timestamp by the clock of the device. It identifies the change: a retry has the same one. */
  time: number
  /** Below 0 when diamonds are spent. */
  amount: number
  reason: string
}

/** For builds whose diamonds are kept by the server. The balances that they report are ignored. */
export const diamondRequests = {
  '/verify/addDiamond': request => {
    const { addValue, type } = request.asked.data
    if (!isGrant(addValue)) return malformed
    return change(request, [{ time: request.ts, amount: addValue, reason: type }])
  },

  '/verify/useDiamond': request => {
    const { useValue } = request.asked.data
    if (!isWhole(useValue, 1, 2 ** 31 - 1)) return malformed
    return change(request, [{ time: request.ts, amount: -useValue, reason: 'use' }])
  },

  /** Grants that couldn't be sent at once. Invalid ones are skipped, so as not to hold up the others. */
  '/verify/flowingDiamond': async request => {
    const { flowing } = request.asked.data
    if (flowing.length > maxQueueLength) return malformed
    const changes = flowing.flatMap(grant => {
      if (!grant) return []
      const [kind, amount, reason, time] = grant
      return kind === 'diamond' && isGrant(amount) && time > 0 ? [{ time, amount, reason }] : []
    })
    const answer = await change(request, changes)
    return answer.code === 1 ? { ...answer, code: 0 } : answer
  },
} satisfies Partial<Requests>

function isGrant(amount: number): boolean {
  return isWhole(amount, 1, maxGrant)
}

/** Makes the changes that are new and allowed. Code 1 if one wasn't allowed; `data` is the new balance. */
async function change(
  request: PlayerRequest<{ data: { resetCount: number } }>,
  asked: Change[],
): Promise<Answered<'/verify/addDiamond'>> {
  const { player, database, now } = request
  const { resetCount } = request.asked.data
  if (!isWhole(resetCount, 0, maxResetCount)) return malformed

  return database.transaction(async ({ query }) => {
    // From here on, other changes to this wallet wait.
    await query('insert into wallet values ($1, 0, -1) on conflict do nothing', [player])
    const [wallet] = await query<Wallet>('select * from wallet where player = $1 for update', [player])
    let { diamonds, reset_count } = wallet!
    let changes = asked
    if (resetCount > reset_count) {
      diamonds = 0
      reset_count = resetCount
      changes = [{ time: -resetCount, amount: startDiamonds, reason: 'start' }, ...asked]
    }

    // Many changes take no more queries than a single one, so that nobody else has to wait for them.
    const known = new Set(await knownAmong(query, player, changes))
    let given = await givenSince(query, player, now - dayMs)
    const made: Change[] = []
    let code: 0 | 1 = 0
    for (const change of changes) {
      const { amount } = change
      if (known.has(keyOf(change))) continue
      if (amount < 0 ? diamonds + amount < 0 : given + amount > dayLimit) {
        code = 1
        continue
      }
      known.add(keyOf(change))
      diamonds += amount
      given += Math.max(amount, 0)
      made.push(change)
    }
    await query(
      `insert into diamond_change (player, time, amount, reason, made_at)
      select $1, time, amount, reason, $5 from unnest($2::bigint[], $3::integer[], $4::text[]) as made (time, amount, reason)`,
      [player, ...columnsOf(made), made.map(({ reason }) => reason.slice(0, 100)), now],
    )
    const update = 'update wallet set diamonds = $2, reset_count = $3 where player = $1'
    await query(update, [player, diamonds, reset_count])
    return { code, data: diamonds }
  })
}

/** A retry of a change has the same time and amount. */
const keyOf = ({ time, amount }: Pick<Change, 'time' | 'amount'>) => `${time} ${amount}`

const columnsOf = (changes: Change[]) => [
  changes.map(({ time }) => time),
  changes.map(({ amount }) => amount),
]

async function knownAmong(query: Queries['query'], player: string, changes: Change[]): Promise<string[]> {
  const known = await query<{ time: string; amount: number }>(
    `select time::text, amount from diamond_change
    where player = $1 and (time, amount) in (select * from unnest($2::bigint[], $3::integer[]))`,
    [player, ...columnsOf(changes)],
  )
  return known.map(({ time, amount }) => `${time} ${amount}`)
}

async function givenSince(query: Queries['query'], player: string, since: number): Promise<number> {
  const [row] = await query<{ given: number }>(
    `select coalesce(sum(amount), 0)::integer as given from diamond_change
    where player = $1 and amount > 0 and made_at > $2`,
    [player, since],
  )
  return row!.given
}
