import { afterEach, expect, test, vi } from 'vitest'
import { ActivityManager } from '../src/activity/ActivityManager'
import { IntegralManager } from '../src/activity/IntegralManager'
import { UserManager } from '../src/data/UserManager'
import { plainFrame, SpriteFrame } from '../src/engine/assets/types'
import { touches } from '../src/engine/input/touches'
import type { Node } from '../src/engine/Node'
import { screen } from '../src/engine/screen'
import { isTweening } from '../src/engine/Tween'
import { AppUtils } from '../src/framework/AppUtils'
import { play } from '../src/framework/acts/Script'
import { AudioManager } from '../src/framework/assets/AudioManager'
import { mapEntries } from '../src/framework/registers/entries'
import { RedManager } from '../src/framework/registers/RedManager'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { DropTpye, guideEnd } from '../src/framework/tables/LevelUtils'
import { SettingUtils } from '../src/framework/tables/SettingUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import type { UIMaskView } from '../src/framework/windows/UIMaskView'
import { WindowID } from '../src/framework/windows/WindowID'
import { FurnitureSkinManager } from '../src/looks/FurnitureSkinManager'
import type { UIFittingView } from '../src/map/furniture/UIFittingView'
import { item } from '../src/map/scene/item'
import { MapMoving } from '../src/map/scene/MapMoving'
import { MapSprite } from '../src/map/scene/MapSprite'
import { offerAfterBoard } from '../src/map/view/boardOffers'
import { CloudLock } from '../src/map/view/CloudLock'
import { dueStory, endStory, storySteps } from '../src/map/view/mapStory'
import { TestPanel } from '../src/map/view/TestPanel'
import type { UILevelInfoView } from '../src/map/view/UILevelInfoView'
import type { UIMapView } from '../src/map/view/UIMapView'
import type { UINewMapBuildingView } from '../src/map/view/UINewMapBuildingView'
import { showTipWindiow } from '../src/rewards/pictures'
import type { UITopView } from '../src/shell/UITopView'
import { ShopManager } from '../src/shop/ShopManager'
import { GiftManager } from '../src/social/GiftManager'
import { TaskManager } from '../src/tasks/TaskManager'
import { ActionCodeName, HouseType } from '../src/world/GameConstant'
import { MapManager } from '../src/world/MapManager'
import { type Game, wholeGame } from './kit/wholeGame'

const map = () => UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
const masks = () => UIManager.Instance.FindWindow<UIMaskView>(WindowID.UIMaskView)!.maskCount
const things = (type: HouseType) =>
  Object.values(MapManager.Instance.propCache).filter(
    node => node.active && node.getComponent(item)?.itemType === type,
  )
/** The door of the inn, the first one that costs stars. */
const door = 2101
const changed = () => {
  const { mapShowId, mapHideId } = TaskManager.Instance.getTaskDataById(door)!
  const stands = (ids: readonly number[]) => ids.map(id => MapManager.Instance.getPropNode(id)!.active)
  return [...new Set(stands(mapShowId)), ...new Set(stands(mapHideId).map(isThere => !isThere))]
}

/** Enters the map. With `stars`, as a player of the second level who has built all of the first. */
async function enter(game: Game, stars?: number): Promise<Game> {
  await game.until(() => !!map()?.mapNode && map().isOpen)
  if (stars === undefined) return game
  TaskManager.Instance.init({ taskFinish: [2001, 2002], hasTask: [], loopTask: {}, extra: null })
  TaskManager.Instance.saveData()
  Object.assign(UserManager.Instance.getData(), { level: 2, ticket: stars, lastGuidStepID: 99 })
  UserManager.Instance.saveData()
  const next = await enter(await game.restart())
  ActivityManager.Instance.firstOpen = false
  await next.run(1)
  return next
}

async function openStar(game: Game): Promise<UINewMapBuildingView> {
  game.tap(map().starCache[door]!.children[0]!)
  expect(await game.until(() => game.isOpen(WindowID.UINewMapBuildingView))).toBe(true)
  await game.run(1)
  return UIManager.Instance.FindWindow<UINewMapBuildingView>(WindowID.UINewMapBuildingView)!
}

afterEach(() => {
  vi.restoreAllMocks()
})

