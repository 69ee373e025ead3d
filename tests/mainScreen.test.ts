// Imported first, as in the page: the order in which the game's modules load matters.
import '../src/game'

import { beforeEach, expect, test, vi } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { trackLoading } from '../src/engine/assets/loading'
import { engine } from '../src/engine/Engine'
import { touches } from '../src/engine/input/touches'
import { screen } from '../src/engine/screen'
import { isTweening } from '../src/engine/Tween'
import { AppUtils } from '../src/framework/AppUtils'
import { AudioManager } from '../src/framework/assets/AudioManager'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { HeadlessHost } from '../src/host/headless'
import { MapDialogAlter } from '../src/map/MapDialogAlter'
import type { UITopView } from '../src/shell/UITopView'
import { ShopManager } from '../src/shop/ShopManager'
import { GiftManager } from '../src/social/GiftManager'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
let bar: UITopView
const user = () => UserManager.Instance
const strength = () => StrengthManager.Instance
/** After this many seconds the ring around the level has stopped growing. */
const grown = 0.5
const dispatch = (event: GameEvent, payload?: object) =>
  EventMonitor.Instance.Dispach(event, payload as never)

beforeEach(async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UITopView))
  bar = UIManager.Instance.FindWindow<UITopView>(WindowID.UITopView)!
})

test('counters change at once or when flying icons arrive, and always show the newest amount', async () => {
  const sounds = vi.spyOn(AudioManager.Instance, 'playSoundEffectByName')
  expect([bar.coinNum.text, bar.diamondNum.text, bar.levelLabel.text]).toEqual(['188', '30', '1级'])
  user().addCoin(12)
  expect([bar.coinNum.text, sounds.mock.calls.length]).toEqual(['200', 0])

  user().addCoin(50, true)
  expect(sounds).toHaveBeenCalledWith('other/get_coin')
  await game.run(0.4)
  expect(bar.coinNum.text).toBe('200')
  await game.run(0.2)
  expect(bar.coinNum.text).toBe('250')

  user().addCoin(50, true)
  await game.run(0.2)
  user().useCoin(100)
  expect(bar.coinNum.text).toBe('200')
  await game.run(1)
  expect(bar.coinNum.text).toBe('200')
})

test('coins that are still flying do not change a top bar that was closed', async () => {
  user().addCoin(50, true)
  UIManager.Instance.DestroyWindow(WindowID.UITopView)
  user().addCoin(50, true)
  await game.run(1)
  expect(bar.coinNum.text).toBe('188')
})

test('a countdown to the next energy point runs while energy is below the cap', async () => {
  expect([bar.strengthNum.text, bar.strengthCd.node.active]).toEqual(['100', false])
  strength().useStrength(1)
  expect([bar.strengthNum.text, bar.strengthCd.node.active]).toEqual(['99', true])
  await game.run(3)
  expect(bar.strengthCd.text).toMatch(/^01:5[678]$/)
  await game.run(120)
  expect([bar.strengthNum.text, bar.strengthCd.node.active]).toEqual(['100', false])
})

test('the level badge pulses and shines while the level is full', async () => {
  user().addExperience(5)
  await game.run(grown)
  expect(bar.levelRate.fillRange).toBe(0.25)
  user().addExperience(100)
  await game.run(grown)
  const looks = () => [bar.levelRate.fillRange, isTweening(bar.levelContainer), bar.spineNode.active]
  expect(looks()).toEqual([1, true, true])
  dispatch(GameEvent.OnUpdateExp, { exp: 1, totalExp: 10, level: 2 })
  await game.run(grown)
  expect(looks()).toEqual([0.1, false, false])
  // There is no level after the highest one.
  dispatch(GameEvent.OnUpdateExp, { exp: 0, totalExp: 0, level: 99 })
  await game.run(grown)
  expect(bar.levelRate.fillRange).toBe(1)
})

test('from level 2 on, a finger points at a full level unless the level dialog is open', async () => {
  const finger = bar.root.child('levelFinger')!
  const isPointing = async (level: number, exp = 9) => {
    dispatch(GameEvent.OnUpdateExp, { exp, totalExp: 9, level })
    await game.run(grown)
    return finger.children.length > 0
  }
  expect([await isPointing(1), await isPointing(2, 8)]).toEqual([false, false])
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => game.isOpen(WindowID.UILevelInfoView))
  expect(await isPointing(2)).toBe(false)
  UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView)
  await isPointing(2)
  expect(finger.children.map(({ active }) => active)).toEqual([true])
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.run(0.1)
  expect(finger.children.map(({ active }) => active)).toEqual([false])
})

