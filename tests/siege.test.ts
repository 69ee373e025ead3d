import { expect, test, vi } from 'vitest'
import type { Tables } from '../src/framework/tables/Tables'
import { loadTables } from '../tools/content/tables'
import { savedGame, storedTexts } from './kit/savedGame'
import { Books } from './siege/Books'
import { Dice } from './siege/Dice'
import { playedServer } from './siege/GameServer'
import { realServer } from './siege/realServer'
import { Siege } from './siege/Siege'
import { Till } from './siege/Till'
import { Town } from './siege/Town'

// `npm run siege` plays many more players than this, with a server and a database that are really killed.
const { SIEGE_SEED: seed = 1, SIEGE_PLAYERS: players = 2, SIEGE_STEPS: steps = 200 } = process.env
const openServer = process.env.SIEGE_SERVER === 'real' ? realServer : playedServer

process.env.TZ = 'Asia/Shanghai'
// Festivals, passes and towers are dated from the day of the build.
vi.setSystemTime('2026-12-23')
const { leaderboardTables } = await import('../content/social/leaderboards')
const tables: Partial<Tables> = { ...(await loadTables()), ...leaderboardTables(new Date()) }
vi.useRealTimers()
// Lets the pedlar sell for money, too: the game allows it, though its own tables don't do it.
for (const id of [2, 5]) Object.assign(tables.alterAward![id]!, { btnType: 7, value: 6, payId: 11 })
// Silences the game's log.
Object.assign(console, { debug() {}, info() {}, log() {}, warn() {}, error() {} })

/** A player's save, without what would change on the board by itself. */
const save = savedGame(22)
const { mergeData } = save.sections
mergeData.mergeMain = mergeData.mergeMain.filter(item => !item?.state)

test.each(Array.from({ length: Number(players) }, (_, index) => Number(seed) + index))(
  'player %i gets exactly what was paid for and earned',
  async number => {
    const [dice, till] = [new Dice(number), new Till(new Books())]
    const server = await openServer(tables, till.line)
    try {
      const siege = new Siege(
        new Town(server, till, tables, dice),
        dice,
        `player-${number}`,
        storedTexts(save),
      )
      await siege.run(save.savedAt, Number(steps))
      expect(till.books.balance.delivered.size).toBeGreaterThan(Number(steps) / 40)
    } finally {
      await server.close()
    }
  },
  600_000,
)
