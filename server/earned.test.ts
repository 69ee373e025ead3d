import { expect, test } from 'vitest'
import { summaryOfSave } from './earned'

test('however many leaderboards there are, the finished orders of a save are read once', () => {
  let reads = 0
  const task = {
    get taskFinish() {
      reads++
      return [7]
    },
  }
  const rank = Object.fromEntries([1, 2, 3].map(List => [List, { List }]))
  const independentTask = Object.fromEntries([1, 2, 3].map(actid => [6 + actid, { actid, ticket: 5 }]))
  const { earned } = summaryOfSave({ task }, { rank, independentTask } as never)
  expect([JSON.parse(earned), reads]).toEqual([{ 1: 5, 2: 0, 3: 0 }, 1])
})
