import { CurrencyNumChangeManager } from '../../data/CurrencyNumChangeManager'
import { UserManager } from '../../data/UserManager'
import { tell } from '../../framework/registers/deeds'
import { RedManager } from '../../framework/registers/RedManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import type { RowId } from '../../framework/tables/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType } from '../../framework/tables/LevelUtils'
import { MergeManager } from '../../merge/MergeManager'

declare module '../../framework/registers/deeds' {
  interface Deeds {
    /** For an item that the collection book had not seen before. */
    claimFound: undefined
  }
}

/** What the book knows of an item. */
export enum BookState {
  /** Its reward waits. */
  New = 1,
  Claimed = 2,
}

/**
 * Pays the diamond for a found item, once, and saves it together with the mark. `paid` is called when the
 * player has it: with a game server, that may be later or never.
 */
export function claimFound(id: RowId, paid: () => void): void {
  const merge = MergeManager.Instance
  const isNew = () => merge.getCartographyState(id) === BookState.New
  if (!isNew()) return
  const storage = SectionStorage.Instance
  storage.inOneSave(() =>
    UserManager.Instance.addDiamond(1, false, 'atlas', false, isPaid => {
      if (!isPaid || !isNew()) return
      storage.inOneSave(() => {
        merge.setCartography(id, BookState.Claimed)
        tell('claimFound')
      })
      RedManager.Instance.RefreshCurRedShow('AtlasRed')
      paid()
      const [type, channnal] = [CurrencyChangeType.GetDiamond, CurrencyChangeChannel.Atlas]
      CurrencyNumChangeManager.Instance.recordChange({ type, channnal })
    }),
  )
}
