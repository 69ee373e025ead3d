import { expect, test, vi } from 'vitest'
import { wholeGame } from '../../../tests/kit/wholeGame'
import { Node } from '../../engine/Node'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { UIManager } from '../windows/UIManager'
import { WindowID } from '../windows/WindowID'
import { SkeUtils } from './SkeUtils'

test('a skeleton is loaded once, and an animation reports its ends until another replaces it', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const node = new Node()
  const skeleton = node.addComponent(Skeleton)
  UIManager.Instance.CanvasNode!.addChild(node)
  node.active = false
  skeleton.paused = true
  const load = (done: () => void) =>
    SkeUtils.loadAnimation(skeleton, 'resources', 'town/rabbit', undefined, 'hop', true, done)
  const done = vi.fn()
  load(done)
  await game.run(0.1)
  expect(done).toHaveBeenCalledOnce()
  expect([node.active, skeleton.paused, skeleton.animation]).toEqual([true, false, 'hop'])
  const showLoading = vi.spyOn(UIManager.Instance, 'ShowLoading')
  load(done)
  expect(done).toHaveBeenCalledTimes(2)
  expect(showLoading).not.toHaveBeenCalled()

  const seconds = SkeUtils.getAnimationTimeByName(skeleton, 'hop')
  expect(seconds).toBeGreaterThan(0)
  expect(SkeUtils.getAnimationTimeByName(skeleton, 'fly')).toBe(0)
  const [rounds, ends] = [vi.fn(), vi.fn()]
  SkeUtils.setAnimation(skeleton, 'hop', true, rounds, 2)
  await game.run(seconds + 0.05)
  expect(rounds).toHaveBeenCalledTimes(2)
  SkeUtils.setAnimation(skeleton, 'hop', false, ends)
  SkeUtils.setAnimation(skeleton, 'fly', false, rounds)
  await game.run(3 * seconds)
  expect([rounds.mock.calls.length, ends.mock.calls.length]).toEqual([2, 1])
})
