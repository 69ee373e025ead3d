import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import { Edges } from '../../engine/widgets/Edges'
import type { DCList } from '../../framework/list/DCList'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { AtlasDCItem } from './AtlasDCItem'
import { BookTitle } from './BookTitle'
import { type BookGroup, readBook } from './pages'

/** How many colours the tiles below items have. Chains take turns. */
const tones = 3
/** Between the covers and what stands on the pages. */
const margins = { top: 66, bottom: 88 }

/** The collection book: every item of the game by its chain, and a diamond for each that the player finds. */
export class UIAtlasView extends UIBase {
  /** One list for each page. */
  lists: DCList[] = []
  tabs: Node[] = []

  private pages: BookGroup[][] = []
  private page = 0
  /** The chain to open the book at. */
  private target: number | null = null

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.initList()
    for (const { node } of this.lists) Object.assign(node.addComponent(Edges), margins)
  }

  initList(): void {
    const { pages, opening } = readBook()
    this.pages = pages
    this.page = opening?.page ?? 0
    this.target = opening?.group ?? null
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.selectPage()
  }

  onTab({ data }: Button): void {
    this.PlayClickAudio()
    this.selectPage(Number(data))
  }

  selectPage(page?: number): void {
    if (page === this.page) return
    if (page !== undefined) {
      this.page = page
      this.target = null
    }
    this.setTab(this.page)
    this.setScroll(this.page)
  }

  private setTab(page: number): void {
    for (const [index, tab] of this.tabs.entries()) {
      tab.child('bg2')!.active = index === page
      tab.child('bg1')!.active = index !== page
    }
  }

  private setScroll(page: number): void {
    for (const [index, list] of this.lists.entries()) list.node.active = index === page
    const list = this.lists[page]!
    if (list.numItems.length === 0) list.numItems = this.pages[page]!.map(({ listId }) => listId.length)
    if (this.target === null) return
    const before = list.numItems.slice(0, this.target).reduce((sum, size) => sum + size, 0)
    // Leaves room for the whole title above the item.
    list.scrollToItem(before, 0, list.groupPitch / list.node.height)
  }

  onTitleRender(index: number, list: DCList): void {
    list.getTitleRootComponet(BookTitle, index)!.init(this.groupsOf(list)[index]!, index)
  }

  onDCListRender(index: number, group: number, list: DCList): void {
    const { listId } = this.groupsOf(list)[group]!
    const indexInGroup = list.getItemIndexInGroup(index)
    const cell = list.getItemRootComponet(AtlasDCItem, index)!
    cell.tile.frame = `prefabs:book/tile_${group % tones}`
    cell.SetData(listId[indexInGroup]!, indexInGroup, indexInGroup === listId.length - 1)
  }

  private groupsOf(list: DCList): BookGroup[] {
    return this.pages[this.lists.indexOf(list)]!
  }

  OnBtnClose(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIAtlasView)
  }
}
