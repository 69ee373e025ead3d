import { instanceOf } from '../host/instances'

/** Where the heroine wears something. Each slot is named after the table of its parts. */
export type RoleSlot = 'roleHead' | 'roleBody' | 'roleHat'

/** The heroine's wardrobe. */
export class RoleSkinManager {
  static get Instance(): RoleSkinManager {
    return instanceOf(RoleSkinManager)
  }

  private readonly worn = {
    roleHead: { currentId: 1 },
    roleBody: { currentId: 1 },
    roleHat: { currentId: 1 },
  }

  /** What she wears in a slot. */
  getRoleSkinData(slot: RoleSlot): { currentId: number } {
    return this.worn[slot]
  }
}
