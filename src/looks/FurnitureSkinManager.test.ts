import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../tests/kit/wholeGame'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import type { UIFurnitureSkinView } from '../map/furniture/UIFurnitureSkinView'
import type { UIMapView } from '../map/view/UIMapView'
import { grantAndShowAwards } from '../rewards/awards'
import { TaskManager } from '../tasks/TaskManager'
import { MapManager } from '../world/MapManager'
import { FurnitureSkinManager } from './FurnitureSkinManager'

let game: Game
const furniture = () => FurnitureSkinManager.Instance
const groups = () => Object.keys(ConfigManager.Instance.getDataList('skinGroup')!).map(Number)
/** Which looks of a group stand on the map, as often as they do. */
const standing = (group: number) => {
  const props = MapManager.Instance.getPropList()
  return furniture()
    .getFntListByGroup(group)
    .flatMap(id => props.filter(prop => furniture().getMapIdByFntId(id).includes(prop)).map(() => id))
}

/** Builds everything that a player can until the first look of a group stands. */
function buildUp(group: number): void {
  const [first] = furniture().getFntListByGroup(group)
  const wanted = furniture().getMapIdByFntId(first!)
  UserManager.Instance.getData().level = 20
  AppUtils.mapTest = true
  const rows = ConfigManager.Instance.getDataList('task')!
  for (let n = 0; n < 300 && !standing(group).length; n++) {
    const open = TaskManager.Instance.getTaskListFilterAct().filter(id => rows[id])
    const next = open.find(id => rows[id]!.mapShowId.some(prop => wanted.includes(prop)))
    TaskManager.Instance.taskFinish(next ?? open[0]!)
  }
  AppUtils.mapTest = false
}

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMapView))
  UserManager.Instance.setGuidStepID(99)
})

test('only the chosen look of a piece of furniture is on the map, also after a restart', async () => {
  const [group] = groups()
  const [first, second, third] = furniture().getFntListByGroup(group!)
  buildUp(group!)
  expect([new Set(standing(group!)), furniture().getAllShowGroupArr()]).toEqual([new Set([first]), []])
  furniture().getFurnitureInpack(second!)
  furniture().getFurnitureInpack(third!)
  expect([furniture().getAllShowGroupArr(), furniture().getAllRedPointGroup()]).toEqual([[group], [group]])
  for (const look of [second!, third!, first!, second!]) {
    furniture().selectFurniture(look)
    expect(new Set(standing(group!))).toEqual(new Set([look]))
    game = await game.restart()
    await game.until(() => game.isOpen(WindowID.UIMapView))
    expect(standing(group!)).toEqual(
      furniture()
        .getMapIdByFntId(look)
        .map(() => look),
    )
    expect(furniture().getGroupState(group!)).toBe(look)
  }
})

test('older saves keep their chosen looks, though the groups have other numbers now', () => {
  const [group] = groups()
  const [, second] = furniture().getFntListByGroup(group!)
  furniture().init({ owner: [second!], state: { 710: second! }, skinHasSee: {} })
  expect([group, furniture().getGroupState(group!)]).toEqual([30, second])
})

test('a look for furniture that is not built yet stays hidden, and the player is told why', async () => {
  const tips: string[] = []
  vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(text => void tips.push(text))
  const group = groups().at(-1)!
  const [, second] = furniture().getFntListByGroup(group)
  furniture().addFurniture(second!)
  expect(tips).toEqual(['已解锁皮肤,建造初始家具后更换哦~'])
  expect([furniture().getFurnitureState(second!), furniture().checkFurniHasSee(second!)]).toEqual([
    true,
    false,
  ])
  expect([standing(group), furniture().getAllShowGroupArr()]).toEqual([[], []])
  buildUp(group)
  expect(furniture().getAllRedPointGroup()).toEqual([group])
})

test('a look can be tried on the map; only a chosen one stays', async () => {
  const [group] = groups()
  const [first, second] = furniture().getFntListByGroup(group!)
  buildUp(group!)
  furniture().getFurnitureInpack(second!)
  const open = async () => {
    UIManager.Instance.ShowWindow(WindowID.UIFurnitureSkinView)
    await game.until(() => game.isOpen(WindowID.UIFurnitureSkinView))
    await game.run(1)
    const window = UIManager.Instance.FindWindow<UIFurnitureSkinView>(WindowID.UIFurnitureSkinView)!
    window.onItemClick(group!)
    await game.run(0.5)
    window.cells[1]!.onClick()
    expect(new Set(standing(group!))).toEqual(new Set([second]))
    return window
  }
  const close = async (window: UIFurnitureSkinView) => {
    window.onCloseButtonClick()
    await game.run(2)
    expect(game.isOpen(WindowID.UIFurnitureSkinView)).toBe(false)
  }
  await close(await open())
  expect([new Set(standing(group!)), furniture().getGroupState(group!)]).toEqual([new Set([first]), first])
  const window = await open()
  window.chooseFurnitureClick()
  await close(window)
  expect([new Set(standing(group!)), furniture().getGroupState(group!)]).toEqual([new Set([second]), second])
})

test('bubbles over furniture grow when the map is zoomed out', async () => {
  const [group] = groups()
  buildUp(group!)
  furniture().getFurnitureInpack(furniture().getFntListByGroup(group!)[1]!)
  const { camera, mapNode } = UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
  UIManager.Instance.ShowWindow(WindowID.UIFurnitureSkinView)
  await game.until(() => game.isOpen(WindowID.UIFurnitureSkinView))
  for (const scale of [0.9, 0.5]) {
    camera.setMapScale(scale)
    expect(mapNode!.find(`furnitureStars/furnitureStar${group}`)!.scale).toBeCloseTo(2 - scale)
  }
})

test('the window for new furniture can be closed, even if its map has no area', async () => {
  const [group] = groups()
  buildUp(group!)
  const [, second, third] = furniture().getFntListByGroup(group!)
  furniture().getFurnitureInpack(second!)
  vi.spyOn(furniture(), 'getSkinWorldMapId').mockReturnValue(99)
  grantAndShowAwards({ data: [{ itemType: DropTpye.Skin, itemId: third!, Num: 1 }] })
  expect(await game.until(() => game.isOpen(WindowID.UIGetSkinView))).toBe(true)
  await game.run(2)
  const window = UIManager.Instance.FindWindow(WindowID.UIGetSkinView) as unknown as {
    OnReceiveBtnClicked(): void
  }
  window.OnReceiveBtnClicked()
  await game.run(1)
  expect(game.isOpen(WindowID.UIGetSkinView)).toBe(false)
})
