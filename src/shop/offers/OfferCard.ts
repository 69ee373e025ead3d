import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { Sprite } from '../../engine/widgets/Sprite'
import { setImg1 } from '../../rewards/pictures'
import type { ShopItemInfo } from '../model/types'
import type { ButtonFace, PriceButton } from '../panel/PriceButton'
import { fillCells } from '../panel/UIShopGroupItem'
import type { UIShopItem } from '../panel/UIShopItem'

/** What the card of a gift shows. Parts without a value are hidden. */
export interface Offer {
  title: string
  goods: ShopItemInfo[]
  face: ButtonFace
  /** How long it is there. */
  time?: string
  /** Above the button: what it costs elsewhere, or what to do for it. */
  line?: string
  discount?: string
  /** Below the button. */
  limit?: string
  videos?: { all: number; watched: number }
}

/** A gift by itself: a box full of what is in it, and a card that says what it costs. */
export class OfferCard extends Component {
  title!: Label
  /** The things that look out of the box. */
  things: Node[] = []
  cells!: Node
  cell!: Prefab
  time!: RichText
  timePlate!: Node
  line!: Label
  btnBuy!: PriceButton
  slip!: Node
  discount!: Label
  limit!: Label
  steps!: Node
  /** Called by the buy button. Selling is up to the owner of the card. */
  onBuy: (() => void) | null = null

  show(offer: Offer, fill: (cell: UIShopItem, goods: ShopItemInfo) => void): void {
    const { title, goods, face, line = '', discount = '', limit = '', videos } = offer
    this.title.text = title
    fillCells(this.cells, this.cell, goods, fill)
    // The last of the goods is the special one, and stands in front of the others.
    const shown = [...goods.slice(-1), ...goods.slice(0, -1)]
    for (const [index, thing] of [...this.things].reverse().entries()) {
      const one = shown[index]
      thing.active = one !== undefined
      if (one) setImg1(one.itemType, one.itemId, thing)
    }
    this.showTime(offer.time)
    this.line.text = line
    this.btnBuy.paint(face)
    this.slip.active = discount !== ''
    this.discount.text = discount
    this.limit.text = limit
    this.steps.active = !!videos && videos.all > 1
    for (const [index, step] of this.steps.children.entries()) {
      step.active = index < (videos?.all ?? 0)
      step.getComponent(Sprite)!.frame =
        `prefabs:shop/${index < (videos?.watched ?? 0) ? 'step_done' : 'step'}`
    }
  }

  showTime(time = ''): void {
    this.timePlate.active = time !== ''
    this.time.text = `剩余 <color=#e0452a>${time}</color>`
  }

  onBuyClick(): void {
    this.onBuy?.()
  }
}
