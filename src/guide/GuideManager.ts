import { UserManager } from '../data/UserManager'
import type { RowId } from '../framework/ConfigManager'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { instanceOf } from '../host/instances'

declare module '../framework/payloads' {
  interface WindowPayloads {
    [WindowID.UINewGuideView]: GuideStepParam
    [WindowID.UINewDialogPanel]: RowId
  }
}

/** What the guide's window is to draw. */
export interface GuideStepParam {
  step?: number
  /** The guide that the step belongs to; none for the main one. */
  system?: string
  /** A cell of the board to point at. */
  index?: number
  /** Ends what is drawn instead. */
  hide?: 1
}

/** Which guide is on the screen. Whoever ends a step saves it first and then shows the next one. */
export class GuideManager {
  static get Instance(): GuideManager {
    return instanceOf(GuideManager)
  }

  /** "" while none runs, "new" for the main guide, else the name of its system. */
  curGuideState = ''

  get isRunning(): boolean {
    return this.curGuideState !== ''
  }

  show(param: GuideStepParam): void {
    UIManager.Instance.ShowWindow(WindowID.UINewGuideView, param)
  }

  /** Goes on with the main guide: a restart finds the step that the player sees. */
  goTo(step: number): void {
    UserManager.Instance.setGuidStepID(step)
    this.show({ step })
  }

  hide(): void {
    this.show({ hide: 1 })
  }
}