test('a new player sees the inn and the first star, and zooming stops at its limits', async () => {
  const game = await wholeGame()
  await game.until(() => !!MapManager.Instance.getData())
  expect(MapManager.Instance.getData()).toMatchObject({ viewPos: { x: 765, y: 422 }, scale: 0.75 })
  await game.until(() => !!map()?.mapNode)
  await game.run(1)
  const { camera } = map()
  expect(camera.scale).toBe(0.78)
  const star = map().starCache[2001]!.toWorld()
  expect([star.x > 0 && star.x < 750, star.y > 200 && star.y < 1400]).toEqual([true, true])

  const limits: [number, number][] = [
    [0.41, -0.02],
    [1.09, 0.02],
  ]
  for (const [scale, step] of limits) {
    camera.setMapScale(scale)
    expect([camera.changeMapScale(step), camera.scale]).toEqual([false, scale])
    let isOver = false
    camera.mapScaleTo(scale + step, () => (isOver = true))
    await game.run(0.2)
    expect(isOver).toBe(true)
  }
  camera.setMapScale(0.7)
  const { x, y } = camera.getCameraPos()
  camera.changeMapScale(0.05)
  expect(camera.getCameraPos().x).toBeCloseTo(x)
  expect(camera.getCameraPos().y).toBeCloseTo(y)

  for (const [scale, roofs, rooms] of [
    [0.79, 255, 0],
    [0.8, 0, 255],
  ] as const) {
    camera.setMapScale(scale)
    await game.run(1)
    const seen = (type: HouseType) => [...new Set(things(type).map(node => node.opacity))]
    expect([seen(HouseType.Roof), seen(HouseType.Room)]).toEqual([[roofs], [rooms]])
  }
  // The map doesn't move to a star that isn't there.
  map().moveToStar(door)
  expect([masks(), map().mapMask.active]).toEqual([0, false])
})

test('while zooming, each house shows a whole front or all its rooms, however slow the loading', async () => {
  const game = await enterFinishedTown()
  const { camera } = map()
  camera.setMapScale(0.9)
  camera.lookAt(MapManager.Instance.getPropNode(23201)!)
  await game.run(1)
  const nodes = new Map(Object.values(MapManager.Instance.propCache).map(node => [node.name, node]))
  const seen = (node: Node) =>
    node.getComponentsInChildren(MapSprite).filter(({ m_sprite }) => m_sprite?.enabled)
  const isWhole = (node: Node) =>
    node.opacity === 255 && seen(node).every(({ m_sprite }) => m_sprite.spriteFrame)
  const houses = [...nodes.values()].flatMap(rooms => {
    const front = nodes.get(`${rooms.name}.front`)
    return front?.active && rooms.active && seen(rooms).length ? [[rooms, front] as const] : []
  })
  expect(houses.length).toBeGreaterThan(5)
  let late = 0
  const there = new Set<SpriteFrame>()
  vi.spyOn(SpriteFrame.prototype, 'isReady', 'get').mockImplementation(function (this: SpriteFrame) {
    return there.has(this)
  })
  vi.spyOn(SpriteFrame.prototype, 'load').mockImplementation(async function (this: SpriteFrame) {
    await new Promise<void>(done => game.host.after(500 + 100 * (late++ % 6), done))
    there.add(this)
  })
  for (const scale of [0.7, 0.9, 0.75, 1]) {
    there.clear()
    camera.setMapScale(scale)
    for (let frame = 0; frame < 60; frame++) {
      await game.run(1 / 60)
      const broken = houses.filter(sides => !sides.some(isWhole)).map(([{ name }]) => name)
      expect([scale, frame, broken]).toEqual([scale, frame, []])
    }
    await game.run(1)
    expect(houses.filter(sides => !isWhole(sides[scale < 0.8 ? 1 : 0]))).toEqual([])
  }
})

