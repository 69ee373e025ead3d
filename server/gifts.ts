import type { Queries } from './database'
import { gameDay } from './dates'
import type { Rules } from './leaderboards'
import { pictureOf } from './playerCards'
import {
  type Answer,
  dataOf,
  isRecord,
  isWhole,
  malformed,
  type PlayerRequest,
  playerOf,
  type Requests,
} from './requests'

const slotCount = 6
/** The rows of `drop` that the gifts of the first and of the second half come from. */
const giftDrops = [5001, 5002]
/** What a player may take from friends in a day. */
const takesPerDay = 2
/** Stands for a player without a picture: a gift without one would count as free. */
const noPicture = 'normalAvatar'

const expired: Answer = { code: 1 }
const missing: Answer = { code: 2 }
const enough: Answer = { code: 3 }
const late: Answer = { code: -3 }

interface Slot {
  type: number
  num: number
  id: number
  /** Empty while nobody has taken the gift. */
  avatar: string
  openid: string | 0
}

interface Board {
  startDate: number
  isShare: number
  isGetAward: number
  hasGetNum: number
  getAwardItem: unknown[]
  isVip: number
  items: Slot[]
}

/** Boards of six gifts: one for their owner, the others for friends. A board lives for a day. */
export const giftRequests: Requests = {
  async '/gift/upload'(request) {
    const board = readBoard(request)
    if (!board) return malformed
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
    const { targetOpenid } = dataOf(request)
    return typeof targetOpenid === 'string' ? showBoard(request, targetOpenid) : malformed
  },

  /** Takes a gift from a friend's board. Asking again for the same one takes nothing more. */
  async '/gift/select'(request) {
    const { targetOpenid, itemIndex, avatar } = dataOf(request)
    const { channel, openid, player, database, now } = request
    if (typeof targetOpenid !== 'string' || targetOpenid === openid) return malformed
    if (!isWhole(itemIndex, 0, slotCount - 1)) return malformed
    return database.transaction(async queries => {
      // Whoever takes gifts in two places at once waits here.
      await queries.query('select id from player where id = $1 for update', [player])
      const found = await showBoard(request, targetOpenid, queries)
      const slot = (found.targetData as Board | undefined)?.items[itemIndex]
      if (!slot) return found
      if (slot.openid === openid) return { ...found, code: 0 }
      if (slot.avatar) return { ...found, ...missing }

      const [owner, day] = [playerOf(channel, targetOpenid), gameDay(now)]
      const sql = 'select owner from gift_taken where taker = $1 and day = $2'
      if ((await queries.query(sql, [player, day])).length >= takesPerDay) return { ...found, ...enough }
      const taken = await queries.query(
        'insert into gift_taken values ($1, $2, $3, $4, $5) on conflict do nothing returning slot',
        [owner, day, itemIndex, player, pictureOf(avatar) || noPicture],
      )
      const { code } = taken.length > 0 ? { code: 0 } : missing
      return { ...(await showBoard(request, targetOpenid, queries)), code }
    })
  },
}

/**
 * A board as it stands now. What friends have taken is kept apart from what its owner uploads, so no older copy can
 * bring a gift back.
 */
async function showBoard(
  { channel, openid, database, now }: PlayerRequest,
  ownerId: string,
  { query }: Queries = database,
): Promise<Answer> {
  const owner = playerOf(channel, ownerId)
  const day = gameDay(now)
  const sql = 'select day, board from gift_board where player = $1'
  const [stored] = await query<{ day: number; board: string }>(sql, [owner])
  if (!stored) return missing
  if (stored.day !== day) return expired
  const board: Board = JSON.parse(stored.board)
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

/** The board that its owner sends, if it can have been drawn. */
function readBoard(request: PlayerRequest): Board | null {
  const { gift } = dataOf(request)
  if (!isRecord(gift) || typeof gift.startDate !== 'number') return null
  const { items, getAwardItem } = gift
  if (!Array.isArray(items) || items.length !== slotCount) return null
  if (!items.every((slot, index) => isRecord(slot) && isGift(request.rules, slot, index))) return null
  const own = items.findIndex(slot => slot.openid === request.openid)
  const count = (value: unknown) => (isWhole(value, 0, 100) ? value : 0)
  return {
    startDate: gift.startDate,
    isShare: count(gift.isShare),
    isGetAward: count(gift.isGetAward),
    hasGetNum: count(gift.hasGetNum),
    getAwardItem: Array.isArray(getAwardItem) ? getAwardItem.slice(0, 3).map(state => state && 2) : [],
    isVip: 0,
    items: items.map(({ type, num, id, avatar }, index) => {
      const taken = index === own && { avatar: pictureOf(avatar) || noPicture, openid: request.openid }
      return { type, num, id, avatar: '', openid: 0, ...taken }
    }),
  }
}

function isGift({ drop = {} }: Rules, { type, num, id }: Record<string, unknown>, index: number): boolean {
  const row = drop[giftDrops[Math.floor((index * giftDrops.length) / slotCount)]!]
  if (!row) return false
  const [types, ids, counts] = [row.type, row.propId, row.num].map(list => String(list).split(','))
  return types!.some((kind, entry) => {
    return kind === String(type) && ids![entry] === String(id) && counts![entry] === String(num)
  })
}
