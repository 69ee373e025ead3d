import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { type GetAwardParam, nextAwards } from '../../rewards/awards'
import { RankManager } from '../RankManager'
import { MailItem } from './MailItem'
import { MailManager } from './MailManager'
import type { UIMailView } from './UIMailView'
import type { UIRedeemCodeView } from './UIRedeemCodeView'

let game: Game
let tips: string[]
/** What the reward popup was opened for. */
let paid: GetAwardParam[]

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  tips = []
  paid = []
  const ui = UIManager.Instance
  vi.spyOn(ui, 'ShowTips').mockImplementation(text => void tips.push(text))
  const show = ui.ShowWindow.bind(ui)
  vi.spyOn(ui, 'ShowWindow').mockImplementation((id, ...more) => {
    if (id === WindowID.UINewGetAwardView) paid.push(nextAwards()!.param)
    else show(id, ...more)
  })
})

async function open<T extends UIBase>(id: WindowID): Promise<T> {
  UIManager.Instance.ShowWindow(id)
  await game.until(() => game.isOpen(id))
  await game.run(0.5)
  return UIManager.Instance.FindWindow<T>(id)!
}

test('a letter is read, its reward taken once, and the list shows it', async () => {
  const box = await open<UIMailView>(WindowID.UIMailView)
  const rows = () => box.list.allItemArr.map(node => node.getComponent(MailItem)!)
  const signs = () =>
    rows().map(({ title, yiliq, lqu, chak, hot, hasGet }) => {
      const shown = [yiliq, lqu, chak, hot, hasGet].filter(node => node.active).map(node => node.name)
      return [title.text, ...shown].join(' ')
    })
  expect(signs()).toEqual(['欢迎来到澜屿！ chak hot', '小助理的三条笔记 chak'])

  game.tap(rows()[1]!.node)
  await game.run(0.6)
  expect([box.detailPanel.active, box.rewardNode.active]).toEqual([true, false])
  game.tap(box.detailPanel.child('back')!)
  await game.run(0.3)
  game.tap(rows()[0]!.node)
  await game.run(0.6)
  game.tap(box.detailPanel.child('back')!)
  await game.run(0.3)
  expect(signs()).toEqual(['欢迎来到澜屿！ lqu hot', '小助理的三条笔记 chak'])

  game.tap(rows()[0]!.node)
  await game.run(0.6)
  expect(box.claimedMark.active).toBe(false)
  game.tap(box.rewardLabel.node)
  expect(box.claimedMark.active).toBe(true)
  game.tap(box.gift.node)
  expect([paid.length, paid[0]!.msg]).toEqual([1, 'mail'])
  game.tap(box.detailPanel.child('back')!)
  await game.run(0.3)
  expect(signs()).toEqual(['欢迎来到澜屿！ yiliq hasGet', '小助理的三条笔记 chak'])
  expect(MailManager.Instance.checkMailData()).toBe(false)
})

test('letters to the player alone have a tab of their own', async () => {
  const box = await open<UIMailView>(WindowID.UIMailView)
  game.tap(box.tabs[1]!.node)
  expect(box.emptyLine.active).toBe(true)
  box.onCloseBtnClick()
  await game.run(0.5)
  MailManager.Instance.createRewardMail('toweract', 1, [[2, 10]])
  const again = await open<UIMailView>(WindowID.UIMailView)
  game.tap(again.tabs[1]!.node)
  await game.run(0.1)
  expect([again.emptyLine.active, again.list.allItemArr.length]).toEqual([false, 1])
})

test('a reward paid late marks its own mail as claimed, not the one open by then', async () => {
  const mails = MailManager.Instance
  for (const place of [1, 2]) mails.createRankRewardMail(`rank_7_${place}`, '', place, [[2, 10]])
  let answer = () => {}
  vi.spyOn(RankManager.Instance, 'reportRankAward').mockImplementation((_rank, _index, _list, done) => {
    answer = () => done({ code: 0 })
  })
  const box = await open<UIMailView>(WindowID.UIMailView)
  game.tap(box.tabs[1]!.node)
  const read = async (row: number) => {
    await game.run(0.3)
    game.tap(box.list.allItemArr[row]!)
    await game.run(0.6)
    return box.claimedMark.active
  }
  await read(0)
  game.tap(box.gift.node)
  box.onBackBtnClick()
  await read(1)
  answer()
  expect([paid.length, box.claimedMark.active]).toEqual([1, false])
  box.onBackBtnClick()
  const isFirstMarked = await read(0)
  box.onBackBtnClick()
  expect([isFirstMarked, await read(1)]).toEqual([true, false])
})

test('a code works once, exactly as it is written, but for blanks around it', async () => {
  const { codeBox, ...window } = await open<UIRedeemCodeView>(WindowID.UIRedeemCodeView)
  const confirm = window.node.find('uiNode')!.children.at(-2)!
  for (const code of ['', 'lanyu2026', 'MAYOR10', ' LANYU2026 ']) {
    codeBox.text = code
    game.tap(confirm)
  }
  expect([tips, codeBox.text, paid.length]).toEqual([Array(3).fill('兑换码错误或已过期'), '', 1])
  codeBox.text = 'LANYU2026'
  codeBox.onReturn?.(codeBox)
  expect([tips.at(-1), paid.length]).toEqual(['该兑换码使用过了~', 1])
})

test('what a letter brings comes once, and is still there after a restart', async () => {
  vi.restoreAllMocks()
  const [mail] = MailManager.Instance.getMailData().all
  MailManager.Instance.claim(mail!, () => {})
  MailManager.Instance.claim(mail!, () => {})
  await game.until(() => game.isOpen(WindowID.UINewGetAwardView))
  expect([UserManager.Instance.getCoin(), MailManager.Instance.isClaimed(mail!.id)]).toEqual([288, true])
  game = await game.restart(1000)
  await game.until(() => game.isOpen(WindowID.UIMainView))
  expect([UserManager.Instance.getCoin(), MailManager.Instance.isClaimed(mail!.id)]).toEqual([288, true])
})
