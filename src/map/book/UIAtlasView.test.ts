import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { SevenDayHappyManager, TaskEnum } from '../../activity/SevenDayHappyManager'
import { DataRequestUtils } from '../../data/DataRequestUtils'
import { UserManager } from '../../data/UserManager'
import { Prefab } from '../../engine/assets/types'
import { ScrollView } from '../../engine/widgets/ScrollView'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import type { DCList } from '../../framework/list/DCList'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MergeManager } from '../../merge/MergeManager'
import { AtlasDCItem } from './AtlasDCItem'
import { AtlasGroupItem } from './AtlasGroupItem'
import { AtlasItem } from './AtlasItem'
import { BookTitle } from './BookTitle'
import { BookState } from './claimFound'
import { readBook } from './pages'
import type { UIAtlasView } from './UIAtlasView'

let game: Game
/** The first items of the book. */
let ids: number[]
const marks = () => MergeManager.Instance.getData().mergeCartography

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().level = 10
  ids = readBook().pages[0]![0]!.listId
})

async function open(found: Record<number, BookState>): Promise<UIAtlasView> {
  MergeManager.Instance.getData().mergeCartography = found
  UIManager.Instance.ShowWindow(WindowID.UIAtlasView)
  await game.run(1)
  return UIManager.Instance.FindWindow<UIAtlasView>(WindowID.UIAtlasView)!
}

/** The cells of a chain. They are alive only while its title is in sight. */
function cells(list: DCList, group: number): AtlasDCItem[] {
  const before = list.numItems.slice(0, group).reduce((sum, size) => sum + size, 0)
  const all = Array.from({ length: list.numItems[group]! }, (_, index) => before + index)
  return all.map(index => list.getItemRootComponet(AtlasDCItem, index)!)
}

test('each found item pays one diamond, once, over any restart', async () => {
  const [first, second] = ids as [number, number]
  const view = await open({ [first]: BookState.Claimed, [second]: BookState.New })
  const row = cells(view.lists[0]!, 0)
  const state = ({ wenHaoImg, iconImg, btnGet }: AtlasDCItem) =>
    [wenHaoImg, iconImg.node, btnGet].map(part => part.active)
  expect(row.slice(0, 3).map(state)).toEqual([
    [false, true, false],
    [false, true, true],
    [true, false, false],
  ])
  expect(RedManager.Instance.updateRedTag('AtlasRed')).toBe(true)
  const counted = vi.spyOn(SevenDayHappyManager.Instance, 'taskRecord')
  const diamonds = UserManager.Instance.getDiamond()
  game.tap(row[1]!.btnGet)
  row[1]!.onBtnClickGet()
  expect(UserManager.Instance.getDiamond()).toBe(diamonds + 1)
  expect(counted.mock.calls).toEqual([[TaskEnum.AtlasGetDiamon, 1]])
  expect([state(row[1]!), marks()[second]]).toEqual([[false, true, false], BookState.Claimed])
  expect(RedManager.Instance.updateRedTag('AtlasRed')).toBe(false)

  game = await wholeGame(game.host)
  await game.until(() => game.isOpen(WindowID.UIMainView))
  expect([UserManager.Instance.getDiamond(), marks()[second]]).toEqual([diamonds + 1, BookState.Claimed])
})

test('a game server that gives no diamond leaves the item to be claimed', async () => {
  const view = await open({ [ids[0]!]: BookState.New })
  Object.assign(SettingUtils, { serverCurrency: 1 })
  AppUtils.isEnableRemoteSave = true
  const ask = vi.spyOn(DataRequestUtils.Instance, 'addDiamond')
  ask.mockImplementation((_count, _reason, _before, _later, done) => done(undefined as never))
  const [cell] = cells(view.lists[0]!, 0)
  cell!.onBtnClickGet()
  expect([marks()[ids[0]!], cell!.btnGet.active]).toEqual([BookState.New, true])
  AppUtils.isEnableRemoteSave = false
  Object.assign(SettingUtils, { serverCurrency: 0 })
})

