import { expect, test, vi } from 'vitest'
import { wholeGame } from '../../../tests/kit/wholeGame'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { UIOpenSysView } from './UIOpenSysView'

test('each new part of the game is announced with a picture, and closing the notice calls back', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const seen: unknown[] = []
  const closeCb = vi.fn()
  for (const type of ['shop', 'depot', 'palyerClub', 'atlas', 'unknown']) {
    UIManager.Instance.ShowWindow(WindowID.UIOpenSysView, { type, closeCb })
    await game.until(() => game.isOpen(WindowID.UIOpenSysView))
    const window = UIManager.Instance.FindWindow<UIOpenSysView>(WindowID.UIOpenSysView)!
    seen.push(window.img.frame)
    window.onCloseBtnClick()
    await game.run(0.5)
  }
  const [shop, depot, club, book] = ['shop', 'depot', 'club', 'book'].map(name => `prefabs:notice/${name}`)
  expect(seen).toEqual([shop, depot, club, book, shop])
  expect(closeCb).toHaveBeenCalledTimes(5)
})
