// Imported first, as in the page: the order in which the game's modules load matters.
import '../src/game'

import { afterEach, expect, test, vi } from 'vitest'
import { seasons } from '../content/festivals/seasons'
import { ActivityManager, ActivityState } from '../src/activity/ActivityManager'
import { enterActivity } from '../src/activity/calendar/enter'
import { UIActEnterItem } from '../src/activity/calendar/UIActEnterItem'
import type { UIActivityEnterView } from '../src/activity/calendar/UIActivityEnterView'
import type { UIActivityRewardView } from '../src/activity/calendar/UIActivityRewardView'
import type { UIActivityTipView } from '../src/activity/calendar/UIActivityTipView'
import type { UIChristmasPreviewView } from '../src/activity/calendar/UIChristmasPreviewView'
import { IntegralManager } from '../src/activity/IntegralManager'
import { IntegralBtn, rewardMergeBtn } from '../src/activity/stripButtons'
import { UserManager } from '../src/data/UserManager'
import { AppUtils } from '../src/framework/AppUtils'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { mapEntries, shortTime } from '../src/framework/registers/entries'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { UIRedTag } from '../src/framework/registers/UIRedTag'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import type { UIBase } from '../src/framework/windows/UIBase'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { HeadlessHost } from '../src/host/headless'
import { ActivityMergeManager } from '../src/merge/ActivityMergeManager'
import type { UIMergeActivityView } from '../src/merge/activity/UIMergeActivityView'
import type { UIMergeIntegralActivityView } from '../src/merge/activity/UIMergeIntegralActivityView'
import { boardScreen } from '../src/merge/guides/targets'
import { MergeManager } from '../src/merge/MergeManager'
import { MergeTaskItemCtrl } from '../src/merge/screen/MergeTaskItemCtrl'
import type { UIMergeView } from '../src/merge/screen/UIMergeView'
import type { UINewGetAwardView } from '../src/rewards/UINewGetAwardView'
import type { UIOpenScreenGiftView } from '../src/shop/offers/UIOpenScreenGiftView'
import { ShopManager } from '../src/shop/ShopManager'
import { RankManager } from '../src/social/RankManager'
import type { UIRankView } from '../src/social/rank/UIRankView'
import { TaskManager } from '../src/tasks/TaskManager'
import { follow, isPointing } from './guided'
import { type Game, wholeGame } from './kit/wholeGame'

const stall = 101
const hour = 3_600_000

let game: Game
const activities = () => ActivityManager.Instance
const boards = () => ActivityMergeManager.Instance
const find = <Window extends UIBase>(id: WindowID) => UIManager.Instance.FindWindow<Window>(id)!
const opens = (id: WindowID) => game.until(() => game.isOpen(id) && !game.isOpen(WindowID.UICrossingView), 20)

/** Starts the game in the town, at level 10 and after all guides. */
async function begin(now = Date.now()): Promise<void> {
  game = await wholeGame(new HeadlessHost(undefined, now))
  await game.until(() => game.isOpen(WindowID.UITopView))
  const guides = { 101: 99, Xp: 2, Up: 2, Acc: 2 }
  Object.assign(UserManager.Instance.getData(), { level: 10, lastGuidStepID: 99, activity: guides })
}

/** The card of an activity in the menu. */
const cardOf = (title: string) =>
  find<UIActivityEnterView>(WindowID.UIActivityEnterView)
    .content.children.flatMap(node => node.getComponent(UIActEnterItem) ?? [])
    .find(card => card.title.text === title)!

/** Starts the stall as a player does, and waits until its board is there. */
async function startStall(): Promise<UIMergeActivityView> {
  await opens(WindowID.UIActivityEnterView)
  await game.run(0.5)
  cardOf('卖串串，买车车！').onClick()
  await opens(WindowID.UIActivityTipView)
  await game.run(0.5)
  game.tap(find<UIActivityTipView>(WindowID.UIActivityTipView).startBtn)
  await opens(WindowID.UIMergeActivityView)
  return find<UIMergeActivityView>(WindowID.UIMergeActivityView)
}

afterEach(() => void vi.restoreAllMocks())