test('pictures that a broken connection has withheld come while the view rests', async () => {
  const game = await enter(await wholeGame(), 0)
  const there = new Set<SpriteFrame>()
  let isOnline = false
  vi.spyOn(SpriteFrame.prototype, 'isReady', 'get').mockImplementation(function (this: SpriteFrame) {
    return there.has(this)
  })
  vi.spyOn(SpriteFrame.prototype, 'load').mockImplementation(async function (this: SpriteFrame) {
    if (!isOnline) throw new Error('There is no network')
    there.add(this)
  })
  const pictures = map().mapNode!.getComponentsInChildren(MapSprite)
  const shown = () => pictures.filter(({ m_sprite }) => m_sprite?.spriteFrame?.isReady).length
  map().camera.setMapScale(0.7)
  await game.run(1)
  const offline = shown()
  await game.run(60, 0.1)
  isOnline = true
  await game.run(4, 0.1)
  const resting = shown()
  map().camera.setMapScale(0.7001)
  await game.run(1)
  expect([resting > offline, resting]).toEqual([true, shown()])
})

test('the next two clouds show at which level they lift, and the bars hide no edge of the map', async () => {
  const game = await enter(await wholeGame(), 0)
  const locks = () => map().starLayer!.getComponentsInChildren(CloudLock)
  expect(locks().map(({ num }) => num.text)).toEqual(['5级解锁', '9级解锁'])
  const { camera } = map()
  camera.lookAt(locks()[0]!.node)
  game.tap(locks()[0]!.node.children[0]!)
  expect(await game.until(() => game.isOpen(WindowID.UINewMapLockView))).toBe(true)
  UIManager.Instance.DestroyWindow(WindowID.UINewMapLockView)
  await game.run(1)
  // A tap on the cloud itself opens the same window.
  const { taskId } = locks()[0]!
  const cloud = map().cloudComp!.getCloudNode(taskId)!
  const far = cloud.children.find(piece => Math.hypot(piece.x, piece.y) > 250)!
  camera.lookAt({ x: cloud.x + far.x, y: cloud.y + far.y })
  game.tap(far)
  expect(await game.until(() => game.isOpen(WindowID.UINewMapLockView))).toBe(true)
  const { x, y, opacity } = locks()[0]!.node
  camera.lookAt({ x, y: y - (screen.height / 2 - 80) / camera.scale })
  await game.run(0.1)
  expect([opacity, locks()[0]!.node.opacity]).toEqual([255, 0])

  camera.lookAt({ x: 0, y: map().mapNode!.height })
  const edge = map().mapNode!.toWorld(0, map().mapNode!.height / 2)
  expect(screen.height - edge.y).toBeGreaterThan(200)
})

test('clouds that have been lifted are gone after a restart', async () => {
  const game = await enter(await wholeGame(), 0)
  const clouds = () => map().cloudComp!
  const [first, next] = [...clouds().cloudMap.keys()]
  const { name } = clouds().getCloudNode(first!)!
  TaskManager.Instance.getData().taskFinish.push(first!)
  TaskManager.Instance.saveData()
  await enter(await game.restart())
  expect([...clouds().cloudMap.keys()][0]).toBe(next)
  expect(clouds().node.child(name)!.active).toBe(false)
})

test('a building bounces when tapped, but not during a drag or when a star on it is tapped', async () => {
  const game = await enter(await wholeGame(), 0)
  const sounds = vi.spyOn(AudioManager.Instance, 'playSoundEffectByName')
  const { camera } = map()
  const pump = MapManager.Instance.getPropNode(22002)!
  camera.lookAt(pump)
  await game.run(0.5)
  const bounced = async (touch: () => void) => {
    sounds.mockClear()
    touch()
    await game.run(0.1)
    const isSquashed = pump.scaleY !== 1
    await game.run(1)
    expect(pump.scaleY).toBe(1)
    return [isSquashed, sounds.mock.calls.map(([path]) => path)]
  }
  const { x, y } = pump.toWorld(0, 40)
  const tap = () => {
    touches.start(1, x, y)
    touches.end(1, x, y)
  }
  expect(await bounced(tap)).toEqual([true, ['town/touch']])
  const before = camera.content.x
  const drag = () => {
    touches.start(1, x, y)
    for (const far of [20, 40, 60]) touches.move(1, x + far, y)
    touches.end(1, x + 10, y)
  }
  expect(await bounced(drag)).toEqual([false, []])
  expect(camera.content.x).not.toBe(before)

  const star = map().starCache[door]!
  star.setPosition(pump.x, pump.y)
  expect((await bounced(() => game.tap(star.children[0]!)))[0]).toBe(false)
  expect(await game.until(() => game.isOpen(WindowID.UINewMapBuildingView))).toBe(true)
})

