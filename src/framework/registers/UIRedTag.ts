import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import { ActionUtils } from '../acts/ActionUtils'
import { log } from '../log'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'
import { isRedDot, type RedArgument, RedManager } from './RedManager'

/** Shows and moves the red dot of a button, as its tag says. */
export class UIRedTag extends Component {
  /** The dot; without one, it is this node itself. */
  hot!: Node
  curName = ''
  /** False where the owner itself says when the dot is due. */
  isInRedManamger = true
  normalHeight = 21
  /** Where the dot rests. */
  private recordY = 0
  private curJumpTag = false

  override onLoad(): void {
    this.hot ??= this.node
    this.recordY = this.hot.y
    if (!this.isInRedManamger) return
    if (!isRedDot(this.curName)) log.error('No part defines the red dot', this.curName)
    EventMonitor.Instance.on(GameEvent.OnUpdateRed, this.onUpdateRed, this)
    this.showAtFirst()
  }

  override onDestroy(): void {
    stopTweens(this.hot)
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Subclasses whose dot needs a `RedArgument` hide it until they have one. */
  protected showAtFirst(): void {
    this.setJump(RedManager.Instance.updateRedTag(this.curName))
  }

  protected onUpdateRed(_name: string, tag: string, isShow: boolean, _about?: RedArgument): void {
    if (tag === this.curName) this.setJump(isShow)
  }

  setJump(isShow: boolean): void {
    const { hot } = this
    hot.active = isShow
    if (isShow === this.curJumpTag) return
    this.curJumpTag = isShow
    stopTweens(hot)
    if (!isShow) {
      Object.assign(hot, { y: this.recordY, scale: 1, angle: 0 })
    } else if (this.curName === 'MapMLARed') {
      ActionUtils.redAnim(hot)
    } else {
      ActionUtils.redPointAction(hot)
    }
  }
}