test('at level 10 the menu opens with the current festival and a stall that can be started', async () => {
  const { start, end } = seasons[205]!
  await begin(start.getTime() + hour)
  await opens(WindowID.UIActivityEnterView)
  const menu = find<UIActivityEnterView>(WindowID.UIActivityEnterView)
  // Of the activities that are still to come, the menu lists only the next one.
  const entries = ['限时活动', '小城夏天', '寿司情缘', '主线副本', '卖串串，买车车！']
  expect(menu.entries).toEqual(entries)
  expect(activities().getActEndTime(205)).toBe(end.getTime())
  const view = await startStall()
  expect(game.isOpen(WindowID.UIActivityEnterView)).toBe(false)
  expect(activities().getActEndTime(stall)).toBeGreaterThan(game.host.now() + 71.9 * hour)
  expect([view.packView.grade.text, view.packView.xpNum.text]).toEqual(['1级', '0/20'])
})

test('cards show when an activity opens and how long it runs; the preview shows its dates', async () => {
  await begin(new Date(2026, 11, 1).getTime())
  await opens(WindowID.UIActivityEnterView)
  const row = ConfigManager.Instance.getDataByID('actCatalog', 201)!
  const card = cardOf('圣诞狂欢')
  const now = game.host.now()
  const tells = (change: object, state: ActivityState, extraArg: number) => {
    Object.assign(row, change)
    Object.assign(activities().getData()[201]!, { state, extraArg })
    card.setData(201)
    return state === ActivityState.Preview ? card.startDes.text : card.time.text
  }
  const { Preview, Opening } = ActivityState
  const span = (...[d, h, m, s]: [number, number, number, number]) =>
    now + 1000 * (((d * 24 + h) * 60 + m) * 60 + s)
  expect([
    tells({ preview: 1 }, Preview, span(0, 2, 5, 30)),
    tells({ preview: 1 }, Preview, span(0, 0, 0, 59)),
    tells({ preview: 2, previewValue: '6|18' }, Preview, 1),
    tells({ preview: 4, previewValue: 101 }, Preview, -1),
    tells({ preview: 3, previewValue: '2026|12|22|18' }, Preview, 1),
    tells({}, Opening, span(1, 2, 3, 4)),
    tells({}, Opening, span(0, 23, 59, 59)),
  ]).toEqual([
    '开启倒计时：02:05',
    '开启倒计时：00:59',
    '周六18时开启',
    '完成卖串串，买车车！后开启',
    '12月22日18时开启',
    '倒计时:1日2时3分',
    '倒计时:23时59分59秒',
  ])
  // On its last day the card says so.
  expect([card.qipao.active, card.news.text]).toEqual([true, '最后一天!'])
  UIManager.Instance.ShowWindow(WindowID.UIChristmasPreviewView, { actId: 201 })
  await opens(WindowID.UIChristmasPreviewView)
  expect(find<UIChristmasPreviewView>(WindowID.UIChristmasPreviewView).period.text).toBe(
    '12月22日18时-01月06日18时',
  )
})

test('levels of the stall are claimed one by one, and spare experience counts for the next one', async () => {
  await begin()
  const { packView } = await startStall()
  const shown = () => [packView.grade.text, packView.xpNum.text, packView.receiveBtn.active]
  boards().addActExp(4)
  expect(shown()).toEqual(['1级', '20/20', true])
  const [rewards, button] = [packView.reward.children[0]!.worldRect, packView.receiveBtn.worldRect]
  expect(rewards.y).toBeGreaterThan(button.y + button.height)
  boards().addActExp(4)
  boards().addActExp(3)
  boards().addActExp(2)
  await game.run(2)
  expect(shown()).toEqual(['1级', '51/20', true])
  game.tap(packView.receiveBtn)
  await game.run(0.1)
  expect(shown()).toEqual(['2级', '31/40', false])
  expect(MergeManager.Instance.getMergeCache()).toEqual([31101])

  await clear()
  const [last] = packView['levels'].slice(-2)
  Object.assign(boards().getData()!, { actLevel: last!.level, actExp: last!.experience - 1 })
  boards().addActExp(1)
  game.tap(packView.receiveBtn)
  await game.run(2)
  expect([packView.xpNum.text, packView.progressBar.ratio, packView.fullLevel.active]).toEqual([
    String(last!.experience),
    1,
    true,
  ])
})