test('a house built in parts bounces as a whole, while the furniture in it bounces by itself', async () => {
  const game = await enterFinishedTown()
  const { camera } = map()
  const thingNamed = (name: string) =>
    Object.values(MapManager.Instance.propCache).find(node => node.name === name && node.active)!
  const squashedBy = async (tapped: Node, names: string[]) => {
    game.tap(tapped)
    await game.run(0.2)
    const parts = names.map(thingNamed)
    const squashed = names.filter((_, index) => parts[index]!.scaleY > 1.05)
    const heights = parts.map(({ y }) => y)
    await game.run(1)
    return { squashed, lifts: heights.map((y, index) => Math.round(y - parts[index]!.y)) }
  }
  const parts = ['floor', 'window', 'sail']
  for (const [scale, side] of [
    [0.6, '.front'],
    [1, ''],
  ] as const) {
    camera.setMapScale(scale)
    camera.lookAt(thingNamed('window'))
    await game.run(1)
    const names = parts.map(name => name + side)
    const { squashed, lifts } = await squashedBy(thingNamed(`sail${side}`), names)
    expect(squashed).toEqual(names)
    // Each storey stays on the one below.
    expect(lifts[0]).toBe(0)
    expect(lifts[1]).toBeGreaterThan(10)
    expect(lifts[2]).toBeGreaterThan(lifts[1]! + 10)
  }
  expect((await squashedBy(thingNamed('bed'), ['bed', ...parts])).squashed).toEqual(['bed'])
})

async function enterFinishedTown(): Promise<Game> {
  const game = await enter(await wholeGame(), 0)
  const taskFinish = Array.from({ length: 1907 }, (_, index) => 2001 + index)
  TaskManager.Instance.init({ taskFinish, hasTask: [], loopTask: {}, extra: null })
  TaskManager.Instance.saveData()
  return enter(await game.restart())
}

test('the camera shows the whole building that a conversation is about, above the speakers', async () => {
  const game = await enterFinishedTown()
  const { camera } = map()
  const wheel = MapManager.Instance.getPropNode(23906)!.getComponentInChildren(MapMoving)!.node
  for (const [scale, place] of [
    [0.42, { x: 1800, y: 1900 }],
    [1.1, { x: -1000, y: -600 }],
  ] as const) {
    camera.setMapScale(scale)
    camera.lookAt(place)
    const talk = play(storySteps(camera, 2201), { node: map().node })
    expect(await game.until(() => game.isOpen(WindowID.UINewDialogPanel), 5)).toBe(true)
    const { x, y, width, height } = wheel.worldRect
    expect([x > 0, x + width < 750, y > 1000, y + height < screen.height - 100]).toEqual([
      true,
      true,
      true,
      true,
    ])
    talk.cancel()
    UIManager.Instance.DestroyWindow(WindowID.UINewDialogPanel)
  }
})

test('the moving parts of the town are animated only where they are in view', async () => {
  const game = await enterFinishedTown()
  const parts = () =>
    map()
      .mapNode!.getComponentsInChildren(MapMoving)
      .filter(({ node }) => node.isLive)
  const moving = () => parts().filter(({ node }) => isTweening(node))
  const ferrisWheel = MapManager.Instance.getPropNode(23906)!
  const wheel = ferrisWheel.getComponentInChildren(MapMoving)!.node
  map().camera.setMapScale(1)
  for (const [place, turns] of [
    [ferrisWheel, true],
    [{ x: -1000, y: -600 }, false],
  ] as const) {
    map().camera.lookAt(place)
    map().camera.announceView()
    await game.run(3)
    const { angle } = wheel
    await game.run(1)
    expect(wheel.angle !== angle).toBe(turns)
    expect(moving().length).toBeGreaterThan(0)
    expect(moving().length).toBeLessThan(parts().length / 2)
  }
  // Half a round brings each horse to the other side, and always some are behind the middle of the carousel.
  const carousel = MapManager.Instance.getPropNode(23801)!
  map().camera.lookAt(carousel)
  await game.run(1)
  const horses = carousel.getComponentsInChildren(MapMoving).map(({ node }) => node)
  const before = horses.map(({ x }) => x)
  await game.run(6.5, 0.05)
  for (const [index, { x }] of horses.entries()) expect(Math.abs(x + before[index]!)).toBeLessThan(10)
  const places = horses.map(({ zIndex }) => zIndex)
  expect([Math.min(...places) < 0, Math.max(...places) > 0]).toEqual([true, true])
})

