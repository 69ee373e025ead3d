import type { Database } from '../../server/database'
import type { InviteAwardClaim } from '../../src/data/contract/invitations'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { type Goods, goodsOf, sum } from './goods'

/** A reward that the server has granted, once. It must arrive, even if the response was lost. */
export interface Earning {
  name: string
  gives: Goods
}

export async function earningsOf(database: Database, player: string): Promise<Earning[]> {
  return [
    ...(await placesOf(database, player)),
    ...(await friendsOf(database, player)),
    ...(await presentsOf(database, player)),
  ]
}

const inDrop = (id: number) => goodsOf(ConfigUtils.getItemInfoByDropId(id, 'drop'))

async function placesOf({ query }: Database, player: string): Promise<Earning[]> {
  const sql = 'select board, day, place from leaderboard_award where player = $1 and is_claimed'
  const rows = await query<{ board: string; day: number; place: number }>(sql, [player])
  return rows.map(({ board, day, place }) => {
    const [rank, list] = [Number(board.split('/')[1]), day === 0 ? 2 : 1]
    const tier = ConfigManager.Instance.getDataByLimit('rankdrop', ({ Rankid, List, Rank }) => {
      const [first = 0, last = first] = String(Rank).split('-').map(Number)
      return Rankid === rank && List === list && first <= place + 1 && place < last
    })[0]
    if (!tier)
      throw new Error(`Nothing is promised for place ${place + 1} of day ${day} on leaderboard ${rank}`)
    return { name: `place ${place + 1} of day ${day} on leaderboard ${rank}`, gives: inDrop(tier.DropId) }
  })
}

async function friendsOf({ query }: Database, player: string): Promise<Earning[]> {
  const sql = 'select name, awards from invitation_claim where player = $1'
  const rows = await query<{ name: string; awards: string }>(sql, [player])
  const rewardOf = (level: number) =>
    inDrop(ConfigManager.Instance.getDataByField('inviteAwardLevel', 'levelNeed', level)[0]!.LevelAward)
  return rows.map(({ name, awards }) => {
    const levels = (JSON.parse(awards) as InviteAwardClaim[]).flatMap(({ awardLevel }) => awardLevel)
    return { name: `levels ${levels} of friends (${name})`, gives: sum(...levels.map(rewardOf)) }
  })
}

async function presentsOf({ query }: Database, player: string): Promise<Earning[]> {
  const sql = 'select owner, day, gift from gift_taken where taker = $1'
  const rows = await query<{ owner: string; day: number; gift: string }>(sql, [player])
  return rows.map(({ owner, day, gift }) => {
    const { type, id, num } = JSON.parse(gift)
    const gives = goodsOf([{ itemType: type, itemId: id, Num: num }])
    return { name: `the present of ${owner} on day ${day}`, gives }
  })
}

/** Whether an award of a leaderboard still waits to be claimed. */
export async function hasPlacesToClaim({ query }: Database, player: string): Promise<boolean> {
  const sql = 'select day from leaderboard_award where player = $1 and not is_claimed limit 1'
  return (await query(sql, [player])).length > 0
}
