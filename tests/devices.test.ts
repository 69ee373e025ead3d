import { afterAll, beforeAll, expect, test } from 'vitest'
import { createApp } from '../server/app'
import { SimulatedCashier } from '../server/cashier'
import { channelsFrom } from '../server/channels'
import { type Database, openDatabase } from '../server/database'
import { DataManager } from '../src/data/DataManager'
import { UserManager } from '../src/data/UserManager'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { DropTpye } from '../src/framework/tables/LevelUtils'
import { MemoryStorage } from '../src/host/headless'
import { purchase } from '../src/rewards/purchase'
import { PayManager } from '../src/shop/payment/PayManager'
import { type Fate, MortalStorage, type Player, rulesOnly } from './kit/rulesOnly'

const product = 11
let database: Database
let clock = Date.UTC(2026, 11, 23, 4)
let player: Player | undefined

beforeAll(async () => {
  database = await openDatabase()
})
afterAll(() => database.close())

const coins = () => UserManager.Instance.getCoin()
const states = () => Object.values(PayManager.Instance.getData()).map(({ state }) => state)

/** Returns a function that starts this player's game on the given device. */
function startsOf(name: string) {
  const now = () => player?.host.now() ?? clock
  const rules = { pay: { [product]: { price: 6, title: '礼包', desc: '' } } }
  const cashier = new SimulatedCashier(now)
  const server = createApp({ database, channels: channelsFrom({}), rules, cashier, now })
  return async (storage: MemoryStorage, fate?: (path: string) => Fate) => {
    clock = now() + 60_000
    player = await rulesOnly(storage, { server, query: `player=${name}`, now: clock, fate })
    EventMonitor.Instance.Dispach(GameEvent.LoadingFinish)
    await player.wait(10_000)
  }
}

async function buy(amount: number): Promise<void> {
  const awardData = [{ itemType: DropTpye.Coin, Num: amount }]
  purchase({
    price: { kind: 'money', product },
    gives: { sale: 'test', about: { awardData } },
    reason: 'test',
  })
  await player!.wait(60_000)
}

test.each([
  ['the other device', 0],
  ['this device', 300],
])('purchases from two devices all arrive, though only the save of %s is kept', async (_winner, writes) => {
  const start = startsOf(`traveller-${writes}`)
  const [phone, tablet] = [new MemoryStorage(), new MemoryStorage()]
  await start(phone)
  const before = coins()

  // One purchase is delivered here. The other is paid, but the game doesn't hear of it. Nothing is uploaded.
  await start(phone, path => (path.endsWith('uploadUserData') ? 'fails' : 'passes'))
  player!.simulated.change({ isIos: true })
  await buy(100)
  for (let n = 0; n < writes; n++) UserManager.Instance.addCoin(0)
  player!.fate = path => (/uploadUserData|pollingResult/.test(path) ? 'fails' : 'passes')
  await buy(1000)
  expect([coins() - before, states()]).toEqual([100, [2, 1]])

  // The tablet doesn't hear of what was bought on the phone, so its save is uploaded without that.
  await start(tablet, path => (path.endsWith('paidOrders') ? 'fails' : 'passes'))
  await buy(10_000)
  UserManager.Instance.setNewBehavior('tablet')
  DataManager.Instance.uploadRemoteData()
  await player!.wait(10_000)
  expect(coins() - before).toBe(10_000)

  // Whenever the phone is killed while it takes over the other save, all purchases are there at the next
  // start.
  for (let left = 0; left < 80; left += 8) {
    const killed = new MortalStorage(phone.texts)
    killed.writesLeft = left
    const isDead = () => killed.writesLeft <= 0
    await start(killed, path => (isDead() || path.endsWith('uploadUserData') ? 'fails' : 'passes'))
    killed.writesLeft = Number.POSITIVE_INFINITY
    await start(killed, path => (path.endsWith('uploadUserData') ? 'fails' : 'passes'))
    expect([coins() - before, states()], `killed after ${left} writes`).toEqual([11_100, [2, 2, 2]])
  }

  for (const device of [phone, phone, tablet]) {
    await start(device)
    DataManager.Instance.uploadRemoteData()
    await player!.wait(10_000)
    expect([coins() - before, states()]).toEqual([11_100, [2, 2, 2]])
    expect(UserManager.Instance.isNewBehavior('tablet')).toBe(writes > 0)
  }
})

test('a first purchase on another device does not undo what was played on this one', async () => {
  const start = startsOf('first-buyer')
  const [phone, tablet] = [new MemoryStorage(), new MemoryStorage()]
  await start(phone)
  const before = coins()
  for (let n = 0; n < 300; n++) UserManager.Instance.addCoin(10)
  await start(tablet)
  await buy(100)
  expect(coins() - before).toBe(100)
  await start(phone)
  expect([coins() - before, states()]).toEqual([3100, [2]])
})
