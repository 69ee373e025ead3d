import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { trackLoading } from '../../engine/assets/loading'
import { engine } from '../../engine/Engine'
import { tell } from '../../framework/registers/deeds'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { HeadlessHost } from '../../host/headless'
import type { UILevelInfoView } from '../../map/view/UILevelInfoView'
import type { UINewGetAwardView } from '../../rewards/UINewGetAwardView'
import { MailManager } from '../../social/mail/MailManager'
import { SevenDayHappyManager, TaskEnum } from '../SevenDayHappyManager'
import { SDHItem } from './SDHItem'
import type { UISevenDayHappyView } from './UISevenDayHappyView'

const dayMs = 86_400_000
const noon = new Date(2026, 0, 5, 12).getTime()
let game: Game
const event = () => SevenDayHappyManager.Instance
const user = () => UserManager.Instance
/** The count of a day's task of this kind, and whether it can be claimed. */
const taskOf = (day: number, kind: TaskEnum) => {
  const id = Object.keys(event().getTaskData(day))
    .map(Number)
    .find(id => kindOf(id) === kind)!
  return [event().getCurProgress(day, id), event().isDue(day, id)]
}
const kindOf = (id: number) => ConfigManager.Instance.getDataByID('sevenTask', id)!.taskType

async function start(now = noon): Promise<void> {
  game = await wholeGame(new HeadlessHost(undefined, now))
  await game.until(() => game.isOpen(WindowID.UIMainView))
}

beforeEach(() => {
  vi.restoreAllMocks()
  return start()
})

test('the event opens at level 5; each day brings a list of tasks, each day played one sign-in', () => {
  const hasDot = () => RedManager.Instance.updateRedTag('sevenDayHappy')
  user().getData().level = 4
  tell('reachLevel', 1, 5)
  expect(hasDot()).toBe(false)
  expect([event().getOpenDay(), taskOf(1, TaskEnum.SignDay)]).toEqual([1, [1, true]])
  game.host.advance(5 * dayMs)
  event().checkOpen()
  expect([event().getOpenDay(), hasDot()]).toEqual([6, true])
  // Absent from day 2 to 5, back on day 6: only one signature more.
  expect([2, 3, 6].map(day => taskOf(day, TaskEnum.SignDay)[1])).toEqual([true, false, false])
  game.host.advance(dayMs)
  event().checkOpen()
  expect([3, 4, 7].map(day => taskOf(day, TaskEnum.SignDay)[1])).toEqual([true, false, false])
})

test('play is counted up to its target, levels are not added up, and a wrong activity does not count', () => {
  event().openfirstDay()
  for (let n = 0; n < 60; n++) tell('merge')
  expect(taskOf(1, TaskEnum.Merge)).toEqual([50, true])
  for (const level of [3, 4]) event().taskRecord(TaskEnum.UpGrade, level)
  expect(taskOf(1, TaskEnum.UpGrade)).toEqual([4, false])
  event().taskRecord(TaskEnum.UpGrade, 12)
  expect(taskOf(1, TaskEnum.UpGrade)).toEqual([6, true])
  game.host.advance(4 * dayMs)
  event().taskRecord(TaskEnum.OpenAloneAct, 203)
  expect(taskOf(5, TaskEnum.OpenAloneAct)).toEqual([0, false])
  event().taskRecord(TaskEnum.OpenAloneAct, 101)
  expect(taskOf(5, TaskEnum.OpenAloneAct)).toEqual([1, true])
})

test('the celebration of level 5 ends before the player is led to the event', async () => {
  await game.until(() => game.isOpen(WindowID.UIMapView))
  Object.assign(user().getData(), { level: 4, lastGuidStepID: 99 })
  user().addExperience(10_000)
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => !!UIManager.Instance.FindWindow(WindowID.UILevelInfoView)?.hasOpened)
  const dialog = UIManager.Instance.FindWindow<UILevelInfoView>(WindowID.UILevelInfoView)!
  game.tap(dialog.upgrade.node)
  await game.run(6)
  expect([user().getLevel(), event().judgeIsShow(), game.isOpen(WindowID.UICrossingView)]).toEqual([
    5,
    true,
    false,
  ])
  dialog.onCloseBtnClick()
  expect(await game.until(() => game.isOpen(WindowID.UISevenDayHappyView))).toBe(true)
})

