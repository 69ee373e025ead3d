import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { IntegralManager } from '../../activity/IntegralManager'
import { UserManager } from '../../data/UserManager'
import { Prefab } from '../../engine/assets/types'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { AppUtils } from '../../framework/AppUtils'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { mapEntries } from '../../framework/registers/entries'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { HeadlessHost } from '../../host/headless'
import { RoleSkinManager } from '../../looks/RoleSkinManager'
import type { UINewGetAwardView } from '../../rewards/UINewGetAwardView'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { WeeklyCardManager } from '../WeeklyCardManager'
import { GrowthFundItem } from './GrowthFundItem'
import { PointGoods } from './PointGoods'
import { PointTier } from './PointTier'
import type { UIActiveShopView } from './UIActiveShopView'
import { UIChrismasActiveShopView } from './UIChrismasActiveShopView'
import type { UIGrowthFundView } from './UIGrowthfundView'
import type { UILoopShopView } from './UILoopShopView'
import type { UIWeeklyCardView } from './UIWeeklyCardView'

/** The fourth day of a weekly card. */
const thursday = Date.UTC(2026, 11, 24, 4)
let game: Game
let tips: string[]

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame(new HeadlessHost(undefined, thursday))
  await game.until(() => game.isOpen(WindowID.UIMainView))
  tips = []
  vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(text => void tips.push(text))
})

async function open<Window extends UIBase>(id: WindowID, data?: unknown): Promise<Window> {
  UIManager.Instance.ShowWindow(id, data as never)
  expect(await game.until(() => game.isOpen(id), 5)).toBe(true)
  await game.run(0.5)
  return UIManager.Instance.FindWindow<Window>(id)!
}

async function collect(): Promise<void> {
  const popup = () => UIManager.Instance.FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)
  await game.until(() => popup()?.getBtn.node.active ?? false)
  game.tap(popup()!.getBtn.node)
  await game.until(() => !popup())
  await game.run(1)
}

test('the map shows an entry for each offer open at this level, and marks what waits there', async () => {
  const entries = () =>
    mapEntries('left').map(({ key, isDue, isNew }) => key + (isDue ? '!' : isNew ? '?' : ''))
  expect(entries()).toEqual(['loopShop1!'])
  UserManager.Instance.getData().level = 9
  AppUtils.isVideoVersion = false
  AppUtils.isEnableRemoteSave = true
  // The fund is on sale, which is no reason for a red dot.
  expect(entries()).toEqual(['fund?', 'loopShop1!', 'weeklyCard!'])
  for (const id of [WindowID.UIGrowthfundView, WindowID.UIWeeklyCardView]) await open(id)
  mapEntries('left')[1]!.open()
  expect(await game.until(() => game.isOpen(WindowID.UILoopShopView), 5)).toBe(true)
  expect(entries()).toEqual(['fund', 'loopShop1', 'weeklyCard'])
  // Owners of the card see it until it ends, others only up to the last hour.
  game.host.advance(3.5 * 86_400_000)
  expect(entries()).toEqual(['fund', 'loopShop1', 'weeklyCard'])
  const cardId = WeeklyCardManager.Instance.getCurrentWeeklyId()
  game.host.advance(1000 * (WeeklyCardManager.Instance.secondsLeft(cardId) - 1800))
  expect(entries()).toEqual(['fund', 'loopShop1'])
  WeeklyCardManager.Instance.RMBCostCallBack(cardId)
  // All its days were paid at once.
  expect(entries()).toEqual(['fund', 'loopShop1', 'weeklyCard'])
})

test('a weekly card, once bought, pays for the days so far; later days are locked', async () => {
  const window = await open<UIWeeklyCardView>(WindowID.UIWeeklyCardView)
  expect([window.sale.active, window.payBtn.text, window.time.text]).toEqual([
    true,
    '12元购买',
    '12月21日-12月28日',
  ])
  game.tap(window.payBtn.node)
  await collect()
  const words = () => window.days.map(({ word }) => word.text)
  expect(words()).toEqual(['', '', '', '', '未解锁', '未解锁', '未解锁'])
  const before = UserManager.Instance.getDiamond()
  game.tap(window.days[1]!.claim.node)
  await collect()
  expect([words()[1], UserManager.Instance.getDiamond() - before]).toEqual(['已领取', 20])
  expect(window.days.filter(({ dot }) => dot.active).map(({ day }) => day)).toEqual([1, 3, 4])
})

