import { beforeEach, expect, test, vi } from 'vitest'
import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { AdVideoType } from '../framework/channels'
import { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { ShopManager } from '../shop/ShopManager'
import '../parts'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { definePrice, defineSale, deliver, type Outcome, type Price, purchase } from './purchase'

declare module './purchase' {
  interface Prices {
    /** Paid whenever the test says so. */
    later: object
  }
}

let host: HeadlessHost
const user = () => UserManager.Instance
const energy = [{ itemType: DropTpye.Strength, Num: 5 }]

beforeEach(() => {
  vi.restoreAllMocks()
  forgetInstances()
  host = new HeadlessHost()
  setHost(host)
  Object.assign(user().getData(), { coin: 50, diamond: 50, ticket: 50, skinTicket: 50 })
  StrengthManager.Instance.resetErrData()
  vi.spyOn(ShopManager.Instance, 'open').mockReturnValue()
  vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
})

test('each way to pay reports its outcome, and nothing is charged if the goods are not delivered', () => {
  const watched = [true, false]
  vi.spyOn(PlatAdaptorManager.Instance, 'showVideoAd').mockImplementation((_place, done) =>
    done(watched.shift()!),
  )
  const buy = (price: Price, gives: Parameters<typeof purchase>[0]['gives'] = energy) => {
    const heard: Outcome[] = []
    const before = StrengthManager.Instance.getStrength()
    purchase({ price, gives, reason: 'test' }, outcome => heard.push(outcome))
    const { coin, diamond, ticket, skinTicket } = user().getData()
    return [...heard, StrengthManager.Instance.getStrength() - before, coin, diamond, ticket, skinTicket]
  }
  const place = AdVideoType.Shop
  expect(buy({ kind: 'free' })).toEqual(['paid', 5, 50, 50, 50, 50])
  expect(buy({ kind: 'coin', amount: 20 })).toEqual(['paid', 5, 30, 50, 50, 50])
  expect(buy({ kind: 'coin', amount: 31 })).toEqual(['short', 0, 30, 50, 50, 50])
  expect(buy({ kind: 'coin', amount: Number.NaN })).toEqual(['failed', 0, 30, 50, 50, 50])
  expect(buy({ kind: 'diamond', amount: 49 })).toEqual(['paid', 5, 30, 1, 50, 50])
  expect(buy({ kind: 'diamond', amount: 2 })).toEqual(['short', 0, 30, 1, 50, 50])
  expect(buy({ kind: 'star', amount: 1 })).toEqual(['paid', 5, 30, 1, 49, 50])
  expect(buy({ kind: 'skinTicket', amount: 51 })).toEqual(['short', 0, 30, 1, 49, 50])
  expect(buy({ kind: 'video', place })).toEqual(['paid', 5, 30, 1, 49, 50])
  expect(buy({ kind: 'video', place })).toEqual(['failed', 0, 30, 1, 49, 50])
  // The goods have gone, or can't be had.
  const broken = () => {
    throw new Error('no such thing')
  }
  vi.spyOn(console, 'error').mockReturnValue()
  for (const gives of [() => false, broken, { sale: 'nothing', about: 1 }]) {
    expect(buy({ kind: 'coin', amount: 20 }, gives)).toEqual(['failed', 0, 30, 1, 49, 50])
    expect(buy({ kind: 'diamond', amount: 1 }, gives)).toEqual(['failed', 0, 30, 1, 49, 50])
  }
})

test('the price and the goods are saved together, and each section is written only once', () => {
  const write = vi.spyOn(host.storage, 'set')
  purchase({
    price: { kind: 'coin', amount: 20 },
    gives: [{ itemType: DropTpye.Diamonds, Num: 1 }, ...energy],
    reason: 'test',
  })
  const sections = write.mock.calls.map(([key]) => key).filter(key => !key.endsWith('saveCount'))
  expect([...sections].sort()).toEqual([...new Set(sections)].sort())
  expect(JSON.parse(host.storage.texts.get('vemo_userData')!)).toMatchObject({ coin: 30, diamond: 51 })
})

test('a payment that is confirmed after a restart still delivers its goods', () => {
  let saved = ''
  definePrice('later', {
    take: (_price, { gives, reason }) => {
      saved = JSON.stringify({ gives, reason })
    },
  })
  defineSale('energy', (amount: number) => StrengthManager.Instance.addStrength(amount))
  const done = vi.fn()
  purchase({ price: { kind: 'later' }, gives: { sale: 'energy', about: 7 }, reason: 'test' }, done)
  expect([done.mock.calls, StrengthManager.Instance.getStrength()]).toEqual([[], 0])
  expect([deliver(JSON.parse(saved)), StrengthManager.Instance.getStrength()]).toEqual([true, 7])
})
