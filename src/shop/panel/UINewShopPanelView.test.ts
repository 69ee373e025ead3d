import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { touches } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MergeManager } from '../../merge/MergeManager'
import { canRefresh, Refresh } from '../model/refreshes'
import { ShopManager, ShopType } from '../ShopManager'
import { choiceItem } from './UIChoiceItemView'
import type { UINewShopPanelView } from './UINewShopPanelView'
import { UIShopBagItem } from './UIShopBagItem'
import { UIShopGroupItem } from './UIShopGroupItem'
import { UIShopItem } from './UIShopItem'
import type { UISkinSelectView } from './UISkinSelectView'

let game: Game
const user = () => UserManager.Instance
const shop = () => ShopManager.Instance

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  user().addDiamond(970)
})

async function open(place: number): Promise<UINewShopPanelView> {
  shop().open(place)
  await game.until(() => game.isOpen(WindowID.UINewShopPanelView))
  await game.run(0.6)
  return UIManager.Instance.FindWindow<UINewShopPanelView>(WindowID.UINewShopPanelView)!
}

/** The shelf with this title, if it is near. */
function shelf(window: UINewShopPanelView, title: string): UIShopBagItem {
  const shelves = window.list.content.getComponentsInChildren(UIShopBagItem)
  return shelves.find(one => one.title.text === title && one.node.active)!
}
const cells = ({ content1 }: UIShopBagItem) => content1.getComponentsInChildren(UIShopItem)

test('the shop shows the shelves of its place, scrolled to the one that was asked for', async () => {
  RedManager.Instance.updateRedTag('ShopRed')
  const window = await open(2)
  expect(window.list.offset.y).toBeGreaterThan(1000)
  expect(shelf(window, '金币').node.toWorld().y).toBeGreaterThan(window.list.node.toWorld().y - 60)
  expect(RedManager.Instance.updateRedTag('ShopRed')).toBe(true)
  // The wallets stay in sight, and lead to the other shelf.
  await open(3)
  expect(shelf(window, '钻石')).toBeDefined()
  await open(101)
  expect(window.list.content.getComponentsInChildren(UIShopBagItem).map(one => one.title.text)).toContain(
    '小摊帮手',
  )
  expect(RedManager.Instance.updateRedTag('ShopRed')).toBe(false)
  window.onCloseClick()
  const bar = UIManager.Instance.FindWindow(WindowID.UITopView)!
  await game.run(0.5)
  expect(bar.node.zIndex).toBe(bar.UIType)
})

test('goods show as sold out after the second of two purchases, and more taps change nothing', async () => {
  const window = await open(3)
  const chest = cells(shelf(window, '超值宝箱'))[0]!
  const words = () => chest.btnBuy!.words.text
  const seen = [words()]
  for (let tap = 0; tap < 3; tap++) {
    game.tap(chest.btnBuy!.node)
    await game.run(0.5)
    seen.push(words())
  }
  expect(seen).toEqual(['10', '10', '已售罄', '已售罄'])
  expect([user().getDiamond(), MergeManager.Instance.getMergeCache().length]).toEqual([980, 2])
  game.host.advance(86_400_000)
  await game.run(1.2)
  expect(words()).toBe('10')
})

test('quick taps buy energy once, not again at twice the price', async () => {
  const window = await open(3)
  const { list } = window
  for (let y = 0; !shelf(window, '体力补给'); y += 300) list.scrollTo({ y })
  const energy = shelf(window, '体力补给')
  list.scrollTo({ y: list.offset.y + list.node.toWorld().y - energy.node.toWorld().y })
  await game.run(0.5)
  const before = user().getDiamond()
  const spentAfter = async (seconds: number) => {
    await game.run(seconds)
    game.tap(cells(energy)[0]!.btnBuy!.node)
    return before - user().getDiamond()
  }
  expect([await spentAfter(0), await spentAfter(0.35), await spentAfter(0.5)]).toEqual([10, 10, 30])
  // Another 0.45 s later, on a slow phone.
  await game.run(0.25, 0.25)
  const { x, y } = cells(energy)[0]!.btnBuy!.node.toWorld()
  touches.start(1, x, y, 0.2)
  touches.end(1, x, y)
  expect(before - user().getDiamond()).toBe(70)
  for (let tap = 0; tap < 15; tap++) expect(await spentAfter(0.2)).toBe(70)
  // Another finger lies beside the button while it buys.
  await game.run(0.5)
  touches.start(1, x, y)
  touches.start(2, 375, 40)
  touches.end(1, x, y)
  touches.cancel(2)
  expect([before - user().getDiamond(), await spentAfter(0.25)]).toEqual([150, 150])
  // A long press buys when it ends.
  await game.run(0.5)
  touches.start(1, x, y)
  await game.run(0.5)
  touches.end(1, x, y)
  expect([before - user().getDiamond(), await spentAfter(0.1)]).toEqual([310, 310])
})

test('quick taps on different goods buy each of them once', async () => {
  const window = await open(3)
  const chests = cells(shelf(window, '超值宝箱')).slice(0, 3)
  await game.run(1)
  const balances = [user().getDiamond()]
  for (const chest of [...chests, ...chests]) {
    game.tap(chest.btnBuy!.node)
    await game.run(0.33)
    balances.push(user().getDiamond())
  }
  expect(new Set(balances).size).toBe(4)
  expect(balances[3]).toBe(balances[6])
})

