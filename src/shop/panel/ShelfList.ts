import { trackLoading } from '../../engine/assets/loading'
import type { Prefab } from '../../engine/assets/types'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { ShopRecord } from '../model/types'
import { ShopManager } from '../ShopManager'
import { shelfHeight, UIShopBagItem } from './UIShopBagItem'

/** The space below the last shelf. */
const bottom = 20
/** Shelves are created this far outside the view. */
const outside = 200

interface Slot {
  record: ShopRecord
  /** The distance of its upper edge from the top of the list. */
  y: number
  height: number
  node?: Node
}

/** The shelves that are sold at a place, one below the other. */
export class ShelfList extends ScrollView {
  bagItem!: Prefab
  /** The space above the first shelf, and between two of them. */
  top = 24
  gap = 20
  /** The window around it has stopped moving. */
  isSettled = false
  private slots: Slot[] = []
  /** Tells that all shelves in sight are there. */
  private settle = () => {}

  override onLoad(): void {
    super.onLoad()
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshShopInfoIndx, this.onRefreshShopInfoIndx, this)
    events.on(GameEvent.RefreshShopInfo, this.arrange, this)
    events.on(GameEvent.StopAutoScroll, this.stop, this)
    this.on('scrolling', this.showVisible, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.settle()
  }

  /** How many shelves there are. */
  get count(): number {
    return this.slots.length
  }

  /** Shows the shelves of a place, from the first one. */
  fill(place = 0): void {
    // Keeps the shelves that are there already: the player may be looking at them.
    const old = new Map(this.slots.map(({ record, node }) => [record, node]))
    this.slots = ShopManager.Instance.shelvesAt(place).map(record => {
      const node = old.get(record)
      old.delete(record)
      return { record, y: 0, height: 0, node }
    })
    for (const node of old.values()) node?.destroy()
    this.arrange()
    this.settle()
    this.settle = trackLoading(this)
    this.scrollTo({ y: 0 })
    this.showVisible()
  }

  /** Puts the shelves one below the other. Their height depends on their goods. */
  private arrange(): void {
    let y = this.top
    for (const slot of this.slots) {
      Object.assign(slot, { y, height: shelfHeight(slot.record.shopType) })
      if (slot.node) slot.node.y = -y
      y += slot.height + this.gap
    }
    this.content.height = y - this.gap + bottom
  }

  /** Creates one shelf in each frame, first those in sight: all at once would take too long. */
  override update(dt: number): void {
    super.update(dt)
    const missing = this.slots.filter(({ node }) => !node)
    const near = missing.find(slot => this.isNear(slot))
    if (!near) this.settle()
    const next = near ?? (this.isSettled && missing[0])
    if (!next) return
    this.onListRender(next)
    this.showVisible()
  }

  private isNear({ y, height }: Slot): boolean {
    const from = this.offset.y - outside
    const to = from + this.node.height + 2 * outside
    return y + height > from && y < to
  }

  /** Only shelves near the screen are active. */
  showVisible(): void {
    for (const slot of this.slots) if (slot.node) slot.node.active = this.isNear(slot)
  }

  private onListRender(slot: Slot): void {
    slot.node = this.bagItem.create()
    slot.node.y = -slot.y
    this.content.addChild(slot.node)
    slot.node.getComponent(UIShopBagItem)!.SetData(slot.record.shopType)
  }

  private onRefreshShopInfoIndx(_event: string, shopType?: number): void {
    if (shopType) this.scrollToShelf(shopType, 0.5)
  }

  scrollToShelf(shopType: number, seconds: number): void {
    const slot = this.slots.find(({ record }) => record.shopType === shopType)
    if (slot) this.scrollTo({ y: slot.y - this.top }, seconds, ease.out(3))
  }
}
