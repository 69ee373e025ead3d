import { beforeEach, expect, test, vi } from 'vitest'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import { isTweening } from '../../engine/Tween'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { forgetInstances } from '../../host/instances'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'
import { defineRedDot, RedManager } from './RedManager'
import { UIRedTag } from './UIRedTag'

const red = () => RedManager.Instance
let letters = 0

defineRedDot('letters', () => letters > 0, [GameEvent.OnUpdateTicket])
defineRedDot('news', (_, isSeen) => !isSeen)
defineRedDot('towers', ({ extraId }, isSeen) => !!extraId && !isSeen)

beforeEach(() => {
  setHost(new HeadlessHost())
  engine.reset()
  forgetInstances()
  letters = 0
})

test('a red dot follows the rule that defines it, which is checked again after the events it names', () => {
  expect(red().updateRedTag('letters')).toBe(false)
  const heard: unknown[] = []
  EventMonitor.Instance.on(GameEvent.OnUpdateRed, (_: string, ...news: unknown[]) => heard.push(news), heard)
  letters = 1
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateTicket, { type: 0 })
  expect(heard).toEqual([['letters', true, undefined, undefined]])
  expect(['toString', 'Letters', ''].map(tag => red().updateRedTag(tag))).toEqual([false, false, false])
})

test('a red dot stays off for each thing the player has seen, until the game is restarted', () => {
  const due = () => [
    red().updateRedTag('news'),
    ...[3, 4, undefined].map(extraId => red().updateRedTag('towers', { extraId })),
  ]
  expect(due()).toEqual([true, true, true, false])
  red().markSeen('news')
  red().markSeen('towers', { extraId: 3 })
  expect(due()).toEqual([false, false, true, false])
  forgetInstances()
  expect(due()).toEqual([true, true, true, false])
})

test('a red dot shows and hides with its tag, and refreshing it does not restart its animation', () => {
  const widget = build(<node y={12} component={UIRedTag} with={{ curName: 'news' }} />)
  engine.root.addChild(widget)
  const jump = vi.spyOn(widget.getComponent(UIRedTag)!, 'setJump')
  expect([widget.active, isTweening(widget)]).toEqual([true, true])
  engine.step(1.6)
  const { angle } = widget
  expect(angle).not.toBe(0)
  red().RefreshCurRedShow('news')
  red().RefreshCurRedShow('letters')
  expect([jump.mock.calls.length, widget.angle]).toEqual([1, angle])
  red().markSeen('news')
  expect([widget.active, isTweening(widget), widget.y, widget.angle]).toEqual([false, false, 12, 0])
  widget.destroy()
  red().RefreshCurRedShow('news')
  expect(jump).toHaveBeenCalledTimes(2)
})