test('goods that sold out while scrolled out of sight show it when scrolled back', async () => {
  const window = await open(3)
  const chest = () => cells(shelf(window, '超值宝箱'))[0]!
  const { btnBuy } = chest()
  window.list.scrollTo({ y: 0 })
  window.list.scrollTo({ y: window.list.content.height })
  await game.run(0.1)
  expect(btnBuy!.node.isLive).toBe(false)
  for (let bought = 0; bought < 2; bought++) shop().BuyShopItem(ShopType.TreasureChest, 0)
  for (let y = 0; !btnBuy!.node.isLive; y += 300) window.list.scrollTo({ y })
  expect(btnBuy!.words.text).toBe('已售罄')
})

test('a tap beside the shop closes it', async () => {
  const window = await open(1)
  const paper = window.front.child('paper')!.worldRect
  touches.start(1, paper.x + 300, paper.y + 300)
  touches.end(1, paper.x + 300, paper.y + 300)
  expect(game.isOpen(WindowID.UINewShopPanelView)).toBe(true)
  touches.start(1, paper.x + 300, paper.y - 15)
  touches.end(1, paper.x + 300, paper.y - 15)
  expect(game.isOpen(WindowID.UINewShopPanelView)).toBe(false)
})

test('a gift with a choice can be bought only after an item is picked', async () => {
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips').mockReturnValue()
  shop().getData().shopVedioTime[ShopType.SelectGift] = [0, 3]
  const window = await open(1)
  const group = shelf(window, '精选礼包')
  group.update(6)
  await game.run(0.5)
  const page = group.pages.content.getComponentsInChildren(UIShopGroupItem)[1]!
  game.tap(page.btnBuy.node)
  expect(tips).toHaveBeenCalledWith('请点击加号，自选稀有道具~')
  const goods = page.contentNode.getComponentsInChildren(UIShopItem)[1]!
  game.tap(goods.itemSprite.node)
  await game.until(() => game.isOpen(WindowID.UIChoiceItemView))
  await game.run(0.5)
  const view = UIManager.Instance.FindWindow(WindowID.UIChoiceItemView)!
  const choices = view.node.getComponentsInChildren(choiceItem)
  expect(choices).toHaveLength(3)
  game.tap(choices[1]!.node.children[0] as Node)
  expect([game.isOpen(WindowID.UIChoiceItemView), goods.qiehuanBtn!.active]).toEqual([false, true])
  const name = choices[1]!.propName.text
  expect(goods.title!.text).toBe(name)
  const buy = () => {
    game.tap(page.btnBuy.node)
    return MergeManager.Instance.getMergeCache()
  }
  expect(buy(), 'a quick tap was meant for the dialog that lay here').not.toContain(21001)
  await game.run(0.6)
  expect(buy()).toContain(21001)
})

test('limited-time goods can be redrawn for diamonds three times a day, and no more', async () => {
  const window = await open(1)
  window.list.scrollTo({ y: 1000 })
  await game.run(0.1)
  const limited = shelf(window, '限时好物')
  const drawn = () => JSON.stringify(shop().getData().randomGift[3])
  const seen = new Set([drawn()])
  for (let count = 0; count < 4; count++) {
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, ShopType.LimitTimeGift)
    if (!limited.diamondBtn.active) break
    limited.OnBtnRefDiamond()
    await game.until(() => game.isOpen(WindowID.UIComTipsView2))
    await game.run(0.5)
    const tip = UIManager.Instance.FindWindow<never>(WindowID.UIComTipsView2) as unknown as {
      okCb(): void
    }
    tip.okCb()
    UIManager.Instance.DestroyWindow(WindowID.UIComTipsView2)
    await game.run(0.4)
    seen.add(drawn())
  }
  expect([seen.size, user().getDiamond()]).toEqual([4, 940])
  expect([Refresh.Video, Refresh.Diamonds].map(way => canRefresh(ShopType.LimitTimeGift, way))).toEqual([
    true,
    false,
  ])
})

test('tickets are spent only when there is a look for them', async () => {
  user().addSkinTicket(150)
  const ask = async () => {
    UIManager.Instance.ShowWindow(WindowID.UISkinSelectView, { type: 0, prices: 140, index: 4 })
    const dialog = () => UIManager.Instance.FindWindow<UISkinSelectView>(WindowID.UISkinSelectView)
    await game.until(() => !!dialog()?.takesTaps)
    const buttons = dialog()!.node.getComponentsInChildren(TextButton)
    game.tap(buttons.find(({ text }) => text === '购买')!.node)
  }
  const open = vi.spyOn(shop(), 'selectSkinSuc').mockReturnValue(false)
  await ask()
  expect([user().getSkinTicket(), game.isOpen(WindowID.UISkinSelectView)]).toEqual([150, true])
  open.mockReturnValue(true)
  await ask()
  expect([user().getSkinTicket(), game.isOpen(WindowID.UISkinSelectView)]).toEqual([10, false])
})
