import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { HeadlessHost } from '../../host/headless'
import type { UINewGetAwardView } from '../../rewards/UINewGetAwardView'
import { MailManager } from '../../social/mail/MailManager'
import { ClimbTowerManager, TowerType } from '../ClimbTowerManager'
import { buySweep, priceOf } from './sweeps'
import type { UIClimbTowerView } from './UIClimbTowerView'
import type { UIPayClearCountView } from './UIPayClearCountView'

let game: Game
let towerId: RowId
const tower = () => ClimbTowerManager.Instance
const user = () => UserManager.Instance
const kinds = () =>
  tower()
    .getCurAllTowerData(towerId)
    .map(floor => floor?.towerType)

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame(new HeadlessHost(undefined, Date.now()))
  await game.until(() => game.isOpen(WindowID.UIMainView))
  towerId = tower().running()[0]!.id
  tower().openTotal(towerId)
})

/** Leaves the tower this many fixed floors. */
function shorten(floors: number): void {
  const table = ConfigManager.Instance.getDataList('towerlayer')!
  for (const [id, { layerplain }] of Object.entries(table)) if (layerplain > floors) delete table[id]
  tower().resetData()
  tower().openTotal(towerId)
}

test('a tower starts with fixed floors and continues at random, with regular special floors', () => {
  shorten(3)
  expect(kinds()).toEqual([undefined, TowerType.Common, TowerType.Common, TowerType.Common])
  const { spaward, mugengacha } = ConfigManager.Instance.getDataByID('toweract', towerId)!
  const floors = Array.from({ length: 60 }, () => tower().descendOneLayer(towerId).newTower[0]!)
  expect(floors.every(({ towerType }) => towerType === TowerType.Loop)).toBe(true)
  const special = floors.flatMap(({ towerId }, n) => (towerId === Number(spaward) ? [n] : []))
  expect(special.length).toBeGreaterThan(0)
  const gaps = special.map((index, n) => index - (special[n - 1] ?? -1))
  expect(Math.max(...gaps)).toBeLessThanOrEqual(mugengacha)
})

test('sweeping ten floors pays the three in sight and the next seven', () => {
  shorten(3)
  const [, ...inSight] = tower().getCurAllTowerData(towerId)
  const { newTower, reward } = tower().descendTenLayer(towerId)
  expect([reward.length, reward.slice(0, 3), reward.slice(3)]).toEqual([10, inSight, newTower.slice(0, 7)])
  expect([tower().getCurProgress(towerId), tower().getCurAllTowerData(towerId)]).toEqual([
    10,
    newTower.slice(-4),
  ])
})

test('a floor is swept only when it was paid, and too few coins change nothing', () => {
  // What the floors pay is left out here.
  vi.spyOn(tower(), 'awardsOf').mockReturnValue([])
  const buy = (coins: number) => {
    user().getData().coin = coins
    buySweep(towerId, priceOf(towerId, 1), 1)
    return [tower().getCurProgress(towerId), user().getCoin()]
  }
  // The ground floor is free.
  expect([buy(0), buy(59), buy(100)]).toEqual([
    [1, 0],
    [1, 59],
    [2, 40],
  ])
  buySweep(towerId, { kind: 'money', product: 11 }, 1)
  expect([tower().getCurProgress(towerId), game.host.analytics.named('towerpay')]).toEqual([
    2,
    [{ towerId, payid: 11 }],
  ])
})

test('two floors a day can be swept for videos, and the count resets the next day', () => {
  shorten(1)
  tower().setIsEntrer(towerId)
  tower().descendOneLayer(towerId)
  expect(tower().getFreeRewardCount(towerId)).toBe(2)
  tower().useFreeRewardCount(towerId)
  tower().openTotal(towerId)
  expect(tower().getFreeRewardCount(towerId)).toBe(1)
  const hasDot = () => RedManager.Instance.updateRedTag('climbTower', { extraId: towerId })
  expect(hasDot()).toBe(true)
  tower().useFreeRewardCount(towerId)
  expect(hasDot()).toBe(false)
  game.host.advance(86_400_000)
  tower().openTotal(towerId)
  expect(tower().getFreeRewardCount(towerId)).toBe(2)
})

test('gifts that were reached and not collected come by mail when the tower ends, once a run', () => {
  const send = vi.spyOn(MailManager.Instance, 'createRewardMail')
  tower().setIsEntrer(towerId)
  tower().descendTenLayer(towerId)
  game.host.advance(1000 * tower().secondsLeft(towerId))
  for (let n = 0; n < 2; n++) tower().endTowerSendReward()
  expect(send.mock.calls).toEqual([['toweract', towerId, [[4803, 1]]]])
})

test('the sweep dialog sells coins and ten floors, and closes when its tower ends', async () => {
  shorten(1)
  tower().descendOneLayer(towerId)
  UIManager.Instance.ShowWindow(WindowID.UIClimbTowerView, { towerId })
  await game.until(() => game.isOpen(WindowID.UIClimbTowerView))
  await game.run(2)
  const view = UIManager.Instance.FindWindow<UIClimbTowerView>(WindowID.UIClimbTowerView)!
  const dialog = async () => {
    await game.until(() => view.takesTaps)
    view.onTenClearBtn()
    const find = () => UIManager.Instance.FindWindow<UIPayClearCountView>(WindowID.UIPayClearCountView)
    await game.until(() => !!find()?.takesTaps)
    return find()!
  }
  // What the floors pay is left out here.
  vi.spyOn(tower(), 'awardsOf').mockReturnValue([])
  const record = tower().getData()[towerId]!
  // Older saves lack it.
  delete record.loopPayGetDrawsCount
  user().getData().diamond = 200
  const coins = user().getCoin()
  ;(await dialog()).onPayBtnClicked()
  const state = () => [user().getDiamond(), user().getCoin() - coins, tower().getCurProgress(towerId)]
  expect(state()).toEqual([110, 200, 11])
  expect(record.loopPayGetDrawsCount).toBe(10)
  await game.until(() => game.isOpen(WindowID.UINewGetAwardView))
  UIManager.Instance.FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)!.onGetBtnClick()
  expect(record.loopPayGetDrawsCount).toBe(20)
  const open = await dialog()
  const before = state()
  game.host.advance(1000 * tower().secondsLeft(towerId))
  open.onPayBtnClicked()
  expect(state()).toEqual(before)
  await game.run(2)
  expect(game.isOpen(WindowID.UIPayClearCountView)).toBe(false)
})