test('the buttons of the top bar open their windows, the one for coins only after the guide', () => {
  const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation(() => {})
  const tap = (name: string) => game.tap(bar.root.child(name)!)
  for (const name of ['header', 'level', 'strength', 'coin', 'diamond']) tap(name)
  user().setGuidStepID(35)
  tap('coin')
  expect(show.mock.calls.map(([id, data]) => [WindowID[id], data])).toEqual([
    ['UIPlayerHeaderView', 3],
    ['UILevelInfoView', undefined],
    ['UIStrengthInfoView', 'info'],
    ['UINewShopPanelView', 3],
    ['UINewShopPanelView', 2],
  ])
})

test('the top bar stays at the upper edge of every screen, and hides during conversations', async () => {
  const gap = () => {
    const { y, height } = bar.root.worldRect
    return screen.height - y - height
  }
  const first = gap()
  expect(first).toBeGreaterThan(0)
  screen.fit(750, 1500)
  await game.run(0.1)
  // The screen is 124 units shorter, and the gap shrinks by a tenth of that.
  const here = first - 12.4
  expect(gap()).toBeCloseTo(here)

  const alter = bar.root.getComponent(MapDialogAlter)!
  // The hand below the level goes, too.
  const hidden = -bar.root.height - 90
  dispatch(GameEvent.ChangeGameMaskState, { isShow: false, pos: 'firstDialog' })
  await game.run(0.3)
  // The next conversation begins before the bar is back.
  dispatch(GameEvent.DialogEnd)
  await game.run(0.1)
  dispatch(GameEvent.ChangeGameMaskState, { isShow: false, pos: 'firstDialog' })
  await game.run(0.6)
  expect([bar.root.active, gap()]).toEqual([false, hidden])
  // While the map moves back, the bar stays away: it could not be touched yet.
  dispatch(GameEvent.DialogEnd)
  dispatch(GameEvent.ChangeGameMaskState, { isShow: true, pos: 'way back' })
  await game.run(0.6)
  expect(gap()).toBe(hidden)
  dispatch(GameEvent.ChangeGameMaskState, { isShow: false, pos: 'way back' })
  await game.run(0.6)
  expect([bar.root.active, alter.originPos!.y]).toEqual([true, bar.root.y])
  expect(gap()).toBeCloseTo(here)

  // During a long conversation, the bar's pictures have been dropped from the graphics card.
  dispatch(GameEvent.ChangeGameMaskState, { isShow: false, pos: 'firstDialog' })
  await game.run(0.6)
  const bring = trackLoading(alter)
  dispatch(GameEvent.DialogEnd)
  await game.run(0.6)
  expect(gap()).toBe(hidden)
  bring()
  await game.run(0.6)
  expect(gap()).toBeCloseTo(here)
  screen.fit(750, 1624)
})

test('after a freeze, clocks catch up one second per frame, and no window gets a long time step', () => {
  const strokes: string[] = []
  const steps: number[] = []
  EventMonitor.Instance.on(GameEvent.OnMainUpdate, () => strokes.push('second'), strokes)
  const check = vi.spyOn(strength(), 'checkStrength')
  vi.spyOn(bar, 'OnUpdate').mockImplementation(dt => void steps.push(dt))
  const counts = []
  for (const frame of [10.5, ...Array<number>(12).fill(0.016)]) {
    engine.step(frame)
    counts.push(strokes.length)
  }
  expect(counts).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10, 10])
  expect(check).toHaveBeenCalledTimes(10)
  expect(steps).toHaveLength(12)
  expect(Math.max(...steps)).toBeLessThan(0.1)
})

test.each(['the game was left', 'the device slept without telling the game'])(
  'energy for the time away is added once: %s',
  way => {
    strength().useStrength(50)
    engine.step(0.016)
    const isTold = way === 'the game was left'
    if (isTold) dispatch(GameEvent.AppEnterBackground)
    game.host.advance(20 * 60_000)
    if (isTold) dispatch(GameEvent.AppEnterForeground)
    engine.step(20 * 60)
    for (let frame = 0; frame < 1500; frame++) engine.step(0.001)
    expect(strength().getStrength()).toBe(60)
  },
)

