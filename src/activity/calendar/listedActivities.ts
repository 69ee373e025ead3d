import { SpriteFrame } from '../../engine/assets/types'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ActivityType } from '../../framework/tables/LevelUtils'
import { type ActInfoEntry, ActivityManager, ActivityState } from '../ActivityManager'

/** The activities that players can go to, followed by the next announced one. */
export function listedActivities(type: ActivityType): number[] {
  const { Locked, Preview, Closed } = ActivityState
  const records = Object.entries(ActivityManager.Instance.getData()).filter(
    ([, { state, actType }]) => actType === type && state !== Locked && state !== Closed,
  )
  // -1 stands for one that waits for an event instead of a time. It comes last.
  const startOf = ({ extraArg }: ActInfoEntry) => (extraArg < 0 ? Number.POSITIVE_INFINITY : extraArg)
  const open = records.filter(([, { state }]) => state !== Preview)
  const next = records
    .filter(([, { state }]) => state === Preview)
    .sort(([, one], [, other]) => (startOf(one) < startOf(other) ? -1 : 1))
    .slice(0, 1)
  return [...open, ...next].map(([id]) => Number(id))
}

/** Preloads the pictures of the menu's cards. */
export function preloadCards(done: () => void): void {
  const ids = [...listedActivities(ActivityType.TimeLimit), ...listedActivities(ActivityType.Thread)]
  let waits = ids.length + 1
  const finish = () => {
    if (--waits === 0) done()
  }
  for (const id of ids) {
    const { actImg = '' } = ConfigManager.Instance.getDataByID('act', id) ?? {}
    LoaderManager.Instance.preloadAsset('atlas', `activityMenu/${actImg}`, SpriteFrame, finish, finish)
  }
  finish()
}
