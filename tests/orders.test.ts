import { beforeEach, expect, test, vi } from 'vitest'
import { ActivityManager, ActivityState } from '../src/activity/ActivityManager'
import { MLABtn } from '../src/activity/pass/MLABtn'
import { UserManager } from '../src/data/UserManager'
import { assets } from '../src/engine/assets/assets'
import type { Node } from '../src/engine/Node'
import { screen } from '../src/engine/screen'
import { Label } from '../src/engine/widgets/Label'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { readTable } from '../src/framework/tables/fields'
import { ActivityType } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { UIFingerShow } from '../src/guide/UIFingerShow'
import { MergeManager } from '../src/merge/MergeManager'
import { MergeTaskItemCtrl, TaskProgress } from '../src/merge/screen/MergeTaskItemCtrl'
import { GiftBagManager } from '../src/shop/GiftBagManager'
import { RankManager } from '../src/social/RankManager'
import { TaskManager } from '../src/tasks/TaskManager'
import { BoardPlayer } from './board'
import { type Game, wholeGame } from './kit/wholeGame'

type Rows = Record<number, Record<string, unknown>>

const [building, order, forStars, ofPass] = [1, 2, 3, 5]
let game: Game
let player: BoardPlayer

const user = () => UserManager.Instance
const tasks = () => TaskManager.Instance
const strip = () => player.view.mergeTaskCtrl
const card = (id: number) => strip().getNodeByTaskId(id)!.getComponent(MergeTaskItemCtrl)!
const cards = () => strip().content.children.map(node => node.getComponent(MergeTaskItemCtrl)!.taskId)
const cellsWith = (id: number) =>
  MergeManager.Instance.getData().mergeMain.flatMap((item, cell) => (item?.id === id ? cell : []))

/** Starts a new game with an empty board, or goes on with `again`, in both cases without a guide. */
async function start(again?: Game): Promise<void> {
  vi.restoreAllMocks()
  game = again ?? (await wholeGame())
  await game.until(() => game.isOpen(WindowID.UIMainView))
  if (!again) MergeManager.Instance.getData().mergeMain = []
  Object.assign(user().getData(), { level: 11, lastGuidStepID: 35 })
}

/** Opens the board with these orders and items, and perhaps other tables. */
async function open(task: Rows, items: Record<number, number> = {}, more: Record<string, Rows> = {}) {
  const written = Object.entries({ ...more, task })
  const tables = Object.fromEntries(written.map(([name, rows]) => [name, readTable(name, rows)]))
  const config = ConfigManager.Instance
  const real = config.getDataList.bind(config)
  vi.spyOn(config, 'getDataList').mockImplementation(name => (tables[name] ?? real(name)) as never)
  tasks().init(tasks().getData())
  await game.until(() => tasks().checkIsInit())
  const data = MergeManager.Instance.getData()
  for (const [cell, id] of Object.entries(items)) data.mergeMain[Number(cell)] = { id, timeStamp: 0 }
  player = await BoardPlayer.open(game)
}

beforeEach(async () => {
  screen.fit(750, 1624)
  await start()
})

test('an order takes its items and pays its stars once, and then the next orders appear', async () => {
  const rows: Rows = {
    9001: { type: order, needId: '', itemList: '1103|1,1104|2', ticket: 12 },
    9002: { type: order, needId: '9001', itemList: '1101|1', ticket: 1 },
    9003: { type: order, needId: '9001', itemList: '1102|1', ticket: 1 },
  }
  await open(rows, { 40: 1104, 8: 1103, 30: 1104, 12: 1104, 50: 1101 })
  expect(cards()).toEqual([9001])
  const button = card(9001).btn_linqu.node
  game.tap(button)
  await game.run(1)
  game.tap(button)
  expect([cellsWith(1103), cellsWith(1104), user().getTicket()]).toEqual([[], [40], 12])
  expect(strip().ticketNum.text).toBe('0')
  await game.run(0.7)
  expect([strip().ticketNum.text, cards()]).toEqual(['12', [9001]])
  await game.run(0.4)
  // What can be handed in at once comes first.
  expect(cards()).toEqual([9002, 9003])
  expect(card(9002).node.scale).toBeLessThan(1)
  await game.run(0.6)
  game.tap(card(9002).btn_linqu.node)
  await game.run(0.1)
  expect(user().getTicket()).toBe(13)

  // The game may be closed while the card is still on its way.
  await start(await game.restart(1000))
  await open(rows)
  expect([cards(), user().getTicket(), strip().ticketNum.text]).toEqual([[9003], 13, '13'])
  expect([cellsWith(1101), cellsWith(1104)]).toEqual([[], [40]])
})

