import { expect, test } from 'vitest'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { rows as settings } from '../tables/setting'
import { passesFrom, passTables } from './passes'
import { towerTables } from './towers'

test('a build has a tower for each season of its year, with floor ids that later builds keep', () => {
  const floorsOf = (year: number, month: number) => {
    const { toweract, towerlayer } = towerTables(year, month)
    const rows = Object.entries(towerlayer)
    return Object.keys(toweract).map(tower => [
      Number(tower),
      rows.filter(([, { towerId }]) => towerId === Number(tower)).map(([id]) => Number(id))[0],
    ])
  }
  const first = [
    [202_612, 1],
    [202_703, 1001],
    [202_706, 2001],
    [202_709, 3001],
  ]
  expect([floorsOf(2026, 12), floorsOf(2027, 2)]).toEqual([first, first])
  // A build of next winter still knows last winter's tower, since gifts may be unclaimed.
  expect(floorsOf(2027, 12).slice(0, 5)).toEqual([...first, [202_712, 4001]])
})

test('a build knows the season passes of the past year and of the coming one', () => {
  const months = passesFrom(2027, 12).map(({ year, month }) => 100 * year + month)
  expect([months[0], months.at(-1)]).toEqual([202_612, 202_811])
})

test('the energy from all season passes together stays far below the limit', () => {
  const { passAward, drop } = passTables(2027, 12)
  const energyIn = (id: unknown) => {
    const { type, num } = drop[String(id)]!
    const amounts = String(num).split(',').map(Number)
    const kinds = String(type).split(',').map(Number)
    return kinds.reduce((sum, kind, n) => sum + (kind === DropTpye.Strength ? amounts[n]! : 0), 0)
  }
  const rewards = Object.values(passAward).flatMap(({ awardFree, awardPay1, awardPay2 }) => [
    awardFree,
    awardPay1,
    awardPay2,
  ])
  const all = rewards.reduce((sum, id) => sum + energyIn(id), 0)
  expect(all).toBeGreaterThan(10_000)
  expect(Number(settings.max_strength!.Value)).toBeGreaterThan(10 * all)
})