test('the weekly card window shows the character that its table row names', async () => {
  const cards = WeeklyCardManager.Instance
  cards.cardOf(cards.getCurrentWeeklyId())!.spinePrefab = 'prefabs/npc/model_nanzhu'
  const { character } = await open<UIWeeklyCardView>(WindowID.UIWeeklyCardView)
  await game.run(1)
  const { animation, loop, isSeen } = character.getComponentInChildren(Skeleton)!
  expect([animation, loop, isSeen]).toEqual(['model_nanzhu1_idle', true, true])
})

test('the growth fund shows the levels reached; once bought, their rewards can be claimed', async () => {
  UserManager.Instance.getData().level = 9
  const window = await open<UIGrowthFundView>(WindowID.UIGrowthfundView)
  const rung = (index: number) => window.list.getItemRootComponet(GrowthFundItem, index)!
  expect([0, 1, 2].map(index => rung(index).word.text)).toEqual(['已解锁', '已解锁', '未解锁'])
  expect([window.payBtn.text, window.total.text]).toEqual(['30元', '共3,200钻石'])
  GrowthfundManager.Instance.payGrowthFund()
  await game.run(0.6)
  expect(window.payBtn.node.isLive).toBe(false)
  const before = UserManager.Instance.getDiamond()
  game.tap(rung(0).claim.node)
  await collect()
  expect([UserManager.Instance.getDiamond() - before, rung(1).claim.node.active]).toEqual([60, true])
})

test('a loop shop brings up its next crate when the player has seen the last reward', async () => {
  const [alterId] = LoopShopManager.Instance.getAllCanShowConfig()
  const window = await open<UILoopShopView>(WindowID.UILoopShopView, { alterId })
  const ids = () => window.cells.map(({ awardId }) => awardId)
  expect([ids(), window.cells.map(({ btn }) => btn.text)]).toEqual([
    [1, 2, 3],
    ['免费', '视频0/1', '免费'],
  ])
  game.tap(window.cells[1]!.btn.node)
  expect(tips).toEqual(['请依次领取奖励，无法提前解锁~'])
  const before = UserManager.Instance.getCoin()
  game.tap(window.cells[0]!.btn.node)
  game.tap(window.cells[0]!.btn.node)
  expect([UserManager.Instance.getCoin() - before, ids()]).toEqual([50, [1, 2, 3]])
  await collect()
  expect([ids(), window.cells.map(({ index }) => index)]).toEqual([
    [2, 3, 4],
    [0, 1, 2],
  ])
  LoopShopManager.Instance.getData()[alterId!]!.CurAwardId = -1
  window.Show({ alterId: alterId! })
  await game.run(1)
  expect([window.cells, window.coolDown.text]).toEqual([
    [],
    expect.stringMatching(/^下一轮刷新时间：\d+时\d+分\d+秒$/),
  ])
})

test('a point shop sells what its open tier holds, and never what the player has', async () => {
  const festival = 201
  const [energy, hat, card] = [201101, 201206, 201201]
  IntegralManager.Instance.addIntegral(festival, 100)
  RoleSkinManager.Instance.unlockSkinById('roleHat', 2)
  const window = await open<UIActiveShopView>(WindowID.UIActiveShopView, { activeId: festival })
  const goods = (id: number) =>
    window.list.content.getComponentsInChildren(PointGoods).find(one => one.goods.dropId === id)!
  game.tap(goods(energy).btn.node)
  const seen = () => [IntegralManager.Instance.getIntegral(festival), window.progressLabel.text]
  expect(seen()).toEqual([80, '2/31'])
  expect([goods(hat).sold.node.active, goods(hat).soldWord.text]).toEqual([true, '已获得'])
  await collect()
  game.tap(goods(card).btn.node)
  expect(seen()).toEqual([80, '2/31'])
})

test('the old Christmas shop has its own tier titles, and closes without a window id', async () => {
  const layout = await new Promise<Prefab | null>(done =>
    LoaderManager.Instance.loadAsset('prefabs', 'prefabs/ui/UIChrismasActiveShopView', Prefab, done),
  )
  const node = layout!.create()
  UIManager.Instance.CanvasNode!.addChild(node)
  const window = node.getComponent(UIChrismasActiveShopView)!
  window.Show({ activeId: 201 })
  const titles = window.list.content.getComponentsInChildren(PointTier).map(({ title }) => title.text)
  expect(titles.slice(0, 2)).toEqual(['圣诞兑换-1阶段', '圣诞兑换-2阶段'])
  window.onCloseBtnClick()
  await game.run(1)
  expect(node.isValid).toBe(false)
})
