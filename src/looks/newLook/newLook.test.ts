import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { grantAndShowAwards } from '../../rewards/awards'
import { FurnitureSkinManager } from '../FurnitureSkinManager'
import { RoleSkinManager } from '../RoleSkinManager'
import type { UIGetSkinView } from './UIGetSkinView'

let game: Game
const dialog = () => UIManager.Instance.FindWindow<UIGetSkinView>(WindowID.UIGetSkinView)
const hat = { itemType: DropTpye.Hat, itemId: 3, Num: 1 }

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMapView) && game.isOpen(WindowID.UITopView))
})

async function press(): Promise<void> {
  await game.until(() => !!dialog()?.rewardBtn.node.active, 5)
  await game.run(0.6)
  game.tap(dialog()!.rewardBtn.node)
  await game.run(1)
}

test('clothes received alone are put on at once; a second time only the reward popup opens', async () => {
  const wardrobe = RoleSkinManager.Instance
  const changed = vi.fn()
  EventMonitor.Instance.on(GameEvent.ChangeRoleSkin, changed, changed)
  const getBtnCb = vi.fn()
  grantAndShowAwards({ data: [hat], getBtnCb })
  expect([wardrobe.getRoleSkinData('roleHat').currentId, wardrobe.isHavePoint()]).toEqual([3, false])
  expect(changed).toHaveBeenCalled()
  await game.until(() => !!dialog(), 5)
  expect(getBtnCb).not.toHaveBeenCalled()
  await press()
  expect([dialog(), getBtnCb.mock.calls.length]).toEqual([null, 1])

  grantAndShowAwards({ data: [hat] })
  expect(await game.until(() => game.isOpen(WindowID.UINewGetAwardView), 5)).toBe(true)
  expect(dialog()).toBeNull()
})

test('clothes among other rewards wait in the wardrobe', () => {
  grantAndShowAwards({ data: [hat, { itemType: DropTpye.Coin, Num: 5 }] })
  const wardrobe = RoleSkinManager.Instance
  expect([wardrobe.getRoleSkinData('roleHat').currentId, wardrobe.isHavePoint()]).toEqual(['1', true])
})

test.each([
  ['on this map', undefined, 1],
  ['on a map that has no area', 99, 0],
])('the dialog for new furniture %s can be closed', async (_name, map, times) => {
  vi.spyOn(FurnitureSkinManager.Instance, 'getSkinWorldMapId').mockReturnValue(map)
  const { getDataByID } = ConfigManager.Instance
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockImplementation(((table: never, id: never) =>
    table === 'skin'
      ? { name: '贝壳床', quality: 2, icon: 'x' }
      : getDataByID.call(ConfigManager.Instance, table, id)) as never)
  const refreshed = vi.fn()
  EventMonitor.Instance.on(GameEvent.RefreshAborn, refreshed, refreshed)
  UIManager.Instance.ShowWindow(WindowID.UIGetSkinView, [{ itemType: DropTpye.Skin, itemId: 71, Num: 1 }])
  await press()
  expect(dialog()).toBeNull()
  expect(refreshed).toHaveBeenCalledTimes(times)
})
