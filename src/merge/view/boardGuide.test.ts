import { beforeEach, expect, test, vi } from 'vitest'
import { UserManager } from '../../data/UserManager'
import { GuideManager } from '../../guide/GuideManager'
import { startBoards } from '../fixture'
import { afterContainer, afterPair } from './boardGuide'
import type { Checkerboard } from './Checkerboard'

const on = (activityId: number) => ({ activityId }) as Checkerboard
let shown: unknown[]

beforeEach(() => {
  startBoards({})
  shown = []
  vi.spyOn(GuideManager.Instance, 'show').mockImplementation(step => void shown.push(step))
  vi.spyOn(GuideManager.Instance, 'hide').mockImplementation(() => void shown.push('hidden'))
})

test('the sushi board explains its first mixed dish once', () => {
  afterPair(on(0), 42704)
  afterPair(on(206), 42801)
  expect(shown).toEqual([])
  afterPair(on(206), 42704)
  afterPair(on(206), 42704)
  expect(shown).toEqual([{ step: 13, system: 'sushiActs' }])
})

test('a full container leads on the guides that wait for it', () => {
  const user = UserManager.Instance
  const step = vi.spyOn(user, 'getActivityGuidStepID').mockReturnValue(6)
  const next = vi.spyOn(user, 'setActivityGuidStepID').mockImplementation(() => {})
  afterContainer(on(101), 30303)
  expect([next.mock.calls, shown]).toEqual([[[7]], [{ step: 7, system: 'activity' }]])
  step.mockReturnValue(7)
  afterContainer(on(101), 30303)
  expect(shown).toHaveLength(1)

  afterContainer(on(205), 40905)
  user.setActivityGuidStep(205, 2, 2)
  afterContainer(on(205), 40904)
  expect(shown).toHaveLength(1)
  afterContainer(on(205), 40905)
  expect([shown[1], Number(user.getActivityGuidStep(205, 2))]).toEqual(['hidden', 3])
})
