import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { ClimbTowerManager } from '../../activity/ClimbTowerManager'
import { MLAManager } from '../../activity/MLAManager'
import { UserManager } from '../../data/UserManager'
import { touches } from '../../engine/input/touches'
import { screen } from '../../engine/screen'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { mapEntries } from '../../framework/registers/entries'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MLAGear, MLAType } from '../../framework/tables/LevelUtils'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { HeadlessHost } from '../../host/headless'
import { beingPaidText, type Order, oneTimeOrder } from '../../rewards/purchase'
import type { UINewGetAwardView } from '../../rewards/UINewGetAwardView'
import { GiftBagManager, LevelGiftState } from '../GiftBagManager'
import { LoopShopManager } from '../LoopShopManager'
import { orderFor } from '../model/deals'
import { BuyState, ShopType } from '../model/types'
import { UIShopGroupItem } from '../panel/UIShopGroupItem'
import { PayManager } from '../payment/PayManager'
import { PayOrderState } from '../payment/PayOrder'
import { ShopManager } from '../ShopManager'
import { ShopGroupTemp } from './ShopGroupTemp'
import type { UIBalloonGiftView } from './UIBalloonGiftView'
import type { UILevelGiftBagView } from './UILevelGiftBagView'
import type { UIOpenScreenGiftView } from './UIOpenScreenGiftView'
import type { UIScreenGiftBagView } from './UIScreenGiftBagView'

let game: Game
const user = () => UserManager.Instance
const shop = () => ShopManager.Instance
const gifts = () => GiftBagManager.Instance
const ui = () => UIManager.Instance
/** A gift for the tenth level, and what it costs. */
const levelGift = 8

async function start(withMoney: boolean, host?: HeadlessHost): Promise<void> {
  game = await wholeGame(host)
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(user().getData(), { level: 12, lastGuidStepID: 99 })
  AppUtils.isVideoVersion = !withMoney
  shop().init(null)
}

async function opened<T extends UIBase>(id: WindowID): Promise<T> {
  await game.until(() => game.isOpen(id))
  await game.run(0.5)
  return ui().FindWindow<T>(id)!
}

beforeEach(() => {
  vi.restoreAllMocks()
})

test('a gift for videos keeps its count when reopened, and closes when its time is up', async () => {
  await start(false)
  gifts().getData().levelBag[levelGift] = game.host.now()
  gifts().showLevelGift(levelGift)
  let window = await opened<UILevelGiftBagView>(WindowID.UILevelGiftBagView)
  const words = () => window.card.btnBuy.words.text
  const seen = [words()]
  game.tap(window.card.btnBuy.node)
  await game.run(4)
  seen.push(words())
  window.onBtnClose()
  await game.run(0.5)
  gifts().showLevelGift(levelGift)
  window = await opened(WindowID.UILevelGiftBagView)
  game.tap(window.card.btnBuy.node)
  await game.run(4)
  seen.push(words())
  expect(seen).toEqual(['视频0/2', '视频1/2', '免费'])
  const before = user().getDiamond()
  game.tap(window.card.btnBuy.node)
  game.tap(window.card.btnBuy.node)
  expect([user().getDiamond() - before, gifts().getData().levelBag[levelGift]]).toEqual([
    6,
    LevelGiftState.HasGet,
  ])
  await game.run(0.5)

  const then = vi.fn()
  gifts().getData().levelBag[9] = game.host.now()
  gifts().showLevelGift(9, then)
  await opened(WindowID.UILevelGiftBagView)
  game.host.advance(24 * 3_600_000)
  await game.run(1)
  expect([game.isOpen(WindowID.UILevelGiftBagView), then.mock.calls.length]).toEqual([false, 0])
})

test('taps that go on while a gift window opens neither buy the gift nor close it', async () => {
  await start(false)
  const watch = vi.spyOn(gifts(), 'playVedioShow').mockReturnValue()
  gifts().isShowTypeGiftPanel('strengthBag', () => {})
  await game.until(() => game.isOpen(WindowID.UILevelGiftBagView))
  const window = ui().FindWindow<UILevelGiftBagView>(WindowID.UILevelGiftBagView)!
  for (let taps = 0; taps < 6; taps++) {
    game.tap(window.card.btnBuy.node)
    window.onBtnClose()
    await game.run(0.2)
  }
  expect([watch.mock.calls.length, game.isOpen(WindowID.UILevelGiftBagView)]).toEqual([0, true])
  await game.run(0.6)
  game.tap(window.card.btnBuy.node)
  expect(watch).toHaveBeenCalledOnce()
})