test('the level bar grows only when the experience for a building has flown there', async () => {
  const game = await enter(await wholeGame(), 1000)
  const { levelRate } = UIManager.Instance.FindWindow<UITopView>(WindowID.UITopView)!
  const user = UserManager.Instance
  user.getData().level = 1
  Object.assign(user.getData(), { experience: user.getExperience().totalExp, level: 2 })
  user.addExperience(1)
  await game.run(1)
  const before = levelRate.fillRange
  game.tap((await openStar(game)).contentBtn.node)
  await game.run(1.5)
  expect(levelRate.fillRange).toBe(before)
  expect(await game.until(() => levelRate.fillRange > before, 3)).toBe(true)
  await game.run(1)
  const { curExp, totalExp } = user.getExperience()
  expect(levelRate.fillRange).toBe(curExp / totalExp)
})

test('a player short of stars is sent to the board; closing the game while building is safe', async () => {
  let game = await enter(await wholeGame(), 0)
  const price = Number(TaskManager.Instance.getTaskDataById(door)!.ticket)
  game = await enter(game, price - 1)
  game.tap((await openStar(game)).contentBtn.node)
  expect(await game.until(() => game.isOpen(WindowID.UIMergeView))).toBe(true)
  expect(UserManager.Instance.getTicket()).toBe(price - 1)

  for (const seconds of [0, 0.05, 1.5, 2.5, 4]) {
    game = await enter(await wholeGame(), price)
    const { contentBtn } = await openStar(game)
    if (seconds > 0) game.tap(contentBtn.node)
    await game.run(seconds)
    game = await enter(await game.restart())
    const isBuilt = TaskManager.Instance.checkIsTaskFnish(door)
    expect([seconds, isBuilt, UserManager.Instance.getTicket()]).toEqual([
      seconds,
      seconds > 0,
      seconds > 0 ? 0 : price,
    ])
    expect(changed()).toEqual([isBuilt, isBuilt])
  }
})

test('a building is finished even if its animation never ends or the player leaves the map', async () => {
  let game = await enter(await wholeGame(), 1000)
  vi.spyOn(item.prototype, 'springUp').mockImplementation(() => {})
  game.tap((await openStar(game)).contentBtn.node)
  await game.run(1)
  expect(masks()).toBeGreaterThan(0)
  const isTold = () => game.isOpen(WindowID.UINewDialogPanel)
  expect(await game.until(() => masks() === 0 || isTold(), 20)).toBe(true)
  expect(changed()).toEqual([true, true])
  vi.restoreAllMocks()

  game = await enter(await wholeGame(), 1000)
  game.tap((await openStar(game)).contentBtn.node)
  await game.run(2)
  const hasDot = () => RedManager.Instance.updateRedTag('MegerRed')
  expect(hasDot()).toBe(true)
  map().onMergeBtnClick()
  expect(hasDot()).toBe(false)
  await game.until(() => game.isOpen(WindowID.UIMergeView))
  await game.run(1)
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
    preWindows: [WindowID.UIMergeView],
    nextWindow: WindowID.UIMapView,
  })
  await game.until(() => game.isOpen(WindowID.UIMapView) && !!map().mapNode)
  expect(changed()).toEqual([true, true])
  // What people say about the new building is still to come.
  expect([await game.until(isTold, 10), masks()]).toEqual([true, 0])
})

test('what leaves the map and returns looks as before; nothing is built without enough stars', async () => {
  const game = await enter(await wholeGame(), 1000)
  const [id] = TaskManager.Instance.getTaskDataById(door)!.mapHideId
  const node = MapManager.Instance.getPropNode(id!)!
  const look = () => node.children.map(({ x, y, scaleX, scaleY, opacity }) => [x, y, scaleX, scaleY, opacity])
  const before = look()
  const thing = node.getComponent(item)!
  for (const script of [ActionCodeName.None, ActionCodeName.ScaleAnim]) {
    thing.enterScriptName = script
    for (const move of ['exitAni', 'enterAni'] as const) {
      let isOver = false
      thing[move](() => (isOver = true))
      expect(await game.until(() => isOver, 5)).toBe(true)
    }
    expect([node.active, look().slice(0, before.length)]).toEqual([true, before])
  }

  const { contentBtn } = await openStar(game)
  UserManager.Instance.getData().ticket = 0
  game.tap(contentBtn.node)
  await game.run(2)
  expect([TaskManager.Instance.checkIsTaskFnish(door), masks(), game.isOpen(WindowID.UIMapView)]).toEqual([
    false,
    0,
    true,
  ])
})