test('after the largest piece of experience, one tap uses the next; smaller ones take two', async () => {
  await begin()
  const { checkerboardView } = await startStall()
  await game.run(1)
  const lay = (id: number) => {
    const [cell] = checkerboardView.getAllEmptyIndex(31, 1, true)
    boards().pushItemToMain(id, cell!)
    checkerboardView.sync()
    return () => game.tap(checkerboardView.at(cell!)!.node)
  }
  const [first, second, small, other] = [31005, 31005, 31004, 31004].map(lay)
  const taps = [first, first, second, small, small, other]
  const experience = taps.map(tap => {
    tap!()
    return boards().getTotalActExp()
  })
  expect(experience).toEqual([0, 50, 100, 100, 120, 120])
})

test('a stall that ends while its board is open pays once, and can start again', async () => {
  await begin()
  await startStall()
  boards().addActExp(4)
  const end = activities().getActEndTime(stall)
  game.host.advance(end - game.host.now() + 1)
  // The board isn't cleared before the curtain hides it.
  await game.until(() => game.isOpen(WindowID.UICrossingView), 2)
  expect([boards().getData()?.actExp, game.isOpen(WindowID.UIMergeActivityView)]).toEqual([20, true])
  await opens(WindowID.UIActivityRewardView)
  expect([game.isOpen(WindowID.UIMergeActivityView), game.isOpen(WindowID.UIMapView)]).toEqual([false, true])
  const reward = find<UIActivityRewardView>(WindowID.UIActivityRewardView)
  reward.onConfirmBtnClick()
  reward.onConfirmBtnClick()
  // The reward of the level, and the money that still lay on the board.
  expect(MergeManager.Instance.getMergeCache()).toEqual([31101, 5301, 5201, 5201])
  expect([activities().getData()[stall]!.state, boards().getAllData()]).toEqual([ActivityState.StartOpen, {}])
  await startStall()
  expect(activities().checkActIsOpen(stall)).toBe(true)
})

test('a stall claimed in the menu can start again there, and a closed menu stays closed', async () => {
  await begin()
  await startStall()
  boards().addActExp(4)
  game.host.advance(activities().getActEndTime(stall) - game.host.now() + 1)
  await opens(WindowID.UIActivityRewardView)
  UIManager.Instance.DestroyWindow(WindowID.UIActivityRewardView)
  UIManager.Instance.ShowWindow(WindowID.UIActivityEnterView)
  await opens(WindowID.UIActivityEnterView)
  cardOf('卖串串，买车车！').onClick()
  await opens(WindowID.UIActivityRewardView)
  find<UIActivityRewardView>(WindowID.UIActivityRewardView).onConfirmBtnClick()
  await game.run(1)
  expect(cardOf('卖串串，买车车！').btnStart.active).toBe(true)
  find<UIActivityEnterView>(WindowID.UIActivityEnterView).onCloseBtnClick()
  expect(await game.until(() => game.isOpen(WindowID.UIActivityEnterView), 5)).toBe(false)
})

test('at the first start after an activity has begun, the menu opens only once', async () => {
  await begin()
  const menu = WindowID.UIActivityEnterView
  const main = find(WindowID.UIMainView) as unknown as { checkSreenShow(): void }
  // A gift lies over the town, and the offers of the day go on once it is closed.
  AppUtils.isVideoVersion = false
  main.checkSreenShow()
  await opens(WindowID.UIOpenScreenGiftView)
  activities().firstOpen = true
  find<UIOpenScreenGiftView>(WindowID.UIOpenScreenGiftView).OnCloseBtnClicked()
  EventMonitor.Instance.Dispach(GameEvent.OnMainUpdate, game.host.now())
  await opens(menu)
  find<UIActivityEnterView>(menu).onCloseBtnClick()
  expect(await game.until(() => game.isOpen(menu), 5)).toBe(false)
  expect(game.isOpen(WindowID.UIBalloonGiftView), 'the next offer').toBe(true)
})

