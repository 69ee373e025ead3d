import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import type { RichText } from '../../engine/widgets/RichText'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'
import { MLAItemBase } from './MLAItemBase'
import { PassSlot } from './PassSlot'
import { seasonPicture } from './season'
import { type TurnedCard, turnCard } from './turnCard'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The player goes to a storey of the draw. */
    [GameEvent.EnterAppointStorey]: [{ storey: number }]
  }
}

/** The height for which the page is made. Shorter screens show it smaller. */
const fullHeight = 1000
/** The size of a card with its margin, and of the room for all cards. */
const [cardWidth, cardHeight] = [170, 180]
const [roomWidth, roomHeight] = [680, 540]
/** The x of the first reward beside the grand prize, and the distance to the next one. */
const [firstCell, cellPitch] = [132, 84]
const seconds = 0.14

const highlighted = (number: number) => `<color=#f0503c>${number}</color>`

/** Cards to turn in a season pass, storey by storey. */
export class MLALuckDraw extends MLAItemBase {
  page!: Node
  storeyNode!: RichText
  tip!: RichText
  priceLabel!: RichText
  enterNextStoreyBtn!: Node
  grand!: PassSlot
  allRewardView!: Node
  /** A reward that is shown before it is won. */
  cell!: Prefab
  brandView!: Node
  /** A card face down, and a turned one. */
  paizi!: Prefab
  item!: Prefab
  private MLAId: RowId = 0
  private storey = 0
  private columns = 1
  private lines = 1
  private isTurning = false

