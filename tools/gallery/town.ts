import { UserManager } from '../../src/data/UserManager'
import { touches } from '../../src/engine/input/touches'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { SettingUtils } from '../../src/framework/tables/SettingUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { GuideManager } from '../../src/guide/GuideManager'
import { NpcAutoMoveManager } from '../../src/map/NpcAutoMoveManager'
import { MoveManage } from '../../src/map/people/MoveManage'
import { LevelFeast } from '../../src/map/view/LevelFeast'
import type { UILevelInfoView } from '../../src/map/view/UILevelInfoView'
import { MergeManager } from '../../src/merge/MergeManager'
import { InviteListManager } from '../../src/social/InviteListManager'
import { MailManager } from '../../src/social/mail/MailManager'
import { TaskManager } from '../../src/tasks/TaskManager'
import { isBuilding } from '../../src/tasks/taskRows'
import { MapManager } from '../../src/world/MapManager'
import { WorldMapManager } from '../../src/world/WorldMapManager'
import { dressed } from './dressed'

/** The player's record after everything below a level has been built. */
function play(level: number, ticket: number): void {
  const rows = ConfigManager.Instance.getDataByLimit('task', () => true)
  const taskFinish = rows
    .filter(row => isBuilding(row) && (Number(row.id) - 2001) / 100 < level - 1)
    .map(({ id }) => Number(id))
  const [before] = ConfigManager.Instance.getDataByField('level', 'level', level - 1)
  const experience = Number(before?.experience ?? 0) + 10
  Object.assign(UserManager.Instance.getData(), { level, ticket, experience, lastGuidStepID: 99 })
  const fresh = { taskFinish, hasTask: [], loopTask: {}, extra: null }
  TaskManager.Instance.init(fresh)
  NpcAutoMoveManager.Instance.init(null)
  for (const id of taskFinish.slice(-9)) MoveManage.Instance.setNpcMoveId(id)
}

/** Calls `then` once tasks are offered, which takes until the map's start list has been read. */
export function whenOffered(then: () => void): void {
  if (TaskManager.Instance.checkIsInit()) then()
  else setTimeout(() => whenOffered(then), 50)
}

/** The town of a player of this level, with a place of the map in the middle of the screen. */
export const showTown =
  (level: number, x = -1020, y = -563, scale = 0.75) =>
  () => {
    play(level, 20)
    MapManager.Instance.setViewPos({ x: -x * scale, y: -y * scale })
    MapManager.Instance.setViewScale(scale)
    UIManager.Instance.DestroyWindow(WindowID.UIMapView)
    whenOffered(() => {
      UIManager.Instance.ShowWindow(WindowID.UIMapView)
      UIManager.Instance.ShowWindow(WindowID.UITopView)
    })
  }

/** The islands above the clouds, as they are found. */
const showSky =
  (x: number, y: number, scale = 0.75) =>
  () => {
    WorldMapManager.Instance.setCurrentArea(6)
    WorldMapManager.Instance.setMapFirstEneter(2)
    showTown(21, x, y, scale)()
  }

/** The world for somebody who has built nearly all of the town. */
const showWorld = () => {
  play(20, 20)
  const { taskFinish } = TaskManager.Instance.getData()
  TaskManager.Instance.init({ taskFinish: [...taskFinish, 3903], hasTask: [], loopTask: {}, extra: null })
  const world = WorldMapManager.Instance
  Object.assign(world.getData().isAreaGetAward, { 1: 1, 2: 1 })
  world.setCurrentArea(4)
  whenOffered(() => UIManager.Instance.ShowWindow(WindowID.UIWorldMapView))
}

/** The first town at a step of the main guide. */
const atStep = (step: number) => () => {
  showTown(1)()
  UserManager.Instance.setGuidStepID(step)
}

