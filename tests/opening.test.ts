import { expect, test } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { guideState } from '../src/guide/script'
import { MergeManager } from '../src/merge/MergeManager'
import { dropOn } from '../src/merge/rules/dropOn'
import { mergeItems } from '../src/merge/rules/playDrop'
import { tapProducer } from '../src/merge/rules/tapProducer'
import { loadTables } from '../tools/content/tables'
import { boardsWith } from './kit/withTables'

test('the moves of the guide put items into the cells that it points at', async () => {
  boardsWith(await loadTables())
  const merge = MergeManager.Instance
  const at = (cell: number) => merge.getMergeMainData(cell)?.id

  const drag = (step: number, from: number, to: number) => {
    UserManager.Instance.getData().lastGuidStepID = step
    const guide = { ...guideState(0), isRunning: true }
    const outcome = dropOn(merge.board, from, to, guide)
    if (outcome.kind !== 'merge') return outcome.kind
    const arrivals = mergeItems(merge, from, to, outcome.dropId, guide)?.arrivals
    return arrivals?.map(({ cell, item }) => [cell, item.id])
  }
  const tap = (cell: number) => {
    const result = tapProducer(merge, cell, () => true)
    if (result.kind !== 'produced' || result.production?.kind !== 'made') return result
    return result.production.arrival.cell
  }

  expect(drag(2, 30, 31)).toEqual([[31, 1002]])
  expect(drag(3, 31, 32)).toEqual([[32, 1003]])
  expect(drag(4, 32, 37)).toEqual([[37, 1004]])
  expect([tap(37), tap(37)]).toEqual([30, 31])
  expect(drag(7, 31, 24)).toEqual([[24, 1102]])
  expect([29, 36].map(cell => drag(8, 24, cell))).toEqual(['refused', 'refused'])
  expect(drag(8, 24, 25)).toEqual([[25, 1103]])
  merge.consumeItems([1103])
  expect([at(25), tap(37), at(31)]).toEqual([undefined, 31, 1102])
  expect(drag(16, 31, 36)).toBe('refused')
  expect(drag(16, 31, 29)).toEqual([[29, 1103]])
  expect(drag(17, 29, 39)).toEqual([[39, 1104]])
  merge.consumeItems([1104])

  // The chest that the second level brings
  merge.createItemToCache(4801)
  merge.pushItemToMainFromCache(24)
  merge.unlockTreasureChest(24)
  merge.unlockTreasureChest(24)
  expect([tap(24), tap(24), tap(24)]).toEqual([31, 25, 32])
})
