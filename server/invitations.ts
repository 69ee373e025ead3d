import type { Queries } from './database'
import { dayMs } from './dates'
import type { Rules } from './leaderboards'
import { cardOf } from './playerCards'
import { isWhole, malformed, playerOf, type Requests } from './requests'

/** Only players who first logged in less than this long ago can have been invited. */
const newForMs = dayMs
/** How many friends bring rewards: the ones who came first. */
const rewardedFriends = 50
const maxListLength = 500
const maxLevel = 1000
/** The highest level of a friend that is believed at once, and the least time for each further one. */
const [firstLevels, levelMs] = [10, 600_000]

const refused = { code: 1 } as const

interface Friend {
  friend: string
  channel: number
  level: number
  claimed: number[]
  card: string
}

/** Friends who came by a player's shared card, and the rewards that their levels bring to that player. */
export const invitationRequests = {
  /** Only a friend's first invitation counts, for good. */
  async '/invite/newInvitation'(request) {
    const { inviteId, channelId, info } = request.asked.data
    if (!isWhole(channelId, 1, 4)) return malformed
    const { channel, player, database, now } = request
    const invited = await database.query(
      `insert into invitation (friend, inviter, channel, invited_at, card)
      select friend.id, inviter.id, $3, $4, $5 from player friend, player inviter
      where friend.id = $1 and inviter.id = $2 and friend.id <> inviter.id and friend.since > $4 - $6::bigint
      and not exists (select 1 from invitation where friend = inviter.id and inviter = friend.id)
      on conflict do nothing returning friend`,
      [player, playerOf(channel, inviteId), channelId, now, JSON.stringify(cardOf(info)), newForMs],
    )
    return invited.length > 0 ? { code: 0 } : refused
  },

  /** A friend's level is believed only as far as somebody can have risen since the invitation. */
  async '/invite/upgrade'(request) {
    const { level, info } = request.asked.data
    const { player, database, now } = request
    if (!isWhole(level, 1, maxLevel)) return malformed
    await database.query(
      `update invitation set card = $3, level =
        greatest(level, least($2, ${firstLevels} + (($4 - invited_at) / ${levelMs})::integer))
      where friend = $1`,
      [player, level, JSON.stringify(cardOf(info)), now],
    )
    return { code: 0 }
  },

  async '/invite/getInfo'({ player, database }) {
    return { code: 0, data: { friends: (await friendsOf(database, player)).map(entryOf) } }
  },

  /** Claims rewards of friends: all that are asked for, or none. `claim` makes a retry safe. */
  async '/invite/getAward'(request) {
    const { awardList, claim } = request.asked.data
    const { player, database, rules } = request
    if (awardList.length > rewardedFriends) return malformed
    return database.transaction(async queries => {
      // Other claims of this player wait from here on.
      await queries.query('select id from player where id = $1 for update', [player])
      const friends = await friendsOf(queries, player)
      const awards = JSON.stringify(awardList)
      const paid = claim === undefined ? null : await paidFor(queries, player, claim)
      if (paid) return paid === awards ? { code: 0, data: friends.map(entryOf) } : refused
      const claiming = new Set<Friend>()
      for (const { friendsOpenid, awardLevel } of awardList) {
        const friend = friends.slice(0, rewardedFriends).find(friend => openidOf(friend) === friendsOpenid)
        if (!friend || claiming.has(friend) || !isOwed(rules, friend, awardLevel)) return refused
        friend.claimed.push(...awardLevel)
        claiming.add(friend)
      }
      for (const { friend, claimed } of claiming) {
        await queries.query('update invitation set claimed = $2 where friend = $1', [friend, claimed])
      }
      if (claim !== undefined) {
        await queries.query('insert into invitation_claim values ($1, $2, $3)', [player, claim, awards])
      }
      return { code: 0, data: friends.map(entryOf) }
    })
  },

  /** The friends stay known as invited, so that nobody can invite them again. */
  async '/invite/delInfo'({ player, database }) {
    await database.query("update invitation set inviter = '' where inviter = $1", [player])
    return { code: 0 }
  },
} satisfies Partial<Requests>

function friendsOf({ query }: Queries, player: string): Promise<Friend[]> {
  return query<Friend>(
    `select friend, channel, level, claimed, card from invitation
    where inviter = $1 order by invited_at, friend limit ${maxListLength}`,
    [player],
  )
}

/** The rewards that were granted to the claim with this `idempotencyKey`. */
async function paidFor({ query }: Queries, player: string, claim: string): Promise<string | undefined> {
  const sql = 'select awards from invitation_claim where player = $1 and name = $2'
  const [known] = await query<{ awards: string }>(sql, [player, claim])
  return known?.awards
}

function openidOf({ friend }: Friend): string {
  return friend.slice(friend.indexOf('/') + 1)
}

/** Rewards are claimed in their order: `levels` must be the next ones that the friend has reached. */
function isOwed({ inviteAwardLevel = {} }: Rules, { level, claimed }: Friend, levels: number[]): boolean {
  const reached = Object.values(inviteAwardLevel)
    .map(row => Number(row.levelNeed))
    .filter(needed => needed <= level)
    .sort((a, b) => a - b)
  const next = reached.slice(claimed.length)
  return (
    levels.length > 0 &&
    levels.length <= next.length &&
    levels.every((needed, index) => needed === next[index])
  )
}

function entryOf(friend: Friend) {
  const { channel, level, claimed, card } = friend
  return { openid: openidOf(friend), level, channel, info: JSON.parse(card), awardGet: claimed }
}
