import { engine } from '../../engine/Engine'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { UIBase, UIType } from './UIBase'

declare module './payloads' {
  interface EventPayloads {
    [GameEvent.ChangeGameMaskState]: [GameMaskState]
  }
}

/** Asks for the mask, or gives one request back. */
export interface GameMaskState {
  isShow: boolean
  /** Who asks, for the log. */
  pos: string
}

/** The `pos` that each conversation sends as it begins, to give a request back. */
const talkBegins = 'firstDialog'

/** Keeps touches from everything below while the game does what the player must not disturb. */
export class UIMaskView extends UIBase {
  mask!: Node
  drawCall!: Label
  /**
   * Requests that are still open. One may be given back before it was made: the count is then below 0, and the
   * next request only makes up for it.
   */
  maskCount = 0
  /** How many of them wait for a conversation to begin. */
  private talkCount = 0
  /** Shows the draw calls of each frame; a switch for developers. */
  isShowDrawCall = false

  override onLoad(): void {
    this.UIType = UIType.MASK
    EventMonitor.Instance.on(GameEvent.ChangeGameMaskState, this.onChangeState, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override OnUpdate(): void {
    if (!this.isShowDrawCall) return
    this.drawCall.node.active = true
    this.drawCall.text = String(engine.drawer?.drawCalls ?? 0)
  }

  private onChangeState(_name: string, { isShow, pos }: GameMaskState): void {
    if (pos === talkBegins) {
      // A conversation gives back only what was raised for it.
      if (!isShow && this.talkCount === 0) return
      this.talkCount += isShow ? 1 : -1
    }
    this.maskCount += isShow ? 1 : -1
    this.mask.active = this.maskCount > 0
    log.debug('ChangeGameMaskState', `isShow:${isShow} pos:${pos}`)
  }
}
