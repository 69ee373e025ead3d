import { play, type Script, type Step } from '../../framework/acts/Script'
import { type ChangeMapPropData, TaskManager } from '../../tasks/TaskManager'
import { MapManager } from '../../world/MapManager'
import { MoveManage } from '../people/MoveManage'
import { item } from '../scene/item'
import type { MapStarCtrl } from './MapStarCtrl'
import { storySteps } from './mapStory'
import type { UIMapView } from './UIMapView'

/** Pictures and figures come from elsewhere: what they don't tell in time is taken as told. */
const animationLimit = 4

/** Shows what a finished task has changed, and then where there is more to build. */
export function playBuilding(
  map: UIMapView,
  { showMapIds, hideMapIds, nextIds, taskId }: ChangeMapPropData,
): Script {
  const row = TaskManager.Instance.getTaskDataById(taskId)
  const selected = map.curSelectId || taskId
  let next: (MapStarCtrl | undefined)[] = []
  return play(
    [
      1,
      { run: (done: () => void) => map.hideStar(selected, done), limit: animationLimit },
      leaving(hideMapIds),
      entering(showMapIds),
      // Whatever was cut short: what stands there is right from here on.
      () => MapManager.Instance.refreshMapByProp([...hideMapIds, ...showMapIds]),
      { run: (done: () => void) => map.cheer(done), limit: animationLimit },
      { decide: () => storySteps(map.camera, row?.storyId) },
      liftClouds(map, taskId),
      () => {
        next = nextIds.map(id => map.initMapStar(id, false))
      },
      {
        decide: () => {
          const star = nextIds.length ? next[0] : map.newestStar()
          return star && !star.isLimit
            ? { run: (done: () => void) => map.moveToStar(star.id, done, true), limit: animationLimit }
            : []
        },
      },
      {
        decide: () => ({
          together: next.map(star => (star ? { run: (done: () => void) => star.showAni(done) } : [])),
        }),
      },
      () => {
        MoveManage.Instance.setNpcMoveId(taskId)
        map.people?.roleInWin('taskEnd')
      },
    ],
    { mask: 'taskFinish', node: map.node },
  )
}

const thingsOf = (ids: number[]): item[] =>
  ids.flatMap(id => MapManager.Instance.getPropNode(id)?.getComponent(item) ?? [])

export const leaving = (ids: number[]): Step => ({
  together: thingsOf(ids).map(thing => ({
    run: (done: () => void) => thing.exitAni(done),
    limit: animationLimit,
  })),
})
export const entering = (ids: number[]): Step => ({
  together: thingsOf(ids).map(thing => ({
    run: (done: () => void) => thing.enterAni(done),
    limit: animationLimit,
  })),
})

function liftClouds(map: UIMapView, taskId: number): Step {
  return {
    decide: () => {
      const clouds = map.cloudComp?.getCloudNode(taskId)
      if (!clouds) return []
      const { camera } = map
      return [
        { run: (done: () => void) => camera.moveTo(camera.placeOf(clouds), done) },
        {
          run: (done: () => void) => map.cloudComp!.exitAni(camera.content, taskId, done),
          limit: animationLimit,
        },
      ]
    },
  }
}
