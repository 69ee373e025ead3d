import { expect, test } from 'vitest'
import { cellBeside } from '../../src/merge/rules/cells'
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

test('the prize that players see before they begin comes with the last level', () => {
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

test.each([101, 203])('two visits a day reach the last level of activity %s', id => {
  const { done, of } = playActivity(tables, 1, id, 'twice a day')
  expect(done).toBe(of)
})

test('one visit a day is not enough for the stall', () => {
  const { done, of } = playActivity(tables, 1, 101, 'once a day')
  expect(done).toBeLessThan(of)
})
