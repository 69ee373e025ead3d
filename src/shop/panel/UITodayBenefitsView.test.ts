import { beforeEach, expect, test } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ShopManager, ShopType } from '../ShopManager'
import { UIShopItem } from './UIShopItem'
import type { UISkinShopView } from './UISkinShopView'
import type { UITodayBenefitsView } from './UITodayBenefitsView'

const { DailyBuy, VitalityGift, DiamondGift, GoldGift, TreasureChest } = ShopType
/** The place of today's gifts, where badges count them. */
const today = 4

let game: Game

beforeEach(async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
})

async function open<Window extends UIBase>(
  id: WindowID.UITodayBenefitsView | WindowID.UISkinShopView,
  ...shelves: ShopType[]
): Promise<Window> {
  for (const shelf of shelves) {
    Object.assign(ShopManager.Instance.getShopInfo(shelf)!, { placeType: [today] })
  }
  UIManager.Instance.ShowWindow(id, today)
  await game.until(() => game.isOpen(id))
  await game.run(0.6)
  return UIManager.Instance.FindWindow<Window>(id)!
}

test.each([
  { shelves: [GoldGift], height: 406, top: 203 },
  { shelves: [GoldGift, DiamondGift], height: 812, top: 256 },
  { shelves: [DailyBuy, VitalityGift, GoldGift, DiamondGift], height: 1218, top: 459 },
])('it is as high as its shelves, up to three: $height', async ({ shelves, height, top }) => {
  const { list, title, btnClose } = await open<UITodayBenefitsView>(WindowID.UITodayBenefitsView, ...shelves)
  expect([list.count, list.node.height, list.node.y]).toEqual([shelves.length, height, top])
  expect([title.y, btnClose.x, btnClose.y]).toEqual([top + 40, 270, top + 40])
  expect(list.maxOffset.y > 0).toBe(shelves.length > 3)
  game.tap(btnClose)
  expect(game.isOpen(WindowID.UITodayBenefitsView)).toBe(false)
})

test('badges count what is left, but not what is sold out or never ends', async () => {
  UserManager.Instance.addDiamond(100)
  const { list } = await open<UITodayBenefitsView>(WindowID.UITodayBenefitsView, TreasureChest, GoldGift)
  const badges = () =>
    list.content
      .getComponentsInChildren(UIShopItem)
      .map(({ surplusCount }) => (surplusCount?.node.parent?.active ? surplusCount.text : ''))
  const gold = ['3', '', '']
  expect(badges()).toEqual([...gold, '2', '2', '1', '2', '2', '1'])
  const chest = list.content.getComponentsInChildren(UIShopItem)[3]!
  const seen = []
  for (let bought = 0; bought < 2; bought++) {
    game.tap(chest.btnBuy!.node)
    await game.run(0.5)
    seen.push(badges()[3])
  }
  expect(seen).toEqual(['1', ''])
})

test('the shop for looks scrolls to a shelf that is asked for, and its close button works', async () => {
  const window = await open<UISkinShopView>(
    WindowID.UISkinShopView,
    DailyBuy,
    VitalityGift,
    GoldGift,
    DiamondGift,
  )
  EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfoIndx, DiamondGift)
  await game.run(0.6)
  expect(window.list.offset.y).toBe(window.list.maxOffset.y)
  game.tap(window.btnClose)
  expect(game.isOpen(WindowID.UISkinShopView)).toBe(false)
})