test('the offers of the day come one after another, never over a merge board', async () => {
  const opened: string[] = []
  const close: (() => void)[] = []
  vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation((id, data) => {
    const { callFunc } = (data ?? {}) as { callFunc?: () => void }
    if (!callFunc) return
    opened.push(WindowID[id]!)
    close.push(callFunc)
  })
  const main = UIManager.Instance.FindWindow(WindowID.UIMainView) as unknown as { checkSreenShow(): void }
  const shop = ShopManager.Instance
  Object.assign(shop, { checkBalloonTodayShow: () => true, checkIsBalloonTime: () => true })
  Object.assign(shop, { getBalloonLevel: () => 10 })
  Object.assign(user().getData(), { level: 12, lastGuidStepID: 35 })

  main.checkSreenShow()
  expect(opened).toEqual([])
  AppUtils.isVideoVersion = false
  main.checkSreenShow()
  await game.until(() => opened.length > 0)
  close[0]!()
  await game.run(0.1)
  expect(opened).toHaveLength(1)
  await game.run(0.2)
  close[1]!()
  await game.run(0.3)
  expect(opened).toEqual(['UIOpenScreenGiftView', 'UIActivityEnterView', 'UIBalloonGiftView'])

  const find = vi.spyOn(UIManager.Instance, 'FindWindow')
  find.mockImplementation(id => (id === WindowID.UIMergeView ? (bar as never) : null))
  main.checkSreenShow()
  await game.run(1)
  expect(opened).toHaveLength(3)
})

test('the offer of the day waits for the gift of a friend and for open windows', async () => {
  AppUtils.isVideoVersion = false
  Object.assign(user().getData(), { level: 9, lastGuidStepID: 35 })
  const ui = UIManager.Instance
  const [gift, settings] = [WindowID.UIOpenScreenGiftView, WindowID.UINewSettingView]
  const main = ui.FindWindow(WindowID.UIMainView) as unknown as { checkSreenShow(): void }
  GiftManager.Instance.setRecordOpenId('friend')
  main.checkSreenShow()
  await game.run(1)
  expect(game.isOpen(gift)).toBe(false)
  ui.ShowWindow(settings)
  await game.until(() => game.isOpen(settings))
  GiftManager.Instance.setRecordOpenId('')
  await game.run(1)
  expect(game.isOpen(gift)).toBe(false)
  ui.DestroyWindow(settings)
  expect(await game.until(() => game.isOpen(gift), 2)).toBe(true)
})

test('a tap beside a dialog closes it, unless it has a text field', async () => {
  const at = (x: number, y: number) => {
    touches.start(1, x, y)
    touches.end(1, x, y)
  }
  const staysAfter = async (id: WindowID, x: number, y: number) => {
    UIManager.Instance.ShowWindow(id)
    await game.until(() => game.isOpen(id))
    await game.run(0.5)
    at(x, y)
    await game.run(0.5)
    return game.isOpen(id)
  }
  const [middle, edge] = [screen.width / 2, 60]
  const { UINewSettingView, UILevelInfoView, UIStrengthInfoView, UIRedeemCodeView } = WindowID
  // The second of two quick taps on the way to a dialog.
  UIManager.Instance.ShowWindow(UINewSettingView)
  await game.until(() => game.isOpen(UINewSettingView))
  at(middle, edge)
  expect(game.isOpen(UINewSettingView)).toBe(true)
  expect(await staysAfter(UINewSettingView, middle, screen.height / 2)).toBe(true)
  for (const id of [UINewSettingView, UILevelInfoView, UIStrengthInfoView]) {
    expect(await staysAfter(id, middle, edge), WindowID[id]).toBe(false)
  }
  expect(await staysAfter(UIRedeemCodeView, middle, edge)).toBe(true)
})

test('a player whose storage is full is told so once the town is in view', async () => {
  const host = new HeadlessHost()
  host.storage.isFull = true
  game = await wholeGame(host)
  await game.until(() => game.isOpen(WindowID.UIMapView))
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  UserManager.Instance.setExtraData({ dialogByLv: 0 })
  dispatch(GameEvent.CheckDialogByLevel)
  await game.run(3)
  expect(tips).not.toHaveBeenCalled()
  UIManager.Instance.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)!.OnClickBtnSkip()
  await game.run(3)
  user().addCoin(1)
  await game.run(3)
  expect(tips.mock.calls).toEqual([[expect.stringContaining('存储空间'), 5]])
})