  private get draw() {
    return MLAManager.Instance.draw
  }

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.EnterAppointStorey, this.onEventEnterAppointStorey, this)
    EventMonitor.Instance.on(GameEvent.LuckyDrawSuc, this.setRemainingTips, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init(MLAId: RowId): void {
    this.MLAId = MLAId
    this.page.scale = Math.min(this.node.height / fullHeight, 1)
    const storey = this.draw.storey(MLAId)
    if (storey === this.storey) return
    this.draw.enter(MLAId, storey)
    this.storey = storey
    this.storeyNode.text = `第<color=#fff08a>${storey}</color>层大奖`
    const price = this.draw.value(MLAId)?.Price ?? 0
    this.priceLabel.text = `选择牌面，翻牌进行抽奖每次翻牌扣\n除${highlighted(price)}抽奖券   或使用钻石进行抽奖`
    this.showPrizes()
    this.dealCards()
    this.setRemainingTips()
  }

  private showPrizes(): void {
    const [grand, ...others] = this.draw.rewards(this.MLAId).filter(({ Show }) => Show)
    this.grand.show(awardOf(grand?.DropId), this.MLAId, 'ahead')
    this.allRewardView.destroyChildren()
    for (const [index, { DropId }] of others.entries()) {
      const cell = this.cell.create()
      this.allRewardView.addChild(cell)
      const side = index % 2 ? 1 : -1
      cell.x = side * (firstCell + cellPitch * Math.floor(index / 2))
      cell.getComponent(PassSlot)!.show(awardOf(DropId), this.MLAId, 'ahead')
    }
  }

  private dealCards(): void {
    this.brandView.destroyChildren()
    const count = this.draw.rewards(this.MLAId).reduce((sum, { Quantity }) => sum + Quantity, 0)
    this.columns = Math.ceil(Math.sqrt(count))
    this.lines = Math.floor(count / this.columns)
    this.brandView.scale = Math.min(
      roomWidth / (this.columns * cardWidth),
      roomHeight / (this.lines * cardHeight),
      1,
    )
    const turned = this.draw.turnedCards(this.MLAId) ?? []
    for (let index = 0; index < count; index++) {
      const card = turned.find(one => one.index === index)
      if (card) this.addTurned(index, card.dropId)
      else this.addCard(index)
    }
  }

  private getPos(index: number): { x: number; y: number } {
    const [column, line] = [index % this.columns, Math.floor(index / this.columns)]
    return {
      x: (column - (this.columns - 1) / 2) * cardWidth,
      y: ((this.lines - 1) / 2 - line) * cardHeight,
    }
  }

  private addCard(index: number): void {
    const card = this.paizi.create()
    const { Color = 0 } = this.draw.value(this.MLAId) ?? {}
    card.getComponent(Sprite)!.frame = seasonPicture(this.MLAId, `back${Color}`)
    card.getComponent(Button)!.onClick = () => this.onCardClick(card, index)
    const { x, y } = this.getPos(index)
    card.setPosition(x, y)
    this.brandView.addChild(card)
  }

  private addTurned(index: number, dropId: number): Node {
    const card = this.item.create()
    const { x, y } = this.getPos(index)
    card.setPosition(x, y)
    this.brandView.addChild(card)
    card.getComponent(PassSlot)!.show(awardOf(dropId), this.MLAId, 'locked')
    return card
  }

  // Turning a card

  private onCardClick(card: Node, index: number): void {
    if (this.isTurning) return
    const { Price = 0 } = this.draw.value(this.MLAId) ?? {}
    if (MLAManager.Instance.getRaffleCoin(this.MLAId) >= Price) {
      this.turn(card, index, 'coins')
      return
    }
    const price = this.draw.diamondPrice(this.MLAId)
    if (price <= 0) return
    UIManager.Instance.ShowWindow(WindowID.UIMLALuckNoMoneyView, {
      MLAId: this.MLAId,
      price,
      count: Price,
      cb: done => this.turn(card, index, 'diamonds', done),
    })
  }

  /** For coins the card turns on its edge first, and waits there until it is known what lies under it. */
  private turn(
    card: Node,
    index: number,
    pays: 'coins' | 'diamonds',
    done?: (isPaid: boolean) => void,
  ): void {
    if (this.isTurning || !card.isValid) {
      done?.(false)
      return
    }
    this.isTurning = true
    const turned = (result?: TurnedCard) => {
      this.isTurning = false
      done?.(!!result)
      if (!this.isValid || !card.isValid) return
      if (!result) {
        tween(card).to(seconds, { scaleX: 1 }).start()
        return
      }
      card.destroy()
      const open = this.addTurned(index, result.dropId)
      open.scaleX = 0
      tween(open).to(seconds, { scaleX: 1 }, ease.backOut).start()
    }
    const ask = () => turnCard(this.MLAId, index, pays, turned, card => this.onCollected(card))
    stopTweens(card)
    if (pays === 'diamonds') ask()
    else tween(card).to(seconds, { scaleX: 0 }).call(ask).start()
  }

  private onCollected({ grand }: TurnedCard): void {
    if (grand) UIManager.Instance.ShowWindow(WindowID.UIMLAGetFinalAwardView, { isOpen: grand.hasNext })
  }

  private setRemainingTips(): void {
    const left = this.draw.untilGrandPrize(this.MLAId)
    this.tip.text = left > 0 ? `再抽${highlighted(left)}次必得大奖` : '已获得大奖'
    this.enterNextStoreyBtn.active = left <= 0 && this.draw.next(this.MLAId) !== 0
    // The button takes the place of the price.
    this.priceLabel.node.active = !this.enterNextStoreyBtn.active
  }

  // Storeys

  private onEventEnterAppointStorey(_event: string, { storey }: { storey: number }): void {
    if (storey === this.storey || this.isTurning) return
    this.draw.enter(this.MLAId, storey)
    RedManager.Instance.RefreshCurRedShow('toggle_luckyDraw', { MLAId: this.MLAId })
    this.init(this.MLAId)
  }

  OnEnterNextStoreyBtnClicked(): void {
    const storey = this.draw.next(this.MLAId)
    if (storey) EventMonitor.Instance.Dispach(GameEvent.EnterAppointStorey, { storey })
  }

  OnSelectBtnClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UIMLAChoiceStoreyView, { MLAId: this.MLAId })
  }

  onHelpBtnClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UIMLALuckDrawHelpView, { MLAId: this.MLAId })
  }
}

const awardOf = (dropId?: RowId) => (dropId ? ConfigUtils.getItemInfoByDropId(dropId, 'drop')[0] : undefined)
