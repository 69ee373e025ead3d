// Imported first, as in the page, because the game's modules import each other.
import '../game'

import { beforeEach, expect, test, vi } from 'vitest'
import { RedManager } from '../framework/registers/RedManager'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { TaskManager } from '../tasks/TaskManager'
import { TaskNews } from '../tasks/TaskNews'
import { OrderBadges } from './screen/OrderBadges'

beforeEach(() => {
  setHost(new HeadlessHost())
  forgetInstances()
})

test('payable tasks have a dot until the list was opened, and again when there is another', () => {
  const pay = (...tasks: number[]) => {
    vi.spyOn(TaskManager.Instance, 'dealIsFinishTrick').mockReturnValue(tasks)
    return RedManager.Instance.updateRedTag('TaskRed')
  }
  expect(pay()).toBe(false)
  expect(pay(1, 2)).toBe(true)
  TaskNews.Instance.markSeen()
  expect(pay(1, 2)).toBe(false)
  expect(pay(1, 2, 3)).toBe(true)
  TaskNews.Instance.markSeen()
  expect(pay(1, 2)).toBe(false)
  // A task that was out of reach for a while counts as new.
  expect(pay(1, 2, 3)).toBe(true)
})

test('an order card keeps its badge off after a tap until the order is ready anew', () => {
  const ready = (isReady: boolean) => OrderBadges.Instance.isDue(5, isReady)
  expect([ready(false), ready(true)]).toEqual([false, true])
  OrderBadges.Instance.tap(5)
  expect([ready(true), ready(false), ready(true)]).toEqual([false, false, true])
})
