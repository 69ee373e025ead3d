import type { Answered } from '../src/data/contract/contract'
import { gameDay } from '../src/data/contract/days'
import type { ShareGiftRecord, ShareGiftSlot } from '../src/data/contract/gifts'
import type { Queries } from './database'
import type { Rules } from './leaderboards'
import { pictureOf } from './playerCards'
import { isWhole, malformed, type PlayerRequest, playerOf, type Requests } from './requests'

const slotCount = 6
/** The rows of the table `drop` from which the first and the second half of the gifts are drawn. */
const giftDrops = [5001, 5002]
/** What a player may take from friends in a day. */
const takesPerDay = 2
/** Stored for a player without a picture, since a gift without one counts as free. */
const noPicture = 'normalAvatar'

const expired = { code: 1 } as const
const missing = { code: 2 } as const
const enough = { code: 3 } as const
const late = { code: -3 } as const

/** Boards of six gifts: one for their owner, the others for friends. A board lives for a day. */
export const giftRequests = {
  async '/gift/upload'(request) {
    const { gift } = request.asked.data
    if (!isDrawn(request.rules, gift.items)) return malformed
    const board = storedBoard(gift, request.openid)
    const day = gameDay(board.startDate)
    if (day !== gameDay(request.now)) return late
    await request.database.query(
      `insert into gift_board values ($1, $2, $3)
      on conflict (player) do update set day = excluded.day, board = excluded.board`,
      [request.player, day, JSON.stringify(board)],
    )
    return { code: 0 }
  },

  '/gift/getInfo'(request) {
    return showBoard(request, request.asked.data.targetOpenid)
  },

  /** Takes a gift from a friend's board. Asking again for the same one takes nothing more. */
  async '/gift/select'(request) {
    const { targetOpenid, itemIndex, avatar, askedAt } = request.asked.data
    const { channel, openid, player, database, now } = request
    if (targetOpenid === openid) return malformed
    if (!isWhole(itemIndex, 0, slotCount - 1)) return malformed
    const [owner, day] = [playerOf(channel, targetOpenid), gameDay(now)]
    if (askedAt && gameDay(askedAt) < day) return takenOn(gameDay(askedAt), owner, request)
    return database.transaction(async queries => {
      // Other requests of this player wait from here on, so that the daily limit holds.
      await queries.query('select id from player where id = $1 for update', [player])
      const found = await showBoard(request, targetOpenid, queries)
      const slot = found.targetData?.items[itemIndex]
      if (!slot) return found
      if (slot.openid === openid) return { ...found, code: 0 }
      if (slot.avatar) return { ...found, ...missing }

      const sql = 'select owner from gift_taken where taker = $1 and day = $2'
      if ((await queries.query(sql, [player, day])).length >= takesPerDay) return { ...found, ...enough }
      const taken = await queries.query(
        'insert into gift_taken values ($1, $2, $3, $4, $5, $6) on conflict do nothing returning slot',
        [owner, day, itemIndex, player, pictureOf(avatar) || noPicture, JSON.stringify(slot)],
      )
      const { code } = taken.length > 0 ? { code: 0 } : missing
      return { ...(await showBoard(request, targetOpenid, queries)), code }
    })
  },
} satisfies Partial<Requests>

/**
 * A board as it stands now. What friends have taken is kept apart from what its owner uploads, so no older copy can
 * bring a gift back.
 */
async function showBoard(
  { channel, openid, database, now }: PlayerRequest,
  ownerId: string,
  { query }: Queries = database,
): Promise<Answered<'/gift/getInfo'>> {
  const owner = playerOf(channel, ownerId)
  const day = gameDay(now)
  const sql = 'select day, board from gift_board where player = $1'
  const [stored] = await query<{ day: number; board: string }>(sql, [owner])
  if (!stored) return missing
  if (stored.day !== day) return expired
  const board: ShareGiftRecord = JSON.parse(stored.board)
  if (!board.isShare && ownerId !== openid) return missing
  const taken = await query<{ slot: number; taker: string; avatar: string }>(
    'select slot, taker, avatar from gift_taken where owner = $1 and day = $2',
    [owner, day],
  )
  for (const { slot, taker, avatar } of taken) {
    Object.assign(board.items[slot]!, { avatar, openid: taker.slice(channel.length + 1) })
  }
  return { code: 0, targetData: board }
}

/** What the player took from a board of an earlier day, in case the response was lost. */
async function takenOn(
  day: number,
  owner: string,
  { player, database }: PlayerRequest,
): Promise<Answered<'/gift/select'>> {
  const sql = 'select gift from gift_taken where taker = $1 and day = $2 and owner = $3'
  const [row] = await database.query<{ gift: string | null }>(sql, [player, day, owner])
  return row?.gift ? { code: 0, taken: JSON.parse(row.gift) } : expired
}

/** What is stored of an owner's board. Which gifts friends have taken is in the table `gift_taken`. */
function storedBoard(gift: ShareGiftRecord, owner: string): ShareGiftRecord {
  const own = gift.items.findIndex(slot => slot.openid === owner)
  return {
    ...gift,
    getAwardItem: gift.getAwardItem.slice(0, 3).map(state => state && 2),
    isVip: 0,
    items: gift.items.map(({ type, num, id, avatar }, index) => {
      const taken = index === own && { avatar: pictureOf(avatar) || noPicture, openid: owner }
      return { type, num, id, avatar: '', openid: 0, ...taken }
    }),
  }
}

/** Whether these gifts can have been drawn from the table: within each half, no entry is drawn twice. */
function isDrawn({ drop = {} }: Rules, items: ShareGiftSlot[]): boolean {
  const inHalf = slotCount / giftDrops.length
  return (
    items.length === slotCount &&
    giftDrops.every((id, half) => {
      const row = drop[id]
      if (!row) return false
      const [types, ids, counts] = [row.type, row.propId, row.num].map(list => String(list).split(','))
      const left = types!.map((type, entry) => `${type} ${ids![entry]} ${counts![entry]}`)
      return items.slice(half * inHalf, (half + 1) * inHalf).every(({ type, id, num }) => {
        const entry = left.indexOf(`${type} ${id} ${num}`)
        return entry >= 0 && left.splice(entry, 1).length > 0
      })
    })
  )
}
