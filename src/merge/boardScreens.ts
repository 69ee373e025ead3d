import { SpriteFrame } from '../engine/assets/types'
import { ConfigUtils } from '../framework/ConfigUtils'
import { LoaderManager } from '../framework/LoaderManager'
import { defineScreen, type ScreenNeeds } from '../framework/screens'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { ActivityMergeManager } from './ActivityMergeManager'
import { preloadPictures } from './itemPictures'
import { MergeManager } from './MergeManager'

/** Each board has a screen of its own. Only one of these is there at a time. */
const places = [
  WindowID.UIMergeView,
  WindowID.UIMergeActivityView,
  WindowID.UIMergeIntegralActivityView,
  WindowID.UISevenDayHappyView,
]

/** Whether there is a board where things can be merged, shown or hidden. */
export function isBoardOpen(): boolean {
  return [WindowID.UIMergeView, WindowID.UIMergeActivityView].some(id => UIManager.Instance.FindWindow(id))
}

/** Tells what the curtain has to wait for on the way to a board. */
export function defineBoardScreens(): void {
  define(WindowID.UIMergeView, {
    ahead: () => MergeManager.Instance.preloadUsedIcon(() => {}),
    prepare: (_, done) => MergeManager.Instance.preloadUsedIcon(done),
  })
  define(WindowID.UIMergeActivityView, {
    ahead: preloadActivityItems,
    prepare: ({ actId }, done) =>
      actId ? ConfigUtils.preloadImgAtlas(`activityItem${actId}`, done) : done(),
  })
  define(WindowID.UIMergeIntegralActivityView, {
    ahead: preloadActivityItems,
    prepare: (_, done) => done(),
  })
}

function define(id: WindowID, { ahead, prepare }: Required<Pick<ScreenNeeds, 'ahead' | 'prepare'>>): void {
  defineScreen(id, {
    isExclusive: true,
    ahead(change) {
      // The faces of all who order something come together.
      LoaderManager.Instance.preloadAsset('atlas', 'merge/people/girl', SpriteFrame)
      ahead(change)
    },
    prepare(change, done) {
      for (const other of places) if (other !== id) UIManager.Instance.DestroyWindow(other)
      prepare(change, done)
    },
  })
}

function preloadActivityItems(): void {
  const items = ActivityMergeManager.Instance.getMergeMainData()
  preloadPictures(
    items.flatMap(item => item?.id ?? []),
    () => {},
  )
}
