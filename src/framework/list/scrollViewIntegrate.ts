import { hideUntilLoaded } from '../../engine/assets/hideUntilLoaded'
import { trackLoading } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { host } from '../../host/Host'
import { scrollViewItemBase } from './scrollViewItemBase'
import { copyOf, type Template } from './template'

/** How long each frame may spend on creating rows, in whole ms. The list is hidden meanwhile. */
const sliceMs = 4
/** For how many seconds after a call of `scrollTo` further calls are ignored. */
const scrollSeconds = 1

/**
 * A long list with only as many rows as the view needs, and a spare line on each side. A line that leaves on
 * one side comes back on the other with new data. The list is added to the node of a scroll view:
 *
 *     <scroll width={600} height={800} component={scrollViewIntegrate} ref="list">
 *       <node name="content" />
 *       <template ref="item">…</template>
 *     </scroll>
 */
export class scrollViewIntegrate extends Component {
  /** The template of a row, which carries a `scrollViewItemBase`. */
  item!: Template
  /** What the rows stand in; without one, the scroll view's content. */
  content: Node | null = null
  spacingY = 20
  spacingX = 20

  allData: readonly unknown[] = []
  /** Whatever came with the data. */
  extraData: unknown = null
  /** The rows from top to bottom. */
  allItemArr: Node[] = []
  /** True for 1 s after a call of `scrollTo`. */
  isinScroll = false

  itemWidth = 0
  itemHeight = 0
  anchorX = 0.5
  anchorY = 0.5
  lineHeight = 0
  /** Columns. */
  oneLineNum = 1
  /** Whole lines that fit into the view. */
  visitedItemCount = 0
  /** Spare lines on each side. */
  readonly extraItemCount = 1
  /** The most rows that the list makes. */
  allItemCount = 0

  /** Index in the data of the first row. */
  private head = 0
  private isLoading = false
  private done: (() => void) | null = null
  /** Called when all rows exist: until then the list is hidden, and so is a window that opens with it. */
  private settle = () => {}

  private get scrollView(): ScrollView {
    return this.getComponent(ScrollView)!
  }

  get activeHeadIndex(): number {
    return this.head
  }

  get activeTailIndex(): number {
    return Math.min(this.head + this.allItemArr.length, this.allData.length) - 1
  }

  override onLoad(): void {
    this.scrollView.on('scrolling', this.recycle, this)
  }

  // Loading

  /** Shows other data from the top. A few rows are created per frame; `done` is called when all exist. */
  framingLoad(data: readonly unknown[], extraData?: unknown, done?: () => void): void {
    this.content ??= this.scrollView.content
    this.allData = data
    this.extraData = extraData
    this.done = done ?? null
    this.measure()
    this.content.destroyChildren()
    this.allItemArr = []
    this.head = 0
    this.isLoading = true
    this.settle()
    this.settle = trackLoading(this)
    hideUntilLoaded(this.node)
    this.scrollView.scrollTo({ y: 0 })
    // Replaces a load that is still running, whose `done` is never called.
    this.schedule(this.create)
  }

  private measure(): void {
    const sample = copyOf(this.item)
    const { width, height, anchorX, anchorY } = sample
    sample.destroy()
    Object.assign(this, { itemWidth: width, itemHeight: height, anchorX, anchorY })
    this.lineHeight = height + this.spacingY
    const columns = Math.floor((this.node.width + this.spacingX) / (width + this.spacingX))
    this.oneLineNum = Math.max(columns, 1)
    this.visitedItemCount = Math.floor(this.node.height / this.lineHeight)
    this.allItemCount = (this.visitedItemCount + 2 * this.extraItemCount) * this.oneLineNum
  }

  private readonly create = () => {
    const count = Math.min(this.allData.length, this.allItemCount)
    const start = host.now()
    while (this.allItemArr.length < count) {
      const node = copyOf(this.item)
      this.content!.addChild(node)
      this.allItemArr.push(node)
      this.fill(node, this.allItemArr.length - 1)
      if (host.now() - start >= sliceMs) break
    }
    if (this.allItemArr.length < count) return
    this.unschedule(this.create)
    this.isLoading = false
    this.content!.height = Math.ceil(this.allData.length / this.oneLineNum) * this.lineHeight
    this.scrollView.scrollTo({ y: 0 })
    this.done?.()
    this.settle()
  }

  override onDestroy(): void {
    this.settle()
  }

  /** Fills a row with the data of this index and positions it. Beyond the end of the data it is hidden. */
  private fill(node: Node, index: number): void {
    const { oneLineNum, itemWidth, spacingX } = this
    if (index >= this.allData.length) {
      node.active = false
      return
    }
    node.getComponent(scrollViewItemBase)?.init(this.allData[index] as never, index)
    node.y = -this.lineHeight * Math.floor(index / oneLineNum) - (1 - this.anchorY) * this.itemHeight
    if (oneLineNum > 1) {
      const lineWidth = itemWidth * oneLineNum + (oneLineNum - 1) * spacingX
      const column = index % oneLineNum
      node.x = (itemWidth + spacingX) * column - lineWidth / 2 + (1 - this.anchorX) * itemWidth
    }
    node.active = true
  }

  // Scrolling

  /** Scrolls to an offset from the top. Ignored within 1 s after the last call. */
  scrollTo(offset: number, seconds: number): void {
    if (this.isinScroll) return
    this.isinScroll = true
    this.scheduleOnce(() => {
      this.isinScroll = false
    }, scrollSeconds)
    this.scrollView.scrollTo({ y: offset }, seconds)
  }

  /** Brings a line, counted from 1, to the top of the view. */
  scrollToBottom(line: number): void {
    this.scrollTo(this.lineHeight * (line - 1), 1)
  }

  /** Moves the lines that have left the view to its other side, all of them after a jump. */
  private recycle(): void {
    const { oneLineNum, allItemArr, allData } = this
    if (this.isLoading || allItemArr.length >= allData.length) return
    const lines = allItemArr.length / oneLineNum
    const last = Math.ceil(allData.length / oneLineNum) - lines
    const first = Math.floor(this.scrollView.offset.y / this.lineHeight)
    const head = Math.min(Math.max(first, 0), last) * oneLineNum
    const way = head - this.head
    const count = Math.min(Math.abs(way), allItemArr.length)
    if (count === 0) return
    this.head = head
    if (way > 0) allItemArr.push(...allItemArr.splice(0, count))
    else allItemArr.unshift(...allItemArr.splice(-count))
    const from = way > 0 ? allItemArr.length - count : 0
    for (let index = from; index < from + count; index++) this.fill(allItemArr[index]!, head + index)
  }
}
