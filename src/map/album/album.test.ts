import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { ActivityManager } from '../../activity/ActivityManager'
import { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityMergeManager } from '../../merge/ActivityMergeManager'
import { PhotoManager } from '../../merge/activity/PhotoManager'
import { isAlbumOpen } from '../photoDots'
import { cutPiece, gridOf } from './jigsaw'
import type { UIPhotoLevel2View } from './UIPhotoLevel2View'
import type { UIPhotoLevel3View } from './UIPhotoLevel3View'

const [act, piece] = [206, 43205]
let game: Game

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  vi.spyOn(ActivityManager.Instance, 'checkActIsOpen').mockReturnValue(true)
  ActivityMergeManager.Instance.enter(act)
  ActivityMergeManager.Instance.quit()
})

function lay(count: number): void {
  const cells = ActivityMergeManager.Instance.getDataById(act)!.mergeMain
  cells.fill(null as never)
  for (let cell = 0; cell < count; cell++) cells[cell] = { id: piece } as never
}

async function open<View>(id: WindowID, data?: object): Promise<View> {
  UIManager.Instance.ShowWindow(id as never, data as never)
  await game.run(1)
  return UIManager.Instance.FindWindow(id) as View
}
const openPhoto = (photoId: number) =>
  open<UIPhotoLevel3View>(WindowID.UIPhotoLevel3View, { groupId: 1, photoId, actId: act })
const unlock = (photoId: number, UnlockedNum: number) =>
  Object.assign(PhotoManager.Instance.getPhotoDataByPhotoId(1, photoId)!, { UnlockedNum })

test('each piece of a photo is cut only on the sides towards later pieces', () => {
  const cuts = (count: number, unlocked: number) => {
    const pieces = [...Array(unlocked).keys()].map(index => cutPiece(gridOf(count), index, 300))
    return [pieces.filter(({ lower }) => lower).length, pieces.filter(({ next }) => next).length]
  }
  expect([4, 6, 9].map(gridOf)).toEqual([
    { columns: 2, rows: 2 },
    { columns: 2, rows: 3 },
    { columns: 3, rows: 3 },
  ])
  expect([cuts(9, 4), cuts(9, 9)]).toEqual([
    [4, 3],
    [6, 6],
  ])
})

test('pieces are put in until the photo is whole, celebrated, and paid', async () => {
  Object.assign(ConfigManager.Instance.getDataByID('photoDetails', 1)!, { unlockCost: [3, 3, 5, 5] })
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  lay(4)
  const view = await openPhoto(1)
  const covered = () => view.picture.cover.children.filter(({ active }) => active).length
  const buttons = () => [view.deliverBtn, view.receiveBtn, view.shareBtn].map(({ active }) => active)
  expect([view.deliverLabel.text, view.redPoint.active, covered(), view.title.text]).toEqual([
    '4/3',
    true,
    4,
    '？？？',
  ])
  game.tap(view.deliverBtn)
  await game.run(1)
  expect([view.deliverLabel.text, view.redPoint.active, covered()]).toEqual(['1/3', false, 3])
  game.tap(view.deliverBtn)
  expect(tips).toHaveBeenLastCalledWith('碎片不足')

  unlock(1, 3)
  lay(5)
  view.OnDeliverBtnClicked()
  expect([view.moment.active, buttons(), view.title.text]).toEqual([true, [false, true, false], '海伯的早餐'])
  await game.run(3)
  expect([view.moment.active, view.print.scale]).toEqual([false, 1])
  game.tap(view.receiveBtn)
  await game.until(() => game.isOpen(WindowID.UINewGetAwardView))
  expect(PhotoManager.Instance.getPhotoDataByPhotoId(1, 1)!.isGetReward).toBe(true)
})

test('the way to the album stays open for whoever has a whole photo', () => {
  const isOpen = vi.spyOn(ActivityManager.Instance, 'checkActIsOpen')
  expect(isAlbumOpen()).toBe(true)
  isOpen.mockReturnValue(false)
  expect(isAlbumOpen()).toBe(false)
  unlock(1, 4)
  PhotoManager.Instance.receivePhotoReward(1, 1)
  expect(isAlbumOpen()).toBe(true)
})

test('a tap ends the celebration of a complete photo', async () => {
  unlock(1, 3)
  lay(1)
  const view = await openPhoto(1)
  view.OnDeliverBtnClicked()
  await game.run(0.5)
  game.tap(view.moment)
  expect([view.moment.active, view.print.scale]).toEqual([false, 1])
})

test('arrows lead as far as the first photo with pieces left', async () => {
  unlock(1, 4)
  const view = await openPhoto(1)
  const arrows = () => [view.leftBtn.active, view.rightBtn.active]
  expect(arrows()).toEqual([false, true])
  game.tap(view.rightBtn)
  game.tap(view.rightBtn)
  expect([arrows(), view.title.text]).toEqual([[true, false], '？？？'])
  game.tap(view.leftBtn)
  game.tap(view.leftBtn)
  expect(arrows()).toEqual([false, true])
})

test('a conversation started by a photo piece is saved at once, and leaves the touch mask in place', async () => {
  const talkId = Number(Object.keys(ConfigManager.Instance.getDataList('talk')!)[0])
  Object.assign(ConfigManager.Instance.getDataByID('photoDetails', 1)!, { talkId: [talkId] })
  lay(10)
  const view = await openPhoto(1)
  view.OnDeliverBtnClicked()
  expect(PhotoManager.Instance.getCurTalkId(1)).toBe(talkId)
  expect(await game.until(() => game.isOpen(WindowID.UINewDialogPanel))).toBe(true)
  expect(game.isOpen(WindowID.UIMaskView)).toBe(true)
})

test('a conversation cut short by closing the game is played again when a photo is opened', async () => {
  const album = PhotoManager.Instance
  const talkId = Number(Object.keys(ConfigManager.Instance.getDataList('talk')!)[0])
  album.setTalkId(1, talkId)
  const shown = vi.spyOn(UIManager.Instance, 'ShowWindow')
  await openPhoto(1)
  expect(shown).toHaveBeenCalledWith(WindowID.UINewDialogPanel, talkId)
  expect(album.getCurTalkId(1)).toBe(talkId)
  EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  expect(album.getCurTalkId(1)).toBe(0)
})

test('the album shows its groups, and what is new there while a photo is open above it', async () => {
  lay(1)
  unlock(1, 3)
  const list = await open<UIPhotoLevel2View>(WindowID.UIPhotoLevel2View)
  const [row] = list.list.allItemArr
  const photos = row!.find('photos')!.children
  const names = () => photos.map(photo => photo.child('photoName')!.getComponent(Label)!.text)
  expect([names(), photos.map(({ x }) => x)]).toEqual([
    ['？？？', '未解锁', '未解锁'],
    [-167, 0, 167],
  ])
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  game.tap(row!.find('gift')!)
  game.tap(photos[2]!)
  expect(tips.mock.calls.map(([tip]) => tip)).toEqual(['未解锁所有照片，不可领取', '未解锁'])
  game.tap(photos[0]!)
  await game.until(() => game.isOpen(WindowID.UIPhotoLevel3View))
  PhotoManager.Instance.unlockNewPhoto(1, 1)
  expect(names()).toEqual(['海伯的早餐', '？？？', '未解锁'])
  expect(photos.map(photo => photo.child('redPoint')!.active)).toEqual([true, true, false])
})
