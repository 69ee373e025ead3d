import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { ActivityManager } from '../../activity/ActivityManager'
import { UserManager } from '../../data/UserManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityMergeManager } from '../ActivityMergeManager'
import { PhotoManager } from './PhotoManager'

const [act, piece] = [206, 43205]
let game: Game
let isOpen: boolean
const album = () => PhotoManager.Instance
const lying = () => ActivityMergeManager.Instance.getSpecifyPropById(act, piece)
const dots = () => ['photoEnter', 'mergePhotoRed'].map(tag => RedManager.Instance.updateRedTag(tag))

async function start(host?: Game['host']): Promise<void> {
  game = await wholeGame(host)
  await game.until(() => game.isOpen(WindowID.UIMainView))
  vi.spyOn(ActivityManager.Instance, 'checkActIsOpen').mockImplementation(() => isOpen)
}

/** Lays this many pieces on the board of the activity, and nothing else. */
function lay(count: number): void {
  const cells = ActivityMergeManager.Instance.getDataById(act)!.mergeMain
  cells.fill(null as never)
  for (let cell = 0; cell < count; cell++) cells[cell] = { id: piece } as never
}

beforeEach(async () => {
  vi.restoreAllMocks()
  isOpen = true
  await start()
  ActivityMergeManager.Instance.enter(act)
  ActivityMergeManager.Instance.quit()
  Object.assign(ConfigManager.Instance.getDataByID('photoDetails', 1)!, {
    unlockCost: [3, 3, 5, 5],
    propId: Array(4).fill(piece),
  })
})

test('unlocking a photo piece uses up items of the activity; with too few nothing changes', () => {
  lay(4)
  expect([album().unlockNewPhoto(1, 1), lying()]).toEqual([true, 1])
  expect([album().unlockNewPhoto(1, 1), lying()]).toEqual([false, 1])
  lay(9)
  isOpen = false
  expect(album().unlockNewPhoto(1, 1)).toBe(false)
  isOpen = true
  expect([album().getPhotoDataByPhotoId(1, 1)!.UnlockedNum, lying()]).toEqual([1, 9])
  expect([album().unlockNewPhoto(99, 1), album().getDataByGroupId(99)]).toEqual([undefined, null])
})

test('photos open in their order, and a group pays each photo and its gift once', async () => {
  const heard: string[] = []
  for (const event of [GameEvent.UnlockPhoto, GameEvent.UnlockPhotoDebris] as const) {
    EventMonitor.Instance.on(event, () => heard.push(GameEvent[event]), heard)
  }
  const put = (photo: number) => {
    for (const { count } of album().piecesOf(photo)) {
      lay(count)
      expect(album().unlockNewPhoto(1, photo)).toBe(true)
    }
  }
  const enterable = () => [1, 2, 3].map(photo => album().judgeIsCanEnter(1, photo))
  expect([enterable(), album().getNotUnlockPhotoId(1)]).toEqual([[true, false, false], 1])
  put(1)
  expect(heard.slice(-2)).toEqual(['UnlockPhoto', 'UnlockPhotoDebris'])
  expect(heard.filter(event => event === 'UnlockPhoto')).toHaveLength(1)
  expect([enterable(), album().getNotUnlockPhotoId(1)]).toEqual([[true, true, false], 2])
  lay(9)
  expect([album().unlockNewPhoto(1, 1), lying()]).toEqual([false, 9])

  const diamonds = () => UserManager.Instance.getDiamond()
  const before = diamonds()
  album().claimGroup(1)
  album().claimPhoto(1, 2, () => {})
  expect(diamonds()).toBe(before)
  album().claimPhoto(1, 1, () => {})
  const paid = diamonds()
  album().claimPhoto(1, 1, () => {})
  expect([paid > before, diamonds()]).toEqual([true, paid])

  put(2)
  put(3)
  expect([enterable(), album().getNotUnlockPhotoId(1)]).toEqual([[true, true, true], 1])
  album().claimGroup(1)
  const withGift = diamonds()
  album().claimGroup(1)
  expect([withGift > paid, diamonds()]).toEqual([true, withGift])

  await start(game.host)
  expect([album().getDataByGroupId(1)!.isGetReward, diamonds()]).toEqual([true, withGift])
  album().claimGroup(1)
  expect(diamonds()).toBe(withGift)
})

test('dots show what can be looked at, put in or claimed', () => {
  lay(0)
  // A photo that nobody has opened yet.
  expect(dots()).toEqual([true, true])
  for (const group of Object.keys(album().getData()).map(Number))
    album().changePreviewStatus(group, album().photosOf(group)[0]!)
  expect(dots()).toEqual([false, false])
  lay(3)
  expect(dots()).toEqual([true, true])
  lay(2)
  Object.assign(album().getPhotoDataByPhotoId(1, 1)!, { UnlockedNum: 4 })
  expect(dots()[0]).toBe(true)
  album().getDataByGroupId(1)!.isGetReward = true
  expect(dots()[0]).toBe(false)
})

test('an album gains the photos that the tables gain, and keeps a conversation that was cut short', () => {
  const done = { UnlockedNum: 4, isGetReward: true }
  album().init({ 1: { isGetReward: false, talkId: 7, photoData: { 1: { ...done } } } })
  expect(Object.keys(album().getDataByGroupId(1)!.photoData)).toEqual(album().photosOf(1).map(String))
  expect([album().getPhotoDataByPhotoId(1, 1), album().getCurTalkId(1)]).toEqual([done, 7])
  expect(Object.keys(album().getData())).toEqual(Object.keys(ConfigManager.Instance.getDataList('photo')!))
  album().removeTalkId(1)
  expect(album().getCurTalkId(1)).toBe(0)
})