test.each([
  [204, IntegralBtn],
  [205, rewardMergeBtn],
])(
  'while festival %s runs, a button beside the orders of the town leads to its board',
  async (actId, Button) => {
    await begin(seasons[actId]!.start.getTime() + hour)
    UserManager.Instance.getData().activity[actId] = 99
    await opens(WindowID.UIActivityEnterView)
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, { nextWindow: WindowID.UIMergeView })
    await opens(WindowID.UIMergeView)
    const buttons = find<UIMergeView>(WindowID.UIMergeView).node.getComponentsInChildren(Button)
    expect(buttons.map(({ node }) => node.active)).toEqual([true])
    await game.run(1)
    game.tap(buttons[0]!.node)
    expect(await game.until(() => boards().actId === actId, 20)).toBe(true)
  },
)

test('the map shows the activity that ends first with its time left, and a festival beside it', async () => {
  const { start, end } = seasons[205]!
  await begin(start.getTime() + hour)
  await opens(WindowID.UIActivityEnterView)
  UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
  const ways = () => mapEntries('right').filter(({ key }) => /^(activities|festival)/.test(key))
  const seen = () => ways().map(({ key, picture, text }) => [key, picture, text])
  const left = (moment: number) => shortTime((moment - game.host.now()) / 1000)
  expect(seen()).toEqual([['activities', 'showAct/205', left(end.getTime())]])
  activities().startActivity({ id: stall })
  expect(seen()).toEqual([
    ['festival205', 'showAct/205', left(end.getTime())],
    ['activities', 'showAct/101', '3天0时'],
  ])
  ways()[0]!.open()
  await opens(WindowID.UIChristmasPreviewView)
  await game.run(1)
  game.tap(find<UIChristmasPreviewView>(WindowID.UIChristmasPreviewView).enterBtn)
  expect(await opens(WindowID.UIActivityEnterView)).toBe(true)
})

test.each([
  [1, WindowID.UIMergeView],
  [202, WindowID.UIMergeIntegralActivityView],
])('the shop button on board %s has a red dot until the shop has been opened', async (boardId, screen) => {
  await begin(seasons[202]!.start.getTime() + hour)
  UserManager.Instance.getData().activity[202] = 99
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, { nextWindow: screen, actId: boardId })
  await opens(screen)
  const { shopBtn } = find<UIMergeView>(screen)
  const { hot } = shopBtn.node.getComponentInChildren(UIRedTag)!
  expect(hot.isLive).toBe(true)
  await game.run(1)
  game.tap(shopBtn.node)
  expect(await opens(WindowID.UINewShopPanelView)).toBe(true)
  expect(hot.isLive).toBe(false)
})

test('festival orders pay points, and a dot shows when they are enough for the festival shop', async () => {
  await begin(seasons[202]!.start.getTime() + hour)
  UserManager.Instance.getData().activity[202] = 99
  const saved = 500
  IntegralManager.Instance.addIntegral(202, saved)
  enterActivity(202, WindowID.UIMapView)
  await opens(WindowID.UIMergeIntegralActivityView)
  const view = find<UIMergeIntegralActivityView>(WindowID.UIMergeIntegralActivityView)
  expect(view.mergeTaskCtrl.hongdian.active).toBe(true)
  IntegralManager.Instance.addIntegral(202, -saved)
  expect(view.mergeTaskCtrl.hongdian.active).toBe(false)
  IntegralManager.Instance.addIntegral(202, saved)
  const [card] = view.mergeTaskCtrl.content.children.map(node => node.getComponent(MergeTaskItemCtrl)!)
  const { config } = card!
  const free = view.checkerboardView.getAllEmptyIndex(31, 9, true)
  for (const [id, count] of config.itemList) {
    for (let n = 0; n < count; n++) boards().pushItemToMain(id, free.pop()!)
  }
  EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
  await game.run(1)
  game.tap(card!.btn_linqu.node)
  await game.run(4)
  const points = saved + Number(config.ticket)
  expect(IntegralManager.Instance.getIntegral(202)).toBe(points)
  expect(view.mergeTaskCtrl.integralNum.text).toBe(String(points))
  expect(view.mergeTaskCtrl.getNodeByTaskId(Number(config.id))).toBeUndefined()
  game.tap(view.mergeTaskCtrl.btnIntegral)
  expect(await opens(WindowID.UIActiveShopView)).toBe(true)
})

