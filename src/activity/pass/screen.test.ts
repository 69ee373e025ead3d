import { beforeEach, expect, test, vi } from 'vitest'
import { passesFrom } from '../../../content/events/passes'
import { today } from '../../../content/events/today'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { DataManager } from '../../data/DataManager'
import { UserManager } from '../../data/UserManager'
import { Button } from '../../engine/widgets/Button'
import { AppUtils } from '../../framework/AppUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { mapEntries } from '../../framework/registers/entries'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { MLAGear } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { HeadlessHost } from '../../host/headless'
import { ShopManager } from '../../shop/ShopManager'
import { MailManager } from '../../social/mail/MailManager'
import { RankManager } from '../../social/RankManager'
import { MLAManager } from '../MLAManager'
import { claimTask } from './claims'
import { MLAItem } from './MLAItem'
import { MLALuckDraw } from './MLALuckDraw'
import { MLAReward } from './MLAReward'
import { MLATaskItem } from './MLATaskItem'
import { turnCard } from './turnCard'
import type { UIMLALuckNoMoneyView } from './UIMLALuckNoMoneyView'
import type { UIMLAView } from './UIMLAView'

/** The first season of this build that has a draw, in the middle of it. */
const { id: pass, year, month } = passesFrom(...today).find(({ hasDraw }) => hasDraw)!
const now = new Date(year, month - 1, 15, 12).getTime()
let game: Game
const passes = () => MLAManager.Instance
const user = () => UserManager.Instance

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame(new HeadlessHost(undefined, now))
  await game.until(() => game.isOpen(WindowID.UIMainView))
  user().getData().level = 12
  passes().init(null)
  passes().changeIsFirstEnter(pass)
})

async function enter(MLAId: RowId = pass): Promise<UIMLAView> {
  UIManager.Instance.ShowWindow(WindowID.UIMLAView, { MLAId })
  await game.until(() => game.isOpen(WindowID.UIMLAView))
  await game.run(2)
  return UIManager.Instance.FindWindow<UIMLAView>(WindowID.UIMLAView)!
}

const collect = async () => {
  await game.until(() => game.isOpen(WindowID.UINewGetAwardView))
  await game.run(2)
}

test('the pass shows a paid gift with its countdown only where money is taken', async () => {
  AppUtils.isVideoVersion = false
  ShopManager.Instance.init(null)
  const window = await enter()
  AppUtils.isVideoVersion = true
  await game.run(1.1)
  expect(window.libaoBtn.active).toBe(false)
  AppUtils.isVideoVersion = false
  await game.run(1.1)
  expect(window.cdTime.text).toMatch(/^\d\d:\d\d:\d\d$/)
  game.tap(window.libaoBtn)
  expect(await game.until(() => game.isOpen(WindowID.UIOpenScreenGiftView), 5)).toBe(true)
})

test('a level is claimed with a tap, and cards are only shown where they are sold', async () => {
  passes().addPassExp(pass, 130)
  const { node } = await enter()
  const first = node.getComponentsInChildren(MLAItem).find(({ level }) => level.text === '2')
  expect([first!.wide.active, first!.silverNode.active]).toEqual([true, false])
  first!.onFreeClick()
  first!.onFreeClick()
  await collect()
  expect(passes().getData()[pass]!.freeReceived).toEqual([2])
  passes().pay(pass, MLAGear.Gear30)
  expect(passes().judgeIsUnlock(pass, MLAGear.Gear30)).toBe(false)

  vi.spyOn(passes(), 'sellsCards', 'get').mockReturnValue(true)
  UIManager.Instance.DestroyWindow(WindowID.UIMLAView)
  const [item] = (await enter()).node.getComponentsInChildren(MLAItem)
  const locks = [item!.silver, item!.gold].map(([slot]) => slot!.lock.isLive)
  expect([item!.wide.active, ...locks]).toEqual([false, true, true])
})

test('the first visit shows the far end of the rewards, and a tap stops the scrolling back', async () => {
  passes().getData()[pass]!.isFirstEnter = false
  const { node } = await enter()
  const list = node.getComponentsInChildren(MLAReward)[0]!.scrollView
  const line = () => list.activeHeadIndex
  expect(line()).toBeGreaterThan(5)
  game.tap(list.node)
  await game.run(3)
  expect(line()).toBeGreaterThan(5)
})

