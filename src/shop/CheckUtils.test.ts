import { beforeEach, expect, test, vi } from 'vitest'
import { rulesOnly } from '../../tests/kit/rulesOnly'
import { DataManager } from '../data/DataManager'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { TimeUtils } from '../framework/text/TimeUtils'
import { TaskManager } from '../tasks/TaskManager'
import { CheckUtils } from './CheckUtils'
import { PayManager } from './payment/PayManager'

beforeEach(() => {
  vi.restoreAllMocks()
})

test('only delivered orders count as paid; a recent one without a price makes the sum unknown', async () => {
  await rulesOnly()
  const order = (state: number, price: number, ts: number) => ({
    goodid: 1,
    orderid: String(ts),
    type: '',
    extra: {},
    state,
    price,
    ts,
  })
  Object.assign(PayManager.Instance.getData(), {
    a: order(2, 6, 10),
    b: order(2, 30, 20),
    c: order(1, 98, 30),
  })
  expect([CheckUtils.Instance.calcRecharge(), CheckUtils.Instance.calcRecharge(10)]).toEqual([36, 30])
  PayManager.Instance.getData().d = order(2, 0, 40)
  expect([CheckUtils.Instance.calcRecharge(), CheckUtils.Instance.calcRecharge(10)]).toEqual([42, 999_999])
})

test('each ban is as long as its row says, and begins at once', async () => {
  const ask = vi.fn(async (_path: string, { body }: RequestInit) => {
    const { data } = JSON.parse(String(body))
    return Response.json(
      data?.banData ? { code: 0, data: { isBanDate: data.banData } } : { code: 2, openid: 'me' },
    )
  })
  const player = await rulesOnly(undefined, { server: { request: ask } })
  const rows = vi.spyOn(ConfigManager.Instance, 'getDataByField').mockReturnValue([])
  const ban = async () => {
    CheckUtils.Instance.executeBan(['evidence'])
    await player.wait(0)
    return player.requests.at(-1)!.body.data
  }
  const end = (hours: number) => TimeUtils.moment(new Date(player.host.now() + hours * 3_600_000))
  expect(await ban()).toEqual({
    banData: [7, end(48), '2|0|0'],
    banArr: ['evidence'],
    banNumber: 1,
    banReason: 'null',
  })
  expect([DataManager.Instance.checkIsBan(), player.windows[0]?.id]).toEqual([true, 'UIBanView'])
  vi.spyOn(TaskManager.Instance, 'getExtra').mockReturnValue('1')
  // The second ban has a row of its own; the third one uses that of all further ones.
  const lengths: Record<string, string> = { 2: '0|5|0', n: '9|0|0' }
  rows.mockImplementation((_table, _field, number) => {
    const time = lengths[String(number)]
    return (time ? [{ time }] : []) as never
  })
  expect(await ban()).toMatchObject({ banData: [7, end(5), '9|0|0'], banNumber: 2 })
})