test('each map has its own path points, and there is no upgrade beyond the last level', async () => {
  const game = await enter(await wholeGame(), 0)
  await new Promise<void>(done => {
    MapManager.Instance.loadMapTemp(() => done(), 2)
    game.run(1)
  })
  const areas = ConfigManager.Instance.getDataByLimit('worldMapArea', () => true)
  for (const { areaId, mapFileId } of areas) {
    const known = [1, 2].filter(one => MapManager.Instance.getMapItemPathById(areaId, one))
    expect(known).toEqual([Number(mapFileId)])
  }
  const last = Math.max(
    ...ConfigManager.Instance.getDataByLimit('level', () => true).map(row => Number(row.level)),
  )
  Object.assign(UserManager.Instance.getData(), { level: last + 1, experience: 2_000_000 })
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => game.isOpen(WindowID.UILevelInfoView))
  const dialog = UIManager.Instance.FindWindow<UILevelInfoView>(WindowID.UILevelInfoView)!
  expect([dialog.levelRate.fillRange, dialog.upgrade.interactable]).toEqual([1, false])
})

test('returning from the board with nothing to build may bring an offer; stories come once', async () => {
  const game = await enter(await wholeGame(), 0)
  const user = UserManager.Instance
  const opened = vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation(() => {})
  vi.spyOn(ShopManager.Instance, 'getMainScreenShopType').mockReturnValue([7, 8])
  const canBuild = vi.spyOn(TaskManager.Instance, 'judgeCurTaskListHaveProFinish').mockReturnValue(false)
  vi.spyOn(GiftManager.Instance, 'isCanShowBtn').mockReturnValue(true)
  const offers = async () => {
    opened.mockClear()
    offerAfterBoard()
    await game.run(0.1)
    return opened.mock.calls.map(([id, data]) => [id, data])
  }
  const gift = [WindowID.UIOpenScreenGiftView, { shopType: 7 }]
  // The player's level is still too low for offers.
  expect([await offers(), await offers(), await offers()]).toEqual([[], [], []])
  user.getData().level = 9
  user.getData().extra.mergeToMapCount = 0
  expect([await offers(), await offers(), await offers()]).toEqual([
    [[WindowID.UIShareGiftView, undefined]],
    [],
    [gift],
  ])
  await offers()
  await offers()
  canBuild.mockReturnValue(true)
  expect([await offers(), user.getMergeToMapCount()]).toEqual([[], 6])
  await game.run(0.1)

  // After the guide the town's story begins by itself.
  opened.mockRestore()
  Object.assign(user.getData(), { level: 2, lastGuidStepID: 21 })
  user.getData().extra.dialogByLv = 0
  map().onCloseUI()
  await game.run(2)
  expect(game.isOpen(WindowID.UINewDialogPanel)).toBe(false)
  Object.assign(user.getData(), { lastGuidStepID: guideEnd })
  map().onCloseUI()
  expect(await game.until(() => game.isOpen(WindowID.UINewDialogPanel), 5)).toBe(true)
  user.getData().level = 10
  user.getData().extra = {}

  const stories = [101, 201, 1201].map(id => ConfigManager.Instance.getDataByID('talk', id)!)
  for (const [index, level] of [5, 3, 12].entries()) Object.assign(stories[index]!, { lv: level })
  const hear = () => {
    const id = dueStory()?.id
    endStory(id!)
    return id
  }
  expect([hear(), hear(), hear()]).toEqual([201, 101, undefined])
  user.getData().level = 12
  expect([hear(), hear()]).toEqual([1201, undefined])
})