test('complete orders come first, then partly complete ones; a new level adds its orders', async () => {
  const rows: Rows = {
    1003: { type: order, itemList: '1101|1', ticket: 1 },
    1004: { type: order, itemList: '1203|1', ticket: 1 },
    1010: { type: order, itemList: '1101|1,1204|1', ticket: 1 },
    1011: { type: forStars, ticket: 1 },
    1012: { type: order, itemList: '1205|2', ticket: 1, needLevel: 12 },
  }
  await open(rows, { 8: 1101, 9: 1205 })
  expect(cards()).toEqual([1003, 1010, 1004])
  expect([1101, 1205].map(id => tasks().checkTaskNeedItem(id))).toEqual([2, 0])

  user().getData().level = 12
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 12)
  await game.run(0.1)
  expect(cards()).toEqual([1003, 1010, 1012, 1004])
  expect([1101, 1205].map(id => tasks().checkTaskNeedItem(id))).toEqual([2, 2])
  const texts = card(1012).content.children.map(({ children }) =>
    children.map(part => part.getComponent(Label)?.text),
  )
  expect(texts.flat()).toContain('1/2')
})

test.each([
  ['farmer boy farmer cook', 'cook farmer farmer boy'],
  ['farmer cook farmer', 'farmer farmer cook'],
  ['farmer farmer', 'farmer farmer'],
])('two orders of one person stand apart where that is possible: %s', async (seen, asking) => {
  await start()
  const rows = asking.split(' ').map((who, n) => [7 + n, { type: order, itemList: '1101|1', ticket: 1, who }])
  await open(Object.fromEntries(rows))
  expect(cards().map(id => card(id).who)).toEqual(seen.split(' '))
})

test('the guide points at the first order for a new chain until it is complete', async () => {
  const show = vi.spyOn(GuideManager.Instance, 'show').mockReturnValue()
  const save = vi.spyOn(user(), 'setActivityGuidStep')
  await open({ 1005: { type: order, itemList: '1402|1', ticket: 1 } })
  const changed = () => EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
  changed()
  expect([show.mock.calls, save.mock.calls]).toEqual([[[{ step: 36 }], [{ step: 36 }]], [[1, 1, 1]]])
  MergeManager.Instance.pushItemToMain(1402, 8)
  changed()
  changed()
  expect([show.mock.calls.length, save.mock.calls.slice(1)]).toEqual([2, [[1, 1, 2]]])
})

test('an order of a pass is handed in only when the leaderboard has accepted its points', async () => {
  const pass = { startTime: '2020|1|1', endTime: '2090|1|1' }
  const itemList = '1101|1'
  await open(
    {
      1: { type: ofPass, itemList, ticket: 3, ticket2: 1, rewardList: '1102|1,2|50', mlaId: 102 },
      2: { type: order, itemList, ticket: 1 },
    },
    { 8: 1101 },
    { MainlineActivity: { 102: pass }, rank: { 7: { List: 102 } } },
  )
  const rewards = card(1).actExpNode.children.slice(1)
  expect(rewards.map(({ name, x }) => [name, x])).toEqual([
    ['ticket', 76.469],
    ['extraIcon1', 144.709],
    ['extraIcon2', 212],
  ])
  const lastUntil = (endTime: string) =>
    Object.assign(ConfigManager.Instance.getDataByID('MainlineActivity', 102)!, { endTime })
  // The leaderboard of the pass refuses the points.
  const rank = vi.spyOn(RankManager.Instance, 'addRankScore')
  rank.mockImplementation((_rank, _score, done) => done({ code: -999 }))
  game.tap(card(1).btn_linqu.node)
  await game.run(0.1)
  expect([rank.mock.calls.length, cellsWith(1101), player.view.mask!.active]).toEqual([1, [8], false])

  // The activity has ended since the strip was made, so its order can't be handed in either.
  lastUntil('2021|1|1')
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  game.tap(card(1).btn_linqu.node)
  await game.run(0.1)
  expect([rank.mock.calls.length, cellsWith(1101), tips.mock.calls[0], cards()]).toEqual([
    1,
    [8],
    ['活动已结束'],
    [2],
  ])

  // The leaderboard's answer arrives after the strip has been made anew.
  lastUntil('2090|1|1')
  strip().init()
  let answer = () => {}
  rank.mockImplementation((_rank, _score, done) => {
    answer = () => done({ code: 0 })
  })
  await game.run(0.1)
  game.tap(card(1).btn_linqu.node)
  expect(player.view.mask!.active).toBe(true)
  strip().init()
  await game.run(0.1)
  answer()
  expect([cellsWith(1101), cards(), player.view.mask!.active]).toEqual([[], [2], false])
})