test('a festival that ends closes its shop, and a tip says how long the points stay valid', async () => {
  const { start, end } = seasons[206]!
  await begin(start.getTime() + hour)
  UserManager.Instance.getData().activity[206] = 99
  enterActivity(206, WindowID.UIMapView)
  await opens(WindowID.UIMergeIntegralActivityView)
  IntegralManager.Instance.addIntegral(206, 30)
  UIManager.Instance.ShowWindow(WindowID.UIActiveShopView, { activeId: 206 })
  expect(await opens(WindowID.UIActiveShopView)).toBe(true)
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  game.host.advance(end.getTime() - game.host.now() + 1)
  expect(await opens(WindowID.UIMapView)).toBe(true)
  expect(game.isOpen(WindowID.UIActiveShopView)).toBe(false)
  const aboveRewards = 450
  expect(tips).toHaveBeenCalledWith(expect.stringMatching(/剩下的30积分可以用到6月\d+日/), 1, aboveRewards)
})

test('a stall without an end stays open, and has no button for another leaderboard', async () => {
  await begin()
  ConfigManager.Instance.getDataByID('act', stall)!.actTimes = 1
  AppUtils.isVideoVersion = false
  vi.spyOn(RankManager.Instance, 'getCurrRankIdList').mockReturnValue([102])
  vi.spyOn(ShopManager.Instance, 'getExtraScreenShopType').mockReturnValue([3])
  vi.spyOn(ShopManager.Instance, 'getShopRefreshTimeByType').mockReturnValue(90)
  const view = await startStall()
  await game.run(3)
  expect([game.isOpen(WindowID.UIMergeActivityView), view.packView.time.node.parent!.active]).toEqual([
    true,
    false,
  ])
  expect([view.rank.node.active, view.showLBNode.node.active]).toEqual([false, true])
})

test('the leaderboard of a festival first asks for a team, and leads back to the board', async () => {
  await begin(seasons[202]!.start.getTime() + hour)
  const board = {
    List: 202,
    Name: '',
    startTime: '',
    endTime: '',
    GroupName: '',
    enterImage: 'ui/rank/enter',
  }
  ConfigManager.Instance['onLoadConfig']({ rank: { 7: board } } as never)
  const ranks = RankManager.Instance
  vi.spyOn(ranks, 'getCurrRankIdList').mockReturnValue([7])
  const hasTeam = vi.spyOn(ranks, 'isPlayerChooseGroup').mockReturnValue(false)
  UserManager.Instance.getData().activity[202] = 99
  enterActivity(202, WindowID.UIMapView)
  await opens(WindowID.UIMergeIntegralActivityView)
  game.tap(find<UIMergeIntegralActivityView>(WindowID.UIMergeIntegralActivityView).rank.node)
  await opens(WindowID.UIRankChooseGroupView)
  hasTeam.mockReturnValue(true)
  UIManager.Instance.DestroyWindow(WindowID.UIRankChooseGroupView)
  expect(await opens(WindowID.UIRankView)).toBe(true)
  expect(boards().actId).toBeNull()
  find<UIRankView>(WindowID.UIRankView).OnBtnClose()
  expect(await opens(WindowID.UIMergeIntegralActivityView)).toBe(true)
  expect(boards().actId).toBe(202)
})

/** Closes what opens over the board by itself. */
async function clear(): Promise<void> {
  await game.run(1)
  if (game.isOpen(WindowID.UINewDialogPanel)) {
    find<UINewDialogPanel>(WindowID.UINewDialogPanel).OnClickBtnSkip()
  } else find<UINewGetAwardView>(WindowID.UINewGetAwardView).onGetBtnClick()
  await game.run(1)
}

/** Follows the guide's finger until it stops pointing. Returns the step of each touch. */
async function followAll(): Promise<number[]> {
  const windows = [WindowID.UINewDialogPanel, WindowID.UINewGetAwardView]
  const isInterrupted = () => windows.some(id => game.isOpen(id))
  const touched: number[] = []
  for (let turn = 0; turn < 20 && (await game.until(() => isPointing() || isInterrupted(), 6)); turn++) {
    if (isInterrupted()) await clear()
    else {
      touched.push(GuideManager.Instance.step)
      await follow(game)
    }
  }
  expect(GuideManager.Instance.isRunning).toBe(false)
  return touched
}

