import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowOf } from '../../framework/tables/ConfigManager'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'
import { seasonPicture } from './season'

/** A storey of the draw: how many of its cards are turned, and the way there. */
export class MLAChoiceItem extends scrollViewItemBase {
  card!: Sprite
  label!: Label
  progress!: ProgressBar
  count!: Label
  complete!: Node
  lock!: Node
  btn!: TextButton
  private storey = 0
  private isOpen = false

  override init({ row, cards }: { row: RowOf<'luckyvalue'>; cards: number }, index: number): void {
    const { Storey, ActivityId, Color } = row
    const turned = MLAManager.Instance.draw.turnedCards(ActivityId, Storey)
    const count = turned?.length ?? 0
    this.storey = Storey
    this.isOpen = !!turned || index === 0
    this.card.frame = seasonPicture(ActivityId, `back${Color}`)
    this.label.text = `第${Storey}层`
    this.progress.node.active = this.isOpen
    this.progress.ratio = count / cards
    this.count.text = `${count}/${cards}`
    this.complete.active = count >= cards
    this.lock.active = !this.isOpen
    this.btn.text = this.isOpen ? '前 往' : '未解锁'
    this.btn.wear(this.isOpen ? 'green' : 'grey')
  }

  onBtnClick(): void {
    if (!this.isOpen) {
      UIManager.Instance.ShowTips('抽到上层大奖即可开启本层')
      return
    }
    EventMonitor.Instance.Dispach(GameEvent.EnterAppointStorey, { storey: this.storey })
    UIManager.Instance.DestroyWindow(WindowID.UIMLAChoiceStoreyView)
  }
}
