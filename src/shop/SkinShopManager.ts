import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'
import type { DrawnLook } from './model/types'

/** What a shop for looks has on its shelves. */
export enum SkinShopKind {
  TICKET = 0,
  ADORN = 1,
  ROLEBODY = 2,
  ROLEHEAD = 3,
  ROLEHAT = 4,
}

type Looks = Partial<Record<SkinShopKind, DrawnLook[]>>

/**
 * Keeps the looks of a shop of their own, which nobody fills yet. They aren't part of the save: they stay on the
 * device, even through a reset, and nothing brings them back at a start. A line in `src/sections.ts` would do that.
 */
export class SkinShopManager extends SavedSection<Looks> {
  static get Instance(): SkinShopManager {
    return instanceOf(SkinShopManager)
  }

  protected readonly key = 'skinShopData'

  protected fresh(): Looks {
    return {}
  }

  getCurList(kind: SkinShopKind): DrawnLook[] | undefined {
    if (!this.data[kind]) this.refreshCurList(kind)
    return this.data[kind]
  }

  refreshCurList(kind: SkinShopKind): void {
    this.data[kind] = this.getCurListData(kind)
    this.saveData()
  }

  /** The looks to sell next: none yet. */
  private getCurListData(_kind: SkinShopKind): DrawnLook[] | undefined {
    return undefined
  }
}
