import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import type { Node } from '../engine/Node'
import { gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'
import { TaskManager } from '../tasks/TaskManager'
import { currentMapId } from '../world/currentMap'
import { MapManager } from '../world/MapManager'
import { type Route, Wanderer } from './people/Wanderer'
import type { NpcId } from './people/who'

/** How a route begins and ends. */
export enum AutoMoveConditionType {
  Task = 1,
  Level = 2,
  Activity = 3,
  Timing = 4,
}

type Row = RowOf<'npcMoveRoute'>

/** People who wander about the map on routes of their own. The ids of running routes are saved. */
export class NpcAutoMoveManager extends SavedSection<{ onMove: Record<string, number> }> {
  static get Instance(): NpcAutoMoveManager {
    return instanceOf(NpcAutoMoveManager)
  }

  protected readonly key = 'npcAutoMoveData'
  private moveRouteData: Record<string, Route> = {}
  private typeToMoveRoute: Partial<Record<number, Route[]>> = {}
  /** Everybody on the map that is shown, by number. */
  private _onMoveNpc: Partial<Record<number, Wanderer>> = {}

  protected fresh(): { onMove: Record<string, number> } {
    return { onMove: {} }
  }

  override init(stored: { onMove: Record<string, number> } | null | undefined): void {
    this.readRoutes()
    this.data = this.completed(stored)
    const { onMove } = this.data
    const gone = Object.keys(onMove).find(id => !this.moveRouteData[id])
    if (gone) delete onMove[gone]
    for (const [id, route] of Object.entries(this.moveRouteData)) {
      if (hasBegun(route) && !hasEnded(route)) onMove[id] = 1
    }
    this.saveData()
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    events.on(GameEvent.OnUpdateLevel, this.onUpdateLevel, this)
    events.on(GameEvent.TaskFinish, this.onTaskFinish, this)
  }

  private readRoutes(): void {
    this.moveRouteData = {}
    this.typeToMoveRoute = {}
    let isListed = true
    for (const [id, row] of Object.entries(ConfigManager.Instance.getDataList('npcMoveRoute') ?? {})) {
      const route: Route = { ...row, routeId: Number(id) }
      this.moveRouteData[id] = route
      const type = row.tiggerType
      isListed &&= !!type
      if (isListed) this.typeToMoveRoute[type] = [...(this.typeToMoveRoute[type] ?? []), route]
    }
  }

  getCurrentNpcMoveRoute(): Record<string, number> {
    return this.data.onMove
  }

  // Routes that begin and end while the game runs

  private onUpdateLevel(): void {
    const level = UserManager.Instance.getLevel()
    this.change(
      AutoMoveConditionType.Level,
      route => hasBegun(route) && !hasEnded(route),
      end => end <= level,
    )
  }

  private onTaskFinish(_event: string, taskId: RowId): void {
    this.change(
      AutoMoveConditionType.Task,
      ({ tiggerCondition }) => Number(tiggerCondition) === taskId,
      end => end === taskId,
    )
  }

  private change(
    type: AutoMoveConditionType,
    begins: (route: Route) => boolean,
    ends: (end: number) => boolean,
  ): void {
    const routes = this.typeToMoveRoute[type] ?? []
    for (const route of routes) {
      if (route.mapFileId === currentMapId() && begins(route)) this.addMapNpcAutoMove(route)
    }
    for (const route of routes) {
      const end = Number(route.endCondition ?? 0)
      if (end && ends(end)) this.removeMapNpcAutoMove(route)
    }
  }

  private addMapNpcAutoMove(route: Route): void {
    if (!this.data.onMove[route.routeId]) {
      this.data.onMove[route.routeId] = 1
      this.saveData()
    }
    this.pushNpcMoveArr(route)
    this._onMoveNpc[route.npcId]!.start()
  }

  private removeMapNpcAutoMove({ routeId, npcId }: Route): void {
    if (!this.data.onMove[routeId]) return
    delete this.data.onMove[routeId]
    this.saveData()
    const walked = this._onMoveNpc[npcId]?.routeArr.find(one => one.routeId === routeId)
    if (walked) walked.readyToDelete = true
  }

  private pushNpcMoveArr(route: Route): void {
    const npcId = route.npcId as NpcId
    this._onMoveNpc[npcId] ??= new Wanderer(npcId, layerOfMap, () => delete this._onMoveNpc[npcId])
    this._onMoveNpc[npcId].add({ ...route })
  }

  // Those who are on the map

  /** Brings everybody whose routes lie on the map that is shown. */
  startSaveDataNpc(): void {
    for (const id of Object.keys(this.data.onMove)) {
      const route = this.moveRouteData[id]
      if (route && route.mapFileId === currentMapId()) this.pushNpcMoveArr(route)
    }
    for (const wanderer of this.everybody) wanderer.start()
  }

  private get everybody(): Wanderer[] {
    return Object.values(this._onMoveNpc).flatMap(one => one ?? [])
  }

  getAllWalkingNpc(): Wanderer[] {
    return this.everybody.filter(({ npcSpine }) => npcSpine?.isValid)
  }

  /** Hides these people until `tempShowAllNpc`: they stand on the map elsewhere, for a conversation. */
  tempHideNpc(ids: number[]): void {
    this.fade(ids, 0)
  }

  tempShowNpc(ids: number[]): void {
    this.fade(ids, 255)
  }

  tempHideAllNpc(): void {
    this.fade(Object.keys(this._onMoveNpc).map(Number), 0)
  }

  tempShowAllNpc(): void {
    this.fade(Object.keys(this._onMoveNpc).map(Number), 255)
  }

  private fade(ids: RowId[], opacity: number): void {
    for (const id of ids) {
      const node = this._onMoveNpc[id]?.npcSpine
      if (node) node.opacity = opacity
    }
  }

  /** Takes every wanderer off the map. */
  removeAll(): void {
    for (const wanderer of this.everybody) wanderer.remove()
    this._onMoveNpc = {}
  }
}

/** Where people stand among the things of the map, while a window shows it. */
const layerOfMap = (): Node | null =>
  (UIManager.Instance.FindWindow(WindowID.UIMapView) &&
    MapManager.Instance.getMapTempCache(currentMapId())?.child('layer')) ||
  null

const timeOf = (text: unknown) => ConfigUtils.getTimeWithFormatString(String(text ?? ''))

function hasBegun({ tiggerType, tiggerCondition }: Row): boolean {
  switch (tiggerType) {
    case AutoMoveConditionType.Level:
      return Number(tiggerCondition) <= UserManager.Instance.getLevel()
    case AutoMoveConditionType.Timing:
      return timeOf(tiggerCondition) <= gameNow()
    case AutoMoveConditionType.Task:
      return TaskManager.Instance.getFinishTaskList().includes(Number(tiggerCondition))
    default:
      return false
  }
}

function hasEnded({ endType, endCondition = 0 }: Row): boolean {
  switch (endType) {
    case AutoMoveConditionType.Level:
      return Number(endCondition) < UserManager.Instance.getLevel()
    case AutoMoveConditionType.Timing:
      return timeOf(endCondition) < gameNow()
    case AutoMoveConditionType.Task:
      return TaskManager.Instance.getFinishTaskList().includes(Number(endCondition))
    default:
      return false
  }
}
