import { SavedSection } from '../data/SavedSection'
import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { channel } from '../framework/channel'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { currentMapId } from '../world/currentMap'
import { MapManager } from '../world/MapManager'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.SelectSkin]: [SelectSkinData]
  }
}

/** The things that a group of furniture shows now. */
export interface SelectSkinData {
  mapIds: number[]
  groupId: number
}

interface SkinData {
  /** In the order in which the player got them. */
  owner: number[]
  /** The look that each group shows. */
  state: Record<string, number>
  skinHasSee: Record<string, boolean>
}

/** Changes that the map is still to show. */
export interface NewFurniture {
  showMapIds: number[]
  hideMapIds: number[]
  groups: number[]
}

/** Indexes of the tables `skin` and `skinGroup`. */
interface Lookup {
  furnitureOf: Map<number, number>
  propsOf: Map<number, readonly number[]>
  looksOf: Map<number, readonly number[]>
  groupOf: Map<number, number>
}

/** Ids that some groups have in older saves, with their current ones. */
const formerGroups = { 710: 30, 711: 32, 712: 33, 713: 34, 714: 35, 715: 36, 716: 37 }
const notYetTip = '已解锁皮肤,建造初始家具后更换哦~'

/**
 * Furniture comes in several looks, and one of each group stands on the map. Building tasks build the first look; others
 * are rewards and goods. "Furniture" is one look here, as in the tables.
 */
export class FurnitureSkinManager extends SavedSection<SkinData> {
  static get Instance(): FurnitureSkinManager {
    return instanceOf(FurnitureSkinManager)
  }

  protected readonly key = 'skinData'
  /** What has been built since the game started, of furniture that isn't complete yet. */
  private built = new Set<number>()
  private newFurnitureCache: NewFurniture | null = null
  private known?: { of: object[]; lookup: Lookup }

  protected fresh(): SkinData {
    return { owner: [], state: {}, skinHasSee: {} }
  }

  override init(stored: SkinData | null | undefined): void {
    this.built = new Set()
    this.newFurnitureCache = null
    super.init(stored)
    const { state } = this.data
    for (const [former, now] of Object.entries(formerGroups)) {
      if (!(former in state)) continue
      state[now] = state[former]!
      delete state[former]
    }
    this.saveData()
  }

  // Groups, looks and things on the map

  private get lookup(): Lookup {
    const tables = ConfigManager.Instance
    const of = [tables.getDataList('skin') ?? {}, tables.getDataList('skinGroup') ?? {}]
    if (!this.known?.of.every((table, index) => table === of[index])) {
      this.known = {
        of,
        lookup: readLookup(tables.getDataList('skin') ?? {}, tables.getDataList('skinGroup') ?? {}),
      }
    }
    return this.known.lookup
  }

  /** The group that something on the map belongs to; 0 for what is no furniture. */
  checkGroup(propId: number): number | undefined {
    const furniture = this.getFntByMapId(propId)
    return furniture ? this.getGroupByFntId(furniture) : 0
  }

  /** The furniture that something on the map is, or is a part of. */
  getFntByMapId(propId: number): number | undefined {
    return this.lookup.furnitureOf.get(propId)
  }

  /** The things on the map that make up a piece of furniture. */
  getMapIdByFntId(furnitureId: RowId): readonly number[] {
    return this.lookup.propsOf.get(furnitureId) ?? []
  }

  getGroupByFntId(furnitureId: RowId): number | undefined {
    return this.lookup.groupOf.get(furnitureId)
  }

  /** All looks of a group, beginning with the one that players build. */
  getFntListByGroup(group: RowId): readonly number[] {
    return this.lookup.looksOf.get(group) ?? []
  }

  /** The first thing that players build of a group. */
  getOneMapIdFormGroup(group: RowId): number | null {
    const [first] = this.getFntListByGroup(group)
    return (first && this.getMapIdByFntId(first)[0]) || null
  }

  /** The map file on which a piece of furniture stands. */
  getSkinWorldMapId(furnitureId: RowId): number | undefined {
    const group = this.getGroupByFntId(furnitureId)
    return ConfigManager.Instance.getDataByID('skinGroup', group)?.worldMapId || undefined
  }

  // What the player owns

  getFurnitureState(furnitureId: RowId): boolean {
    return this.data.owner.includes(furnitureId)
  }

  getAllGetFurnitureId(): number[] {
    return [...this.data.owner]
  }

