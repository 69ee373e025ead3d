import { expect, test } from 'vitest'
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

test('whatever players can wear can be had, and where its row says', async () => {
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