/** A new player's town, where something is just being built. */
const showBuilding = () => {
  play(1, 0)
  MergeManager.Instance.getData().mergeMain[30] = { id: 1103, timeStamp: 0 }
  MergeManager.Instance.initItemMap()
  whenOffered(() => {
    UIManager.Instance.DestroyWindow(WindowID.UIMapView)
    UIManager.Instance.ShowWindow(WindowID.UIMapView, undefined, () => TaskManager.Instance.taskFinish(2001))
  })
}

const showTask =
  (taskId: number, ticket: number, items: number[] = []) =>
  () => {
    play(1, ticket)
    const { mergeMain } = MergeManager.Instance.getData()
    for (const [cell, id] of items.entries()) mergeMain[cell] = { id, timeStamp: 0 }
    MergeManager.Instance.init(MergeManager.Instance.getData())
    UIManager.Instance.ShowWindow(WindowID.UINewMapBuildingView, { taskId })
  }

const showLevel = (level: number, more: number) => () => {
  play(level, 0)
  UserManager.Instance.addExperience(more)
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
}

/** A level is reached. The picture is taken while the feast lasts. */
function feast(): void {
  showLevel(8, 500)()
  UserManager.Instance.getData().lastGuidStepID = 99
  const rise = () => {
    const window = UIManager.Instance.FindWindow<UILevelInfoView>(WindowID.UILevelInfoView)
    if (!window?.hasOpened) {
      setTimeout(rise, 200)
      return
    }
    const { x, y } = window.upgrade.node.toWorld()
    touches.start(1, x, y)
    touches.end(1, x, y)
    for (const feast of window.node.getComponentsInChildren(LevelFeast)) feast.end = () => {}
  }
  setTimeout(rise, 1500)
}

export const town = {
  UIMapView: showTown(1),
  UIMapView_locked: () => {
    showTown(2)()
    UserManager.Instance.getData().level = 1
  },
  UIMapView_finger: atStep(2),
  UIMapView_guide: atStep(10),
  UINewMapBuildingView_guide: () => {
    showTask(2001, 0, [1103])()
    GuideManager.Instance.show({ step: 11 })
  },
  UILevelInfoView_guide: () => {
    showLevel(1, 500)()
    GuideManager.Instance.show({ step: 22 })
  },
  UIMapView_building: showBuilding,
  UIMapView_5: showTown(5),
  /** With all buttons at the top. */
  UIMapView_club: () => {
    SettingUtils.playerClub = 'club.png'
    Object.assign(InviteListManager.Instance, { isOpen: () => true })
    Object.assign(MailManager.Instance, { checkMailData: () => true })
    showTown(8)()
  },
  UIMapView_far: showTown(1, -1000, 0, 0.42),
  UIMapView_farAll: showTown(21, -1000, 0, 0.42),
  UIMapView_farPark: showTown(21, 1100, 0, 0.42),
  UIMapView_inn: showTown(21, -1020, -500, 0.9),
  UIMapView_garden: showTown(21, -1040, 400, 0.75),
  UIMapView_market: showTown(21, 190, -720, 0.75),
  UIMapView_home: showTown(21, 400, 330, 0.9),
  UIMapView_sweets: showTown(21, 1180, -640, 0.75),
  UIMapView_park: showTown(21, 1500, 1200, 0.6),
  UIMapView_bay: showTown(21, 1500, -1500, 0.7),
  UIMapView_sky: showSky(-700, -1300),
  UIMapView_skyFar: showSky(0, 0, 0.42),
  UIWorldMapView: showWorld,
  UINewMapBuildingView: showTask(2102, 20),
  UINewMapBuildingView_poor: showTask(2303, 2),
  UINewMapBuildingView_items: showTask(2001, 0, [1103]),
  UINewMapLockView: () => UIManager.Instance.ShowWindow(WindowID.UINewMapLockView, { taskId: 2401 }),
  UILevelInfoView: showLevel(4, 500),
  UILevelInfoView_feast: feast,
  UILevelInfoView_dressed: dressed(feast),
  UILevelInfoView_open: showLevel(7, 20),
}
