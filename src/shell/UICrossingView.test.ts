import { afterEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../tests/kit/wholeGame'
import { assets, type LayoutLoader } from '../engine/assets/assets'
import { trackLoading } from '../engine/assets/loading'
import { Node } from '../engine/Node'
import { type CrossingParam, defineScreen } from '../framework/registers/screens'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { MergeManager } from '../merge/MergeManager'
import type { UIMergeView } from '../merge/screen/UIMergeView'
import { RankManager } from '../social/RankManager'
import { MapManager } from '../world/MapManager'
import type { UICrossingView } from './UICrossingView'

/** A screen that remembers what it was told. */
class Screen extends UIBase {
  told: unknown
  /** It takes some frames to lay itself out. */
  private frames = 0
  override get isLaidOut() {
    return this.frames++ > 2
  }
  override onLoad() {
    this.UIType = UIType.Fixed
  }
  override Show(data?: unknown) {
    this.told = data
    super.Show(data)
  }
}
const layout: LayoutLoader = async () => ({ default: () => ({ type: 'node', props: { component: Screen } }) })

afterEach(() => {
  vi.restoreAllMocks()
})

const ui = () => UIManager.Instance
const curtain = () => ui().FindWindow<UICrossingView>(WindowID.UICrossingView)
const told = (id: WindowID) => ui().FindWindow<Screen>(id)?.told
const isClosed = () =>
  curtain()?.img.every(({ x, y }, n) => {
    const place = curtain()!.imgPosClose[n]!
    return x === place.x && y === place.y
  })
const cross = (param: CrossingParam) => ui().ShowWindow(WindowID.UICrossingView, param)

/** A game with these screens, of which the first is open. */
async function start(...screens: WindowID[]): Promise<Game> {
  const game = await wholeGame()
  for (const id of screens) {
    const bundle = id === WindowID.UIMapView ? 'resources' : 'prefabs'
    assets.addLayouts(bundle, { [`prefabs/ui/${WindowID[id]}`]: layout })
  }
  await game.until(() => game.isOpen(WindowID.UIEffectView))
  ui().ShowWindow(screens[0]!)
  await game.until(() => game.isOpen(screens[0]!))
  return game
}

test('behind the closed curtain the old screen goes and the next one comes, told what it must know', async () => {
  const { UIMapView, UIRankView } = WindowID
  const game = await start(UIMapView, UIRankView)
  const map = new Node('map')
  ui().FindWindow(UIMapView)!.node.addChild(map)
  vi.spyOn(MapManager.Instance, 'loadMapTemp').mockImplementation(done => done(map))
  let isReady = () => {}
  vi.spyOn(RankManager.Instance, 'preloadRankUI').mockImplementation((_id, done) => {
    isReady = done
  })
  const arrived = vi.fn(() => expect(curtain()!.img[0]!.x).toBeCloseTo(curtain()!.imgPosOpen[0]!.x))
  cross({
    preWindows: [UIMapView],
    nextWindow: UIRankView,
    rankId: 3,
    actId: 0,
    moveTaskId: 0,
    refreshAborn: 1,
    MLAId: 102,
    enterNextViewCallBack: arrived,
  })
  await game.run(0.25)
  expect([isClosed(), game.isOpen(UIMapView)]).toEqual([false, true])
  await game.run(3)
  expect([isClosed(), game.isOpen(UIMapView), map.isValid, game.isOpen(UIRankView)]).toEqual([
    true,
    false,
    true,
    false,
  ])
  isReady()
  await game.run(0.3)
  expect([told(UIRankView), arrived.mock.calls.length]).toEqual([{ refreshAborn: 1, rankId: 3 }, 0])
  await game.run(0.2)
  expect([arrived.mock.calls.length, game.isOpen(WindowID.UICrossingView)]).toEqual([1, false])
})

test('the curtain speaks of leaderboards only where there are some', async () => {
  const { UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIMapView, UIWorldMapView)
  const boards = vi.spyOn(RankManager.Instance, 'getCurrRankIdList')
  game.host.random = () => 0.999
  for (const ids of [[], [1]]) {
    boards.mockReturnValue(ids)
    cross({ nextWindow: UIWorldMapView })
    await game.run(2)
    expect(curtain()!.tipsLabel.text.includes('排行榜')).toBe(ids.length > 0)
  }
})

test('one board takes the place of another, and until it is there nothing else begins', async () => {
  const { UIMergeView, UIMergeActivityView, UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIMergeActivityView, UIMergeView, UIMapView, UIWorldMapView)
  vi.spyOn(MergeManager.Instance, 'preloadUsedIcon').mockImplementation(done => done())
  cross({ nextWindow: UIMergeView })
  cross({ nextWindow: UIWorldMapView })
  // The old board stays in sight until the clouds cover it.
  await game.run(0.25)
  expect(game.isOpen(UIMergeActivityView)).toBe(true)
  await game.run(2)
  expect(ui().FindWindow(UIMergeActivityView)).toBeNull()
  expect([UIMergeView, UIWorldMapView, WindowID.UICrossingView].map(id => game.isOpen(id))).toEqual([
    true,
    false,
    false,
  ])
  cross({ preWindows: [UIMergeView], nextWindow: UIMapView, moveTaskId: 12, refreshAborn: 1 })
  await game.run(2)
  expect([told(UIMapView), ui().FindWindow(UIMergeView)]).toEqual([{ moveTaskId: 12 }, null])
})

test('the curtain opens after a while even if something fails to load, and the game goes on', async () => {
  const { UIMapView, UIMergeView, UIRankView, UIWorldMapView } = WindowID
  const game = await start(UIMapView, UIMergeView, UIWorldMapView)
  const tips = vi.spyOn(ui(), 'ShowTips')

  const seen = (...ids: WindowID[]) => [...ids, WindowID.UICrossingView].map(id => game.isOpen(id))

  // The items of a board have their places marked until their pictures come.
  vi.spyOn(MergeManager.Instance, 'preloadUsedIcon').mockReturnValue()
  cross({ preWindows: [UIMapView], nextWindow: UIMergeView })
  await game.run(1, 0.05)
  expect(isClosed()).toBe(true)
  await game.run(2, 0.05)
  expect([seen(UIMergeView, UIMapView), tips.mock.calls.length]).toEqual([[true, false, false], 0])

  // What another screen needs doesn't come.
  defineScreen(UIWorldMapView, { prepare: () => {} })
  cross({ preWindows: [UIMergeView], nextWindow: UIWorldMapView })
  await game.run(10, 0.05)
  expect([isClosed(), tips.mock.calls.length]).toEqual([true, 0])
  await game.run(6, 0.05)
  expect([seen(UIWorldMapView, UIMergeView), tips.mock.calls.length]).toEqual([[true, false, false], 1])

  // The next screen itself doesn't come: the player gets home, and stays there when it comes after all.
  let arrive = () => {}
  const late: LayoutLoader = () => new Promise(done => (arrive = () => void layout().then(done)))
  assets.addLayouts('prefabs', { 'prefabs/ui/UIRankView': late })
  const arrived = vi.fn()
  cross({ preWindows: [UIWorldMapView], nextWindow: UIRankView, enterNextViewCallBack: arrived })
  await game.until(() => game.isOpen(UIMapView))
  const bringHouses = trackLoading(ui().FindWindow(UIMapView)!)
  await game.run(3, 0.05)
  const open = () => [UIMapView, UIRankView, WindowID.UICrossingView].map(id => game.isOpen(id))
  // The pictures of the town have a moment to come.
  expect([open(), isClosed()]).toEqual([[true, false, true], true])
  bringHouses()
  await game.run(1, 0.05)
  expect([open(), tips.mock.calls.length, arrived.mock.calls.length]).toEqual([[true, false, false], 2, 0])
  arrive()
  await game.run(1)
  expect(open()).toEqual([true, false, false])
  cross({ preWindows: [UIMapView], nextWindow: UIRankView })
  await game.run(2)
  expect(open()).toEqual([false, true, false])
})

test('the curtain waits for pictures, and longer on screens without placeholders', async () => {
  const { UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIMapView, UIWorldMapView)
  for (const [id, isLong] of [
    [UIWorldMapView, false],
    [UIMapView, true],
  ] as const) {
    cross({ preWindows: [UIMapView, UIWorldMapView].filter(other => other !== id), nextWindow: id })
    await game.until(() => game.isOpen(id))
    const bring = trackLoading(ui().FindWindow(id)!)
    await game.run(1, 0.05)
    expect(isClosed()).toBe(true)
    await game.run(2, 0.05)
    expect(isClosed()).toBe(isLong)
    await game.run(4, 0.05)
    expect(isClosed()).toBe(false)
    bring()
  }
})

test('a screen that is ready late is still shown; one that never is gives way to the town', async () => {
  const { UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIMapView, UIWorldMapView)
  let isReady = false
  vi.spyOn(Screen.prototype, 'isLaidOut', 'get').mockImplementation(() => isReady)
  const open = () => [UIMapView, UIWorldMapView, WindowID.UICrossingView].map(id => game.isOpen(id))
  cross({ preWindows: [UIMapView], nextWindow: UIWorldMapView })
  await game.run(16, 0.05)
  expect(open()).toEqual([false, true, true])
  isReady = true
  await game.run(1)
  expect(open()).toEqual([false, true, false])
  cross({ preWindows: [UIWorldMapView], nextWindow: UIMapView })
  await game.run(3)
  isReady = false
  cross({ preWindows: [UIMapView], nextWindow: UIWorldMapView })
  await game.run(37, 0.05)
  expect([open(), ui().FindWindow(UIWorldMapView)]).toEqual([[true, false, false], null])
})

test('the curtain opens on a finished board', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIEffectView))
  cross({ preWindows: [WindowID.UIMapView], nextWindow: WindowID.UIMergeView })
  await game.until(() => isClosed() ?? false)
  await game.until(() => !isClosed())
  const { checkerboardView } = ui().FindWindow<UIMergeView>(WindowID.UIMergeView)!
  const sizes = checkerboardView.all().map(({ node }) => node.scale)
  expect(sizes).toEqual([...MergeManager.Instance.board.items()].map(() => 1))
})