test('one card after the other is turned, and only when it was paid', async () => {
  const view = await enter()
  view.mlaSubject.onTabClick({ data: 2 } as Button)
  await game.until(() => view.node.getComponentsInChildren(MLALuckDraw).length > 0)
  passes().draw.enter(pass, 1)
  passes().draw.openNext(pass)
  EventMonitor.Instance.Dispach(GameEvent.EnterAppointStorey, { storey: 2 })
  const page = view.node.getComponentsInChildren(MLALuckDraw)[0]!
  const touch = () => {
    for (const { node } of page.brandView.getComponentsInChildren(Button)) {
      if (node.width === 160) node.getComponent(Button)!.onClick!(node.getComponent(Button)!)
    }
  }
  const turned = () => passes().draw.turnedCards(pass, 2)!.length
  passes().addRaffleCoin(pass, 3)
  touch()
  await game.run(1)
  expect([turned(), passes().getRaffleCoin(pass)]).toEqual([1, 1])

  // The rest costs diamonds: only as many as the dialog says, and once.
  user().getData().diamond = 25
  touch()
  await game.until(() => game.isOpen(WindowID.UIMLALuckNoMoneyView))
  const dialog = UIManager.Instance.FindWindow<UIMLALuckNoMoneyView>(WindowID.UIMLALuckNoMoneyView)!
  const price = passes().draw.diamondPrice(pass)
  const before = user().getDiamond()
  // The second tap on the card was not meant for the dialog.
  dialog.onDrawClick()
  expect(turned()).toBe(1)
  await game.until(() => dialog.takesTaps)
  dialog.onDrawClick()
  dialog.onDrawClick()
  const won = passes().draw.turnedCards(pass, 2)!.at(-1)!.dropId
  expect([turned(), passes().getRaffleCoin(pass)]).toEqual([2, 1])
  expect(before - user().getDiamond()).toBe(won === passes().draw.grandPrize(pass) ? price - 5 : price)
})

test('a grand prize that is an outfit opens the next storey like any other', async () => {
  const view = await enter()
  const { draw } = passes()
  draw.enter(pass, 5)
  view.mlaSubject.onTabClick({ data: 2 } as Button)
  await game.until(() => view.node.getComponentsInChildren(MLALuckDraw).length > 0)
  const page = view.node.getComponentsInChildren(MLALuckDraw)[0]!
  const shown = () => [page.enterNextStoreyBtn.active, page.priceLabel.node.active, page.tip.text]
  expect(shown().slice(0, 2)).toEqual([false, true])
  passes().addRaffleCoin(pass, 10)
  vi.spyOn(draw, 'pick').mockReturnValue(draw.grandPrize(pass))
  const card = page.brandView.getComponentsInChildren(Button)[0]!
  card.onClick!(card)
  await game.until(() => game.isOpen(WindowID.UIGetSkinView))
  expect(shown()).toEqual([true, false, '已获得大奖'])
})

test('while an answer is on its way, neither a card nor a task can be had a second time', () => {
  const answers: (() => void)[] = []
  vi.spyOn(RankManager.Instance, 'addRankScore').mockImplementation((_rank, _score, done) => {
    answers.push(() => done({ code: 0 }))
  })
  vi.spyOn(RankManager.Instance, 'getRankIdByActiveId').mockReturnValue(1)
  const { tasks, draw } = passes()
  const task = { ...tasks.tasksOf(pass)[0]!, dropId: 99_001 }
  ConfigManager.Instance.getDataList('drop')![99_001] = {
    id: 99_001,
    type: [21],
    propId: [0],
    num: [5],
    weight: [],
    extra: [],
  }
  const heard: unknown[] = []
  for (let n = 0; n < 2; n++) claimTask(task, isPaid => heard.push(isPaid))
  for (const answer of answers.splice(0)) answer()
  expect([heard, passes().getTotalExp(pass)]).toEqual([[true], 5])

  draw.enter(pass, 2)
  vi.spyOn(draw, 'pick').mockReturnValue(99_001)
  passes().addRaffleCoin(pass, 4)
  const cards: unknown[] = []
  for (const index of [0, 1]) turnCard(pass, index, 'coins', card => cards.push(card?.dropId))
  for (const answer of answers.splice(0)) answer()
  expect([cards, passes().getRaffleCoin(pass)]).toEqual([[undefined, 99_001], 2])
})

