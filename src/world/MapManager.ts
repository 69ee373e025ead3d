import { SavedSection } from '../data/SavedSection'
import { JsonAsset, Prefab } from '../engine/assets/types'
import type { Component } from '../engine/Component'
import type { Node } from '../engine/Node'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { log } from '../framework/log'
import { ConfigInterface } from '../framework/tables/ConfigInterface'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { currentMapId } from './currentMap'
import type { MapLayoutData, MapPathPointData } from './mapData'
import { viewOfLargerTown } from './oldView'
import type { UIMapPath } from './UIMapPath'

export interface MapUserData {
  viewPos: { x: number; y: number }
  scale: number
  /** The side of the town when the view was saved. Older records know none. */
  townSide?: number
  recordNpcActId: Record<string, number>
}

/** Builds the nodes of a map, between what lies below and above everything. */
export interface MapBuilder extends Component {
  build(mapId: number, data: MapLayoutData, parts: { background: Prefab; foreground?: Prefab }): void
}

/** The table with the things on each map file. */
const propTables = { 1: 'mapVemo', 2: 'mapSky' } as const
const saveGapMs = 5000
const townSide = 4250
const buildEffect = 'prefabs/items/mapPropEffect'

/** The home map: what stands on it, and where the player last looked. */
export class MapManager extends SavedSection<MapUserData> {
  static get Instance(): MapManager {
    return instanceOf(MapManager)
  }

  protected readonly key = 'mapUserData'
  /** What stands on all maps now. It is worked out at every start from the finished tasks. */
  private curPropList: number[] = []
  private canSaveView = true

  // What has been read of each map file, by its number
  private readonly mapNodeTemp: Record<number, Node> = {}
  private readonly mapBgPrefabs: Record<number, Prefab> = {}
  private readonly mapNearPrefabs: Record<number, Prefab> = {}
  private readonly pathPoints: Record<number, Map<number, MapPathPointData>> = {}
  /** For each map, the asset ids of its pictures, by the names of things. */
  readonly spriteCache: Record<number, Record<string, string>> = {}
  /** The nodes of all things that can be shown, by their ids. */
  propCache: Record<number, Node> = {}
  private mapJson: MapLayoutData | null = null
  private readonly propIds = new WeakMap<object, Map<string, number>>()
  /** Callbacks that wait for a map that is being built. */
  private readonly waiting: Record<number, ((map: Node) => void)[]> = {}
  private readonly whenReadFirst = new Map<number, () => void>()
  private MapPath: UIMapPath | null = null
  private queue: Promise<void> = Promise.resolve()
  private mapPropEffect: Prefab | null = null

  protected fresh(): MapUserData {
    const recordNpcActId = { 2: 0, 3: 0, 4: 0 }
    return { viewPos: { x: 765, y: 422 }, scale: 0.75, recordNpcActId, townSide }
  }

  override init(stored: MapUserData | null | undefined): void {
    const isOld = stored?.viewPos && !stored.townSide
    super.init(isOld ? { ...stored, viewPos: viewOfLargerTown(stored.viewPos, stored.scale) } : stored)
    this.propCache = {}
    this.queue = Promise.resolve()
    log.info('初始化数据MapManager：', JSON.stringify(this.data))
  }

  setData(data: MapUserData): void {
    this.data = { ...data, viewPos: { ...data.viewPos } }
    this.saveData()
  }

  // The maps themselves

  /** Gets the current map ready to be shown. Another map may become the current one meanwhile. */
  preload(done: () => void): void {
    const mapId = currentMapId()
    this.preloadBuildSpine()
    this.loadMapBg(() => this.loadMapNear(() => this.loadMapTemp(() => done(), mapId), mapId), mapId)
  }

  /** What lies below everything on a map. */
  loadMapBg(done: (bg: Prefab) => void, mapId = currentMapId()): Prefab | undefined {
    return this.loadPart(this.mapBgPrefabs, mapId, this.rowOf(mapId)?.mapBgPath, done)
  }

