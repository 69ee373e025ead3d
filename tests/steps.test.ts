import { beforeEach, expect, test, vi } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { Node } from '../src/engine/Node'
import { type Moment, tellGuides } from '../src/framework/registers/moments'
import { ActivitGuidType, guideEnd, MergeItemStatus, MergeType } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { findStep, isAllowedByGuide, isBlockedByGuide, isFreeTo } from '../src/guide/script'
import type { Answer, Area, Guide, GuideStep, Run } from '../src/guide/shape'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { ActivityMergeManager } from '../src/merge/ActivityMergeManager'
import { guides } from '../src/merge/guides'
import { MergeTaskItemCtrl } from '../src/merge/screen/MergeTaskItemCtrl'
import type { UIMergeView } from '../src/merge/screen/UIMergeView'
import type { PackNeed } from '../src/merge/types'
import { AnalyticsManager } from '../src/platform/AnalyticsManager'
import { BoardPlayer } from './board'
import { isPointing, overlay } from './guided'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
const guide = () => GuideManager.Instance
const shown = () => (guide().isRunning ? guide().step : undefined)

const closable = [WindowID.UINewShopPanelView, WindowID.UIMergeDepotView]

/** All steps but those of the main guide, which a player goes through elsewhere. */
const runs = guides.flatMap(one => one.runs.map(run => ({ one, run })))
const others = runs.filter(({ one, run }) => one.system !== 'new' && Object.keys(run.steps).length > 0)

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(UserManager.Instance.getData(), { lastGuidStepID: guideEnd, activityGuidStep: {} })
  const { view } = await BoardPlayer.open(game)
  // Whatever a step speaks of lies somewhere on the board.
  const place = view.checkerboardView.getAppointidPosByIndex(30)!
  vi.spyOn(view, 'getAppointidGetPos').mockReturnValue(place)
  vi.spyOn(view, 'getAppointidPosByIndex').mockReturnValue(place)
  vi.spyOn(view.checkerboardView.hints, 'fits').mockReturnValue(true)
  const card = view.mergeTaskCtrl.content.children[0]!
  vi.spyOn(view.mergeTaskCtrl, 'getNodeByTaskId').mockReturnValue(card)
  const { node } = view.propDes
  Object.assign(view, { packView: { node, time: { node: node.children[0] }, receiveBtn: view.shopBtn.node } })
  // Windows that some steps close.
  const paper = new Node('window')
  paper.addChild(new Node('uiNode'))
  paper.children[0]!.addChild(new Node('btnClose'))
  view.node.addChild(paper)
  const ui = UIManager.Instance
  const real = ui.FindWindow.bind(ui)
  vi.spyOn(ui, 'FindWindow').mockImplementation((id: WindowID) =>
    closable.includes(id) ? ({ node: paper } as never) : real(id),
  )
})

/** Enters the board that a guide belongs to. */
function enter({ board = 101 }: Guide): number {
  UserManager.Instance.setEnterMergeType(board ? MergeType.Activity : MergeType.Common)
  vi.spyOn(ActivityMergeManager.Instance, 'actId', 'get').mockReturnValue(board || null)
  return board
}

async function show({ system }: Guide, step: number): Promise<boolean> {
  guide().show({ step, system: system === 'new' ? undefined : system, index: 30 })
  return game.until(() => {
    const view = overlay()
    return !guide().isRunning || (!!view?.isOpen && view.content.active)
  }, 5)
}

/** Does what the step waits for. Steps that wait for nothing can only be skipped. */
async function goOn({ board = 101 }: Guide, run: Run, number: number, step: GuideStep): Promise<void> {
  const [way] = Object.entries(step.next ?? {}) as [Moment, number | Answer][]
  if (step.tap && step.tap.when?.({}) !== false) game.tap(overlay()!.clickView.children[0]!)
  else if (way) {
    const [moment, answer] = way
    const { of, from, isReady } = typeof answer === 'number' ? ({} as Answer) : answer
    const progress = [from ?? step.progress ?? number].flat()[0]!
    if (run.progress.get() !== progress) run.progress.set(progress)
    tellGuides(moment, { id: [of ?? 0].flat()[0], board, isReady })
  } else overlay()!.skipGuideBtnClicked()
  await game.run(0.1)
}

test('every step of the other guides is shown, and ends when the player does what it says', async () => {
  for (const { one, run } of others) {
    enter(one)
    for (const [key, step] of Object.entries(run.steps)) {
      const number = Number(key)
      const name = `${one.system} ${number}`
      expect([name, await show(one, number), shown()]).toEqual([name, true, number])
      const { label, head } = overlay()!
      expect([name, label.text]).toEqual([name, step.text])
      if (step.who !== 'naichamei') expect([name, head.active]).toEqual([name, true])
      await goOn(one, run, number, step)
      expect([name, shown() === number]).toEqual([name, false])
      guide().hide()
      await game.run(0.1)
    }
  }
})

