import { ActivityManager } from '../activity/ActivityManager'
import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { type CrossingParam, defineScreen, type ScreenNeeds } from '../framework/registers/screens'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { ActivityMergeManager } from './ActivityMergeManager'
import { preloadPictures } from './itemPictures'
import { MergeManager } from './MergeManager'

/** Each board has a screen of its own. Only one of these is there at a time. */
const boardScreens = [
  WindowID.UIMergeView,
  WindowID.UIMergeActivityView,
  WindowID.UIMergeIntegralActivityView,
  WindowID.UISevenDayHappyView,
]

/** How long the curtain waits for the pictures of a board. */
const pictureTimeoutMs = 1500

const activityBoards = [WindowID.UIMergeActivityView, WindowID.UIMergeIntegralActivityView]

/** Registers what the curtain waits for on the way to a board. */
export function defineBoardScreens(): void {
  define(WindowID.UIMergeView, {
    preload: () => MergeManager.Instance.preloadUsedIcon(() => {}),
    prepare: (_, done) => MergeManager.Instance.preloadUsedIcon(done),
  })
  for (const id of activityBoards) {
    define(id, {
      isOpen: ({ actId }) => !!actId && ActivityManager.Instance.checkActIsOpen(actId),
      preload({ actId }) {
        if (actId) ActivityMergeManager.Instance.enter(actId)
        preloadItemsHere()
        preloadActivity(() => {})
      },
      prepare: (_, done) => preloadActivity(done),
      leave: quitBoard,
    })
  }
}

type BoardNeeds = Required<Pick<ScreenNeeds, 'preload' | 'prepare'>> & Pick<ScreenNeeds, 'leave' | 'isOpen'>

function define(id: WindowID, { preload, prepare, ...others }: BoardNeeds): void {
  defineScreen(id, {
    isExclusive: true,
    isBusy: true,
    ...others,
    preload(change) {
      // One atlas holds the usual faces of all people who order something.
      LoaderManager.Instance.preloadAsset('atlas', 'merge/people/girl', SpriteFrame)
      preload(change)
    },
    prepare(change, done) {
      for (const other of boardScreens) if (other !== id) UIManager.Instance.DestroyWindow(other)
      prepare(change, done)
      // Pictures that haven't loaded by then are shown as placeholders.
      host.after(pictureTimeoutMs, done)
    },
  })
}

/** Loads the items of the activity that was entered, and the scenery around its board. */
function preloadActivity(done: () => void): void {
  const { actId } = ActivityMergeManager.Instance
  if (!actId) {
    done()
    return
  }
  let waits = 2
  const arrive = () => {
    waits--
    if (waits === 0) done()
  }
  ConfigUtils.preloadImgAtlas(`activityItem${actId}`, arrive)
  LoaderManager.Instance.loadResDir('atlas', `festival/${actId}`, SpriteFrame, arrive)
}

/** Quits the board of an activity, unless the next screen has one, too. */
function quitBoard({ nextWindow }: CrossingParam, done: () => void): void {
  if (!activityBoards.includes(nextWindow!)) ActivityMergeManager.Instance.quit()
  done()
}

/** Preloads whatever lies on the board: some of the items come from the town's boards. */
function preloadItemsHere(): void {
  const items = ActivityMergeManager.Instance.getMergeMainData()
  preloadPictures(
    items.flatMap(item => item?.id ?? []),
    () => {},
  )
}
