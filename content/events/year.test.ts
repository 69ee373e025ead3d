import { expect, test } from 'vitest'
import { passesFrom } from './passes'
import { towerTables } from './towers'

test('a build has a tower for each season of its year, and floors that saves never mix up', () => {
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
  // Next winter's build still knows the one of a year before, whose gifts may wait.
  expect(floorsOf(2027, 12).slice(0, 5)).toEqual([...first, [202_712, 4001]])
})

test('a season pass is remembered for a year', () => {
  const months = passesFrom(2027, 12).map(({ year, month }) => 100 * year + month)
  expect([months[0], months.at(-1)]).toEqual([202_612, 202_811])
})
