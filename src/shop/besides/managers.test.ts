import { beforeEach, expect, test, vi } from 'vitest'
import { boardsWith, heard } from '../../../tests/kit/withTables'
import { IntegralManager } from '../../activity/IntegralManager'
import { UserManager } from '../../data/UserManager'
import { GameEvent } from '../../framework/registers/GameEvent'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { HeadlessHost } from '../../host/headless'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { deliver } from '../../rewards/purchase'
import { ActiveShopManager } from '../ActiveShopManager'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { WeeklyCardManager } from '../WeeklyCardManager'

const hour = 3_600_000
const day = 24 * hour
const monday = TimeUtils.getMillTime('2026/01/05 00:00:00')
const coins = (num: string) => ({ type: 2, propId: 2, num })
const chain = (alterId: number, count: number, btnType = 0) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, n) => [
      100 * alterId + n + 1,
      { alterId, btnType, value: 3, shopDropId: 1 },
    ]),
  )
const tables = {
  prop: {},
  shopDrop: { 1: coins('10'), 2: coins('100'), 3: coins('1000') },
  drop: { 5: coins('5') },
  weeklyCard: {
    1: { startTime: '2026/01/05_00:00:00', payId: 9, getNowId: 2, everyDayGetId: 1 },
    2: { startTime: '2026/01/12_00:00:00', payId: 9, getNowId: 2, everyDayGetId: 1 },
  },
  growthfund: {
    1: { level: 2, fundaward: 5 },
    2: { level: 3, fundaward: 5 },
    3: { level: 60, fundaward: 5 },
  },
  alter: {
    1: { alterEnd: '2026|1|20|00', resetType: 1, resetTime: 4 },
    2: { alterEnd: '2026|1|20', cycleRange: '203|204' },
    3: { cycleRange: '303|306' },
    4: { alterStart: '2026|1|6', alterEnd: '2026|1|7', cycleRange: '403|403' },
    5: { alterEnd: '2026|1|20' },
  },
  alterAward: {
    ...chain(1, 3),
    ...chain(2, 6),
    ...chain(3, 6),
    ...chain(4, 6),
    ...chain(5, 2, 5),
    ...chain(6, 1, 7),
  },
  pointShop: {
    1: { activityId: 206, order: 1, dropId: '1|2', saleNums: '2|1', salePrice: '80|40', saleTitle: '' },
    2: { activityId: 206, order: 2, dropId: '3', saleNums: '3', salePrice: '50', saleTitle: '' },
  },
  pointShopSetting: {
    1: { activeId: 206, startTime: '2026/01/05_10:00:00', endTime: '2026/01/06_10:00:00' },
  },
}

let host: HeadlessHost
const owned = () => UserManager.Instance.getCoin()

function start(now = monday, again = host): void {
  host = boardsWith(tables, again)
  host.advance(Math.max(0, now - host.now()))
  const stored = (key: string) => JSON.parse(host.storage.get(`vemo_${key}`) ?? 'null')
  UserManager.Instance.init(stored('userData'))
  WeeklyCardManager.Instance.init(stored('weeklyCardData'))
  GrowthfundManager.Instance.init(stored('growthfund'))
  LoopShopManager.Instance.init(stored('loopShopData'))
  ActiveShopManager.Instance.init(stored('activeShopData'))
}

beforeEach(() => {
  vi.restoreAllMocks()
  start(monday, new HeadlessHost(undefined, monday))
})

// Weekly cards

test('a weekly card bought on its fourth day has four days to claim, each once', () => {
  const cards = WeeklyCardManager.Instance
  const dots = () => [0, 1, 2, 3, 4, 5, 6].filter(n => cards.getDailyRedPoint(1, n))
  host.advance(3 * day + hour)
  expect([cards.getCurrentWeeklyId(), cards.getTheDayOfWeek(1), cards.getMapRedPoint()]).toEqual([1, 4, true])
  cards.lookWeeklyWithId(1)
  expect(cards.getMapRedPoint()).toBe(false)
  const before = owned()
  cards.payForWeeklyCard(1, () => {})
  expect([owned() - before, dots()]).toEqual([100, [0, 1, 2, 3]])
  cards.payForWeeklyCard(1, () => {})
  expect([cards.getDailyAward(1, 2), cards.getDailyAward(1, 2), cards.getDailyAward(1, 8)]).toEqual([
    true,
    false,
    false,
  ])
  start()
  expect([owned() - before, dots(), cards.getDailyAward(2, 1)]).toEqual([110, [0, 2, 3], false])
})

