import type { Requests } from './requests'

interface Row {
  id: string
  player: string | null
  mail: string
}

/**
 * Mails that the team sends: a row of "mail" has the fields of the game's own table, as JSON. One with a
 * player is sent to nobody else.
 */
export const mailRequests = {
  async '/mail/getMailList'({ player, openid, database }) {
    const sql = 'select id, player, mail from mail where player is null or player = $1'
    const rows = await database.query<Row>(sql, [player])
    const mails = rows.map(({ id, player, mail }) => {
      return [id, { ...JSON.parse(mail), ...(player && { openid: [openid] }) }]
    })
    return { code: 0, data: Object.fromEntries(mails) }
  },
} satisfies Partial<Requests>
