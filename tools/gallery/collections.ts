import { ConfigManager } from '../../src/framework/ConfigManager'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'
import { Found } from '../../src/map/book/claimFound'
import { MergeManager } from '../../src/merge/MergeManager'

/** So many levels of each chain are known, and the last of them are new. */
function find(known: number, fresh: number): void {
  const { mergeCartography } = MergeManager.Instance.getData()
  for (const { id, itemLv } of ConfigManager.Instance.getDataByLimit('prop', () => true)) {
    if (itemLv <= known) mergeCartography[id!] = itemLv > known - fresh ? Found.New : Found.Claimed
  }
}

const openBook = (known: number, fresh: number) => () => {
  find(known, fresh)
  UIManager.Instance.ShowWindow(WindowID.UIAtlasView)
}

/** The collection book. */
export const collections = {
  UIAtlasView: openBook(7, 2),
  UIAtlasView_full: openBook(99, 0),
  UIAtlasView_empty: openBook(0, 0),
}