test('asking twice for the same screen causes no delay and loses none of its data', async () => {
  const { UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIWorldMapView, UIMapView)
  // The town takes a while to stand.
  vi.spyOn(Screen.prototype, 'isLaidOut', 'get').mockImplementation(() => game.host.now() > ready)
  let ready = 0
  for (const gap of [0, 0.1, 0.28]) {
    ready = game.host.now() + 1000
    const leave = { preWindows: [UIWorldMapView], nextWindow: UIMapView }
    cross(leave)
    if (gap) await game.run(gap)
    cross({ ...leave, moveTaskId: 12 })
    await game.run(2)
    const open = [UIMapView, UIWorldMapView, WindowID.UICrossingView].map(id => game.isOpen(id))
    expect([gap, told(UIMapView), open]).toEqual([gap, { moveTaskId: 12 }, [true, false, false]])
    ui().DestroyWindow(UIMapView)
    ui().ShowWindow(UIWorldMapView)
  }
})

test('an error on the way to a screen never leaves the player behind the curtain', async () => {
  const { UIMapView, UIWorldMapView } = WindowID
  const game = await start(UIMapView, UIWorldMapView)
  const open = () => [UIMapView, UIWorldMapView, WindowID.UICrossingView].map(id => game.isOpen(id))
  const fail = () => {
    throw new Error('on purpose')
  }
  defineScreen(UIWorldMapView, { preload: fail })
  expect(() => cross({ preWindows: [UIMapView], nextWindow: UIWorldMapView })).toThrow('on purpose')
  await game.run(3)
  expect(open()).toEqual([false, true, false])

  cross({ preWindows: [UIWorldMapView], nextWindow: UIMapView })
  await game.run(3)
  defineScreen(UIWorldMapView, {})
  vi.spyOn(Screen.prototype, 'Show').mockImplementationOnce(fail)
  cross({ preWindows: [UIMapView], nextWindow: UIWorldMapView })
  await game.run(3)
  expect(open()).toEqual([true, false, false])
})