test('a card ends after seven days to the ms; then the next one is on sale, or none', () => {
  const cards = WeeklyCardManager.Instance
  host.advance(7 * day - 1)
  expect([cards.getCurrentWeeklyId(), cards.getTheDayOfWeek(1), cards.getTheDayOfWeek(2)]).toEqual([1, 7, 0])
  host.advance(1)
  expect(cards.getCurrentWeeklyId()).toBe(2)
  host.advance(7 * day)
  const ended = vi.fn()
  cards.payForWeeklyCard(cards.getCurrentWeeklyId(), ended)
  expect([cards.getStartEndTime(0), ended.mock.calls.length, owned()]).toEqual([[], 1, 188])
})

test.each([
  ['after its week', 0],
  ['in its last hour', 3_599_000],
])('a weekly card whose payment arrives %s pays all its days at once', (_when, left) => {
  host.advance(7 * day - left)
  const before = owned()
  expect(WeeklyCardManager.Instance.RMBCostCallBack(1)).toBe(true)
  expect(owned() - before).toBe(100 + 7 * 10)
  expect(WeeklyCardManager.Instance.getDailyAward(1, 1)).toBe(false)
})

// The growth fund

test('the growth fund pays each level reward once, after the fund is bought and the level reached', () => {
  const fund = GrowthfundManager.Instance
  const user = UserManager.Instance
  user.getData().level = 2
  const before = owned()
  const [first, second] = fund.rungs
  expect([fund.claimRung(first!), fund.judgeShowRed(true), fund.judgeShowRed(false)]).toEqual([
    false,
    true,
    false,
  ])
  expect(deliver({ gives: { sale: 'growthFund', about: {} }, reason: 'test' })).toBe(true)
  expect(fund.judgeShowRed(false)).toBe(true)
  expect([fund.claimRung(first!), fund.claimRung(first!), fund.claimRung(second!)]).toEqual([
    true,
    false,
    false,
  ])
  expect([owned() - before, fund.judgeShowRed(true)]).toEqual([5, false])
  user.getData().level = 3
  user.saveData()
  start()
  expect([
    GrowthfundManager.Instance.judgeShowRed(false),
    GrowthfundManager.Instance.judgeIfReceive(1),
  ]).toEqual([true, true])
})

// Loop shops

const chains: [shop: number, range: string, order: number[]][] = [
  [1, 'ends after its last reward', [1, 2, 3, -1]],
  [2, 'repeats the two rewards of its range', [1, 2, 3, 4, 3, 4, 3]],
  [3, 'with a range up to the last reward starts over from the first', [1, 2, 3, 4, 5, 6, 1, 2]],
  [4, 'with a range of one reward runs to the end and starts over', [1, 2, 3, 4, 5, 6, 1]],
]
test.each(chains)('loop shop %i %s', (shop, _range, order) => {
  const loop = LoopShopManager.Instance
  const taken = [loop.getCurAwardId(shop)!]
  while (taken.length < order.length) {
    loop.buy(shop, taken.at(-1)!, () => {})
    taken.push(loop.getCurAwardId(shop)!)
  }
  expect(taken).toEqual(order.map(n => (n > 0 ? 100 * shop + n : n)))
  expect(owned()).toBe(188 + 10 * (order.length - 1))
})

test('the next rewards of a loop shop are known ahead, without repeats', () => {
  const next = (shop: number, id: number, count = 2) =>
    LoopShopManager.Instance.getNextAwardid(shop, id, count)
  expect([next(1, 101), next(1, 103), next(2, 204), next(2, 203), next(2, 202)]).toEqual([
    [102, 103],
    [],
    [203, 204],
    [204, 203],
    [203, 204],
  ])
})

test('shops are open in their time; one without an end stays open', () => {
  const loop = LoopShopManager.Instance
  expect(loop.getAllCanShowConfig()).toEqual([1, 2, 3, 5])
  host.advance(day)
  expect(loop.getAllCanShowConfig()).toEqual([1, 2, 3, 4, 5])
  host.advance(400 * day)
  expect([loop.getAllCanShowConfig(), loop.getResetCoolDown(3)]).toEqual([[3], Number.POSITIVE_INFINITY])
})