test('passes, activities and gifts have their buttons between the stars and the orders', async () => {
  const pass = { startTime: '2020|1|1', endTime: '2090|1|1', enterType: 1, mergeEnterIcon: '102' }
  vi.spyOn(GiftBagManager.Instance, 'getMainViewBtns').mockReturnValue([3, 4])
  const { Preview, Opening, Closed } = ActivityState
  const entry = { startTime: 0, extraArg: 0, isFinish: 0, actType: ActivityType.TimeLimit }
  const states = Object.fromEntries(
    [Opening, Preview, Closed].map((state, n) => [[201, 203, 204][n], { ...entry, state }]),
  )
  vi.spyOn(ActivityManager.Instance, 'getData').mockReturnValue(states)
  await open(
    { 1: { type: order, itemList: '1101|1', ticket: 1 } },
    {},
    {
      MainlineActivity: { 102: pass, 103: { ...pass, enterType: '' } },
      act: {
        201: { showEnterIcon: 1 },
        202: { showEnterIcon: 1 },
        203: { showEnterIcon: 2 },
        204: { showEnterIcon: 2 },
      },
    },
  )
  const { rootNode, ticketBtn, IntegralView, rewardMergeView, giftNode, mainScrollView } = strip()
  expect(rootNode.children).toEqual([
    ticketBtn,
    strip().getMLABtn(102),
    IntegralView,
    rewardMergeView,
    giftNode,
    mainScrollView.node,
  ])
  expect([IntegralView, rewardMergeView].map(({ children }) => children.length)).toEqual([1, 1])
  const beside = rootNode.children.slice(0, -1).reduce((width, child) => width + child.width, 0)
  expect(mainScrollView.node.width).toBe(rootNode.width - beside)

  const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
  game.tap(strip().getMLABtn(102)!.children[0]!)
  game.tap(giftNode.children[0]!)
  const { UIMergeView, UIMLAView, UICrossingView, UILevelGiftBagView } = WindowID
  expect(show.mock.calls).toEqual([
    [
      UICrossingView,
      { preWindows: [UIMergeView], nextWindow: UIMLAView, MLAId: 102, enterWindow: UIMergeView },
    ],
    [UILevelGiftBagView, { giftName: 'levelBag', giftId: 4 }],
  ])
})

test('the button of a pass beside the orders shows a picture, an animation or the heroine', async () => {
  const pass = { startTime: '2020|1|1', endTime: '2090|1|1', extra: '3|2|1' }
  const moving = { mergeEnterIcon: 'merge/uitx_shandian', extra: 'animation', pos: '-20|9', scale: '0.5|0.4' }
  const MainlineActivity = {
    102: { ...pass, enterType: 1, mergeEnterIcon: 'pass1' },
    103: { ...pass, enterType: 2, ...moving },
    104: { ...pass, enterType: 3 },
  }
  await open({}, {}, { MainlineActivity })
  const buttonOf = (id: number) => strip().getMLABtn(id)!.getComponent(MLABtn)!
  const shown = [102, 103, 104].map(id => {
    const { pic, commonSpine, figure } = buttonOf(id)
    return [pic.node, commonSpine.node, figure].findIndex(({ active }) => active)
  })
  expect(shown).toEqual([0, 1, 2])
  const { commonSpine } = buttonOf(103)
  await game.until(() => !!commonSpine.track)
  const { x, y, scaleX, scaleY } = commonSpine.node
  expect([commonSpine.track?.name, x, y, scaleX, scaleY]).toEqual(['animation', -20, 9, 0.5, 0.4])
})

test('the talk about the first stamp in December waits for a pause with no window open', async () => {
  const pass = { startTime: '2020|1|1', endTime: '2090|1|1', enterType: 1, mergeEnterIcon: 'pass1' }
  await open({}, {}, { MainlineActivity: { 102: pass } })
  const { UINewDialogPanel, UIStrengthInfoView } = WindowID
  const gain = () => EventMonitor.Instance.Dispach(GameEvent.MLAAddExp, { exp: 1 })
  const seen: boolean[] = []
  const rest = async (seconds: number) => {
    await game.run(seconds)
    seen.push(game.isOpen(UINewDialogPanel))
  }
  gain()
  await rest(1)
  gain()
  await rest(1)
  UIManager.Instance.ShowWindow(UIStrengthInfoView, 'info')
  await rest(3)
  UIManager.Instance.DestroyWindow(UIStrengthInfoView)
  await rest(3)
  expect(seen).toEqual([false, false, false, true])
})

