import { expect, test, vi } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { Label } from '../src/engine/widgets/Label'
import { GuideManager } from '../src/guide/GuideManager'
import { MergeManager } from '../src/merge/boards'
import { ShopManager } from '../src/shop/ShopManager'
import { BoardPlayer } from './board'
import { Game } from './play'

const step = () => UserManager.Instance.getGuidStepID()

test('the moves that the guide shows make what it says, in the cells that it names', async () => {
  const player = await BoardPlayer.open(await Game.start())
  // Step, from, to, and what comes of it there.
  const merges: [number, number, number, number][] = [
    [2, 30, 31, 1002],
    [3, 31, 32, 1003],
    [4, 32, 37, 1004],
  ]
  for (const [at, from, to, made] of merges) {
    expect(step()).toBe(at)
    await player.drag(from, to)
    expect([player.idAt(from), player.idAt(to), player.seenAt(to)]).toEqual([undefined, made, made])
  }

  // The producer gives what the script wants, each time into the cell beside it.
  const energy = StrengthManager.Instance.getStrength()
  await player.tap(37)
  expect(player.idAt(30)).toBeGreaterThan(1100)
  await player.tap(37)
  expect([player.idAt(31), step()]).toEqual([1101, 7])
  expect(StrengthManager.Instance.getStrength()).toBe(energy - 2)

  await player.drag(31, 24)
  expect([player.idAt(24), step()]).toEqual([1102, 8])
  // Another merge would take what the next steps need.
  await player.drag(24, 29)
  expect([player.idAt(24), player.idAt(29), step()]).toEqual([1102, 1102, 8])
  await player.drag(24, 25)
  expect([player.idAt(25), step()]).toEqual([1103, 9])
})

test('what was done is there after a restart at any moment, and the board is drawn from it', async () => {
  const game = await Game.start()
  const player = await BoardPlayer.open(game)
  await player.drag(30, 31)
  await player.drag(31, 32)
  const before = structuredClone(MergeManager.Instance.board.data.mergeMain)
  const again = await BoardPlayer.open(await game.restart(60_000))
  expect(MergeManager.Instance.board.data.mergeMain).toEqual(before)
  for (const cell of [30, 31, 32, 37]) expect(again.seenAt(cell)).toBe(again.idAt(cell))
  expect(again.idAt(32)).toBe(1003)
})

test('shop and warehouse appear for good once they are open and no guide is disturbed', async () => {
  const game = await Game.start()
  const user = UserManager.Instance
  const player = await BoardPlayer.open(game)
  const { view } = player
  const shown = () => {
    view.Show()
    return [view.shopBtn.node.active, view.mergeDepotCtrl.node.active]
  }
  expect(shown()).toEqual([false, false])
  MergeManager.Instance.getData().mergeDepot.push({ id: 1101, timeStamp: 0 })
  expect(shown()).toEqual([false, true])
  MergeManager.Instance.getData().mergeDepot = []
  user.getData().level = 2
  GuideManager.Instance.curGuideState = 'new'
  expect([shown(), user.checkSystemHasGuide('shop')]).toEqual([[false, false], 0])
  GuideManager.Instance.curGuideState = ''
  expect([shown(), user.checkSystemHasGuide('shop')]).toEqual([[true, true], 1])
  GuideManager.Instance.curGuideState = 'new'
  user.getData().level = 1
  expect(shown()).toEqual([true, true])
})

test('a gift makes room for itself after the main guide, and gives it back once its time is up', async () => {
  const game = await Game.start()
  const player = await BoardPlayer.open(game)
  const { view } = player
  let seconds = 3
  vi.spyOn(ShopManager.Instance, 'getCurScreenShopType').mockReturnValue(1)
  vi.spyOn(ShopManager.Instance, 'getShopRefreshTimeByType').mockImplementation(() => seconds)
  const places = () => [view.giftBtn.active, view.shopBtn.node.x, view.mergeDepotCtrl.node.width]
  const [, x, width] = places() as [boolean, number, number]
  UserManager.Instance.setGuidStepID(34)
  view.Show()
  expect(places()).toEqual([false, x, width])
  UserManager.Instance.setGuidStepID(35)
  view.Show()
  view.Show()
  expect(places()).toEqual([true, x + 90, width - 90])
  expect(view.giftBtn.getComponentInChildren(Label)!.text).toBe('00:03')
  seconds = 0
  await game.run(3)
  expect(places()).toEqual([false, x, width])
})
