import { beforeEach, expect, test } from 'vitest'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'

const { OnUpdateCoin, OnUpdateRed, DialogEnd } = GameEvent
let bus: EventMonitor
let calls: unknown[]

beforeEach(() => {
  bus = new EventMonitor()
  calls = []
})

/** Notes its name when it is called, after doing something. */
const listener = (name: string, act?: () => void) => () => {
  calls.push(name)
  act?.()
}

test('listeners run on their context and receive the name, the arguments and one absent value', () => {
  const coins = {
    seen: [] as unknown[],
    update(...args: unknown[]) {
      this.seen.push(args)
    },
  }
  bus.on(OnUpdateCoin, coins.update, coins)
  bus.Dispach(OnUpdateCoin, 5, null)
  bus.Dispach(OnUpdateRed)
  expect(coins.seen).toEqual([['OnUpdateCoin', 5, null, undefined]])
})

test('a registration is found again by its callback and context', () => {
  const callback = listener('shared')
  const [first, second] = [{}, {}]
  bus.on(OnUpdateCoin, callback, first)
  bus.on(OnUpdateCoin, callback, first)
  bus.on(OnUpdateCoin, callback, second)
  bus.off(OnUpdateCoin, () => {}, first)
  bus.off(OnUpdateRed, callback, first)
  bus.Dispach(OnUpdateCoin)
  expect(calls).toHaveLength(3)
  bus.off(OnUpdateCoin, callback, first)
  bus.Dispach(OnUpdateCoin)
  expect(calls).toHaveLength(4)
})

test('ClearTarget ends all that one context listens to, Clear ends everything', () => {
  const [gone, stays] = [{}, {}]
  bus.on(OnUpdateCoin, listener('gone'), gone)
  bus.on(OnUpdateRed, listener('gone'), gone)
  bus.on(OnUpdateRed, listener('stays'), stays)
  bus.ClearTarget(gone)
  bus.Dispach(OnUpdateCoin)
  bus.Dispach(OnUpdateRed)
  expect(calls).toEqual(['stays'])
  bus.Clear()
  bus.Dispach(OnUpdateRed)
  expect(calls).toEqual(['stays'])
})

test('listeners may come and go while an event is dispatched', () => {
  const once = listener('once', () => {
    bus.off(DialogEnd, once, bus)
    bus.off(DialogEnd, removed, bus)
    bus.on(DialogEnd, listener('new'), bus)
  })
  const removed = listener('removed')
  bus.on(DialogEnd, once, bus)
  bus.on(DialogEnd, listener('next'), bus)
  bus.on(DialogEnd, removed, bus)
  bus.on(DialogEnd, listener('last'), bus)
  bus.Dispach(DialogEnd)
  expect(calls.splice(0)).toEqual(['once', 'next', 'last'])
  bus.Dispach(DialogEnd)
  expect(calls).toEqual(['next', 'last', 'new'])
})

test('an event dispatched by a listener is done before the next listener runs', () => {
  bus.on(
    DialogEnd,
    listener('outer', () => bus.Dispach(OnUpdateRed)),
    bus,
  )
  bus.on(DialogEnd, listener('outer 2'), bus)
  bus.on(
    OnUpdateRed,
    listener('inner', () => bus.Clear()),
    bus,
  )
  bus.on(OnUpdateRed, listener('inner 2'), bus)
  bus.Dispach(DialogEnd)
  expect(calls).toEqual(['outer', 'inner'])
})
