import { Component } from '../engine/Component'
import { ease } from '../engine/ease'
import type { Node } from '../engine/Node'
import { tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { UIRedTag } from '../framework/registers/UIRedTag'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { GiftBagManager } from './GiftBagManager'

export enum GiftButtonType {
  LevelGift = 1,
  InviteGift = 2,
}

/** Seconds between two updates of the time left. */
const tickSeconds = 1 / 6

/** Offers a gift again while there is time left for it. The same button leads to the invitations. */
export class UIBtnGiftItem extends Component {
  btnType = GiftButtonType.LevelGift
  leftTimeLab: Label | null = null
  redItem: UIRedTag | null = null
  /** The part that moves; by default the whole button. */
  picture: Node | null = null
  private giftId = 0

  SetData(giftId: number, showTime = false): void {
    if (giftId === this.giftId) return
    this.giftId = giftId
    this.unscheduleAll()
    if (!showTime) return
    this.write(TimeUtils.cdTimeToString(this.left))
    this.schedule(() => this.tick(), tickSeconds)
    this.redItem?.setJump(true)
    this.bob()
  }

  private get left(): number {
    return GiftBagManager.Instance.getCurLeftTime(this.giftId) ?? 0
  }

  private write(time: string): void {
    if (this.leftTimeLab) this.leftTimeLab.text = time
  }

  /** Hides the button once its gift was taken, or is over. */
  private tick(): void {
    const { left } = this
    if (left > 0) {
      this.write(TimeUtils.cdTimeToString2(left))
      return
    }
    this.unscheduleAll()
    this.node.active = false
    EventMonitor.Instance.Dispach(GameEvent.RefreshLevelGiftBtn)
  }

  SetInviteData(): void {
    this.btnType = GiftButtonType.InviteGift
    this.redItem?.setJump(false)
    this.bob()
  }

  private bob(): void {
    const picture = this.picture ?? this.node.children[0]!
    tween(picture).by(3, { y: 10 }, ease.sineInOut).by(3, { y: -10 }, ease.sineInOut).repeat().start()
  }

  onClick(): void {
    if (this.btnType === GiftButtonType.InviteGift) {
      UIManager.Instance.ShowWindow(WindowID.UIInviteFriendView)
    } else {
      GiftBagManager.Instance.showLevelGift(this.giftId)
    }
  }
}
