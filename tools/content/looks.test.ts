import { expect, test } from 'vitest'
import { clothesId, hairId, hatId } from '../../content/events/eventRewards'
import { seasons } from '../../content/events/passes'
import { festivals } from '../../content/festivals/all'
import type { Reward } from '../../content/kit/rewards'
import { atStart, onLadder } from '../../content/looks/rows'
import { socialDrops } from '../../content/social/rewards'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { loadTables } from './tables'

const kinds = {
  headFrame: DropTpye.HeadFrame,
  card: DropTpye.Card,
  reputation: DropTpye.Reputation,
  roleHead: DropTpye.Hairstyle,
  roleBody: DropTpye.Clothes,
  roleHat: DropTpye.Hat,
} as const

const givenBy = (...tables: object[]) =>
  new Set(
    tables.flatMap(table =>
      Object.values(table).flatMap(({ type, propId }: { type: unknown; propId: unknown }) => {
        const ids = String(propId).split(',')
        return String(type)
          .split(',')
          .map((kind, index) => `${kind} ${ids[index]}`)
      }),
    ),
  )

test('everything that players can wear can be had where its row says', async () => {
  const tables = await loadTables()
  const [inGame, onBoards] = [givenBy(tables.drop!, tables.shopDrop!), givenBy(socialDrops)]
  const lost = Object.entries(kinds).flatMap(([table, kind]) =>
    Object.entries(tables[table]!).flatMap(([id, row]) => {
      const { name, access, shopRate } = row as unknown as { name: string; access: string; shopRate?: number }
      if (access === atStart || shopRate) return []
      // Passes and towers come with the month in which the build is made.
      if (/月通行证$|小楼大扫除$/.test(access)) return []
      const isGiven = (access === onLadder ? onBoards : inGame).has(`${kind} ${id}`)
      return isGiven ? [] : [`${name}: ${access}`]
    }),
  )
  expect(lost).toEqual([])
})

test('every prize of a season pass or festival is given only there, and never sold', async () => {
  const tables = await loadTables()
  const ofPasses = seasons.flatMap(({ wears, keepsake, furniture }): Reward[] => [
    [DropTpye.Clothes, clothesId(wears.clothes), 1],
    [DropTpye.Hairstyle, hairId(wears.hair), 1],
    [DropTpye.Hat, hatId(wears.hat), 1],
    keepsake,
    ...furniture,
  ])
  const ofFestivals = festivals.flatMap(({ tables }) => [...givenBy(tables.shopDrop ?? {})])
  const isKept = (prize: string) => Object.values<number>(kinds).includes(Number(prize.split(' ')[0]))
  const sold = Object.entries({ ...kinds, skin: DropTpye.Skin }).flatMap(([table, kind]) =>
    Object.entries(tables[table]!).flatMap(([id, row]) => ('shopRate' in row ? [`${kind} ${id}`] : [])),
  )
  expect(sold.length).toBeGreaterThan(40)
  const prizes = [...ofPasses.map(([kind, id]) => `${kind} ${id}`), ...ofFestivals.filter(isKept), ...sold]
  expect(prizes.filter((prize, n) => prizes.indexOf(prize) !== n)).toEqual([])
})
