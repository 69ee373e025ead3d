import type { Tables } from '../../src/framework/tables/Tables'
import { passIdIn } from '../events/passes'
import { festivals } from '../festivals/all'
import { seasonsFrom, timeOf } from '../festivals/seasons'
import { placesOf } from './rewards'

const teams = ['海浪队', '沙滩队', '灯塔队', '贝壳队', '海鸥队', '珊瑚队', '椰子队', '帆船队', '螃蟹队']

const ruleOf = (points: string, end: string) =>
  [
    points,
    '同组的都是差不多时候来、等级差不多的邻居，一组最多100人。',
    `小组日榜每天凌晨4点换新，总榜到${end}为止。`,
    '至少赢过一位邻居，才有名次奖励。',
    '奖励在榜上留3天，之后寄到信箱。',
  ].join('\n')

/** How many months the tables keep a leaderboard after its end, since its rewards may wait in the mailbox. */
const remembered = 12
const noActivity = -1
/** How many days after its end a festival's windows may still ask for its leaderboard. */
const daysOfPages = 40

/** What all leaderboards have in common. They begin and end by the server's clock, and for everybody at once. */
const common = {
  zone: 8,
  GroupName: teams.join('|'),
  awardMail: 1,
  topImage: 'ui/rank/top',
  backGroundImage: 'ui/rank/background',
  enterImage: 'ui/rank/enter',
  sealImage: 'ui/rank/seal',
  groupImage: 'ui/rank/group',
}

/** Festivals begin by the player's clock: in time zones east of ours, up to this many hours earlier. */
const hoursAhead = 6

/**
 * The leaderboards of festivals with points. Each begins before the festival does in any time zone and ends a
 * day later, so that the first and the last orders count.
 */
function festivalBoards(now: Date): Tables['rank'] {
  const seasons = seasonsFrom(now)
  const withPoints = festivals.filter(({ id, pays }) => pays === 'points' && seasons[id])
  const rows = withPoints.map(({ id, act }) => {
    const { start, end } = seasons[id]!
    const last = new Date(end)
    last.setDate(end.getDate() + 1)
    const first = new Date(start)
    first.setHours(start.getHours() - hoursAhead)
    const row: Tables['rank'][string] = {
      ...common,
      Name: act.actTitle,
      List: id,
      startTime: timeOf(first),
      endTime: timeOf(last),
      rankRule: ruleOf('交出活动订单得到的每一点积分，都算进榜单。', '活动结束后一天'),
      rankItemImage: `ui/mergeItem/IntegralXp/${id}`,
    }
    return [start.getFullYear() * 1000 + id, row]
  })
  return Object.fromEntries(rows)
}

/** Last year's leaderboards, which only send mails now. The next festival counts for a new one. */
function pastFestivalBoards(now: Date): Tables['rank'] {
  const then = new Date(now)
  then.setMonth(now.getMonth() - remembered)
  const rows = Object.entries(festivalBoards(then))
  return Object.fromEntries(rows.map(([id, row]) => [id, { ...row, List: noActivity }]))
}

/**
 * A leaderboard for each month, from a year ago to eleven months ahead, and one for each festival with
 * points. Builds without a game server must leave them out: only the server gives the rewards, so points
 * would wait for it for ever.
 */
export function leaderboardTables(now: Date): Pick<Tables, 'rank' | 'rankdrop'> {
  const first = Math.max(12 * now.getUTCFullYear() + now.getUTCMonth() - remembered, 12 * 2026 + 11)
  const months = Array.from({ length: remembered + 12 }, (_, index) => first + index)
  const idOf = (month: number) => 100 * Math.floor(month / 12) + (month % 12) + 1
  const startOf = (month: number) => `${Math.floor(month / 12)}/${(month % 12) + 1}/1_04:00:00`
  const rows = months.map(month => {
    const row: Tables['rank'][string] = {
      ...common,
      Name: `${(month % 12) + 1}月通行证`,
      // The season pass, whose points count
      List: passIdIn(Math.floor(month / 12), (month % 12) + 1),
      rankItemImage: `ui/MLA/xp/pass${(month % 12) + 1}`,
      startTime: startOf(month),
      endTime: startOf(month + 1),
      rankRule: ruleOf('玩通行证拿到的每一点经验，都算进榜单。', '月底'),
    }
    return [idOf(month), row]
  })
  const lately = new Date(now.getTime() - daysOfPages * 86_400_000)
  const rank = {
    ...Object.fromEntries(rows),
    ...pastFestivalBoards(now),
    ...festivalBoards(lately),
    ...festivalBoards(now),
  }
  return { rank, rankdrop: placesOf(Object.keys(rank).map(Number)) }
}
