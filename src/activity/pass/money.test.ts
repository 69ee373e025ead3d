import { afterAll, beforeAll, expect, test } from 'vitest'
import { passesFrom } from '../../../content/events/passes'
import { today } from '../../../content/events/today'
import { createApp } from '../../../server/app'
import { SimulatedCashier } from '../../../server/cashier'
import { channelsFrom } from '../../../server/channels'
import { type Database, openDatabase } from '../../../server/database'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { UserManager } from '../../data/UserManager'
import { MLAGear } from '../../framework/tables/LevelUtils'
import { deliver } from '../../rewards/purchase'
import { PayManager, PayOrderState } from '../../shop/PayManager'
import { MLAManager } from '../MLAManager'

const { id: pass, year, month } = passesFrom(...today)[0]!
const clock = new Date(year, month - 1, 15, 12).getTime()
let database: Database

beforeAll(async () => {
  database = await openDatabase()
})
afterAll(() => database.close())

test('a card is paid once, whatever the first payment came to, and is there after a restart', async () => {
  let player: Player | undefined
  const now = () => player?.host.now() ?? clock
  const rules = {
    pay: { 20030: { price: 30, title: '银卡', desc: '' }, 20088: { price: 88, title: '金卡', desc: '' } },
  }
  const cashier = new SimulatedCashier(now)
  const server = createApp({ database, channels: channelsFrom({}), rules, cashier, now })
  const query = 'player=season'
  player = await rulesOnly(undefined, { server, query, now: clock })
  UserManager.Instance.getData().level = 12
  const passes = MLAManager.Instance
  passes.init(null)
  passes.addPassExp(pass, 60)
  const buy = () => passes.pay(pass, MLAGear.Gear30)

  player.simulated.change({ payment: 'refuse' })
  buy()
  await player.wait(60_000)
  expect(passes.judgeIsUnlock(pass, MLAGear.Gear30)).toBe(false)

  player.simulated.change({ payment: 'late' })
  buy()
  await player.wait(500)
  buy()
  await player.wait(60_000)
  buy()
  await player.wait(1000)
  const paid = Object.values(PayManager.Instance.getData()).filter(
    ({ state }) => state === PayOrderState.Delivered,
  )
  expect(paid.map(({ price }) => price)).toEqual([30])
  expect(Object.keys(PayManager.Instance.getData())).toHaveLength(2)
  // One more that was paid all the same brings what the money is worth.
  const before = UserManager.Instance.getDiamond()
  const again = { sale: 'MLAPay', about: { MLAId: pass, gearType: MLAGear.Gear30, price: 30 } }
  expect(deliver({ gives: again, reason: 'MLAPay' })).toBe(true)
  expect(UserManager.Instance.getDiamond() - before).toBe(309)

  await rulesOnly(player.storage, { server, query, now: now() })
  expect([MLAGear.Gear30, MLAGear.Gear88].map(gear => MLAManager.Instance.judgeIsUnlock(pass, gear))).toEqual(
    [true, false],
  )
})
