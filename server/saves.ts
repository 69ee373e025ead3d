import { isDateText } from './dates'
import { summaryOfSave } from './earned'
import { countWaiting } from './rankMembers'
import { malformed, otherDevice, type PlayerRequest, type Requests } from './requests'

const durationPattern = /^\d{1,5}\|\d{1,5}\|\d{1,5}$/

interface Stored {
  save: string | null
  ban_end: string | null
  ban_next: string | null
}

/** The copy of the whole save, from which a player goes on after a loss or on another device. */
export const saveRequests = {
  async '/getUserData'({ player, database }) {
    const sql = 'select save, ban_end, ban_next from player where id = $1'
    const [stored] = await database.query<Stored>(sql, [player])
    const { save = null, ban_end = null, ban_next = null } = stored ?? {}
    const isBanDate = ban_end ? [7, ban_end, ban_next] : undefined
    if (save === null) return { code: 2, data: { isBanDate } }
    // The save is sent as it is stored: to parse and serialise a large one would keep other players waiting.
    const ban = isBanDate ? `,"isBanDate":${JSON.stringify(isBanDate)}` : ''
    return asJson(`{"code":0,"data":{"data":${save}${ban}}}`)
  },

  async '/uploadUserData'(request) {
    const { data, resetGameData, levelGameData } = request.asked
    const { resetCnt = 0, saveCnt = 0 } = data

    // Copies are stored first, before the upload replaces the save that they were made of.
    if (resetGameData) await keepCopy(request, 'reset', resetGameData)
    if (levelGameData) await keepCopy(request, 'level', levelGameData)

    // The update itself checks that no later save and no login from another device came first.
    const { player, session, database, rules } = request
    const { level, earned } = summaryOfSave(data, rules)
    const written = await database.query(
      `update player set save = $3, reset_count = $4, save_count = $5, level = $6, earned = $7
      where id = $1 and session = $2 and (reset_count, save_count) <= ($4, $5)
      returning id`,
      [player, session, JSON.stringify(data), resetCnt, saveCnt, level, earned],
    )
    if (written.length > 0) {
      await countWaiting(request)
      return { code: 0 }
    }
    const same = await database.query('select id from player where id = $1 and session = $2', [
      player,
      session,
    ])
    return same.length > 0 ? { code: 0 } : otherDevice
  },

  /** Always fine: a device that another one has replaced is already refused because of its token. */
  '/online/checkState': () => ({ code: 0 }),

  /** Stores the log of currency changes for the support desk. */
  async '/consume/upload'(request) {
    await keepCopy(request, 'currency', request.asked.data.currencyChangeData)
    return { code: 0 }
  },

  /** Shuts the player out for a while. A ban can be made longer, not shorter. */
  async '/executeBan'({ player, asked, database }) {
    const [, end, next] = asked.data.banData
    if (!isDateText(end) || !durationPattern.test(next)) return malformed
    await database.query(
      `update player set ban_end = $2, ban_next = $3
      where id = $1 and (ban_end is null or ban_end < $2)`,
      [player, end, next],
    )
    return { code: 0, data: { isBanDate: [7, end, next] } }
  },
} satisfies Partial<Requests>

const asJson = (text: string) => new Response(text, { headers: { 'Content-Type': 'application/json' } })

async function keepCopy({ player, database }: PlayerRequest, kind: string, save: object): Promise<void> {
  await database.query(
    `insert into snapshot (player, kind, save) values ($1, $2, $3)
    on conflict (player, kind) do update set save = excluded.save`,
    [player, kind, JSON.stringify(save)],
  )
}
