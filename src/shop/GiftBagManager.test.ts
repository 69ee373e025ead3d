import { beforeEach, expect, test, vi } from 'vitest'
import { type Player, rulesOnly } from '../../tests/kit/rulesOnly'
import { UserManager } from '../data/UserManager'
import { tell } from '../framework/registers/deeds'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { deliver } from '../rewards/purchase'
import { TaskManager } from '../tasks/TaskManager'
import { GiftBagManager, LevelGiftState } from './GiftBagManager'

const gifts = () => GiftBagManager.Instance
const state = (id: number) => gifts().getData().levelBag[id]
const hour = 3_600_000
const at = (time: string) => new Date(`2027-03-01T${time}`).getTime()

let player: Player
const start = async (time = '10:00:00') => {
  player = await rulesOnly(undefined, { now: at(time) })
}
const restart = async () => {
  player = await rulesOnly(player.storage, { now: player.host.now() })
}
const offers = () =>
  player.windows.filter(({ id }) => id === 'UILevelGiftBagView').map(({ data }) => data.giftId)

/** In place of the gifts of levels: one that waits for nothing, one for a task, and one for the first gift. */
function useRows(): void {
  const row = {
    giftTitle: 'x',
    dropIds: [4101],
    btnType: [5],
    giftPrice: [],
    goodid: [],
    vedioNum: [3],
    leftTime: 3,
  }
  const rows = {
    1: { ...row, id: 1, lvLimit: 2, taskLimit: 1 },
    2: { ...row, id: 2, lvLimit: 2, taskLimit: 77 },
    3: { ...row, id: 3, lvLimit: 2, taskLimit: 77, needGiftlimit: 1 },
    4: { ...row, id: 4, lvLimit: 2 },
  }
  const table = ConfigManager.Instance.getDataList('HBLackFree')!
  for (const id of Object.keys(table)) if (Number(id) < 1000) delete table[id]
  Object.assign(table, rows)
}

const reachLevel = (level: number) => {
  UserManager.Instance.getData().level = level
  tell('reachLevel', 1, level)
}
const finishTask = () => {
  vi.spyOn(TaskManager.Instance, 'getFinishTaskList').mockReturnValue([77])
  tell('finishOrder', 1, 77)
}

beforeEach(() => {
  vi.restoreAllMocks()
})

test('a gift waits for its level, its task and the gift before it, and then expires', async () => {
  await start()
  useRows()
  expect(offers()).toEqual([])
  reachLevel(2)
  expect(offers()).toEqual([1])
  expect([2, 3, 4].map(state)).toEqual(Array(3).fill(LevelGiftState.Locked))
  finishTask()
  expect(offers()).toEqual([1, 2])
  expect(gifts().getMainViewBtns()).toEqual([1, 2])
  player.host.advance(at('12:59:59') - player.host.now())
  expect(gifts().getCurLeftTime(1)).toBe(1)
  await restart()
  useRows()
  player.host.advance(1000)
  expect([gifts().getCurLeftTime(1), state(1)]).toEqual([0, LevelGiftState.HasGet])
  // A gift that merely ran out brings the next one only with the next task.
  await player.wait(2000)
  expect(offers()).toEqual([])
  finishTask()
  expect(offers()).toEqual([3])
})

test('a player far beyond a level is offered only gifts that still wait for a task', async () => {
  await start()
  useRows()
  UserManager.Instance.getData().level = 9
  gifts().init(null)
  expect([1, 2, 3, 4].map(state)).toEqual([1, 2, 2, 2])
  finishTask()
  expect(offers()).toEqual([2, 3])
})

test('three videos pay for a gift once, and the gift that waits for it follows a second later', async () => {
  await start()
  useRows()
  reachLevel(2)
  vi.spyOn(TaskManager.Instance, 'getFinishTaskList').mockReturnValue([77])
  const before = UserManager.Instance.getDiamond()
  const watch = async () => {
    gifts().playVedioShow('levelBag', 1)
    await player.wait(6000)
  }
  await watch()
  await watch()
  gifts().claim('levelBag', 1)
  expect([gifts().getGiftBagVedioTime('levelBag', 1), state(1)]).toEqual([2, at('10:00:00')])
  await watch()
  gifts().claim('levelBag', 1)
  gifts().claim('levelBag', 1)
  expect([UserManager.Instance.getDiamond() - before, state(1)]).toEqual([3, LevelGiftState.HasGet])
  expect(offers()).toEqual([1])
  await player.wait(1100)
  expect(offers()).toEqual([1, 3])
})

test('a player short of coins is offered three gifts in a row, and again the next day', async () => {
  await start()
  const then = vi.fn()
  const short = () => gifts().isShowTypeGiftPanel('moneyBag', then)
  const coins = UserManager.Instance.getCoin()
  for (const videos of [1, 2, 3]) {
    short()
    for (let n = 0; n < videos; n++) gifts().recordGiftBagVedioData('moneyBag', 1001)
    gifts().claim('moneyBag', 1001)
  }
  expect([offers(), then.mock.calls.length]).toEqual([[1001, 1001, 1001], 0])
  expect(UserManager.Instance.getCoin() - coins).toBe(300 + 650 + 1000)
  short()
  expect(then).toHaveBeenCalledOnce()
  player.host.advance(14 * hour + 1000)
  await restart()
  short()
  expect(offers()).toEqual([1001])
})

test('money that comes late pays its own gift, and leaves the one that is on offer by then', async () => {
  await start()
  const order = gifts().orderFor('moneyBag', 1001)
  const paid = () => deliver({ gives: order, reason: order.sale })
  expect([paid(), gifts().getCurGiftData('moneyBag')]).toEqual([true, 1])
  expect([paid(), gifts().getCurGiftData('moneyBag')]).toEqual([true, 1])
})

test.each([
  [6, '13:20:00', '18:00:00'],
  [6, '19:00:00', '24:00:00'],
  [24, '00:30:00', '24:00:00'],
  [100, '13:20:00', '24:00:00'],
])('a period of %i hours that begins at %s ends at %s', async (refreshTime, time, end) => {
  await start(time)
  const row = ConfigManager.Instance.getDataByID('HBLackFree', 1001)!
  Object.assign(row, { refreshTime })
  gifts().init(null)
  const midnight = at('00:00:00')
  expect(gifts().getData().refreshTimes[1001]).toBe(midnight + Number.parseInt(end, 10) * hour)
})