test('the face on an order changes only when the picture of the happy one is loaded', async () => {
  await open({ 1: { type: order, itemList: '1101|1', ticket: 1, who: 'cook' } })
  const { asker } = card(1)
  await game.until(() => !!asker.spriteFrame)
  const old = asker.spriteFrame
  const bundle = assets.bundle('atlas')!
  const load = bundle.load.bind(bundle)
  let come = () => {}
  const late = new Promise<void>(done => {
    come = done
  })
  vi.spyOn(bundle, 'load').mockImplementation(async (path, type) => {
    await late
    return load(path, type)
  })
  vi.spyOn(assets, 'loaded').mockReturnValue(null)
  MergeManager.Instance.board.count(1101, 1)
  EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
  await game.run(1)
  expect([card(1).posLevel, asker.spriteFrame === old]).toEqual([TaskProgress.Complete, true])
  vi.mocked(assets.loaded).mockRestore()
  come()
  await game.until(() => asker.frame === 'atlas:merge/people/cook_glad', 1)
  expect(asker.spriteFrame).not.toBe(old)
})

test('the card of a building task leads to its place on the map', async () => {
  const show = vi.spyOn(UIManager.Instance, 'ShowWindow')
  await open({ 2001: { type: building, itemList: '1103|1', rewardExp: 10 } }, { 8: 1103 })
  const button = card(2001).btn_wancheng.node
  // There the main guide leaves a hole in its dark layer, 188 wide and 111 high.
  const { x, y } = button.toWorld()
  const hole = strip().node.toWorld(-158)
  expect(Math.abs(x - hole.x)).toBeLessThanOrEqual(94 - button.width / 2)
  expect(Math.abs(y - hole.y)).toBeLessThanOrEqual(55 - button.height / 2)
  game.tap(button)
  expect(show).toHaveBeenLastCalledWith(WindowID.UICrossingView, {
    preWindows: [WindowID.UIMergeView],
    nextWindow: WindowID.UIMapView,
    moveTaskId: 2001,
  })
  expect(cellsWith(1103)).toEqual([8])
})

test.each([1500, 1624, 1700])('nothing overlaps or is cut off on a screen %i units high', async height => {
  screen.fit(750, height)
  await start()
  await open({ 1: { type: order, itemList: '1101|1', ticket: 1 } })
  UIManager.Instance.ShowWindow(WindowID.UITopView)
  await game.run(0.5)
  const { view } = player
  const topBar = UIManager.Instance.FindWindow(WindowID.UITopView)!.node.children[0]!.children[0]!
  // Hats may reach between the buttons, up to the counters.
  const counters = topBar.child('coin')!
  const tray = view.checkerboardView.node.parent!.child('tray')!
  const rows: Node[] = [counters, card(1).asker.node, tray, view.propDes.node, view.backBtn]
  const edges = rows.flatMap(node => {
    const { y, height } = node.worldRect
    return [y + height, y]
  })
  // The portrait reaches down behind its card.
  edges[3] = card(1).bgFrame.children[0]!.worldRect.y
  expect(edges).toEqual(edges.toSorted((a, b) => b - a))
  expect([edges[0]! <= height, edges.at(-1)! >= 0]).toEqual([true, true])
})

test('up to level 6, a finger points at stars that can build something, until their list opens', async () => {
  const rows: Rows = {
    9001: { type: forStars, needId: '', ticket: 3 },
    9002: { type: forStars, needId: '', ticket: 9 },
  }
  user().getData().level = 6
  await open(rows)
  const isPointing = () => strip().ticketBtn.getComponentInChildren(UIFingerShow)!.node.active
  expect(isPointing()).toBe(false)
  user().addTicket(3)
  expect(isPointing()).toBe(true)
  UIManager.Instance.ShowWindow(WindowID.UINewMergeTaskView)
  await game.run(0.5)
  expect(isPointing()).toBe(false)
  UIManager.Instance.DestroyWindow(WindowID.UINewMergeTaskView)
  user().addTicket(1)
  expect(isPointing()).toBe(false)
  user().addTicket(5)
  expect(isPointing()).toBe(true)
  user().getData().level = 7
  user().addTicket(1)
  expect(isPointing()).toBe(false)
})
