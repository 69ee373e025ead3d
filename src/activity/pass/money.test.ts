import { afterAll, beforeAll, expect, test } from 'vitest'
import { passesFrom } from '../../../content/events/passes'
import { today } from '../../../content/events/today'
import { createApp } from '../../../server/app'
import { SimulatedCashier } from '../../../server/cashier'
import { channelsFrom } from '../../../server/channels'
import { type Database, openDatabase } from '../../../server/database'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { UserManager } from '../../data/UserManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MLAGear } from '../../framework/tables/LevelUtils'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import { deliver } from '../../rewards/purchase'
import { PayManager } from '../../shop/payment/PayManager'
import { PayOrderState } from '../../shop/payment/PayOrder'
import { MailManager } from '../../social/mail/MailManager'
import { MLAManager } from '../MLAManager'
import { claimLevel } from './claims'

const { id: pass, year, month, season } = passesFrom(...today)[0]!
const cards = [MLAGear.Gear30, MLAGear.Gear88]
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
  // A second payment for the same card is refunded in diamonds.
  const before = UserManager.Instance.getDiamond()
  const again = { sale: 'MLAPay', about: { MLAId: pass, gearType: MLAGear.Gear30, price: 30 } }
  expect(deliver({ gives: again, reason: 'MLAPay' })).toBe(true)
  expect(UserManager.Instance.getDiamond() - before).toBe(309)

  await rulesOnly(player.storage, { server, query, now: now() })
  expect(cards.map(gear => MLAManager.Instance.judgeIsUnlock(pass, gear))).toEqual([true, false])
})

test('a card paid for but missing in the save is refunded in diamonds once its pass is over', async () => {
  await rulesOnly(undefined, { now: new Date(year, month, 20, 12).getTime() })
  const before = UserManager.Instance.getDiamond()
  const lost = { sale: 'MLAPay', about: { MLAId: pass, gearType: MLAGear.Gear30, price: 30 } }
  expect(deliver({ gives: lost, reason: 'MLAPay' })).toBe(true)
  expect(UserManager.Instance.getDiamond() - before).toBe(309)
})

test('furniture rewards that are already owned pay their price instead, when claimed or mailed', async () => {
  const player = await rulesOnly(undefined, { now: clock })
  const user = UserManager.Instance
  user.getData().level = 12
  const passes = MLAManager.Instance
  passes.init(null)
  passes.addPassExp(pass, 100_000)
  for (const gear of cards) passes.payGear(pass, gear)
  const last = passes.levelsOf(pass).at(-1)!
  const prices = season.furniture.map(([, id]) => {
    FurnitureSkinManager.Instance.getFurnitureInpack(id)
    return ConfigManager.Instance.getDataByID('skin', id)!.shopPrice!
  })
  const wealth = () => user.getCoin() + user.getDiamond() + user.getSkinTicket()
  const gained = (claim: () => void) => {
    const before = wealth()
    claim()
    return wealth() - before
  }
  expect(gained(() => claimLevel(last, MLAGear.Gear30))).toBe(prices[0]! + 60)

  for (const { passLevel } of passes.levelsOf(pass)) {
    for (const gear of [MLAGear.Free, ...cards]) {
      if (gear !== MLAGear.Gear88 || passLevel !== last.passLevel)
        passes.receiveRewards(pass, gear, passLevel)
    }
  }
  player.host.advance(40 * 86_400_000)
  passes.mailRewards()
  const [letter] = MailManager.Instance.getMailData().single
  expect(gained(() => MailManager.Instance.claim(letter!, () => {}))).toBe(prices[1]! + 200)
})
