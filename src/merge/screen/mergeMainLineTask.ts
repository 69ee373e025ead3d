import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { RedManager } from '../../framework/RedManager'
import { MergeTaskCtrl } from './MergeTaskCtrl'

const fingerTag = 'taskFinger'
const fingerLevel = 7
/** So long the stars fly. */
const flightSeconds = 1.5

/** The orders of the main board, with the player's stars beside them. */
export class mergeMainLineTask extends MergeTaskCtrl {
  ticketBtn!: Node
  ticketNum!: Label

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.OnUpdateTicket, this.onUpdateTicket, this)
  }

  mergeMainLineInit(_withPasses = true): void {
    this.init()
    this.ticketNum.text = String(UserManager.Instance.getTicket())
    if (UserManager.Instance.getLevel() < fingerLevel) {
      RedManager.Instance.showFinger(this.ticketBtn, fingerTag, RedManager.Instance.isShowTaskRed())
    }
    this.refreshMainScrollView()
  }

  /** Stars that fly count once they have arrived. */
  private onUpdateTicket(_event: string, { inAni }: { inAni?: boolean } = {}): void {
    const show = () => {
      this.ticketNum.text = String(UserManager.Instance.getTicket())
    }
    if (!inAni) show()
    else
      this.scheduleOnce(() => {
        show()
        stopTweens(this.ticketBtn)
        tween(this.ticketBtn).to(0.1, { scale: 1.2 }).to(0.1, { scale: 1 }).start()
      }, flightSeconds)
  }
}