test('a daily shop begins anew at its hour, however long the player was away', () => {
  const loop = LoopShopManager.Instance
  const resets = heard(GameEvent.ResetLoopShopList)
  loop.enterNextAward(1, 103)
  expect([loop.getCurAwardId(1), loop.judgeCurAwardIfShowRed(1), loop.getResetCoolDown(1)]).toEqual([
    -1,
    false,
    4 * 3600,
  ])
  host.advance(4 * hour - 1)
  loop.resetCurAwardId(1)
  expect(loop.getCurAwardId(1)).toBe(-1)
  host.advance(1)
  loop.resetCurAwardId(1)
  expect([loop.getCurAwardId(1), loop.judgeCurAwardIfShowRed(1), resets]).toEqual([
    101,
    true,
    [[{ alterId: 1 }]],
  ])
  loop.enterNextAward(1, 101)
  host.advance(3 * day + hour)
  loop.resetCurAwardId(1)
  loop.resetCurAwardId(1)
  expect([loop.getCurAwardId(1), resets.length, loop.getResetCoolDown(1)]).toEqual([101, 2, 23 * 3600])
})

test('videos count towards their reward, also over a restart; without videos diamonds take their place', () => {
  const outcomes: string[] = []
  const buy = (id = 501) => LoopShopManager.Instance.buy(5, id, outcome => outcomes.push(outcome))
  const videos = (isWatched: boolean) =>
    vi.spyOn(PlatAdaptorManager.Instance, 'showVideoAd').mockImplementation((_place, done) => done(isWatched))
  videos(true)
  buy()
  buy()
  start()
  videos(false)
  buy()
  expect([LoopShopManager.Instance.getShowVideoAdCount(5, 501), owned()]).toEqual([2, 188])
  videos(true)
  buy()
  buy()
  expect([LoopShopManager.Instance.getCurAwardId(5), owned(), outcomes]).toEqual([
    502,
    198,
    ['paid', 'paid', 'failed', 'paid', 'failed'],
  ])
  videos(false)
  for (let n = 0; n < 10; n++) buy(502)
  expect(LoopShopManager.Instance.priceOf(502)).toEqual({ kind: 'diamond', amount: 10 })
  buy(502)
  expect([UserManager.Instance.getDiamond(), owned()]).toEqual([20, 208])
})

test('a late payment brings the reward it was for, and advances the chain only if that was next', () => {
  const loop = LoopShopManager.Instance
  const pay = (alterAwardid: number) =>
    deliver({ gives: { sale: 'loopShop', about: { alterId: 1, alterAwardid } }, reason: 'test' })
  expect([pay(101), loop.getCurAwardId(1)]).toEqual([true, 102])
  loop.enterNextAward(1, 102)
  expect([pay(101), loop.getCurAwardId(1), owned()]).toEqual([true, 103, 208])
  vi.spyOn(console, 'error').mockReturnValue()
  expect([pay(999), owned()]).toEqual([false, 208])
})

// Point shops

test('a tier opens when those before it are sold out, and nothing is given without its points', () => {
  const shop = ActiveShopManager.Instance
  const points = IntegralManager.Instance
  expect([shop.buy(206, 1), shop.buy(206, 3), shop.getCurrentUnLockLevel(206)]).toEqual([
    'short',
    'locked',
    0,
  ])
  points.addIntegral(206, 250)
  const bought = [1, 2, 3, 1, 1, 3].map(id => shop.buy(206, id))
  expect(bought).toEqual(['paid', 'paid', 'locked', 'paid', 'soldOut', 'paid'])
  expect([points.getIntegral(206), owned(), shop.getProgressData(206)]).toEqual([0, 188 + 1120, [4, 6]])
  expect([shop.buy(206, 9), points.useIntegral(206, 5)]).toEqual(['soldOut', false])
})

test('the badge tells of what can be afforded in the open tier, once for each', () => {
  const shop = ActiveShopManager.Instance
  const badge = () => shop.getIsShowRed(206)
  IntegralManager.Instance.addIntegral(206, 50)
  expect(badge().isHaveRed).toBe(false)
  expect(badge()).toEqual({ isHaveRed: true, levelId: 1, dataIndex: 1 })
  shop.watchRed(206)
  expect(badge().isHaveRed).toBe(false)
  IntegralManager.Instance.addIntegral(206, 30)
  expect(badge()).toEqual({ isHaveRed: true, levelId: 1, dataIndex: 0 })
  shop.buy(206, 1)
  IntegralManager.Instance.addIntegral(206, 500)
  expect(badge().isHaveRed).toBe(false)
})

test('a point shop is open from its start until just before its end', () => {
  const isOpen = () => ActiveShopManager.Instance.isActiveShopTime(206)
  const states = [10 * hour - 1, 1, day - 1, 1].map(ms => {
    host.advance(ms)
    return isOpen()
  })
  expect(states).toEqual([false, true, true, false])
})