test('the buttons of the map show a banner of the host, and the collection also its reward box', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().level = 20
  SettingUtils.playerClub = 'https://club/picture.png'
  vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation(() => {})
  const { sdk } = game.host
  sdk.hasRewardBox = true
  const boxes = vi.spyOn(sdk, 'showRewardBox')
  vi.spyOn(ActivityManager.Instance, 'getMapBtnData').mockReturnValue({ type: 2 })
  const entries = (['top', 'right', 'bottom'] as const).flatMap(mapEntries)
  const asked = ['atlasBtn', 'activities', 'playerClubBtn'].map(name => {
    boxes.mockClear()
    sdk.banners = 0
    entries.find(({ key }) => key === name)!.open()
    return [name, boxes.mock.calls.length, sdk.banners > 0]
  })
  SettingUtils.playerClub = undefined
  expect(asked).toEqual([
    ['atlasBtn', 1, true],
    ['activities', 0, true],
    ['playerClubBtn', 0, true],
  ])
})

test('the preview shows furniture with moving parts as on the map, and the rest as a picture', async () => {
  const game = await wholeGame()
  await game.until(() => !!map()?.mapNode)
  const [bed, moonFountain] = [13, 114]
  const [built] = FurnitureSkinManager.Instance.getMapIdByFntId(moonFountain)
  const original = MapManager.Instance.getPropNode(built!)!
  const parts = original.children.map(({ name }) => name)
  const preview = async (id: number) => {
    showTipWindiow(DropTpye.Skin, id)
    await game.until(() => game.isOpen(WindowID.UIFittingView))
    await game.run(1)
    const { showRoot, icon } = UIManager.Instance.FindWindow<UIFittingView>(WindowID.UIFittingView)!
    const copies = showRoot.child('showNode')?.children ?? []
    const middle = showRoot.toWorld()
    const isInMiddle = copies.every(({ children: [first] }) => {
      const { x, y, width, height } = first!.worldRect
      return Math.hypot(x + width / 2 - middle.x, y + height / 2 - middle.y) < 20
    })
    const pictures = copies.flatMap(copy => copy.getComponentsInChildren(MapSprite))
    const areThere = pictures.every(({ isThere, node }) => isThere && node.isLive)
    UIManager.Instance.DestroyWindow(WindowID.UIFittingView)
    await game.run(1)
    return [icon.frame, pictures.length, isInMiddle && areThere]
  }
  expect(await preview(bed)).toEqual(['atlas:adorn/bed_shell', 0, true])
  expect(await preview(moonFountain)).toEqual([null, parts.length, true])
  expect([original.isValid, original.active, original.children.map(({ name }) => name)]).toEqual([
    true,
    false,
    parts,
  ])
  delete MapManager.Instance.propCache[built!]
  expect(await preview(moonFountain)).toEqual(['atlas:adorn/fountain_moon', 0, true])
})

test('the test panel is on the map only in builds with developer tools, and its buttons work', async () => {
  const game = await enter(await wholeGame(), 0)
  const openAgain = async (hasDevHooks: boolean) => {
    Object.assign(AppUtils, { isTest: true, hasDevHooks })
    UIManager.Instance.DestroyWindow(WindowID.UIMapView)
    UIManager.Instance.ShowWindow(WindowID.UIMapView)
    await game.until(() => !!map()?.mapNode)
    await game.run(0.5)
    return map().node.getComponentInChildren(TestPanel)
  }
  expect(await openAgain(false)).toBeNull()
  const { node } = (await openAgain(true))!
  const [user, still] = [UserManager.Instance, map().renderSpriteNode]
  still.frame = plainFrame
  vi.spyOn(plainFrame.texture, 'destroy').mockReturnValue()
  const state = () => [
    AppUtils.mapTest,
    AppUtils.infiniteCurrency,
    user.getExperience().experience,
    still.frame,
    IntegralManager.Instance.getIntegral(206),
  ]
  const { experience } = user.getExperience()
  expect(state()).toEqual([false, false, experience, plainFrame, 0])
  for (const name of ['setMapTest', 'setInfiniteCurrency', 'addExp', 'addRoleSkin', 'addScore']) {
    game.tap(node.child(name)!)
  }
  expect(state()).toEqual([true, true, experience + 50, null, 500])
  game.tap(node.child('setClearData')!)
  await game.until(() => game.isOpen(WindowID.UIResetDataView))
})
