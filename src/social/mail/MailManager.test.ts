import { beforeEach, expect, test, vi } from 'vitest'
import { MLAManager } from '../../activity/MLAManager'
import { AppUtils } from '../../framework/AppUtils'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { forgetInstances } from '../../host/instances'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import '../../parts'
import { UserManager } from '../../data/UserManager'
import { AccountManager } from '../../platform/AccountManager'
import { nextAwards } from '../../rewards/awards'
import { addRewardStr, awardsOf, readRewards } from '../../rewards/lists'
import { RankManager } from '../RankManager'
import { MailManager } from './MailManager'

const day = 86_400_000
let host: HeadlessHost
const paid: AwardItemInfo[] = []
/** What has been paid so far. */
const allPaid = () => {
  for (let next = nextAwards(); next; next = nextAwards()) paid.push(...next.items)
  return paid
}

beforeEach(() => {
  vi.restoreAllMocks()
  forgetInstances()
  AppUtils.resetSwitches()
  host = new HeadlessHost()
  setHost(host)
  UserManager.Instance.init(null)
  AccountManager.Instance.resetData({ openid: 'me' })
  paid.length = 0
})

function mailsFrom(rows: Record<string, object>): MailManager {
  vi.spyOn(ConfigManager.Instance, 'getDataList').mockReturnValue(rows as never)
  return MailManager.Instance
}
const titles = () => {
  const { all, single } = MailManager.Instance.getMailData()
  return [all, single].map(mails => mails.map(({ title }) => title).join(' '))
}

test('players see only current mails meant for them, unclaimed and newest first', () => {
  const mail = (title: string, more = {}) => ({ type: 2, title, content: '', ...more })
  // The player registered on the 5th of January 2026, and it is still that day.
  const manager = mailsFrom({
    1: mail('old', { showTime: '2025-05-01' }),
    2: mail('new', { showTime: '2025-05-03', needLevel: '', endTime: '', openid: '', reward: '' }),
    3: mail('claimed', { showTime: '2025-05-04' }),
    4: mail('high', { needLevel: 2 }),
    5: mail('veterans', { registerTime: '2026-01-04' }),
    6: mail('tomorrow', { startTime: '2026-01-06' }),
    7: mail('over', { endTime: '2026-01-04 23:59:59' }),
    8: mail('mine', { type: '2', openid: 'you,me' }),
    9: mail('like mine', { openid: 'some' }),
    10: mail('worthless', { reward: '0|0' }),
    11: { type: 1, title: 'a code', content: 'abc', reward: '2|1' },
    12: { type: 1, title: 'no code', content: '', reward: '2|1' },
  })
  UserManager.Instance.setMailData(3, 2)
  expect(titles()).toEqual(['new old claimed', 'mine'])
  expect(manager.getRedeemCodeData().map(({ title }) => title)).toEqual(['a code'])
})

test('letters of the game server take the place of others; rubbish does no harm', async () => {
  AppUtils.isEnableRemoteSave = true
  vi.spyOn(PlatAdaptorManager.Instance, 'httpsPos').mockReturnValue(false)
  let answer: unknown = { code: -1 }
  host.answer(/mail\/getMailList$/, () => answer)
  const manager = mailsFrom({ 1: { type: 2, title: 'from the table', content: '' } })
  await vi.waitFor(() => expect(host.requests).toHaveLength(1))
  expect(manager.checkMailData()).toBe(true)
  expect(titles()).toEqual(['from the table', ''])
  forgetInstances()
  AccountManager.Instance.resetData({ openid: 'me' })
  answer = {
    code: 0,
    data: { 1: { type: '2', title: 'from the server', content: '', reward: '3|5' }, 2: null, 3: 'x', 4: {} },
  }
  mailsFrom({ 1: { type: 2, title: 'from the table', content: '' } })
  await vi.waitFor(() => expect(titles()).toEqual(['from the server', '']))
})

