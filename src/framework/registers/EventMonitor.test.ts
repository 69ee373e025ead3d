import { beforeEach, expect, test } from 'vitest'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'

const { OnUpdateRed, EnterMain, RefreshShopInfo, DialogEnd } = GameEvent
let bus: EventMonitor
let calls: unknown[]

beforeEach(() => {
  bus = new EventMonitor()
  calls = []
})

/** Records its name when it is called, and then runs `act`. */
const listener = (name: string, act?: () => void) => () => {
  calls.push(name)
  act?.()
}

test('listeners run on their context and receive the event name, the arguments and an undefined', () => {
  const dots = {
    seen: [] as unknown[],
    update(...args: unknown[]) {
      this.seen.push(args)
    },
  }
  bus.on(OnUpdateRed, dots.update, dots)
  bus.Dispach(OnUpdateRed, 'ShopRed', true)
  bus.Dispach(EnterMain)
  expect(dots.seen).toEqual([['OnUpdateRed', 'ShopRed', true, undefined]])
})

test('off removes only the listeners with the same event, callback and context', () => {
  const callback = listener('shared')
  const [first, second] = [{}, {}]
  bus.on(EnterMain, callback, first)
  bus.on(EnterMain, callback, first)
  bus.on(EnterMain, callback, second)
  bus.off(EnterMain, () => {}, first)
  bus.off(RefreshShopInfo, callback, first)
  bus.Dispach(EnterMain)
  expect(calls).toHaveLength(3)
  bus.off(EnterMain, callback, first)
  bus.Dispach(EnterMain)
  expect(calls).toHaveLength(4)
})

test('ClearTarget removes all listeners of one context, Clear removes all listeners', () => {
  const [gone, stays] = [{}, {}]
  bus.on(EnterMain, listener('gone'), gone)
  bus.on(RefreshShopInfo, listener('gone'), gone)
  bus.on(RefreshShopInfo, listener('stays'), stays)
  bus.ClearTarget(gone)
  bus.Dispach(EnterMain)
  bus.Dispach(RefreshShopInfo)
  expect(calls).toEqual(['stays'])
  bus.Clear()
  bus.Dispach(RefreshShopInfo)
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
    listener('outer', () => bus.Dispach(RefreshShopInfo)),
    bus,
  )
  bus.on(DialogEnd, listener('outer 2'), bus)
  bus.on(
    RefreshShopInfo,
    listener('inner', () => bus.Clear()),
    bus,
  )
  bus.on(RefreshShopInfo, listener('inner 2'), bus)
  bus.Dispach(DialogEnd)
  expect(calls).toEqual(['outer', 'inner'])
})
