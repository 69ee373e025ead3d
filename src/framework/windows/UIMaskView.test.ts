import { expect, test, vi } from 'vitest'
import { wholeGame } from '../../../tests/kit/wholeGame'
import { touches } from '../../engine/input/touches'
import { screen } from '../../engine/screen'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { UIType } from './UIBase'
import { UIManager } from './UIManager'
import type { UIMaskView } from './UIMaskView'
import { WindowID } from './WindowID'

test('the mask blocks touches until every request for it has been taken back', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const ui = UIManager.Instance
  ui.DestroyWindow(WindowID.UIMaskView)
  ui.ShowWindow(WindowID.UIMaskView)
  await game.until(() => game.isOpen(WindowID.UIMaskView))
  const view = ui.FindWindow<UIMaskView>(WindowID.UIMaskView)!
  const onTouch = vi.fn()
  ui.CanvasNode!.on('touchstart', onTouch)
  const isMasked = () => {
    onTouch.mockClear()
    touches.start(1, screen.width / 2, 10)
    touches.cancel(1)
    return onTouch.mock.calls.length === 0
  }
  const ask = (isShow: boolean) => {
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos: 'taskFinish' })
    return isMasked()
  }
  expect(isMasked()).toBe(false)
  expect([true, true, false, false].map(ask)).toEqual([true, true, true, false])
  // What has been given back without having been asked for is owed.
  expect([false, true, true].map(ask)).toEqual([false, false, true])
  expect(view.maskCount).toBe(1)
  // A conversation gives back only what was raised for it.
  const talk = (isShow: boolean) =>
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos: 'firstDialog' })
  for (const isShow of [false, true, false, false]) talk(isShow)
  expect(view.maskCount).toBe(1)
  expect(view.node.zIndex).toBeGreaterThanOrEqual(UIType.MASK)

  ui.DestroyWindow(WindowID.UIMaskView)
  expect(isMasked()).toBe(false)
  expect(ask(true)).toBe(false)
})
