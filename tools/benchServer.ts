import { createApp } from '../server/app'
import { channelsFrom } from '../server/channels'
import { Device } from '../server/Device'
import type { Database } from '../server/database'
import { openPostgres } from '../server/testing/databases'
import { gameDay } from '../src/data/contract/days'

const players = 100_000
const roomSize = 100
const now = Date.UTC(2026, 0, 15)
const board = {
  Name: '',
  List: 1,
  startTime: '2026/1/1_04:00:00',
  endTime: '2026/2/1_04:00:00',
  GroupName: 'A|B|C',
  topImage: '',
  backGroundImage: '',
  rankItemImage: '',
}
const rank = { rankId: 1 }

/** Measures requests within the server, on a database that writes each commit to disk. */
const database = await openPostgres()
try {
  await fill(database)
  let time = now
  const channels = channelsFrom({})
  const server = createApp({ database, channels, rules: { rank: { 1: board } }, now: () => time++ })
  const login = (index: number) => Device.login(server, `player-${index}`, '', () => time++)
  const count = async (device: Device, score = 1) => {
    const { code } = await device.ask('rank/addScore', { data: { ...rank, score, info: { common: {} } } })
    if (code !== 0) throw new Error(`A score was refused: ${code}`)
  }

  const some = await Promise.all(Array.from({ length: 200 }, (_, index) => login(index * 499)))
  const lists: number[] = []
  const scores: number[] = []
  const nothing: number[] = []
  for (const device of [...some, ...some]) {
    lists.push(
      await timeOf(() => device.ask('rank/getRankList', { data: { ...rank, group: 0, levelStep: 0 } })),
    )
    scores.push(await timeOf(() => count(device)))
    nothing.push(await timeOf(() => database.query('select 1')))
  }
  console.log(`\nA leaderboard of ${players.toLocaleString('en')} players, in rooms of ${roomSize}`)
  console.log(`  the list: ${told(lists)}`)
  console.log(`  a score: ${told(scores)}`)

  console.log(`  an empty query, which tells of the machine: ${told(nothing)}`)

  const before = await total()
  const each = 20
  const together = await timeOf(() =>
    Promise.all(
      some.map(async device => {
        for (let n = 0; n < each; n++) await count(device, 3)
      }),
    ),
  )
  const [sent, kept] = [some.length * each * 3, (await total()) - before]
  console.log(
    `  ${some.length} players at once: ${sent} points sent, ${kept} counted, in ${Math.round(together)} ms`,
  )
  if (sent !== kept) process.exitCode = 1
} finally {
  await database.close()
}

/** Fills the leaderboard as if the players had joined one after the other. */
async function fill({ query }: Database): Promise<void> {
  const card = JSON.stringify({
    nickName: '小岛居民',
    headerImg: 'https://host.example/avatar/132.jpg',
    level: 20,
  })
  // Their saves allow all the points that they will report.
  await query(
    `insert into player (id, session, level, earned) select 'WX/player-' || n, '', 20, $2
    from generate_series(0, $1) n`,
    [players - 1, JSON.stringify({ [board.List]: 1e9 })],
  )
  await query(
    `insert into leaderboard_player (player, board, team, step, room, score, day, day_score, card)
    select 'WX/player-' || n, 'WX/1', 0, 0, 1 + n / ${roomSize}, n * 7919 % 5000, $2, n * 7919 % 200, $3
    from generate_series(0, $1) n`,
    [players - 1, gameDay(now), card],
  )
  await query(
    `insert into leaderboard_room
    select 'WX/1', room, 0, 0, ${roomSize}, $2, $3 from generate_series(1, $1) room`,
    [players / roomSize, now, gameDay(now)],
  )
  await query('analyze')
}

async function total(): Promise<number> {
  const [row] = await database.query<{ sum: number }>('select sum(score)::integer from leaderboard_player')
  return row!.sum
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await work()
  return performance.now() - start
}

function told(times: number[]): string {
  const sorted = times.toSorted((a, b) => a - b)
  const [median, percentile95] = [0.5, 0.95].map(part => sorted[Math.floor(sorted.length * part)]!.toFixed(1))
  return `${median} ms in the middle, 95 of 100 within ${percentile95} ms`
}