  /** What lies above everything. Not every map has that. */
  loadMapNear(done: (near?: Prefab) => void, mapId = currentMapId()): Prefab | undefined {
    const path = this.rowOf(mapId)?.mapNearPath
    if (path) return this.loadPart(this.mapNearPrefabs, mapId, path, done)
    done()
    return undefined
  }

  private loadPart(
    known: Record<number, Prefab>,
    mapId: number,
    path = '',
    done: (part: Prefab) => void,
  ): Prefab | undefined {
    if (known[mapId]) done(known[mapId])
    else {
      LoaderManager.Instance.loadAsset('prefabs', path, Prefab, part => {
        if (!part) return
        known[mapId] = part
        done(part)
      })
    }
    return known[mapId]
  }

  /** Hands over the nodes of a map, which stay when its window goes. They are built once. */
  loadMapTemp(done: (map: Node) => void, mapId = currentMapId()): void {
    const built = this.mapNodeTemp[mapId]
    if (built?.isValid) {
      done(built)
      return
    }
    const isBuilding = !!this.waiting[mapId]
    this.waiting[mapId] = [...(this.waiting[mapId] ?? []), done]
    if (isBuilding) return
    const start = host.now()
    log.info('MapManger...loadMapData...start', start)
    const { mapDataPath = '' } = this.rowOf(mapId) ?? {}
    LoaderManager.Instance.loadAsset('prefabs', mapDataPath, JsonAsset, file => {
      log.info('MapManger...loadMapData...end', host.now() - start)
      if (!file) {
        // The game has restarted meanwhile. The next request loads the map again.
        delete this.waiting[mapId]
        return
      }
      this.loadMapBg(
        () => this.loadMapNear(() => this.buildMap(mapId, file.json as MapLayoutData), mapId),
        mapId,
      )
    })
  }

  private buildMap(mapId: number, data: MapLayoutData): void {
    this.mapJson = data
    this.spriteCache[mapId] = {}
    this.pathPoints[mapId] = new Map(data.mapPath.mapPathItem.map(point => [point.i, point]))
    this.whenReadFirst.get(mapId)?.()
    this.whenReadFirst.delete(mapId)
    // A component of a later part builds it, which this file must not import.
    LoaderManager.Instance.loadPrefab('prefabs/items/mapNode', map => {
      this.mapNodeTemp[mapId] = map!
      ConfigInterface.getComp<MapBuilder>(map!, 'MapScene')!.build(mapId, data, {
        background: this.mapBgPrefabs[mapId]!,
        foreground: this.mapNearPrefabs[mapId],
      })
      const waiting = this.waiting[mapId] ?? []
      delete this.waiting[mapId]
      for (const done of waiting) done(map!)
    })
  }

  /** Calls back when the file of a map has been read, before anything of the map is shown. */
  whenRead(mapId: number, then: () => void): void {
    if (this.pathPoints[mapId]) then()
    else this.whenReadFirst.set(mapId, then)
  }

  /** Shows what stands there now, and hides what doesn't: all of the current map, or only these. */
  refreshMapByProp(ids?: number[]): void {
    const mapId = currentMapId()
    if (!this.mapNodeTemp[mapId]?.isValid) return
    const standing = new Set(this.curPropList)
    for (const id of ids ?? this.idsOf(mapId).values()) {
      const node = this.propCache[id]
      if (node) node.active = standing.has(id)
    }
  }

  getMapTempCache(mapId: number): Node | undefined {
    return this.mapNodeTemp[mapId]
  }

  /** What the map file that was read last says. */
  getMapJson(): MapLayoutData | null {
    return this.mapJson
  }

  /** A point where people walk. Each map has its own. */
  getMapItemPathById(pointId: RowId, mapId = currentMapId()): MapPathPointData | undefined {
    return this.pathPoints[mapId]?.get(pointId)
  }

  getPropNode(id: RowId): Node | undefined {
    return this.propCache[id]
  }

  /** The paths of the map that is shown. */
  setMapPath(path: UIMapPath): void {
    this.MapPath = path
  }

  getMapPath(): UIMapPath | null {
    return this.MapPath
  }

  /** Loads what isn't urgent, one after another. */
  preloadQueue(load: (done: () => void) => void): void {
    this.queue = this.queue.then(() => new Promise(load))
  }