test('a save of level 5 that knows nothing of the event gets it, and is led there once nothing else goes on', async () => {
  await game.until(() => game.isOpen(WindowID.UIMapView))
  Object.assign(user().getData(), { level: 5, lastGuidStepID: 99 })
  UIManager.Instance.ShowWindow(WindowID.UINewSettingView)
  await game.run(2)
  expect([event().judgeIsShow(), game.isOpen(WindowID.UISevenDayHappyView)]).toEqual([true, false])
  UIManager.Instance.DestroyWindow(WindowID.UINewSettingView)
  expect(await game.until(() => game.isOpen(WindowID.UISevenDayHappyView), 10)).toBe(true)
})

test('whoever reaches level 5 on the board is not taken out of the town on coming back', async () => {
  const { UICrossingView, UIMapView, UIMergeView } = WindowID
  const go = async (from: WindowID, to: WindowID) => {
    UIManager.Instance.ShowWindow(UICrossingView, { preWindows: [from], nextWindow: to })
    expect(await game.until(() => game.isOpen(to) && !game.isOpen(UICrossingView))).toBe(true)
  }
  await game.until(() => game.isOpen(UIMapView))
  Object.assign(user().getData(), { lastGuidStepID: 99 })
  await go(UIMapView, UIMergeView)
  user().getData().level = 5
  await game.run(2)
  await go(UIMergeView, UIMapView)
  await game.run(5)
  expect([event().judgeIsShow(), game.isOpen(UIMapView), game.isOpen(UICrossingView)]).toEqual([
    true,
    true,
    false,
  ])
})

test('the title screen leaves without delay before the player is led to the event', async () => {
  Object.assign(user().getData(), { level: 5, lastGuidStepID: 99 })
  user().saveData()
  game = await game.restart()
  engine.title = { isBelow: false, fill() {}, write() {}, leave: () => (engine.title = null) }
  const bringHouses = trackLoading(UIManager.Instance)
  await game.until(() => game.isOpen(WindowID.UIMapView))
  await game.run(3)
  bringHouses()
  expect(await game.until(() => !engine.title, 1)).toBe(true)
  expect(await game.until(() => game.isOpen(WindowID.UISevenDayHappyView), 10)).toBe(true)
})

test('a player already beyond level 5 never gets the event', () => {
  user().getData().level = 6
  event().init(null)
  event().openfirstDay()
  expect([event().judgeIfCanOpen(), event().judgeIsShow()]).toEqual([false, false])
})

test('what was left at the end comes by mail, milestones first, once', () => {
  event().openfirstDay()
  event().addExp(20)
  const send = vi.spyOn(MailManager.Instance, 'createSevenDayHappyRewardMail')
  game.host.advance(9 * dayMs)
  return game.run(3).then(() => {
    expect(send).toHaveBeenCalledTimes(1)
    const [, rewards] = send.mock.calls[0]!
    // Energy and coins of the milestone, energy and an hourglass for signing in on two days.
    expect(rewards).toEqual([
      [4, 40],
      [2, 50],
      [4, 30],
      [21101, 1],
    ])
    event().reviseRewardData()
    expect(event().getAllNoReward()).toEqual([])
  })
})

test('the event screen pays a task once, shows the new total, and lists the task last', async () => {
  event().openfirstDay()
  UIManager.Instance.ShowWindow(WindowID.UISevenDayHappyView)
  expect(await game.until(() => game.isOpen(WindowID.UISevenDayHappyView), 5)).toBe(true)
  const view = UIManager.Instance.FindWindow<UISevenDayHappyView>(WindowID.UISevenDayHappyView)!
  await game.run(0.5)
  const row = (index: number) => view.scrollView.getItemRootComponet(SDHItem, index)!
  expect(row(0).title.text).toBe('累计登陆1天')
  row(0).onBtnClicked()
  row(0).onBtnClicked()
  expect([event().getExp(), view.integralTotal.text]).toEqual([5, '5'])
  await game.until(() => game.isOpen(WindowID.UINewGetAwardView), 5)
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  game.tap(view.selectView.children[2]!)
  expect(view.selectIndex).toBe(1)
  expect(tips).not.toHaveBeenCalledWith('已领取')
  UIManager.Instance.FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)!.onGetBtnClick()
  expect(row(view.scrollView.numItems.length - 1).title.text).toBe('累计登陆1天')
})
