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

/** Pictures and figures come from elsewhere: an end that they don't report in time counts as reached. */
const animationLimit = 4
/** How long dust rises before the star leaves. */
const workSeconds = 0.4
/** New pictures may take longer than that, but not longer than this. */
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
      // Inside the dust the new takes the place of the old, and nobody sees a gap.
      () => {
        for (const { node } of thingsOf(hideMapIds)) node.active = false
        for (const [index, site] of sites.entries()) site.open(index === 0)
        AudioManager.Instance.playSoundEffectByName('other/yx_wancheng')
      },
      {
        together: thingsOf(showMapIds).map(thing => ({
          run: (done: () => void) => thing.springUp(done),
          limit: animationLimit,
        })),
      },
      // Whatever was cut short: what stands there is right from here on.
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
    // Nobody goes to one that waits for a level.
    .find(one => isBuilding(one) && level >= Number(one.needLevel || 0))
  const place = row ? map.clacMapViewPos(row) : map.newestStar(selected)?.node
  if (place) map.camera.prepareWay(map.camera.placeOfPoint(place))
}

/** Loads the pictures of new things, so that they stand there whole, with all that moves by itself. */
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

/** People talk in front of what they talk about. Then the view steps back to where it was. */
export function tellStory(camera: MapCamera, id: RowId | undefined): Step {
  const [place, { scale }] = [camera.getCameraPos(), camera]
  const stepBack = (done: () => void) => camera.flyTo(place, scale, done)
  return [storySteps(camera, id), { run: stepBack }]
}

/** The clouds fly off while the view is still on its way there. */
function liftClouds(map: UIMapView, taskId: number): Step {
  return {
    decide: () => {
      const clouds = map.cloudComp?.getCloudNode(taskId)
      if (!clouds) return []
      const { camera } = map
      const travel = (done: () => void) => camera.moveTo(camera.placeOfNode(clouds), done, 0.8)
      const lift = (done: () => void) => map.cloudComp!.exitAni(camera.content, taskId, done)
      return { together: [{ run: travel }, [0.3, { run: lift, limit: animationLimit }]] }
    },
  }
}
