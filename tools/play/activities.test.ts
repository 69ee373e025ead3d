import { expect, test } from 'vitest'
import type { RowOf } from '../../src/framework/tables/ConfigManager'
import { emptyBoard } from '../../src/merge/Board'
import { cellBeside } from '../../src/merge/rules/cells'
import { fromSave, toSave } from '../../src/merge/rules/olderLevels'
import { loadTables } from '../content/tables'
import { playActivity } from './activities'

const tables = await loadTables()

/** What opens the boxes beside it, once it is merged: it lies in a cobweb, or comes out of its own box in one. */
const [web, free] = [1, 4]
const canMerge = (id: number) =>
  !!Number(tables.prop![id]?.mergeDropId) ||
  Object.values(tables.propCombo ?? {}).some(({ prop1, prop2 }) => [prop1, prop2].includes(id))

test.each(Object.keys(tables.act!))('every box on the board of activity %s can be opened', activity => {
  const rows = Object.values(tables.actefaultItem!).filter(row => row.PlayerLevelType === Number(activity))
  const cells = new Map(rows.map(row => [Number(row.index), row]))
  const opened = new Set(rows.filter(row => row.ItemState === web).map(row => Number(row.index)))
  for (const cell of opened) {
    const { ItemId, ItemState } = cells.get(cell)!
    if (ItemState === free || !canMerge(Number(ItemId))) continue
    for (const [right, down] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      const next = cellBeside(cell, right, down)
      if (Number(cells.get(next)?.ItemState) > web) opened.add(next)
    }
  }
  const shut = rows.filter(row => Number(row.ItemState) > web && !opened.has(Number(row.index)))
  expect(shut.map(({ index }) => index)).toEqual([])
})

test('the prize that players see before an activity begins comes with its last level', () => {
  for (const [id, { Rewards }] of Object.entries(tables.act!)) {
    if (!Rewards) continue
    const levels = Object.values(tables.actLevel!).filter(
      row => row.actId === Number(id) && row.rewardItemList,
    )
    const last = String(levels.at(-1)!.rewardItemList).split(',')
    const prize = String(tables.drop![String(Rewards)]!.propId).split(',')
    expect(last, id).toEqual(expect.arrayContaining(prize.map(item => `${item}|1`)))
  }
})

test.each([101, 203, 205])('activity %s has as many complete levels in an older build as today', id => {
  const levels = Object.values(tables.actLevel!).filter(({ actId }) => actId === id) as RowOf<'actLevel'>[]
  const last = levels.at(-2)!
  expect(last.before).toBeLessThan(last.experience)
  for (let actExp = 0; actExp < last.before! + 100; actExp++) {
    const board = { ...emptyBoard(), actLevel: 1, actExp }
    fromSave(board, levels)
    const now = levels.filter(({ experience }) => experience <= board.actExp).length
    const then = [actExp, toSave(board, levels).actExp!].map(
      total => levels.filter(({ before }) => before! <= total).length,
    )
    if (then.some(count => count !== now)) expect.fail(`${actExp} became ${board.actExp}`)
  }
})

test.each([101, 203])(
  'two visits a day reach the last level of activity %s',
  id => {
    const { done, of } = playActivity(tables, 1, id, 'twice a day')
    expect(done).toBe(of)
  },
  120_000,
)

test('one visit a day is not enough for the stall', () => {
  const { done, of } = playActivity(tables, 1, 101, 'once a day')
  expect(done).toBeLessThan(of)
})

test('an activity without containers to fill can be played for what its producers give', () => {
  const { useDropId } = tables.useDropProp![30103]!
  const pack = Object.fromEntries(Object.entries(tables.pack!).filter(([, row]) => row.itemId !== 30401))
  const drop = { ...tables.drop!, [String(useDropId)]: { type: 5, propId: 30605, num: 1 } }
  expect(playActivity({ ...tables, pack, drop }, 1, 101, 'once a day').done).toBeGreaterThan(0)
})
