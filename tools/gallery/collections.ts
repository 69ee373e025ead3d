import { ActivityManager } from '../../src/activity/ActivityManager'
import { Prefab } from '../../src/engine/assets/types'
import { LoaderManager } from '../../src/framework/assets/LoaderManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { host } from '../../src/host/Host'
import type { UIPhotoLevel3View } from '../../src/map/album/UIPhotoLevel3View'
import { AtlasGroupItem } from '../../src/map/book/AtlasGroupItem'
import { BookState } from '../../src/map/book/claimFound'
import { readBook } from '../../src/map/book/pages'
import type { UIAtlasView } from '../../src/map/book/UIAtlasView'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { PhotoManager } from '../../src/merge/activity/PhotoManager'
import { MergeManager } from '../../src/merge/MergeManager'

/** How many levels of each chain are known; the last of them are new. */
function find(known: number, fresh: number): void {
  const { mergeCartography } = MergeManager.Instance.getData()
  for (const { id, itemLv } of ConfigManager.Instance.getDataByLimit('prop', () => true)) {
    if (itemLv <= known) mergeCartography[id!] = itemLv > known - fresh ? BookState.New : BookState.Claimed
  }
}

const openBook = (known: number, fresh: number) => () => {
  find(known, fresh)
  UIManager.Instance.ShowWindow(WindowID.UIAtlasView)
}

/** The album of a player who has this many pieces of each photo, and four more on the board. */
function fillAlbum(...pieces: number[]): void {
  const act = 206
  const boards = ActivityMergeManager.Instance
  ActivityManager.Instance.checkActIsOpen = () => true
  boards.enter(act)
  const cells = boards.getDataById(act)!.mergeMain
  for (let cell = 0; cell < 4; cell++) cells[cell] = { id: 43205 } as never
  boards.quit()
  const { photoData } = PhotoManager.Instance.getDataByGroupId(1)!
  for (const [index, UnlockedNum] of pieces.entries()) {
    Object.assign(photoData[index + 1]!, { UnlockedNum, isPreview: true })
  }
}

const openPhoto = (photoId: number, pieces: number[], then?: (view: UIPhotoLevel3View) => void) => () => {
  fillAlbum(...pieces)
  UIManager.Instance.ShowWindow<UIPhotoLevel3View>(
    WindowID.UIPhotoLevel3View,
    { groupId: 1, photoId },
    view => then && host.after(900, () => then(view)),
  )
}

/** The collection book, and the photo album. */
export const collections = {
  UIAtlasView: openBook(7, 2),
  UIAtlasView_full: openBook(99, 0),
  UIAtlasView_empty: openBook(0, 0),
  UIAtlasView_festivals() {
    find(99, 0)
    UIManager.Instance.ShowWindow<UIAtlasView>(WindowID.UIAtlasView, undefined, view => view.selectPage(1))
  },
  /** A chain as one row, in place of the list. */
  AtlasGroupItem() {
    find(7, 2)
    LoaderManager.Instance.loadAsset('prefabs', 'prefabs/ui/AtlasGroupItem', Prefab, prefab =>
      UIManager.Instance.ShowWindow<UIAtlasView>(WindowID.UIAtlasView, undefined, ({ lists }) => {
        const row = prefab!.create()
        const [list] = lists
        list!.node.parent!.addChild(row)
        list!.node.active = false
        row.getComponent(AtlasGroupItem)!.SetData(readBook().pages[0]![0]!)
      }),
    )
  },
  UIPhotoLevel2View() {
    fillAlbum(4, 3, 0)
    UIManager.Instance.ShowWindow(WindowID.UIPhotoLevel2View)
  },
  UIPhotoLevel3View: openPhoto(3, [4, 6, 5]),
  UIPhotoLevel3View_first: openPhoto(1, [1]),
  UIPhotoLevel3View_second: openPhoto(2, [4, 2]),
  UIPhotoLevel3View_whole: openPhoto(2, [4, 6]),
  UIPhotoLevel3View_moment: openPhoto(3, [4, 6, 8], view => view.OnDeliverBtnClicked()),
}
