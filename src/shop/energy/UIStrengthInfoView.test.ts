import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { DataRequestUtils } from '../../data/DataRequestUtils'
import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import { touches } from '../../engine/input/touches'
import { AppUtils } from '../../framework/AppUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MergeType } from '../../framework/tables/LevelUtils'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import type { Outcome } from '../../rewards/purchase'
import { buyEnergy, EnergyOffer } from './energyOffers'
import type { UIStrengthInfoView } from './UIStrengthInfoView'

let game: Game
let tips: string[]
const energy = () => StrengthManager.Instance.getStrength()

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  tips = []
  vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(text => void tips.push(text))
  UserManager.Instance.setActivityGuidStep(1, 3)
})

async function open(reason = 'get'): Promise<UIStrengthInfoView> {
  UIManager.Instance.ShowWindow(WindowID.UIStrengthInfoView, reason)
  await game.until(() => game.isOpen(WindowID.UIStrengthInfoView))
  await game.run(0.5)
  return UIManager.Instance.FindWindow<UIStrengthInfoView>(WindowID.UIStrengthInfoView)!
}

test('energy costs twice as much each time, up to five times a day', async () => {
  UserManager.Instance.addDiamond(970)
  const window = await open()
  const before = energy()
  const prices: string[] = []
  for (let i = 0; i < 6; i++) {
    prices.push(window.diamondBtn.text)
    game.tap(window.diamondBtn.node)
    await game.run(0.4)
  }
  expect(prices).toEqual(['x10', 'x20', 'x40', 'x80', 'x160', 'x320'])
  expect([UserManager.Instance.getDiamond(), energy() - before]).toEqual([690, 250])
  expect(window.leftNum1.text).toContain('>0<')
  expect(tips).toEqual(['今日钻石兑换体力次数达上限，明天再试吧!'])
  await game.run(1)
  game.host.advance(86_400_000)
  window.refreshData()
  expect(window.diamondBtn.text).toBe('x10')
})

test('energy is sold at most five times a day for diamonds and five times for videos', async () => {
  UserManager.Instance.addDiamond(5000)
  for (const offer of [EnergyOffer.Diamonds, EnergyOffer.Video]) {
    const outcomes: Outcome[] = []
    const before = energy()
    for (let n = 0; n < 6; n++) {
      buyEnergy(offer, outcome => outcomes.push(outcome))
      await game.run(4, 0.1)
    }
    const bought = energy()
    expect(outcomes).toEqual([...Array(5).fill('paid'), 'failed'])
    buyEnergy(offer)
    await game.run(4, 0.1)
    expect([bought > before, energy()]).toEqual([true, bought])
  }
})

test('too few diamonds buy nothing', async () => {
  UserManager.Instance.useDiamond(25)
  const window = await open()
  const before = energy()
  game.tap(window.diamondBtn.node)
  expect([UserManager.Instance.getDiamond(), energy(), window.diamondBtn.text]).toEqual([5, before, 'x10'])
})

test('a video that ends when the window has gone still pays; the last one takes the offer away', async () => {
  const before = energy()
  let window = await open('info')
  expect(window.title.text).toBe('体力说明')
  game.tap(window.videoBtn.node)
  window.onCloseBtnClick()
  const [dispatch, refresh] = [vi.spyOn(EventMonitor.Instance, 'Dispach'), vi.spyOn(window, 'refreshData')]
  await game.run(4)
  expect(energy()).toBe(before + 40)
  // Nothing flies from a picture that is no longer there, and no label of it is written.
  expect(dispatch.mock.calls.filter(([event]) => event === GameEvent.OnShowEffect)).toEqual([])
  expect(refresh).not.toHaveBeenCalled()
  window = await open()
  expect([window.title.text, window.leftNum2.text]).toEqual(['体力不足', '剩余<color=#FF501B>4</color>次'])
  for (let i = 0; i < 4; i++) {
    game.tap(window.videoBtn.node)
    await game.run(4)
  }
  expect([energy(), window.videoOffer.active]).toEqual([before + 200, false])
})

test('a tap meant for a producer buys no energy when the window opens over it, and quick taps buy it once', async () => {
  UIManager.Instance.ShowWindow(WindowID.UIStrengthInfoView, 'get')
  await game.until(() => game.isOpen(WindowID.UIStrengthInfoView))
  const owned = UserManager.Instance.getDiamond()
  const { diamondBtn } = UIManager.Instance.FindWindow<UIStrengthInfoView>(WindowID.UIStrengthInfoView)!
  for (const pause of [0.55, 0.5]) {
    game.tap(diamondBtn.node)
    expect(UserManager.Instance.getDiamond()).toBe(owned)
    await game.run(pause)
  }
  game.tap(diamondBtn.node)
  const left = UserManager.Instance.getDiamond()
  expect(left).toBeLessThan(owned)
  // The next energy costs twice as much.
  await game.run(0.35)
  game.tap(diamondBtn.node)
  expect(UserManager.Instance.getDiamond(), 'quick taps buy energy twice').toBe(left)
})

test('a tap just after a late answer of the server buys no second energy, but the next one does', async () => {
  UserManager.Instance.addDiamond(970)
  const { diamondBtn } = await open()
  AppUtils.isEnableRemoteSave = true
  SettingUtils.serverCurrency = 1
  vi.spyOn(DataRequestUtils.Instance, 'useDiamond').mockImplementation((cost, before, done) => {
    game.host.after(700, () => done(before - cost))
  })
  const left: number[] = []
  // The fourth tap comes while the server is asked, and the last one just after its answer.
  for (const pause of [0.75, 0.9, 0.5, 0.3, 1]) {
    game.tap(diamondBtn.node)
    await game.run(pause)
    left.push(UserManager.Instance.getDiamond())
  }
  expect(left).toEqual([990, 990, 990, 970, 970])
})

test('whoever has bought energy can watch a video or leave at once', async () => {
  const window = await open()
  const before = energy()
  game.tap(window.diamondBtn.node)
  await game.run(0.2)
  game.tap(window.videoBtn.node)
  await game.run(4)
  expect(energy()).toBe(before + 90)
  game.tap(window.diamondBtn.node)
  await game.run(0.2)
  touches.start(1, 20, 20)
  touches.end(1, 20, 20)
  expect(window.isOpen).toBe(false)
})

test('the energy hint appears only once ever, and only when no energy is left', async () => {
  const guide = vi.spyOn(GuideManager.Instance, 'show').mockReturnValue()
  const left = vi.spyOn(StrengthManager.Instance, 'getStrength').mockReturnValue(119)
  UserManager.Instance.getData().activityGuidStep = {}
  UserManager.Instance.setEnterMergeType(MergeType.Activity)
  await open()
  UserManager.Instance.setEnterMergeType(MergeType.Common)
  await open('info')
  expect(guide).not.toHaveBeenCalled()
  left.mockReturnValue(0)
  await open()
  await open()
  expect(guide.mock.calls).toEqual([[{ step: 39 }]])
})
