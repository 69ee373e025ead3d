import { expect, test } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import type { UIBase } from '../src/framework/windows/UIBase'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import type { UILevelInfoView } from '../src/map/view/UILevelInfoView'
import { MergeManager } from '../src/merge/MergeManager'
import { tapProducer } from '../src/merge/rules/tapProducer'
import { MergeTaskItemCtrl } from '../src/merge/screen/MergeTaskItemCtrl'
import { riseLevel } from '../src/rewards/levels'
import type { UINewGetAwardView } from '../src/rewards/UINewGetAwardView'
import { MailItem } from '../src/social/mail/MailItem'
import { MailManager } from '../src/social/mail/MailManager'
import type { UIMailView } from '../src/social/mail/UIMailView'
import { TaskManager } from '../src/tasks/TaskManager'
import { BoardPlayer } from './board'
import { rulesOnly } from './kit/rulesOnly'
import { type Game, wholeGame } from './kit/wholeGame'

/** An order that can be handed in, and purses of coins, diamonds and energy. */
const order = 11003
const items = { 8: 1203, 20: 5202, 21: 5302, 22: 5802 }
const purses = [20, 21, 22]
const welcome = '1'

/** A player whose fourth level is complete. It brings two seeds, a box and energy. */
function prepare(): void {
  const { experience } = ConfigManager.Instance.getDataByID('level', 4)!
  Object.assign(UserManager.Instance.getData(), { level: 4, experience, lastGuidStepID: 99 })
  const board = MergeManager.Instance.getData()
  board.mergeMain = []
  for (const [cell, id] of Object.entries(items)) board.mergeMain[Number(cell)] = { id, timeStamp: 0 }
  MergeManager.Instance.setData(board)
}

function owned() {
  const { coin, diamond, ticket, experience, level } = UserManager.Instance.getData()
  const waiting = [...MergeManager.Instance.getMergeCache()].sort()
  return { coin, diamond, ticket, experience, level, energy: StrengthManager.Instance.getStrength(), waiting }
}

async function open<T extends UIBase>(game: Game, id: WindowID): Promise<T> {
  UIManager.Instance.ShowWindow(id)
  await game.until(() => game.isOpen(id))
  await game.run(0.5)
  return UIManager.Instance.FindWindow<T>(id)!
}

test('mails, levels, orders and purses pay the same with and without their windows', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const before = owned()
  prepare()
  const player = await BoardPlayer.open(game)
  for (const cell of purses) {
    await player.tap(cell)
    await player.tap(cell)
  }
  const card = player.view.mergeTaskCtrl.getNodeByTaskId(order)!.getComponent(MergeTaskItemCtrl)!
  game.tap(card.btn_linqu.node)
  await game.run(3)
  const level = await open<UILevelInfoView>(game, WindowID.UILevelInfoView)
  game.tap(level.upgrade.node)
  level.onCloseBtnClick()
  const mails = await open<UIMailView>(game, WindowID.UIMailView)
  const letters = mails.list.allItemArr.map(node => node.getComponent(MailItem)!)
  game.tap(letters.find(({ title }) => title.text.startsWith('欢迎'))!.node)
  await game.run(0.6)
  game.tap(mails.gift.node)
  const popup = () => UIManager.Instance.FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)
  await game.until(() => popup()?.getBtn.node.active ?? false)
  game.tap(popup()!.getBtn.node)
  await game.run(2)
  const withWindows = owned()

  await rulesOnly()
  expect(owned()).toEqual(before)
  prepare()
  for (const cell of purses) tapProducer(MergeManager.Instance, cell, () => false)
  TaskManager.Instance.taskFinish(order)
  riseLevel()
  const mail = MailManager.Instance.getMailData().all.find(({ id }) => id === welcome)!
  MailManager.Instance.claim(mail, () => {})
  expect(owned()).toEqual(withWindows)
  expect(withWindows).toMatchObject({
    coin: before.coin + 12 + 100,
    diamond: before.diamond + 3,
    ticket: before.ticket + 1,
    energy: before.energy + 12 + 28 + 30,
    level: 5,
    waiting: [1003, 1003, 21101],
  })
})