  /** The looks of a group that the player owns, in the group's order. */
  getGroupHasSkinFurArr(group: RowId): number[] {
    return this.getFntListByGroup(group).filter(id => this.getFurnitureState(id))
  }

  /** Gives the player a look and puts it in its place. If that isn't built yet, the look waits, unseen. */
  addFurniture(id: RowId, isAnimated = false): void {
    const group = this.getGroupByFntId(id)
    if (group !== undefined && !this.getFurnitureState(id) && this.getGroupState2(group) === -1) {
      this.selectFurniture(id, isAnimated)
      return
    }
    this.own(id, true, () => this.selectFurniture(id, isAnimated))
  }

  /** Gives the player a look, marked as unseen. */
  getFurnitureInpack(furnitureId: RowId): void {
    this.own(furnitureId, false)
  }

  private own(id: number, isSeen: boolean, then?: () => void): void {
    if (this.data.owner.includes(id)) {
      log.info('家具已有', id)
      return
    }
    this.data.owner.push(id)
    this.data.skinHasSee[id] = isSeen
    then?.()
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshOwnSkin)
  }

  /** Notes that something was built; -1 while a part of its furniture is missing. */
  addFurnitureByMapId(propId: number, isAnimated = false): number | undefined {
    const furniture = this.getFntByMapId(propId)
    if (!furniture || this.getFurnitureState(furniture)) return undefined
    this.built.add(propId)
    if (!this.getMapIdByFntId(furniture).every(id => this.built.has(id))) return -1
    // The building task shows this change by itself. Other changes go on waiting for the map.
    const waiting = this.newFurnitureCache
    this.newFurnitureCache = null
    this.addFurniture(furniture, isAnimated)
    this.newFurnitureCache = waiting
    return undefined
  }

  // What stands on the map

  /** The look that a group shows: its first one unless another was chosen. */
  getGroupState(group: RowId): number | undefined {
    const [first] = this.getFntListByGroup(group)
    if (first === undefined) return undefined
    this.data.state[group] ??= first
    return this.data.state[group]
  }

  /** The look that a group shows; -1 until its first one has been built. */
  getGroupState2(group: RowId): number {
    const worn = this.data.state[group]
    if (worn) return worn
    const [first] = this.getFntListByGroup(group)
    if (!first || !this.isStanding(first)) return -1
    this.data.state[group] = first
    this.saveData()
    return first
  }

  private isStanding(furniture: number): boolean {
    const standing = MapManager.Instance.getPropList()
    const props = this.getMapIdByFntId(furniture)
    return props.length > 0 && props.every(id => standing.includes(id))
  }

  /** Puts a look in its place for good. */
  selectFurniture(id: RowId, isAnimated = false): void {
    const group = this.getGroupByFntId(id)
    if (group === undefined) return
    if (this.getGroupState2(group) === -1) {
      UIManager.Instance.ShowTips(notYetTip)
      this.getFurnitureInpack(id)
      return
    }
    this.showTempFurniture(id, isAnimated)
    this.data.state[group] = id
    this.saveData()
  }

  /** Shows a look in its place without choosing it: at once, or when the map next shows what is new. */
  showTempFurniture(furnitureId: RowId, isAnimated = false): void {
    const groupId = this.getGroupByFntId(furnitureId)
    if (groupId === undefined) return
    const before = this.getMapIdByFntId(this.getGroupState(groupId)!)
    const mapIds = this.getMapIdByFntId(furnitureId)
    this.place(groupId, mapIds)
    if (isAnimated) this.queue(groupId, mapIds, before)
    else EventMonitor.Instance.Dispach(GameEvent.SelectSkin, { mapIds: [...mapIds], groupId })
  }

  /** Whatever stood there of a group goes, so that there is never more than one look of it. */
  private place(group: number, props: readonly number[]): void {
    const map = MapManager.Instance
    for (const look of this.getFntListByGroup(group)) {
      for (const id of this.getMapIdByFntId(look)) while (map.reduceProp(id).length);
    }
    for (const id of props) map.addProp(id)
  }

  private queue(group: number, shown: readonly number[], before: readonly number[]): void {
    this.newFurnitureCache ??= { showMapIds: [], hideMapIds: [], groups: [] }
    const change = this.newFurnitureCache
    if (change.groups.includes(group)) {
      change.showMapIds = change.showMapIds.filter(id => !before.includes(id))
    }
    change.showMapIds.push(...shown)
    change.hideMapIds.push(...before)
    change.groups.push(group)
  }

  /** Changes that the map hasn't shown yet. */
  checkNewFurniture(): NewFurniture | null {
    return this.newFurnitureCache?.showMapIds.length ? this.newFurnitureCache : null
  }

  clearNewFurnitureCache(): void {
    this.newFurnitureCache = null
  }

  /** Puts the chosen looks back on the map, after its things were worked out anew from the finished tasks. */
  refreshMapPropId(): void {
    const changed = Object.entries(this.data.state).flatMap(([key, furniture]) => {
      const group = Number(key)
      const looks = this.getFntListByGroup(group)
      if (!furniture || !looks.length) return []
      this.place(group, this.getMapIdByFntId(furniture))
      return looks.flatMap(look => this.getMapIdByFntId(look))
    })
    if (changed.length) MapManager.Instance.refreshMapByProp(changed)
  }

  // What the player is offered

  /** Whether players can see a group's furniture, so that they can choose another look. */
  isGroupFinish(group: RowId): boolean {
    const looks = this.getFntListByGroup(group)
    const worn = this.data.state[group]
    if (!worn || !looks.includes(worn)) return false
    return worn !== looks[0] || this.isStanding(worn)
  }

  /** The groups on the current map for which the player has a choice. */
  getAllShowGroupArr(): number[] {
    return ConfigManager.Instance.getDataByLimit('skinGroup', ({ id, worldMapId }) => {
      const isHere = !worldMapId || worldMapId === currentMapId()
      return isHere && this.isGroupFinish(id) && this.getGroupHasSkinFurArr(id).length > 1
    }).map(({ id }) => id)
  }

  /** The groups from `getAllShowGroupArr` with a look that the player hasn't seen. */
  getAllRedPointGroup(): number[] {
    return this.getAllShowGroupArr().filter(group => !this.isGroupSeen(group))
  }

  isGroupSeen(group: RowId): boolean {
    return this.getFntListByGroup(group).every(id => this.checkFurniHasSee(id))
  }

  /** Whether the player has seen a look. True for first looks, and for those that the player doesn't own. */
  checkFurniHasSee(id: RowId): boolean {
    const group = this.getGroupByFntId(id)
    if (group === undefined || this.getFntListByGroup(group)[0] === id) return true
    return !this.getFurnitureState(id) || this.data.skinHasSee[id] === true
  }

  seeFurnitureSkin(furnitureId: RowId): void {
    if (this.data.skinHasSee[furnitureId] === true) return
    this.data.skinHasSee[furnitureId] = true
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshOwnSkin)
  }

  /** How well the town is furnished. */
  getCurrentScore(): number {
    return this.getAllShowGroupArr().reduce(
      (sum, group) => sum + this.scoreOf(this.data.state[group] ?? 0),
      0,
    )
  }

  scoreOf(furnitureId: RowId): number {
    return ConfigManager.Instance.getDataByID('skin', furnitureId)?.score || 0
  }

  /** Loads the small picture of a look. */
  setIcon(furnitureId: RowId, done: (picture: SpriteFrame) => void): void {
    const row = ConfigManager.Instance.getDataByID('skin', furnitureId)
    if (!row) return
    LoaderManager.Instance.loadAsset('atlas', `skin/${row.icon}`, SpriteFrame, picture => {
      if (picture) done(picture)
    })
  }

  /** Shows a look to friends, where the host shares pictures. */
  shareNewSkin(furnitureId: RowId): void {
    const name = ConfigManager.Instance.getDataByID('skin', furnitureId)?.sharePic || 'share_skin_common'
    this.setIcon(furnitureId, picture => channel().channelExtraFunc('shareSkinImg', name, picture))
  }
}

function readLookup(
  skins: Record<string, { model: readonly number[] }>,
  groups: Record<string, { furniture: readonly number[] }>,
): Lookup {
  const lookup: Lookup = {
    furnitureOf: new Map(),
    propsOf: new Map(),
    looksOf: new Map(),
    groupOf: new Map(),
  }
  for (const [id, { model }] of Object.entries(skins)) {
    lookup.propsOf.set(Number(id), model)
    for (const prop of model) lookup.furnitureOf.set(prop, Number(id))
  }
  for (const [group, { furniture }] of Object.entries(groups)) {
    lookup.looksOf.set(Number(group), furniture)
    for (const look of furniture) lookup.groupOf.set(look, Number(group))
  }
  return lookup
}
