import { beforeEach, expect, test, vi } from 'vitest'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { UserManager } from '../../data/UserManager'
import { tell } from '../../framework/registers/deeds'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MLAGear, MLAType, TaskStatus } from '../../framework/tables/LevelUtils'
import { deliver } from '../../rewards/purchase'
import { MailManager } from '../../social/mail/MailManager'
import { RankManager } from '../../social/RankManager'
import { MLAManager } from '../MLAManager'
import { reportExperience } from './claims'

const [pass, hourMs, dayMs] = [900, 3_600_000, 86_400_000]
const noon = new Date(2026, 0, 5, 12).getTime()
let player: Player
const passes = () => MLAManager.Instance

/** Three levels of 0, 100 and 300, four cards with a grand prize, and a task of each kind. */
const tables = {
  MainlineActivity: {
    [pass]: {
      title: '',
      des: '',
      type: 2,
      startTime: '2026|1|5|0',
      endTime: '2026|1|10|0',
      awardTime: '2026|1|12|0',
      payId: '1|2',
      itemGroupId: '1101|1102',
      gradeExp: '3|8',
      recoverId: '1101',
    },
  },
  passAward: Object.fromEntries(
    [0, 100, 300].map((levelExp, n) => {
      const row = {
        passId: pass,
        passLevel: n + 1,
        levelExp,
        awardFree: 9001,
        awardPay1: 9002,
        awardPay2: 9004,
      }
      return [n + 1, row]
    }),
  ),
  entrust: {
    1: { actId: pass, type: 1, typeNum: 1, refresh: 2, dropId: 9001, text: '' },
    2: { actId: pass, type: 3, typeNum: 30, refresh: 2, dropId: 9001, text: '' },
  },
  lucky: {
    1: { ActivityId: pass, Storey: 1, DropId: 9003, Quantity: 1, Probability: 0, Space: '2|4', Show: 1 },
    2: { ActivityId: pass, Storey: 1, DropId: 9001, Quantity: 3, Probability: 5 },
  },
  luckyvalue: {
    1: { ActivityId: pass, Storey: 1, Price: 2, PriceIncrease: 2, InitialPrice: 20, Color: 0 },
    2: { ActivityId: pass, Storey: 2, Price: 3, PriceIncrease: 2, InitialPrice: 20, Color: 0 },
  },
  drop: {
    9001: { type: '2', propId: '0', num: '10' },
    9002: { type: '3', propId: '0', num: '5' },
    9003: { type: '5', propId: '1101', num: '1' },
    9004: { type: '22', propId: '0', num: '4' },
  },
}

beforeEach(async () => {
  vi.restoreAllMocks()
  player = await rulesOnly(undefined, { now: noon })
  ConfigManager.Instance['onLoadConfig'](structuredClone(tables) as never)
  UserManager.Instance.getData().level = 10
  passes().init(null)
})

test('a pass lives by its dates, and only for players of level 10', () => {
  const phase = () => passes().judgePassOpen(pass)
  const at = (time: number) => {
    player.host.advance(time - player.host.now())
    return phase()
  }
  expect(phase()).toBe(MLAType.Open)
  UserManager.Instance.getData().level = 9
  expect([phase(), passes().getActivity()]).toEqual([MLAType.Close, []])
  UserManager.Instance.getData().level = 10
  expect(at(new Date(2026, 0, 10).getTime())).toBe(MLAType.End)
  expect(at(new Date(2026, 0, 12).getTime())).toBe(MLAType.Close)
})

test('experience raises the pass level, but not after the pass has ended', () => {
  tell('spendEnergy', 30)
  passes().byGradeAddPassExp(pass, 1102)
  passes().byGradeAddPassExp(pass, 9999)
  expect([passes().getTotalExp(pass), passes().getLevel(pass), passes().getPassExp(pass)]).toEqual([
    38,
    1,
    [38, 100],
  ])
  passes().addPassExp(pass, 262)
  expect([passes().getLevel(pass), passes().getPassExp(pass)]).toEqual([3, [-1, -1]])
  player.host.advance(6 * dayMs)
  passes().addPassExp(pass, 5)
  expect(passes().getTotalExp(pass)).toBe(300)
})

test('saved-up points go to the leaderboard in portions, and none are counted twice', () => {
  passes().addPassExp(pass, 5001)
  const ask = vi.spyOn(RankManager.Instance, 'addRankScore')
  for (const code of [1, 0, -998, 0, 0]) {
    ask.mockImplementationOnce((_rank, _points, done) => done({ code }))
    reportExperience(pass, () => {})
  }
  expect(ask.mock.calls.map(([, points]) => points)).toEqual([5000, 5000, 1, 1])
})