test.each<[string, number, (view: UIMergeView) => Node]>([
  [
    'christmasActivity',
    4,
    ({ mergeTaskCtrl }) => mergeTaskCtrl.content.children[0]!.getComponent(MergeTaskItemCtrl)!.paper,
  ],
  ['christmasActivity', 7, ({ propDes }) => propDes.inputPropTipView],
  ['sushiActs', 7, ({ propDes }) => propDes.node],
])('step %s %i lights up the whole thing that it is about', async (system, step, about) => {
  const view = UIManager.Instance.FindWindow<UIMergeView>(WindowID.UIMergeView)!
  const wishes = [1001, 1002].map((id): PackNeed => [String(id), 1, 0])
  view.propDes.show(30, 1004, { Type: MergeItemStatus.Activity, pack: wishes })
  const one = find(system)
  enter(one)
  await show(one, step)
  const { node } = overlay()!
  const row = findStep(system, step)!.step
  const hole = row.draw(row.target(node, {})!, node).hole as Area
  const { x, y, width, height } = about(view).worldRect
  const [from, to] = [node.toLocal(x, y), node.toLocal(x + width, y + height)]
  const lit = [
    hole.x - hole.width / 2,
    hole.y - hole.height / 2,
    hole.x + hole.width / 2,
    hole.y + hole.height / 2,
  ]
  expect(Math.min(width, height)).toBeGreaterThan(70)
  const rim = [from.x - lit[0]!, from.y - lit[1]!, lit[2]! - to.x, lit[3]! - to.y]
  for (const side of rim) expect(side).toSatisfy((room: number) => room >= 0 && room < 20)
})

test('skipping any step ends its part of the guide for good', async () => {
  for (const { one, run } of others) {
    enter(one)
    for (const key of Object.keys(run.steps)) {
      await show(one, Number(key))
      overlay()!.skipGuideBtnClicked()
      await game.run(0.1)
      expect([one.system, key, run.progress.get(), overlay(), guide().isRunning]).toEqual([
        one.system,
        key,
        run.skipTo ?? run.end,
        null,
        false,
      ])
    }
  }
})

test('the guide of an activity hides under other windows, and ends when its board is closed', async () => {
  const stall = find('activity')
  enter(stall)
  expect(await show(stall, 0)).toBe(true)
  const ui = UIManager.Instance
  ui.ShowWindow(WindowID.UINewSettingView)
  await game.until(() => game.isOpen(WindowID.UINewSettingView))
  expect(overlay()!.node.scale).toBe(0)
  ui.DestroyWindow(WindowID.UINewSettingView)
  await game.run(1)
  expect([overlay()!.node.scale, shown()]).toEqual([1, 0])
  ui.DestroyWindow(WindowID.UIMergeView)
  await game.run(0.1)
  expect([overlay(), shown()]).toEqual([null, undefined])
})

const find = (system: string) => guides.find(one => one.system === system)!

/** Lets a conversation come to its end, and returns its id. */
async function listen(): Promise<number> {
  await game.until(() => game.isOpen(WindowID.UINewDialogPanel))
  const panel = UIManager.Instance.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)!
  const { dialogId } = panel
  panel.OnClickBtnSkip()
  await game.until(() => !panel.isValid)
  await game.run(0.5)
  return dialogId
}

test('the sushi shop begins with a conversation, and its guide goes on where it was left', async () => {
  const sushi = find('sushiActs')
  const board = enter(sushi)
  const { progress } = sushi.runs[0]!
  tellGuides('boardShown', { board })
  expect([shown(), progress.get()]).toEqual([undefined, 0])
  expect(await listen()).toBe(6001)
  expect([shown(), progress.get()]).toEqual([1, 1])
  expect([42401, 42501].map(id => isBlockedByGuide(board, id))).toEqual([true, false])
  tellGuides('produced', { board, id: 42301 })
  expect([shown(), progress.get()]).toEqual([2, 2])
  guide().hide()
  tellGuides('boardShown', { board })
  await game.run(0.1)
  expect(shown()).toBe(2)
  for (const _ of [3, 4]) tellGuides('merged', { board, id: 42401 })
  await game.run(0.1)
  expect([shown(), progress.get(), isBlockedByGuide(board, 42401)]).toEqual([undefined, 4, false])
})

