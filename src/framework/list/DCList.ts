import { Component, type ComponentType } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { partName } from './DCItemBase'
import { type RowPosition, Rows } from './Rows'
import { copyOf, type Template } from './template'

/** Where a list finds the template of its rows. */
export enum DCTemplateType {
  NODE = 1,
  PREFAB = 2,
}

/** A function, or the name of a method of a component around the list. */
type RenderEvent<Arguments extends unknown[]> = ((...args: Arguments) => void) | string

const rowLayer = 100
/** The z-order of titles: above the child nodes of all rows. */
const titleLayer = 10050

/**
 * A long list of rows of equal height, in columns and in groups with or without titles. Only visible rows
 * are in the scene. It is added to the node of a scroll view, whose content it fills:
 *
 *     <scroll width={600} height={800} component={DCList} with={{ itemRenderEvent: 'onRender' }} ref="list">
 *       <node name="content" />
 *       <template ref="tmpPrefab">…</template>
 *     </scroll>
 *
 * `numItems` takes the sizes of the groups; a plain list is one group.
 */
export class DCList extends Component {
  tempItemType = DCTemplateType.NODE
  tmpNode: Node | null = null
  tmpPrefab: Template | null = null
  NumberOfCols = 1
  isUsingGroupTitle = false
  groupTitleType = DCTemplateType.NODE
  groupTitleNode: Node | null = null
  groupTitlePrefab: Template | null = null
  /** Height of the head of each group: that of its title, or an empty gap. */
  groupPitch = 0
  /** Fills a row that is being shown. It gets the index over all groups. */
  itemRenderEvent: RenderEvent<[index: number, group: number, list: DCList]> | null = null
  titleRenderEvent: RenderEvent<[group: number, list: DCList]> | null = null

  private _numItems: number[] = []

  private readonly items = new Rows(
    true,
    rowLayer,
    () => copyOf(pick(this.tempItemType, this.tmpNode, this.tmpPrefab)),
    index => this.call(this.itemRenderEvent, index, this.items.positions[index]!.group, this),
  )
  private readonly titles = new Rows(
    false,
    titleLayer,
    () => copyOf(pick(this.groupTitleType, this.groupTitleNode, this.groupTitlePrefab)),
    group => this.call(this.titleRenderEvent, group, this),
  )

  private get scrollView(): ScrollView {
    return this.getComponent(ScrollView)!
  }

  override onLoad(): void {
    this.scrollView.on('scrolling', this.showVisible, this)
    EventMonitor.Instance.on(GameEvent.StopAutoScroll, () => this.scrollView.stop(), this)
    this.showVisible()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.items.destroy()
    this.titles.destroy()
  }

  /** The view may have become taller. */
  override onNodeChange(): void {
    if (this.isLoaded) this.showVisible()
  }

  get numItems(): number[] {
    return this._numItems
  }
  set numItems(sizes: number[]) {
    this.rebuild(sizes)
    const { scrollView: scroll } = this
    // A shorter list may end above the view. If it is still moving, the scroll view brings it back itself.
    if (!scroll.isMoving) scroll.scrollTo(scroll.horizontal ? scroll.offset : { y: scroll.offset.y })
    this.showVisible()
  }

  /** Refills all visible rows. */
  refreshList(): void {
    const sizes = this._numItems
    for (const some of [[0], sizes]) {
      this.rebuild(some)
      this.showVisible()
    }
  }

  private rebuild(sizes: number[]): void {
    const { items, titles, NumberOfCols: columns } = this
    const { content, horizontal } = this.scrollView
    this._numItems = sizes
    items.measure()
    if (this.isUsingGroupTitle) {
      titles.measure()
      this.groupPitch = titles.height
    }
    const itemPositions: RowPosition[] = []
    const titlePositions: RowPosition[] = []
    let y = 0
    for (const [group, size] of sizes.entries()) {
      if (this.isUsingGroupTitle) titlePositions.push({ x: 0, y: y - this.groupPitch / 2, group })
      y -= this.groupPitch
      for (let index = 0; index < size; index++) {
        const x = ((index % columns) - (columns - 1) / 2) * items.width
        itemPositions.push({ x, y: y - (Math.floor(index / columns) + 0.5) * items.height, group })
      }
      y -= Math.ceil(size / columns) * items.height
    }
    items.place(itemPositions, content)
    titles.place(titlePositions, content)
    content.setAnchor(0.5, 1)
    content.setSize(horizontal ? columns * items.width : content.width, items.height / 2 - y)
  }

  private showVisible(): void {
    const { content, offset } = this.scrollView
    this.items.showIn(offset.y, this.node.height, content)
    this.titles.showIn(offset.y, this.node.height, content)
  }

  // Scrolling

  /** Brings a row to the top of the view, or `viewFraction` of the view's height below that. */
  scrollToItem(index: number, seconds: number, viewFraction = 0): void {
    const { positions, height } = this.items
    const top = distanceTo(positions, index) - height / 2
    this.scrollView.scrollTo({ y: top - this.node.height * viewFraction }, seconds)
    this.showVisible()
  }

  /** Brings a title into sight: the further down the list it stands, the further down the view. */
  scrollToTitle(group: number, seconds: number): void {
    const share = distanceTo(this.titles.positions, group) / this.scrollView.content.height
    this.scrollView.scrollTo({ y: share * this.scrollView.maxOffset.y }, seconds, ease.out(3))
    this.showVisible()
  }

  // What is shown

  getItemChild(name: string, index: number): Node | null {
    return this.scrollView.content.child(partName(name, true, index))
  }

  getTitleChild(name: string, group: number): Node | null {
    return this.scrollView.content.child(partName(name, false, group))
  }

  /** The component of a row; null while the row is out of sight. */
  getItemRootComponet<T extends Component>(type: ComponentType<T>, index: number): T | null {
    return this.items.rootOf(index)?.getComponent(type) ?? null
  }

  getTitleRootComponet<T extends Component>(type: ComponentType<T>, group: number): T | null {
    return this.titles.rootOf(group)?.getComponent(type) ?? null
  }

  /** A row's index within its group. */
  getItemIndexInGroup(index: number): number {
    for (const size of this._numItems.slice(0, -1)) {
      if (index < size) break
      index -= size
    }
    return index
  }

  private call(event: RenderEvent<never[]> | null, ...args: unknown[]): void {
    if (typeof event === 'function') event(...(args as never[]))
    else if (event) ownerOf(event, this.node)[event]!(...args)
  }
}

function pick(type: DCTemplateType, node: Node | null, prefab: Template | null): Template {
  return (type === DCTemplateType.NODE && node) || prefab!
}

/** Distance of a row or title from the top. Indices out of range give the top or the bottom. */
function distanceTo(positions: RowPosition[], index: number): number {
  if (index < 0) return 0
  return index < positions.length ? -positions[index]!.y : Number.MAX_SAFE_INTEGER
}

/** The first component with this method, on the node itself or the nearest ancestor. */
function ownerOf(method: string, node: Node): Record<string, (...args: unknown[]) => void> {
  for (let one: Node | null = node; one; one = one.parent) {
    const owner = one.components.find(component => method in component)
    if (owner) return owner as never
  }
  throw new Error(`No component around ${node.name} has "${method}"`)
}
