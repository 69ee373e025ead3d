import { beforeAll, expect, test } from 'vitest'
import { boardsWith } from '../../tests/kit/withTables'
import { chooseSave } from './chooseSave'

const tasks = (count: number) => ({ task: { taskFinish: Array(count).fill(1) } })

beforeAll(() => {
  // A newer table of rounds lacks 7002.
  boardsWith({
    task: { 7002: { group: 7 } },
    loopTask: { 7001: { group: 7 } },
    independentTask: { 214001: { actid: 214 } },
  })
})

test.each([
  ['more resets on the server', { resetCnt: 2, saveCnt: 1 }, { resetCnt: 1, saveCnt: 900 }, 'server'],
  ['more resets here', { resetCnt: 1, saveCnt: 900, ...tasks(9) }, { resetCnt: 2, saveCnt: 1 }, 'local'],
  ['resets count as numbers', { resetCnt: '9', saveCnt: 9 }, { resetCnt: 12, saveCnt: 1 }, 'local'],
  ['a first reset here', { saveCnt: 900 }, { resetCnt: 1, saveCnt: 1 }, 'local'],
  ['more writes on the server', { saveCnt: 500 }, { saveCnt: 480, ...tasks(3) }, 'server'],
  [
    'more writes here, more tasks there',
    { saveCnt: 480, ...tasks(3) },
    { saveCnt: 500, ...tasks(2) },
    'server',
  ],
  ['more writes here', { saveCnt: 480, ...tasks(3) }, { saveCnt: 500, ...tasks(3) }, 'local'],
  ['equal saves on both sides', { saveCnt: 500 }, { saveCnt: 500, ...tasks(0) }, 'local'],
  [
    'an invalid list of tasks',
    { saveCnt: 1, task: { taskFinish: 'many' } },
    { saveCnt: 2, task: null },
    'local',
  ],
  ['a new device', { saveCnt: 1 }, { account: {} }, 'server'],
  ['nothing on the server', null, {}, 'local'],
  [
    'repeatable orders that have started over here',
    { saveCnt: 480, task: { taskFinish: [1, 214_001, 7001, 7002] } },
    { saveCnt: 500, ...tasks(1) },
    'local',
  ],
])('%s: the $3 save wins', (_case, server, local, winner) => {
  expect(chooseSave(server as never, local as never)).toBe(winner === 'server' ? server : local)
})