test('leaving the game reports the gathered points to the leaderboard, in portions it accepts', () => {
  const ranks = RankManager.Instance
  ConfigManager.Instance['onLoadConfig']({ rank: { 7: { List: pass } } } as never)
  vi.spyOn(ranks, 'getCurrRankIdList').mockReturnValue([7])
  const group = vi.spyOn(ranks, 'isPlayerChooseGroup').mockReturnValue(false)
  const answers: (() => void)[] = []
  const report = vi.spyOn(ranks, 'addRankScore').mockImplementation((_rank, _score, done) => {
    answers.push(() => done({ code: 0 }))
  })
  passes().addPassExp(pass, 7000)
  const leave = () => EventMonitor.Instance.Dispach(GameEvent.AppEnterBackground)
  leave()
  group.mockReturnValue(true)
  for (let n = 0; n < 3; n++) {
    // Leaving again before an answer has come reports nothing twice.
    leave()
    leave()
    for (const answer of answers.splice(0)) answer()
  }
  expect(report.mock.calls.map(([rank, score]) => [rank, score])).toEqual([
    [7, 5000],
    [7, 2000],
  ])
})

test('at the deadline the screen closes, and what was not claimed comes by mail', async () => {
  passes().addPassExp(pass, 130)
  await enter()
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  game.host.advance(1000 * passes().getCanReceiveTime(pass))
  await game.run(3)
  expect(tips).toHaveBeenCalledWith('通行证活动结束啦~')
  const mails = MailManager.Instance.getMailData().single.filter(({ id }) => id === `MLA_${pass}`)
  expect(mails.map(({ reward }) => reward?.length)).toEqual([3])
  await game.until(() => !game.isOpen(WindowID.UIMLAView))
})

test('after its end the map leads to a pass while there is something to claim or to buy', async () => {
  const way = () => mapEntries('right').find(({ key }) => key === `pass${pass}`)
  passes().addPassExp(pass, 130)
  game.host.advance(1000 * passes().getSurplusTime(pass))
  expect(way()?.text).toBe('请尽快领奖')
  passes().reviseRewardData(pass)
  expect(way()).toBeUndefined()
  AppUtils.isTest = true
  expect(way()?.text).not.toBe('请尽快领奖')
  way()!.open()
  expect(await game.until(() => game.isOpen(WindowID.UIMLAView))).toBe(true)
})

test('the end of a pass brings one notice and one mail; clearing the save brings no notice', async () => {
  user().getData().lastGuidStepID = 99
  passes().addPassExp(pass, 130)
  await game.run(2)
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  const farewells = () => tips.mock.calls.filter(([text]) => text === '通行证活动结束啦~').length
  const letters = () =>
    MailManager.Instance.getMailData().single.filter(({ id }) => id === `MLA_${pass}`).length
  game.host.advance(1000 * passes().getSurplusTime(pass))
  await game.run(2)
  expect([farewells(), letters()]).toEqual([0, 0])
  game.host.advance(1000 * passes().getCanReceiveTime(pass))
  await game.run(3)
  expect([farewells(), letters()]).toEqual([1, 1])
  DataManager.Instance.resetGame()
  await game.run(2)
  expect(farewells()).toBe(1)
})

test('tasks show how far they are, and pay once', async () => {
  const view = await enter()
  view.mlaSubject.onTabClick({ data: 1 } as Button)
  await game.until(() => view.node.getComponentsInChildren(MLATaskItem).length > 1)
  const [login, spend] = view.node.getComponentsInChildren(MLATaskItem)
  passes().changeEveryDayData(pass, passes().tasks.tasksOf(pass)[1]!.id, 30)
  await game.run(0.1)
  expect([login!.btn.text, spend!.btn.text, spend!.bar.text]).toEqual(['可领取', '前往', '30/100'])
  for (let n = 0; n < 2; n++) login!.onBtnClicked()
  expect(passes().getRaffleCoin(pass)).toBe(1)
})