  preloadBuildSpine(): void {
    LoaderManager.Instance.preloadAsset('resources', buildEffect, Prefab)
  }

  /** The effect around something that has just been built. */
  getMapPropEffectPrefab(done: (effect: Prefab) => void): void {
    if (this.mapPropEffect) {
      done(this.mapPropEffect)
      return
    }
    LoaderManager.Instance.loadAsset('resources', buildEffect, Prefab, effect => {
      if (!effect) return
      this.mapPropEffect = effect
      done(effect)
    })
  }

  private rowOf(mapId: number): RowOf<'mapFiles'> | undefined {
    return ConfigManager.Instance.getDataByID('mapFiles', mapId)
  }

  // The view

  getViewPos(): { x: number; y: number } {
    return this.data.viewPos
  }

  setViewPos({ x, y }: { x: number; y: number }, force = false): void {
    this.data.viewPos = { x, y }
    this.saveNowAndThen(force)
  }

  getViewScale(): number {
    return this.data.scale
  }

  setViewScale(scale: number): void {
    this.data.scale = scale
    this.saveNowAndThen()
  }

  /** Saves the view, but only now and then while the map is being moved. */
  private saveNowAndThen(force = false): void {
    if (!this.canSaveView && !force) return
    this.canSaveView = false
    this.saveData()
    host.after(saveGapMs, () => {
      this.canSaveView = true
    })
  }

  getViewNpcActId(): Record<string, number> {
    return this.data.recordNpcActId
  }

  setViewNpcActId(acts: Record<string, number>): void {
    this.data.recordNpcActId = acts
    this.saveData()
  }

  // What stands there

  getPropList(): number[] {
    return this.curPropList
  }

  addProp(id: number): void {
    if (!this.curPropList.includes(id)) this.curPropList.push(id)
  }

  /** Takes something away. Returns what has really gone: an empty list, or one with the id. */
  reduceProp(id: number): number[] {
    const index = this.curPropList.indexOf(id)
    return index < 0 ? [] : this.curPropList.splice(index, 1)
  }

  /** The id of a thing, by its name on a map. */
  propId2Id(name: string, mapId: number): number | null {
    return this.idsOf(mapId).get(name) ?? null
  }

  /** The ids of all things that can be shown on a map, by their names. */
  private idsOf(mapId: number): Map<string, number> {
    const table = propTables[mapId as keyof typeof propTables]
    const rows = table && ConfigManager.Instance.getDataList(table)
    if (!rows) return new Map()
    const known = this.propIds.get(rows)
    if (known) return known
    const ids = new Map<string, number>()
    for (const [id, { itemId }] of Object.entries(rows)) {
      // Of several with one name, the first counts.
      if (!ids.has(itemId)) ids.set(itemId, Number(id))
    }
    this.propIds.set(rows, ids)
    return ids
  }

  id2propId(id: RowId, mapId: number): string | null {
    const table = propTables[mapId as keyof typeof propTables]
    return (table && ConfigManager.Instance.getDataByID(table, id)?.itemId) || null
  }

  /** What the table of the current map says about a thing. */
  getCurrentMapData(id: RowId): RowOf<'mapVemo'> | undefined {
    const table = propTables[currentMapId() as keyof typeof propTables]
    return table && ConfigManager.Instance.getDataByID(table, id)
  }

  /** Puts everything back to what stands there at the start of the game. */
  clearProp(done: () => void): void {
    this.curPropList = []
    const maps = ConfigManager.Instance.getDataByLimit('mapFiles', row => !!row.originPropPath)
    const next = () => {
      const map = maps.shift()
      if (!map) return host.after(0, done)
      LoaderManager.Instance.loadAsset('prefabs', map.originPropPath!, JsonAsset, asset => {
        for (const name of (asset?.json ?? []) as string[]) this.addFirst(name, map.id)
        next()
      })
    }
    next()
  }

  private addFirst(name: string, mapId: number): void {
    const id = this.propId2Id(name, mapId)
    if (id !== null) this.addProp(id)
  }
}