test('a second tap on the cross of a window buys nothing from the gift that opens in its place', async () => {
  await start(true)
  ui().ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: 12001 })
  await game.until(() => game.isOpen(WindowID.UIOpenScreenGiftView))
  await game.run(0.2)
  const { list } = ui().FindWindow<UIOpenScreenGiftView>(WindowID.UIOpenScreenGiftView)!
  const buy = () => {
    game.tap(list.content.getComponentInChildren(ShopGroupTemp)!.btnBuy.node)
    return shop().getCurShopItemBuyTime(12001, 0)
  }
  expect(buy()).toBe(0)
  await game.run(0.6)
  expect(buy()).toBe(1)
})

test('offers open above the energy window, and the gift for missing diamonds above them', async () => {
  await start(true)
  ui().ShowWindow(WindowID.UIStrengthInfoView, 'get')
  await opened(WindowID.UIOpenScreenGiftView)
  gifts().isShowTypeGiftPanel('diamondBag', () => {})
  await opened(WindowID.UILevelGiftBagView)
  const [energy, list, gift] = [
    WindowID.UIStrengthInfoView,
    WindowID.UIOpenScreenGiftView,
    WindowID.UILevelGiftBagView,
  ].map(id => ui().FindWindow(id)!.node.zIndex)
  expect([energy! < list!, list! < gift!]).toEqual([true, true])
})

test('the map shows what is on offer for as long as it is', async () => {
  await start(true)
  gifts().getData().levelBag[levelGift] = game.host.now()
  const gift = shop().getCurScreenShopType(1)
  const entries = () => mapEntries('left').filter(({ key }) => /balloon|gift/i.test(key))
  expect(entries().map(({ key }) => key)).toEqual([`gift${gift}`, `levelGift${levelGift}`])
  shop().setBalloonLastShowTime(11001)
  const [balloon, screenGift, level] = entries()
  expect([balloon!.key, level!.text]).toEqual(['balloon', '1天0时'])
  screenGift!.open()
  const window = await opened<UIOpenScreenGiftView>(WindowID.UIOpenScreenGiftView)
  expect(window.list.content.getComponentsInChildren(ShopGroupTemp)).toHaveLength(3)
  window.OnCloseBtnClicked()
  gifts().changetypeGiftBagData('levelBag', levelGift)
  expect(entries()).toHaveLength(2)
})

test('a group that can be bought only once ever disappears, and the others keep their places', async () => {
  await start(true)
  shop().setLifeTimes(12001, 1)
  const callFunc = vi.fn()
  ui().ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: 12001, callFunc })
  const window = await opened<UIOpenScreenGiftView>(WindowID.UIOpenScreenGiftView)
  const groups = window.list.content.getComponentsInChildren(ShopGroupTemp)
  expect(groups.map(({ title }) => title.text)).toEqual(['初次见面', '自家人价'])
  expect([groups[1]!.zhekouLabel.text, groups[1]!.discountPrice.text]).toEqual(['限时5折', '12元'])
  for (const [row, index, diamonds] of [
    [0, 0, 10],
    [1, 2, 66],
  ] as const) {
    const { btnBuy } = groups[row]!
    const before = user().getDiamond()
    game.tap(btnBuy.node)
    game.tap(btnBuy.node)
    expect([user().getDiamond() - before, shop().getCurShopItemBuyTime(12001, index)]).toEqual([diamonds, 1])
    expect(btnBuy.words.text).toBe('已售罄')
    const popup = () => ui().FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)
    await game.until(() => popup()?.getBtn.node.active ?? false)
    game.tap(popup()!.getBtn.node)
    await game.until(() => !popup())
    await game.run(1)
  }
  window.OnCloseBtnClicked()
  expect(callFunc).toHaveBeenCalledOnce()
})