test.each<[actId: number, first: number[], thing?: number, about?: number[]]>([
  [201, [1, 2, 3, 4, 5, 6, 7, 8]],
  [202, [0], 33506, [3, 4]],
  [203, [1, 2, 3, 4, 5, 6], 36201, [9, 10]],
  [204, [0, 1, 2, 3, 4, 5, 6]],
  [205, [1, 2], 41501, [5, 6]],
  [206, [1, 2, 3], 42401, [4, 5]],
])(
  'on the board of festival %s, each touch where the finger points leads to the next step',
  async (actId, first, thing, about) => {
    await begin(seasons[actId]!.start.getTime() + hour)
    enterActivity(actId, WindowID.UIMapView)
    expect(await followAll()).toEqual(first)
    if (!thing) return
    const { checkerboardView } = boardScreen()!
    boards().pushItemToMain(thing, checkerboardView.getAllEmptyIndex(31)[0]!)
    checkerboardView.sync()
    expect(await followAll()).toEqual(about)
  },
)

test('the finger leads through the guide of the stall, and then to its first reward', async () => {
  await begin()
  UserManager.Instance.getData().activity = {}
  const { grade } = (await startStall()).packView
  expect(await followAll()).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9])
  boards().addActExp(4)
  expect([await followAll(), grade.text]).toEqual([[0], '2级'])
})

test('one tap takes out the time capsule that the guide points at', async () => {
  await begin(seasons[204]!.start.getTime() + hour)
  enterActivity(204, WindowID.UIMapView)
  await followAll()
  for (const id of [38603, 38702])
    boards().pushItemToMain(id, boardScreen()!.checkerboardView.getAllEmptyIndex(31)[0]!)
  TaskManager.Instance.taskFinish(218010, { Actid: 204 })
  expect(await followAll()).toEqual([10, 11, 12])
})

test('the card of an order is scrolled into view before the guide points at it', async () => {
  await begin(seasons[202]!.start.getTime() + hour)
  enterActivity(202, WindowID.UIMapView)
  await followAll()
  const { mergeTaskCtrl } = boardScreen()!
  const first = 214011
  // All orders can be handed in, and the first one stands behind the others.
  vi.spyOn(boards(), 'checkOneItem').mockReturnValue(99)
  EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
  await game.until(isPointing)
  const [card, view] = [mergeTaskCtrl.getNodeByTaskId(first)!, mergeTaskCtrl.mainScrollView.view]
  const [left, right] = [card.worldRect.x, card.worldRect.x + card.worldRect.width]
  expect(GuideManager.Instance.step).toBe(1)
  expect(mergeTaskCtrl.content.children.indexOf(card)).toBeGreaterThan(2)
  expect([left >= view.worldRect.x, right <= view.worldRect.x + view.worldRect.width]).toEqual([true, true])
})

test('the guide of a festival ends if the player has made its next merge impossible', async () => {
  await begin(seasons[201]!.start.getTime() + hour)
  enterActivity(201, WindowID.UIMapView)
  await game.until(() => game.isOpen(WindowID.UINewDialogPanel))
  await clear()
  await game.until(isPointing)
  const { checkerboardView } = find<UIMergeIntegralActivityView>(WindowID.UIMergeIntegralActivityView)
  const { board } = checkerboardView.manager
  // Something else lies where the other ball of wool was.
  board.at(9)!.id = 32902
  while (GuideManager.Instance.step === 1 && isPointing()) await follow(game)
  expect(await game.until(isPointing, 3)).toBe(false)
  expect([board.at(10)?.id, GuideManager.Instance.isRunning]).toEqual([32201, false])
})

test('the story of a festival waits until the player has left the shop', async () => {
  await begin(seasons[201]!.start.getTime() + hour)
  enterActivity(201, WindowID.UIMapView)
  UIManager.Instance.ShowWindow(WindowID.UINewShopPanelView)
  await opens(WindowID.UIMergeIntegralActivityView)
  await game.run(2)
  expect(game.isOpen(WindowID.UINewDialogPanel)).toBe(false)
  UIManager.Instance.DestroyWindow(WindowID.UINewShopPanelView)
  expect(await opens(WindowID.UINewDialogPanel)).toBe(true)
})
