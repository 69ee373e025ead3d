import { Texture } from 'pixi.js'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { SpriteFrame } from '../../engine/assets/types'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import type { DCList } from '../../framework/list/DCList'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { readTable } from '../../framework/tables/fields'
import { MergeType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import type { UINewGuideView } from '../../guide/UINewGuideView'
import { MergeManager } from '../MergeManager'
import type { UINewMergePathView } from './UINewMergePathView'

let game: Game

beforeEach(async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  MergeManager.Instance.getData().mergeCartography = { 1101: 1, 1102: 2, 1001: 1, 1004: 1, 1901: 1 }
})

afterEach(() => vi.restoreAllMocks())

async function open(propId?: number): Promise<UINewMergePathView> {
  UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, propId ? { propId } : undefined)
  await game.run(1)
  return UIManager.Instance.FindWindow<UINewMergePathView>(WindowID.UINewMergePathView)!
}

/** The rows in which a part is to be seen. */
function shown(list: DCList, part: string): number[] {
  const count = list.numItems[0]!
  return [...Array(count).keys()].filter(index => list.getItemChild(part, index)!.active)
}
const hasPicture = (list: DCList, index: number) =>
  list.getItemChild('icon', index)!.getComponent(Sprite)!.frame !== null

/** Changes a row of a table until the next start. */
function change(table: 'prop' | 'propGroup', id: number, fields: object): void {
  Object.assign(ConfigManager.Instance.getDataByID(table, id)!, fields)
}

test('known levels and the one that was asked for are shown, the others are locked', async () => {
  const window = await open(1104)
  const { pathScrollList: list } = window
  expect([window.title.text, window.pathList.length]).toEqual(['打扫', 10])
  expect(shown(list, 'frame')).toEqual([3])
  expect(shown(list, 'lock')).toEqual([2, 4, 5, 6, 7, 8, 9])
  expect([0, 1, 2, 3].map(index => hasPicture(list, index))).toEqual([true, true, false, true])
  expect(shown(list, 'hasNext')).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8])
  game.tap(list.getItemChild('bg', 2)!)
  expect(window.dropFloating.active).toBe(false)
})

test('tapping a level of a chain shows its details beside the row until the next tap', async () => {
  const window = await open(1907)
  const { pathScrollList: list, dropFloating: panel } = window
  const text = (name: string) => panel.child(name)!.getComponent(Label)!.text
  game.tap(list.getItemChild('bg', 6)!)
  await game.run(0.2)
  expect([panel.active, text('title'), panel.child('bg')!.height]).toEqual([true, '果树   7级', 347])
  expect(window.dfGainContent.children).toHaveLength(1)
  expect(panel.toWorld().y).toBeCloseTo(list.getItemChild('bg', 6)!.toWorld().y - 50)

  game.tap(list.getItemChild('bg', 0)!)
  expect([panel.active, window.dfGainContent.children.length]).toEqual([false, 0])
  game.tap(list.getItemChild('bg', 0)!)
  await game.run(0.2)
  expect([panel.child('bg')!.height, window.dfGainContainer.active]).toEqual([177, false])
})

test('a level of a producer tells what it drops; a drop and a source open their own chain', async () => {
  const window = await open(1005)
  const { pathScrollList: list, dropScrollList: drops } = window
  expect(window.dropList).toContain(1501)
  expect([shown(list, 'hasDrop'), window.gainSection.active]).toEqual([[3, 4], false])
  game.tap(list.getItemChild('bg', 3)!)
  expect(shown(list, 'frame')).toEqual([3])
  expect(window.dropList).not.toContain(1501)
  expect([drops.numItems, hasPicture(drops, 0)]).toEqual([[window.dropList.length], true])
  game.tap(list.getItemChild('bg', 0)!)
  const { name, des } = ConfigManager.Instance.getDataByID('prop', 1001)!
  expect([window.dropList, window.dropHeading.text, window.des.text]).toEqual([[], name, des])

  game.tap(list.getItemChild('bg', 3)!)
  const wanted = window.dropList.indexOf(1101)
  game.tap(drops.getItemChild('bg', wanted)!)
  await game.run(1)
  const next = UIManager.Instance.FindWindow<UINewMergePathView>(WindowID.UINewMergePathView)!
  expect([next === window, next.propId, next.gainList]).toEqual([false, 1101, [1004]])
  game.tap(next.gainScrollList.getItemChild('bg', 0)!)
  await game.run(1)
  expect(UIManager.Instance.FindWindow<UINewMergePathView>(WindowID.UINewMergePathView)!.propId).toBe(1004)
})