test('the gift list sells the first group of each gift, and leaves out hidden gifts', async () => {
  await start(false)
  const rows = ConfigManager.Instance.getDataList('showLB')!
  for (const id of [101, 102, 103]) rows[id] = { ...rows[12002]!, id, isShow: id === 102 ? 1 : 0 }
  shop().init(null)
  ui().ShowWindow(WindowID.UIScreenGiftBagView)
  const window = await opened<UIScreenGiftBagView>(WindowID.UIScreenGiftBagView)
  const cells = window.list.getComponentsInChildren(UIShopGroupItem)
  const words = () => cells.map(({ btnBuy }) => btnBuy.words.text)
  expect(words()).toEqual(['免费', '免费'])
  game.tap(cells[1]!.btnBuy.node)
  await game.run(4)
  expect(words()).toEqual(['免费', '已领取'])
  expect(shop().getCurShopItemBuyTime(103, 0)).toBe(1)
})

test('the balloon stays where it is touched, opens at a tap, and comes no more that day once it was sent away', async () => {
  await start(true)
  // No other window opens by itself.
  user().getData().level = 9
  ui().ShowWindow(WindowID.UIBalloonGiftView)
  const window = await opened<UIBalloonGiftView>(WindowID.UIBalloonGiftView)
  await game.run(3)
  const { flyNodeRoot: balloon, touchNode } = window
  const place = touchNode.toWorld()
  touches.start(1, place.x, place.y)
  const held = touchNode.toWorld()
  expect(Math.hypot(held.x - place.x, held.y - place.y)).toBeLessThan(12)
  touches.move(1, place.x, place.y + 2000)
  expect(balloon.y).toBe(screen.height / 2 - 100)
  touches.end(1, place.x, place.y + 2000)
  await game.run(0.5)
  expect(game.isOpen(WindowID.UIOpenScreenGiftView)).toBe(false)
  game.tap(touchNode)
  const offer = await opened<UIOpenScreenGiftView>(WindowID.UIOpenScreenGiftView)
  expect(offer.singleGroup.title.text).toBe('风捎来的包裹')
  offer.OnCloseBtnClicked()
  expect(shop().checkBalloonTodayShow(11001)).toBe(true)
  window.closeBtnClick()
  expect(shop().checkBalloonTodayShow(11001)).toBe(false)
  const isOnMap = () => mapEntries('left').some(({ key }) => key === 'balloon')
  expect(isOnMap()).toBe(true)

  // The balloon leaves once its gift is bought.
  shop().getData().balloonGift.lastShowTime = {}
  ui().ShowWindow(WindowID.UIBalloonGiftView)
  await opened<UIBalloonGiftView>(WindowID.UIBalloonGiftView)
  shop().BuyShopItem(11001, 0)
  await game.run(1)
  expect([game.isOpen(WindowID.UIBalloonGiftView), shop().checkBalloonTodayShow(11001), isOnMap()]).toEqual([
    false,
    false,
    false,
  ])
})

test('the balloon waits in the town while the player is elsewhere, or decorates', async () => {
  await start(true)
  ui().ShowWindow(WindowID.UIBalloonGiftView)
  const { flyNodeRoot } = await opened<UIBalloonGiftView>(WindowID.UIBalloonGiftView)
  await game.run(9)
  const cross = async (from: WindowID, nextWindow: WindowID) => {
    ui().ShowWindow(WindowID.UICrossingView, { preWindows: [from], nextWindow })
    await game.until(() => game.isOpen(nextWindow) && !game.isOpen(WindowID.UICrossingView))
    return [game.isOpen(WindowID.UIBalloonGiftView), Math.round(flyNodeRoot.x)]
  }
  const { UIMapView, UIMergeView } = WindowID
  expect(await cross(UIMapView, UIMergeView)).toEqual([false, 156])
  expect(await cross(UIMergeView, UIMapView)).toEqual([true, 156])
  ui().ShowWindow(WindowID.UIFurnitureSkinView)
  await opened(WindowID.UIFurnitureSkinView)
  expect(game.isOpen(WindowID.UIBalloonGiftView)).toBe(false)
  ui().DestroyWindow(WindowID.UIFurnitureSkinView)
  await game.run(1)
  expect(game.isOpen(WindowID.UIBalloonGiftView)).toBe(true)

  // The balloon's button shows its gift now and then.
  ui().FindWindow<UIBalloonGiftView>(WindowID.UIBalloonGiftView)!.closeBtnClick()
  await game.run(2)
  const [icon] = ui()
    .FindWindow(WindowID.UIMapView)!
    .node.getComponentsInChildren(Sprite)
    .filter(({ node }) => node.parent!.name === 'balloon' && node.name !== 'disc')
    .slice(1)
  const pictures = new Set()
  for (let n = 0; n < 120; n++) {
    await game.run(0.05)
    pictures.add(icon!.spriteFrame)
  }
  expect(pictures.size).toBe(2)
})

