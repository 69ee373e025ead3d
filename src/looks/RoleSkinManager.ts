import { Wardrobe, type Worn } from '../data/Wardrobe'
import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'
import { hatPath } from './heroine/outfit'

/** Where the heroine wears something. Each slot is named after the table of its parts. */
export type RoleSlot = 'roleHead' | 'roleBody' | 'roleHat'

/** In the order of the dressing room: clothes, hairstyles, hats. */
export const roleSlots: readonly RoleSlot[] = ['roleBody', 'roleHead', 'roleHat']

/** The heroine's wardrobe. Its ids count from 1. */
export class RoleSkinManager extends Wardrobe<RoleSlot> {
  static get Instance(): RoleSkinManager {
    return instanceOf(RoleSkinManager)
  }

  protected readonly key = 'roleSkinData'
  protected readonly report = 'roleSkin'

  protected fresh(): Record<RoleSlot, Worn> {
    const plain = (): Worn => ({ currentId: '1', unlockId: [true], unlockTimes: [], redPoint: [false] })
    return { roleHead: plain(), roleBody: plain(), roleHat: plain() }
  }

  /** What she wears in a slot. */
  getRoleSkinData(slot: RoleSlot): Worn {
    return this.data[slot]
  }

  wornId(slot: RoleSlot): RowId {
    return Number(this.data[slot].currentId)
  }

  /** Whether she wears anything that not everybody has. */
  isDressedUp(): boolean {
    return roleSlots.some(slot => this.wornId(slot) !== 1)
  }

  isSkinUnlock(slot: RoleSlot, id: number): boolean {
    return this.owns(slot, id - 1)
  }

  unlockSkinById(slot: RoleSlot, id: number): void {
    this.unlock(slot, id - 1, id)
  }

  /** Doesn't announce the change: that is up to the caller, by `ChangeRoleSkin`. */
  setCurrentRoleSkinById(slot: RoleSlot, id: number): void {
    this.wear(slot, id - 1, id)
  }

  clearRedPoint(slot: RoleSlot, id: number): void {
    this.markSeen(slot, id - 1)
  }

  /** How many there are of clothes (0), hairstyles (1) or hats (2). */
  getMaxcount(page: number): number {
    const slot = roleSlots[page]
    return slot ? ConfigManager.Instance.getDataCount(slot) : 0
  }

  getIconSFById(slot: RoleSlot, id: RowId, done: (picture: SpriteFrame | null) => void): void {
    const row = ConfigManager.Instance.getDataByID(slot, id)
    if (row) LoaderManager.Instance.loadAsset('atlas', `roleSkin/${row.icon}`, SpriteFrame, done)
  }

  /** A hat as it sits on her head, seen from the front or from behind. `done` gets null for no hat. */
  getHatSFById(id: RowId, isBehind: boolean, done: (picture: SpriteFrame | null) => void): void {
    const hat = ConfigManager.Instance.getDataByID('roleHat', id)?.spineName ?? 'base'
    const path = hatPath(hat, isBehind ? 'back' : 'front')
    if (path) LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, done)
    else done(null)
  }
}
