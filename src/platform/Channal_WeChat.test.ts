import { beforeEach, expect, test } from 'vitest'
import { AccountManager } from '../data/AccountManager'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { useHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { Channal_WeChat } from './Channal_WeChat'
import { TAManager } from './TAManager'

let host: HeadlessHost
let logins: number

const answersArrive = () => new Promise(resolve => setImmediate(resolve))

function start(storage = host?.storage): Channal_WeChat {
  forgetInstances()
  AppUtils.resetSwitches()
  host = new HeadlessHost(storage, 10_000)
  host.runtime = {
    login: ({ success }: { success: (result: unknown) => void }) => {
      logins++
      success({ code: 'player-1.once' })
    },
  }
  useHost(host)
  const channel = new Channal_WeChat()
  channel.init()
  return channel
}

beforeEach(() => {
  logins = 0
  host = new HeadlessHost()
})

test("the game's clock is the server's, counted from the moment of the question", async () => {
  const channel = start()
  host.answer(/timestamp$/, () => 1_000_000)
  const measured = new Promise(done => channel.getDateNow(done))
  host.advance(400)
  expect(await measured).toBe(1_000_400)

  // A later answer that is no time changes nothing.
  host.answer(/timestamp$/, () => ({ msg: 'busy' }))
  expect(await new Promise(done => channel.getDateNow(done))).toBe(1_000_400)
})

test('without a time service the game goes on by the clock of the device', async () => {
  const channel = start()
  expect(await new Promise(done => channel.getDateNow(done))).toBe(10_000)
  expect(host.requests).toHaveLength(4)
})

test('a login that fails is tried five times, 10 s apart', async () => {
  const ids: (string | null)[] = []
  start().getChannelOpenId(id => ids.push(id))
  for (let tried = 1; tried <= 5; tried++) {
    await answersArrive()
    expect([logins, ids]).toEqual([tried, tried < 5 ? [] : [null]])
    host.advance(10_000)
  }
  expect(logins).toBe(5)
})

test('reports begin with the login; a new install is told of once', async () => {
  const login = async () => {
    const channel = start()
    host.answer(/vemo2\/WX\/login$/, body => ({ openid: JSON.parse(body).code.split('.')[0] }))
    TAManager.Instance.track('too_early', {})
    const id = await new Promise(done => channel.getChannelOpenId(done))
    TAManager.Instance.setOtherSuperProperties()
    return id
  }
  expect(await login()).toBe('player-1')
  expect(host.analytics.events.map(event => event.name)).toEqual(['new_device', 'user_setOnce'])
  expect(host.analytics.named('user_setOnce')).toEqual([{ account: 'player-1', create_time: 10_000 }])
  AccountManager.Instance.OpenId = 'player-1'

  await login()
  expect(host.analytics.events).toEqual([])
  UserManager.Instance.addDiamond(5)
  TAManager.Instance.track('shop_buy', { shop_id: 7 })
  expect(host.analytics.named('shop_buy')).toMatchObject([
    { client_version: AppUtils.version, tmp_diamond: 35, total_pay_amount: 0, shop_id: 7 },
  ])
})
