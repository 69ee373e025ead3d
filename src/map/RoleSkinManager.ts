import { Wardrobe, type Worn } from '../data/Wardrobe'
import { instanceOf } from '../host/instances'

/** Where the heroine wears something. Each slot is named after the table of its parts. */
export type RoleSlot = 'roleHead' | 'roleBody' | 'roleHat'

const slots: readonly RoleSlot[] = ['roleHead', 'roleBody', 'roleHat']

/** The heroine's wardrobe. Its ids count from 1. */
export class RoleSkinManager extends Wardrobe<RoleSlot> {
  static get Instance(): RoleSkinManager {
    return instanceOf(RoleSkinManager)
  }

  protected readonly key = 'roleSkinData'
  protected readonly report = 'roleSkinGet'

  protected fresh(): Record<RoleSlot, Worn> {
    const plain = (): Worn => ({ currentId: '1', unlockId: [true], unlockTimes: [], redPoint: [false] })
    return { roleHead: plain(), roleBody: plain(), roleHat: plain() }
  }

  /** What she wears in a slot. */
  getRoleSkinData(slot: RoleSlot): Worn {
    return this.data[slot]
  }

  isSkinUnlock(slot: RoleSlot, id: number): boolean {
    return this.owns(slot, id - 1)
  }

  unlockSkinById(slot: RoleSlot, id: number): void {
    this.own(slot, id - 1, id)
  }

  /** Whether something new waits to be looked at. */
  isHavePoint(): boolean {
    return this.hasNew(slots)
  }
}
