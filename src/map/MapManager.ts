import { SavedSection } from '../data/SavedSection'
import { JsonAsset } from '../engine/assets/types'
import type { Node } from '../engine/Node'
import { ConfigManager, type RowId, type RowOf } from '../framework/ConfigManager'
import { LoaderManager } from '../framework/LoaderManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { FurnitureSkinManager } from './FurnitureSkinManager'
import { WorldMapManager } from './WorldMapManager'

interface MapUserData {
  viewPos: { x: number; y: number }
  scale: number
  recordNpcActId: Record<string, number>
}

/** The table with the things on each map file. */
const propTables = { 1: 'mapVemo', 2: 'mapSky' } as const
const saveGapMs = 5000

/** The home map: what stands on it, and where the player last looked. */
export class MapManager extends SavedSection<MapUserData> {
  static get Instance(): MapManager {
    return instanceOf(MapManager)
  }

  protected readonly key = 'mapUserData'
  /** What stands on all maps now. It is worked out at every start from the finished tasks. */
  private curPropList: number[] = []
  private isFresh = true
  /** The art of what stands on each map: asset ids by the names there. Reading a map fills it. */
  readonly spriteCache: Record<number, Record<string, string>> = {}

  protected fresh(): MapUserData {
    return { viewPos: { x: 765, y: 422 }, scale: 0.75, recordNpcActId: { 2: 0, 3: 0, 4: 0 } }
  }

  /** Gets the current map ready to be shown. The town needs nothing: its window loads what stands there. */
  preload(done: () => void): void {
    done()
  }

  /** Hands over the nodes of the current map, which stay when its window goes. */
  loadMapTemp(done: (map: Node | null) => void): void {
    done(null)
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

  /** A map that is being moved saves its view once in a while. */
  private saveNowAndThen(force = false): void {
    if (!this.isFresh && !force) return
    this.isFresh = false
    this.saveData()
    host.after(saveGapMs, () => {
      this.isFresh = true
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

  /** Takes something away. The list of what has really gone: empty, or the id. */
  reduceProp(id: number): number[] {
    const index = this.curPropList.indexOf(id)
    return index < 0 ? [] : this.curPropList.splice(index, 1)
  }

  /** The number of something by its name on a map. */
  propId2Id(name: string, mapId: number): number | null {
    const table = propTables[mapId as keyof typeof propTables]
    const [row] = table ? ConfigManager.Instance.getDataByField(table, 'itemId', name) : []
    return row ? Number(row.id) : null
  }

  id2propId(id: RowId, mapId: number): string | null {
    const table = propTables[mapId as keyof typeof propTables]
    return (table && ConfigManager.Instance.getDataByID(table, id)?.itemId) || null
  }

  /** What the table of the current map says about a thing. */
  getCurrentMapData(id: RowId): RowOf<'mapVemo'> | undefined {
    const table = propTables[WorldMapManager.Instance.getCurrentMapId() as keyof typeof propTables]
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
        for (const name of (asset?.json ?? []) as string[]) this.addFirst(name, Number(map.id))
        next()
      })
    }
    next()
  }

  private addFirst(name: string, mapId: number): void {
    const id = this.propId2Id(name, mapId)
    if (id === null) return
    this.addProp(id)
    FurnitureSkinManager.Instance.addFurnitureByMapId(id, false)
  }
}