test('a festival item lists its producer, and that producer has no source', async () => {
  expect([(await open(32205)).gainList, (await open(32103)).gainList]).toEqual([[32103], []])
})

test('a source that is no item has a picture of its own and does nothing', async () => {
  change('propGroup', 11, { gainList: [1004, 3] })
  const { gainScrollList: list, gainIcon } = await open(1101)
  expect(shown(list, 'btn_i')).toEqual([0])
  expect(list.getItemChild('icon', 1)!.getComponent(Sprite)!.frame).toBe(gainIcon[2])
  game.tap(list.getItemChild('bg', 1)!)
  await game.run(1)
  expect(game.isOpen(WindowID.UINewMergePathView)).toBe(true)
})

test('producers of some chains do not show what they drop', async () => {
  for (const id of [1004, 1005]) change('prop', id, { itemGroup: 43 })
  const { pathScrollList: list } = await open(1004)
  expect(shown(list, 'hasDrop')).toEqual([])
})

test('the two items that combine into an item are shown below it; the first pair counts', async () => {
  const config = ConfigManager.Instance
  const tables = {
    drop: readTable('drop', { 1: { type: 5, propId: 2303 }, 17152: { type: 5, propId: 1105 } }),
    propCombo: {
      1: { prop1: 1101, prop2: 1102 },
      2: { prop1: 1104, prop2: 2203, mergeDropId: 1 },
      3: { prop1: 1101, prop2: 2203, mergeDropId: 1 },
    },
  } as Record<string, object>
  const real = config.getDataList.bind(config)
  vi.spyOn(config, 'getDataList').mockImplementation(name => (tables[name] ?? real(name)) as never)
  vi.spyOn(ConfigUtils, 'setImg').mockImplementation((id, show) =>
    show(new SpriteFrame(String(id), Texture.EMPTY, 1, 1)),
  )
  const recipe = async (id: number) => {
    const { extraScrollView: row } = await open(id)
    return (
      row.active &&
      row.children.flatMap(part => part.child('icon')?.getComponent(Sprite)?.spriteFrame?.name ?? [])
    )
  }
  expect(await recipe(2303)).toEqual(['1104', '2203', '2303'])
  expect(await recipe(2304)).toBe(false)
  expect(await recipe(42801)).toEqual(['42801', '42704', '1105'])
})

test('the chain window closes at once without an item, and stays empty for an unknown one', async () => {
  expect(await open()).toBeNull()
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const window = await open(99_999)
  expect(error.mock.calls.flat().join()).toContain('该item表中的99999不存在')
  expect([window.pathList, window.dropContainer.active]).toEqual([[], false])
  game.tap(window.closeBtn.node)
  await game.run(1)
  expect(game.isOpen(WindowID.UINewMergePathView)).toBe(false)
})

test('the guide explains the chain of one flower, once and only on the main board', async () => {
  const guide = vi.spyOn(GuideManager.Instance, 'show').mockReturnValue()
  const user = UserManager.Instance
  for (const [id, type, mark] of [
    [1402, MergeType.Common, 0],
    [1402, MergeType.Common, 2],
    [1402, MergeType.Activity, 0],
    [1403, MergeType.Common, 0],
  ] as const) {
    user.setEnterMergeType(type)
    user.setActivityGuidStep(1, 1, mark)
    await open(id)
  }
  expect(guide.mock.calls).toEqual([[{ step: 37 }]])
})

test('the guide for the flower highlights its source', async () => {
  UserManager.Instance.setEnterMergeType(MergeType.Common)
  const { gainScrollList } = await open(1402)
  await game.run(1)
  const { mask } = UIManager.Instance.FindWindow<UINewGuideView>(WindowID.UINewGuideView)!
  const source = gainScrollList.getItemChild('bg', 0)!.worldRect
  const hole = mask.hole!
  const { x, y } = mask.node.toWorld(hole.x, hole.y)
  expect([x < source.x, y < source.y]).toEqual([true, true])
  expect(y + hole.height).toBeGreaterThan(source.y + source.height)
})