test('the balloon greets whoever reaches its level, once the level window is closed', async () => {
  await start(true)
  const data = user().getData()
  const rise = async (to: number) => {
    data.level = to - 1
    user().addExperience(9999)
    user().upgrade()
    ui().ShowWindow(WindowID.UILevelInfoView)
    await opened(WindowID.UILevelInfoView)
    expect(ui().FindWindow(WindowID.UIBalloonGiftView)).toBeNull()
    ui().DestroyWindow(WindowID.UILevelInfoView)
    await game.run(1)
    // The level may have brought a gift, which comes first.
    ui().DestroyWindow(WindowID.UILevelGiftBagView)
    await game.run(1)
    return game.isOpen(WindowID.UIBalloonGiftView)
  }
  const level = shop().getBalloonLevel(11001)
  expect([await rise(level + 1), await rise(level)]).toEqual([false, true])
})

const openTower = () => ClimbTowerManager.Instance.running()[0]!.id
const openPass = () => MLAManager.Instance.getActivity(MLAType.Open)[0]!
test.each<[name: string, id: WindowID, data: () => unknown, order: () => Order]>([
  [
    'a gift for a level',
    WindowID.UILevelGiftBagView,
    () => ({ giftName: 'levelBag', giftId: levelGift }),
    () => gifts().orderFor('levelBag', levelGift),
  ],
  [
    'a gift of several groups',
    WindowID.UIOpenScreenGiftView,
    () => ({ shopType: 12001 }),
    () => orderFor('shopGroup', 12001, 0, 1),
  ],
  [
    'a pack of diamonds',
    WindowID.UINewShopPanelView,
    () => 3,
    () => orderFor('shopItem', ShopType.DiamondGift, 1, 1),
  ],
  [
    'a loop shop',
    WindowID.UILoopShopView,
    () => {
      Object.assign(LoopShopManager.Instance.rewardOf(1)!, { btnType: BuyState.RMB })
      return { alterId: 1 }
    },
    () => oneTimeOrder('loopShop', { alterId: '1', alterAwardid: 1 }),
  ],
  [
    'a tower',
    WindowID.UIClimbTowerView,
    () => ({ towerId: openTower() }),
    () => ({ sale: 'climbTower', about: { towerId: openTower(), btntype: 1 } }),
  ],
  [
    'a season pass',
    WindowID.UIMLAView,
    () => ({ MLAId: openPass() }),
    () => oneTimeOrder('MLAPay', { MLAId: openPass(), gearType: MLAGear.Gear30 }),
  ],
])('%s shows that its payment is pending, and its price again if no money came', async (...kind) => {
  const [, id, data, order] = kind
  await start(true, new HeadlessHost(undefined, Date.now()))
  AppUtils.isEnableRemoteSave = true
  gifts().getData().levelBag[levelGift] = game.host.now()
  ui().ShowWindow(id, data() as never)
  const { node } = await opened<UIBase>(id)
  const isTold = () => node.getComponentsInChildren(Label).some(({ text }) => text === beingPaidText)
  const { sale: type, about: extra } = order() as { sale: string; about: object }
  const told = [isTold()]
  const payment = { goodid: 11, orderid: 'order', type, extra, price: 6, ts: game.host.now() }
  for (const heard of [undefined, 'nothing'] as const) {
    PayManager.Instance.getData().order = { ...payment, state: PayOrderState.Unpaid, heard }
    EventMonitor.Instance.Dispach(GameEvent.PaymentsChanged)
    told.push(isTold())
  }
  expect(told).toEqual([false, true, false])
})