test('the book holds all chains on two pages, and opens where the first reward waits', async () => {
  const config = ConfigManager.Instance
  const chains = (isOfActivity: boolean) => {
    const items = config.getDataByLimit('prop', row => !!row.imgPath && !!row.activity === isOfActivity)
    return new Set(items.map(({ itemGroup }) => itemGroup))
  }
  let view = await open({})
  expect(chains(true).size).toBeGreaterThan(20)
  expect(view.lists[0]!.numItems.length).toBe(chains(false).size)
  expect(view.lists.map(({ node }) => node.active)).toEqual([true, false])
  const arrows = cells(view.lists[0]!, 0).map(({ nextImg }) => nextImg.node.active)
  expect(arrows).toEqual(arrows.map((_, index) => index % 4 !== 3 && index < arrows.length - 1))
  view.onTab({ data: 1 } as never)
  expect(view.lists.map(({ node }) => node.active)).toEqual([false, true])
  expect(view.lists[1]!.numItems.length).toBe(chains(true).size)
  view.OnBtnClose()
  await game.run(1)

  view = await open({ 2101: BookState.New })
  const [list] = view.lists
  const { offset } = list!.getComponent(ScrollView)!
  const name = config.getDataByID('propGroup', 21)!.groupName
  const texts = list!.numItems.map((_, group) => list!.getTitleRootComponet(BookTitle, group)?.title.text)
  expect([offset.y > 0, texts.includes(name)]).toEqual([true, true])
})

test('a picture that comes late stays away from a place that shows another item by then', async () => {
  const [first, second] = ids as [number, number]
  const view = await open({ [first]: BookState.Claimed, [second]: BookState.Claimed })
  const waiting: Record<string, (picture: never) => void> = {}
  vi.spyOn(ConfigUtils, 'setImg').mockImplementation((id, show) => {
    waiting[id] = show as never
  })
  const [cell] = cells(view.lists[0]!, 0)
  const icon: Sprite = cell!.iconImg
  cell!.SetData(first, 0)
  cell!.SetData(second, 0)
  const [late, wanted] = [{ name: 'late' }, { name: 'wanted' }] as never[]
  icon.refresh = () => {}
  waiting[second]!(wanted!)
  waiting[first]!(late!)
  expect(icon.frame).toBe(wanted)
})

test('a chain row can be reused for another chain, and its items pay diamonds too', async () => {
  const [first, second, third] = ids as [number, number, number]
  await open({ [first]: BookState.Claimed, [second]: BookState.New })
  let row!: AtlasGroupItem
  LoaderManager.Instance.loadAsset('prefabs', 'prefabs/ui/AtlasGroupItem', Prefab, prefab => {
    const node = prefab!.create()
    UIManager.Instance.CanvasNode!.addChild(node, 9999)
    row = node.getComponent(AtlasGroupItem)!
  })
  await game.until(() => !!row)
  const items = () => {
    const shown = row.content.node.children.filter(({ active }) => active)
    return shown.map(node => node.getComponent(AtlasItem)!)
  }
  const states = () =>
    items().map(({ wenHaoImg, iconImg, btnGet }) =>
      [wenHaoImg, iconImg.node, btnGet].map(part => part.active),
    )
  row.SetData({ typeName: '花', listId: [first] })
  row.SetData({ typeName: '花园', listId: [first, second, third] })
  expect([row.title.text, ...states()]).toEqual([
    '花园',
    [false, true, false],
    [false, true, true],
    [true, false, false],
  ])
  const diamonds = UserManager.Instance.getDiamond()
  game.tap(items()[1]!.btnGet)
  expect([UserManager.Instance.getDiamond() - diamonds, marks()[second]]).toEqual([1, BookState.Claimed])
  expect(states()[1]).toEqual([false, true, false])
  row.SetData({ typeName: '花', listId: [third] })
  expect(states()).toEqual([[true, false, false]])
})