test('a reward is claimed once, and a card bought later unlocks the levels already reached', () => {
  passes().addPassExp(pass, 100)
  expect([1, 1].map(level => passes().receiveRewards(pass, MLAGear.Free, level))).toEqual([true, false])
  const owed = () => passes().getAllNoReward(pass)[pass]
  expect(owed()).toEqual([[2, 10]])
  const order = { sale: 'MLAPay', about: { MLAId: pass, gearType: MLAGear.Gear30 } }
  expect([deliver({ gives: order, reason: 'MLAPay' }), owed()]).toEqual([
    true,
    [
      [3, 5],
      [2, 10],
      [3, 5],
    ],
  ])
  passes().reviseRewardData(pass)
  expect([owed(), passes().judgeHaveNoReward(pass)]).toEqual([undefined, false])
})

test('a card that is paid when its pass is over sends all it owes, once, and diamonds for tickets that are void', async () => {
  const letters = () => {
    passes().mailRewards()
    const mails = MailManager.Instance.getMailData().single.filter(
      ({ id }) => !MailManager.Instance.isClaimed(id),
    )
    for (const mail of mails) MailManager.Instance.claim(mail, () => {})
    return Object.fromEntries(mails.map(({ id, reward }) => [id, reward]))
  }
  const pay = (gearType: MLAGear) =>
    deliver({ gives: { sale: 'MLAPay', about: { MLAId: pass, gearType } }, reason: 'MLAPay' })
  passes().addPassExp(pass, 100)
  player.host.advance(7 * dayMs)
  const before = UserManager.Instance.getDiamond()
  const all = [letters(), pay(MLAGear.Gear88) && letters(), letters()]
  expect(all).toEqual([
    {
      MLA_900: [
        [2, 10],
        [2, 10],
      ],
    },
    {
      MLAgold_900: [
        [3, 4],
        [3, 4],
      ],
    },
    {},
  ])
  expect(UserManager.Instance.getDiamond() - before).toBe(8)
  // What a mail has brought is marked in the pass a week later, for each mail on its own.
  player.host.advance(8 * dayMs)
  player = await rulesOnly(player.storage, { now: player.host.now() })
  ConfigManager.Instance['onLoadConfig'](structuredClone(tables) as never)
  expect([pay(MLAGear.Gear30), letters()]).toEqual([
    true,
    {
      MLAsilver_900: [
        [3, 5],
        [3, 5],
      ],
    },
  ])
  expect(passes().getData()[pass]!.gear88Received).toEqual([1, 2])
})

test('daily tasks begin again at 4 in the morning, not at midnight', () => {
  const done = () => [1, 2].map(id => passes().tasks.data(pass, id).count)
  tell('spendEnergy', 20)
  expect([done(), passes().judgeHaveNoRewardTask(pass)]).toEqual([[1, 20], true])
  passes().tasks.markClaimed(pass, 1)
  expect(passes().judgeHaveNoRewardTask(pass)).toBe(false)
  expect(passes().changeEveryDayData(pass, 2, 10)).toBe(TaskStatus.CanReceived)
  player.host.advance(15 * hourMs)
  passes().everyDayRefreshData()
  expect(done()).toEqual([1, 30])
  player.host.advance(hourMs)
  passes().everyDayRefreshData()
  expect([done(), passes().tasks.data(pass, 1).Received]).toEqual([[1, 0], false])
})

test('the grand prize is drawn within its range of cards, and then the next storey opens', () => {
  const { draw } = passes()
  for (let round = 0; round < 50; round++) {
    passes().init(null)
    draw.enter(pass, 1)
    const cards = Array.from({ length: 4 }, (_, index) => {
      const dropId = draw.pick(pass)
      draw.turn(pass, 1, index, dropId)
      return dropId
    })
    expect(cards.indexOf(9003), `${cards}`).toBeGreaterThanOrEqual(2)
    expect(draw.pick(pass)).toBe(0)
  }
  expect([draw.next(pass), draw.openNext(pass), draw.turnedCards(pass, 2)]).toEqual([2, true, []])
  passes().addRaffleCoin(pass, 3)
  expect(passes().judgeIsCanLuckDraw(pass)).toBe(false)
  draw.enter(pass, 2)
  expect([
    passes().useRaffleCoin(pass, 4),
    passes().useRaffleCoin(pass, 3),
    passes().getRaffleCoin(pass),
  ]).toEqual([false, true, 0])
})
