import { SavedSection } from '../data/SavedSection'
import { ConfigManager, type RowId } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { instanceOf } from '../host/instances'

interface SkinData {
  owner: number[]
  /** What each group wears. */
  state: Record<string, number>
  skinHasSee: Record<string, boolean>
}

/** Skins of the furniture on the map. */
export class FurnitureSkinManager extends SavedSection<SkinData> {
  static get Instance(): FurnitureSkinManager {
    return instanceOf(FurnitureSkinManager)
  }

  protected readonly key = 'skinData'

  protected fresh(): SkinData {
    return { owner: [], state: {}, skinHasSee: {} }
  }

  /** The group that a piece of furniture belongs to. */
  getGroupByFntId(furnitureId: RowId): RowId | undefined {
    const groups = ConfigManager.Instance.getDataByLimit('skinGroup', row =>
      String(row.furniture).split('|').includes(String(furnitureId)),
    )
    return groups[0]?.id
  }

  /** The map file on which a piece of furniture stands. */
  getSkinWorldMapId(furnitureId: RowId): number | undefined {
    const group = ConfigManager.Instance.getDataByID('skinGroup', this.getGroupByFntId(furnitureId))
    return group?.worldMapId ? Number(group.worldMapId) : undefined
  }

  /** Has its group wear it. */
  selectFurniture(furnitureId: RowId, _animated = false): void {
    const group = this.getGroupByFntId(furnitureId)
    if (group === undefined) return
    this.data.state[group] = Number(furnitureId)
    this.saveData()
  }

  /** Whether the player owns it. */
  getFurnitureState(furnitureId: RowId): boolean {
    return this.data.owner.includes(Number(furnitureId))
  }

  /** What the player owns of a group. */
  getGroupHasSkinFurArr(group: RowId): number[] {
    const furniture = String(ConfigManager.Instance.getDataByID('skinGroup', group)?.furniture ?? '').split(
      '|',
    )
    return this.data.owner.filter(id => furniture.includes(String(id)))
  }

  /** The piece of furniture that a thing on the map belongs to. */
  getFntByMapId(_propId: number): number | undefined {
    return undefined
  }

  /** The group of furniture that a thing on the map belongs to; 0 for none. */
  checkGroup(propId: number): RowId {
    const furniture = this.getFntByMapId(propId)
    return (furniture && this.getGroupByFntId(furniture)) || 0
  }

  /** The things on the map that make up a piece of furniture. */
  getMapIdByFntId(_furnitureId: number): number[] {
    return []
  }

  /** What a group wears; -1 for nothing. */
  getGroupState2(group: RowId): number {
    return this.data.state[group] ?? -1
  }

  /** How well the town is furnished. */
  getCurrentScore(): number {
    const scoreOf = (skin: number) => Number(ConfigManager.Instance.getDataByID('skin', skin)?.score ?? 0)
    return Object.values(this.data.state).reduce((sum, skin) => sum + scoreOf(skin), 0)
  }

  /** Notes that a thing on the map was built; -1 while something of its furniture is missing. */
  addFurnitureByMapId(_propId: number, _animated: boolean): number {
    return -1
  }

  /** Dresses the map in what the player has chosen. */
  refreshMapPropId(): void {}

  /** Gets a skin and puts it on. */
  addFurniture(furnitureId: RowId, _animated: boolean): void {
    const id = Number(furnitureId)
    if (this.data.owner.includes(id)) return
    const group = this.getGroupByFntId(id)
    if (group !== undefined) this.data.state[group] = id
    this.own(id, true)
  }

  /** Gets a skin into the pack, where it waits to be looked at. */
  getFurnitureInpack(furnitureId: RowId): void {
    this.own(Number(furnitureId), false)
  }

  private own(id: number, isSeen: boolean): void {
    if (this.data.owner.includes(id)) return
    this.data.owner.push(id)
    this.data.skinHasSee[id] = isSeen
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshOwnSkin)
  }
}
