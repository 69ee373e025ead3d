import type { Node } from '../engine/Node'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'

declare module '../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewGuideView]: GuideStepParam
  }
}

/** What the guide's window is to draw. */
export interface GuideStepParam {
  step?: number
  /** The guide that the step belongs to; none for the main one. */
  system?: string
  /** A cell of the board to point at. */
  index?: number
  /** What to point at, where the step itself doesn't say it. */
  node?: Node
  /** Hides the guide instead of drawing a step. */
  hide?: 1
}

/** Which guide is on the screen. What comes after a step is in its own row: see `defineGuide`. */
export class GuideManager {
  static get Instance(): GuideManager {
    return instanceOf(GuideManager)
  }

  /** "" while none runs, "new" for the main guide, else the name of its system. */
  curGuideState = ''
  /** The step that is on the screen. */
  step = 0
  /** A guide has been on the screen since the board was opened. */
  hasGuided = false

  get isRunning(): boolean {
    return this.curGuideState !== ''
  }

  isAt(system: string, step: number): boolean {
    return this.curGuideState === system && this.step === step
  }

  show(param: GuideStepParam): void {
    this.hasGuided ||= !param.hide
    UIManager.Instance.ShowWindow(WindowID.UINewGuideView, param)
  }

  hide(): void {
    this.show({ hide: 1 })
  }
}
