// First, as in the page: the game's modules lean on each other.
import '../game'

import { beforeEach, expect, test, vi } from 'vitest'
import { ConfigManager } from '../framework/ConfigManager'
import { RedManager } from '../framework/RedManager'
import { useHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { PhotoManager } from './PhotoManager'

beforeEach(() => {
  useHost(new HeadlessHost())
  forgetInstances()
})

test('the album has a dot for what can be looked at, put in or claimed', () => {
  const rows = { photo: { actId: 206, photoId: '1|2' }, photoDetails: { unlockCost: '1|4', propId: '7|8' } }
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockImplementation(
    table => rows[table as keyof typeof rows] as never,
  )
  vi.spyOn(PhotoManager.Instance, 'judgeIsCanEnter').mockImplementation((_, photoId) => photoId === '1')
  const onBoard = vi.spyOn(ActivityMergeManager.Instance, 'getSpecifyPropById').mockReturnValue(3)
  const due = (UnlockedNum: number, isPreview: boolean, isGetReward = false, isGroupDone = false) => {
    const next = { UnlockedNum: 0, isPreview: false, isGetReward: false }
    const photoData = { 1: { UnlockedNum, isPreview, isGetReward }, 2: next }
    PhotoManager.Instance.init({ 1: { isGetReward: isGroupDone, photoData } })
    return ['photoEnter', 'mergePhotoRed'].map(tag => RedManager.Instance.updateRedTag(tag))
  }
  expect(due(1, false)).toEqual([true, true])
  expect(due(1, true)).toEqual([false, false])
  expect(due(2, true)).toEqual([true, true])
  expect(due(2, true, true)).toEqual([false, false])
  onBoard.mockReturnValue(4)
  expect(due(1, true)).toEqual([true, true])
  expect(onBoard).toHaveBeenLastCalledWith(206, 8)
  expect(due(1, true, false, true)[0]).toBe(false)
  PhotoManager.Instance.init({})
  expect(RedManager.Instance.updateRedTag('mergePhotoRed')).toBe(false)
})
