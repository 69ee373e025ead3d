import { UserManager } from '../../data/UserManager'
import { assets } from '../../engine/assets/assets'
import { Sprite } from '../../engine/widgets/Sprite'
import { play, type Script, type Step } from '../../framework/acts/Script'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { type ChangeMapPropData, TaskManager } from '../../tasks/TaskManager'
import { isBuilding } from '../../tasks/taskRows'
import { MapManager } from '../../world/MapManager'
import { MoveManage } from '../people/MoveManage'
import { MapSprite } from '../scene/MapSprite'
import type { BuildingSite } from './BuildingSite'
import type { MapCamera } from './MapCamera'
import type { MapStarCtrl } from './MapStarCtrl'
import { beginStory, storySteps } from './mapStory'
import { beginSites, thingsOf } from './sites'
import type { UIMapView } from './UIMapView'

/** Seconds after which an animation counts as finished, since its pictures may not load. */
const animationLimit = 4
/** How long dust rises before the star leaves. */
const workSeconds = 0.4
/** The most seconds that the dust waits for new pictures. */
const pictureLimit = 2

/** Shows what a finished task has changed, and then where there is more to build. */
export function playBuilding(
  map: UIMapView,
  { showMapIds, hideMapIds, nextIds, taskId }: ChangeMapPropData,
): Script {
  const row = TaskManager.Instance.getTaskDataById(taskId)
  const selected = map.curSelectId || taskId
  const ids = [...showMapIds, ...hideMapIds]
  beginStory(row?.storyId)
  let sites: BuildingSite[] = []
  let next: (MapStarCtrl | undefined)[] = []
  let goal: MapStarCtrl | undefined
  return play(
    [
      () => {
        sites = beginSites(map, ids)
        prepareWay(map, nextIds, selected)
        if (sites.length > 0) EventMonitor.Instance.Dispach(GameEvent.ExperienceFlies)
        AudioManager.Instance.playSoundEffectByName('other/build')
      },
      { together: [workSeconds, picturesOf(showMapIds)] },
      { run: (done: () => void) => map.hideStar(selected, done), limit: animationLimit },
      // The change is hidden by the dust, so that nobody sees a gap.
      () => {
        for (const { node } of thingsOf(hideMapIds)) node.active = false
        for (const [index, site] of sites.entries()) site.finish(index === 0)
        AudioManager.Instance.playSoundEffectByName('other/yx_wancheng')
      },
      {
        together: thingsOf(showMapIds).map(thing => ({
          run: (done: () => void) => thing.springUp(done),
          limit: animationLimit,
        })),
      },
      // Sets the final state, whatever was cut short before.
      () => MapManager.Instance.refreshMapByProp(ids),
      { run: (done: () => void) => map.cheer(done), limit: animationLimit },
      { decide: () => tellStory(map.camera, row?.storyId) },
      liftClouds(map, taskId),
      () => {
        next = nextIds.map(id => map.initMapStar(id, false))
      },
      {
        decide: () => {
          goal = next.find(star => star?.isOpen) ?? map.newestStar()
          const { id } = goal ?? {}
          return id
            ? { run: (done: () => void) => map.moveToStar(id, done, true), limit: animationLimit }
            : []
        },
      },
      {
        decide: () => ({
          together: [...new Set([goal, ...next])].map(star =>
            star?.isOpen ? { run: (done: () => void) => star.showAni(done) } : [],
          ),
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

/** Loads what will be seen on the way to the next star. */
function prepareWay(map: UIMapView, nextIds: RowId[], selected: RowId): void {
  const level = UserManager.Instance.getLevel()
  const row = nextIds
    .flatMap(id => TaskManager.Instance.getTaskDataById(id) ?? [])
    // The view doesn't go to a star that waits for a level.
    .find(one => isBuilding(one) && level >= Number(one.needLevel || 0))
  const point = row ? map.clacMapViewPos(row) : map.newestStar(selected)?.node
  if (point) map.camera.prepareWay(map.camera.mapToContent(point))
}

/** Loads the pictures of new things, so that these appear complete, with all moving parts. */
function picturesOf(ids: number[]): Step {
  const seen = thingsOf(ids).filter(thing => thing.isInSight)
  const parts = seen.flatMap(({ node }) => node.getComponentsInChildren(Sprite))
  const frames = parts.flatMap(({ frame }) => (typeof frame === 'string' ? frame : []))
  const loads = [
    ...seen
      .flatMap(({ node }) => node.getComponentsInChildren(MapSprite))
      .map(picture => (done: () => void) => picture.loadSf(done)),
    ...frames.map(frame => (done: () => void) => {
      assets.loadPicture(frame).then(() => done(), done)
    }),
  ]
  return { together: loads.map(run => ({ run, limit: pictureLimit })) }
}

export const playExits = (ids: number[]): Step => ({
  together: thingsOf(ids).map(thing => ({
    run: (done: () => void) => thing.exitAni(done),
    limit: animationLimit,
  })),
})
export const playEntrances = (ids: number[]): Step => ({
  together: thingsOf(ids).map(thing => ({
    run: (done: () => void) => thing.enterAni(done),
    limit: animationLimit,
  })),
})

/** Moves the view to where a story takes place, plays it, and moves the view back. */
export function tellStory(camera: MapCamera, id: RowId | undefined): Step {
  const [point, { scale }] = [camera.getCameraPos(), camera]
  const stepBack = (done: () => void) => camera.flyTo(point, scale, done)
  return [storySteps(camera, id), { run: stepBack }]
}

/** Lets the clouds of a task fly off while the view is still moving there. */
function liftClouds(map: UIMapView, taskId: number): Step {
  return {
    decide: () => {
      const clouds = map.cloudComp?.getCloudNode(taskId)
      if (!clouds) return []
      const { camera } = map
      const travel = (done: () => void) => camera.moveTo(camera.nodeToContent(clouds), done, 0.8)
      const lift = (done: () => void) => map.cloudComp!.exitAni(camera.content, taskId, done)
      return { together: [{ run: travel }, [0.3, { run: lift, limit: animationLimit }]] }
    },
  }
}