test('a game server that does not answer is asked four times in all', async () => {
  AppUtils.isEnableRemoteSave = true
  vi.spyOn(PlatAdaptorManager.Instance, 'httpsPos').mockReturnValue(false)
  mailsFrom({})
  for (let i = 0; i < 10; i++) {
    await new Promise(resolve => setImmediate(resolve))
    host.advance(1000)
  }
  expect(host.requests).toHaveLength(4)
})

test('unclaimed event rewards come in one mail, and are settled a week after it was claimed', () => {
  const settle = vi.spyOn(MLAManager.Instance, 'reviseRewardData')
  mailsFrom({})
  const create = () => MailManager.Instance.createRewardMail('MLA', 102, [[DropTpye.Coin, 50]])
  create()
  create()
  const [mail] = MailManager.Instance.getMailData().single
  expect(mail).toMatchObject({ id: 'MLA_102', showTime: '2026-01-05' })
  expect(mail!.content).toContain('邮件内容：\n金币*50</color>')
  expect(UserManager.Instance.getMailData('MLA_102')).toBe(-host.now())
  expect(MailManager.Instance.judgeHaveRewardMail('MLA', 102)).toBe(true)
  MailManager.Instance.markRead(mail!)
  host.advance(day)
  MailManager.Instance.claim(mail!, () => {})
  MailManager.Instance.claim(mail!, () => {})
  expect(allPaid()).toHaveLength(1)
  for (const [days, calls] of [
    [6, 0],
    [2, 1],
  ] as const) {
    const { getData } = UserManager.Instance
    const record = getData.call(UserManager.Instance)
    host.advance(days * day)
    forgetInstances()
    UserManager.Instance.init(record)
    const again = vi.spyOn(MLAManager.Instance, 'reviseRewardData')
    mailsFrom({})
    create()
    expect([MailManager.Instance.checkMailData(), again.mock.calls.length], `${days}`).toEqual([false, calls])
    expect(MailManager.Instance.getMailData().single[0], `${days}`).toMatchObject({ showTime: '2026-01-06' })
  }
  expect(settle).not.toHaveBeenCalled()
})

test('a leaderboard pays only when the game server agrees, and never twice', () => {
  const answers: ((answer: { code: number }) => void)[] = []
  vi.spyOn(RankManager.Instance, 'reportRankAward').mockImplementation((_id, _index, _type, then) => {
    answers.push(then)
  })
  const manager = mailsFrom({})
  manager.createRankRewardMail('rank_7_1', '花艺大赛', 2, [[DropTpye.Diamonds, 20]])
  const mail = manager.getMailData().single[0]!
  expect(mail.content).toContain('"花艺大赛"排行榜第2名')
  const heard: boolean[] = []
  const claim = () => manager.claim(mail, isPaid => heard.push(isPaid))
  claim()
  claim()
  expect(answers).toHaveLength(1)
  answers[0]!({ code: -998 })
  expect([heard, allPaid(), manager.isClaimed(mail.id)]).toEqual([[false], [], false])
  claim()
  answers[1]!({ code: 0 })
  claim()
  expect([heard, allPaid().length, manager.isClaimed(mail.id), answers.length]).toEqual([
    [false, true],
    1,
    true,
    2,
  ])
})

test('every kind of reward is paid and named', () => {
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockImplementation((_table, id) =>
    id === 5 || id === 1104 ? ({ name: '向日葵' } as never) : undefined,
  )
  const rewards = readRewards('1|10,4|30,6|1,10|2,12|5,12|6,1104|3')
  expect(awardsOf(rewards).map(({ itemType, itemId, Num }) => [itemType, itemId, Num])).toEqual([
    [DropTpye.Xp, 0, 10],
    [DropTpye.Strength, 0, 30],
    [DropTpye.DepotMax, 2, 1],
    [DropTpye.skinTicket, 0, 2],
    [DropTpye.HeadFrame, 5, 1],
    [DropTpye.HeadFrame, 6, 1],
    [DropTpye.Prop, 1104, 3],
  ])
  expect(addRewardStr(rewards)).toBe('\n经验*10\n体力*30\n仓库格子*1\n皮肤券*2\n头像框-向日葵\n向日葵*3')
})