test('the stories of the guest with the red pen come in order, once each, despite a restart', async () => {
  let board = enter(find('sushiActs'))
  const make = () => tellGuides('itemShown', { board, id: 43107, isReady: true })
  const isTold = () => game.isOpen(WindowID.UINewDialogPanel)
  // While the item is in a box, nobody sees it.
  tellGuides('itemShown', { board, id: 43107 })
  await game.run(0.5)
  expect(isTold()).toBe(false)
  for (let times = 0; times < 2; times++) make()
  expect(await listen()).toBe(6101)
  await game.until(isTold)
  game = await game.restart()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  board = enter(find('sushiActs'))
  make()
  expect([await listen(), await listen(), await listen()]).toEqual([8401, 8201, 6301])
  make()
  await game.run(1)
  expect(isTold()).toBe(false)
})

test.each([
  ['christmasActivity', 9101, 1],
  ['newYearActivity', 9201, 0],
  ['valentineActivity', 9301, 1],
  ['springSong', 9401, 0],
  ['smallCitySummer', 9501, 1],
])('%s starts with a one-time conversation, followed by its guide', async (system, talkId, first) => {
  const board = enter(find(system))
  tellGuides('boardShown', { board })
  expect([await listen(), shown()]).toEqual([talkId, first])
  guide().hide()
  await game.run(0.1)
  tellGuides('boardShown', { board })
  await game.run(0.5)
  expect([game.isOpen(WindowID.UINewDialogPanel), shown()]).toEqual([false, first])
})

test.each([
  ['christmasActivity', 'new', 9101, undefined],
  ['christmasActivity', 'christmasActivity', 9101, 1],
  ['sushiActs', 'new', 6001, undefined],
  ['sushiActs', 'sushiActs', 6001, 1],
])(
  'opening %s and then %s brings the first talk once, and its guide only on its own board',
  async (system, next, talkId, step) => {
    const visit = (name: string) => tellGuides('boardShown', { board: enter(find(name)) })
    visit(system)
    visit(next)
    expect([await listen(), shown()]).toEqual([talkId, step])
    visit(system)
    await game.run(1)
    expect([game.isOpen(WindowID.UINewDialogPanel), shown()]).toEqual([false, 1])
  },
)

test('a guide hidden by a window comes back when that is closed, however often it was opened', async () => {
  const [stall, ui, id] = [find('activity'), UIManager.Instance, WindowID.UINewSettingView]
  enter(stall)
  await show(stall, 2)
  const seen: boolean[] = []
  const wait = async () => {
    await game.run(1)
    seen.push(isPointing())
  }
  for (const _ of [1, 2]) ui.ShowWindow(id)
  await wait()
  ui.DestroyWindow(id)
  ui.ShowWindow(id)
  await wait()
  ui.DestroyWindow(id)
  await wait()
  expect(seen).toEqual([false, false, true])
})

test('the guide of a festival waits for a dialog that is open already', async () => {
  const [festival, ui, id] = [find('valentineActivity'), UIManager.Instance, WindowID.UINewSettingView]
  enter(festival)
  ui.ShowWindow(id)
  await show(festival, 1)
  await game.run(1)
  expect([game.isOpen(id), isPointing()]).toEqual([true, false])
  ui.DestroyWindow(id)
  await game.run(1)
  expect(isPointing()).toBe(true)
})

test('coming back to the skewer stall ends the rest of its guide', async () => {
  const stall = find('activity')
  const board = enter(stall)
  const { progress } = stall.runs[0]!
  tellGuides('boardShown', { board })
  await game.run(0.1)
  expect(shown()).toBe(0)
  const event = vi.spyOn(AnalyticsManager.Instance, 'sendEvent')
  guide().hide()
  progress.set(4)
  tellGuides('boardShown', { board })
  await game.run(0.1)
  expect([shown(), progress.get(), event.mock.calls]).toEqual([
    undefined,
    10,
    [['activity_guideEnd', { step: 4, type: 'act' }]],
  ])
})

test('the main guide unlocks chests, item chains and the warehouse one after another', () => {
  const user = UserManager.Instance
  const freedoms = [30, 31, 32, guideEnd].map(step => {
    user.setGuidStepID(step)
    const free = (['openChest', 'lookUpChain', 'useDepot'] as const).map(what => isFreeTo(what, 0))
    return [...free, isAllowedByGuide('infoTapped', 0)]
  })
  expect(freedoms).toEqual([
    [false, false, false, true],
    [true, true, false, false],
    [true, true, true, false],
    [true, true, true, true],
  ])
  user.setGuidStepID(2)
  expect(isFreeTo('openChest', 101)).toBe(true)
})

test('the first time level rewards are collected, a tip says where they are', () => {
  const user = UserManager.Instance
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  user.setActivityOtherGuidStepID(ActivitGuidType.Up, 1)
  user.setEnterMergeType(MergeType.Common)
  for (let times = 0; times < 2; times++) tellGuides('rewardsTaken', { board: -1 })
  expect(tips).toHaveBeenCalledExactlyOnceWith('领取成功！获得的道具已投放至主线棋盘')
  expect(user.getActivityOtherGuidStepID(ActivitGuidType.Up)).toBe(2)
})
