import type { Label } from '../../engine/widgets/Label'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPolicyConfirmView]: Question
  }
}

interface Question {
  desc: string
  okCb?: () => void
  cancelCb?: () => void
}

/** Asks once more before the player leaves for want of consent. "OK" is the way back to the game. */
export class UIPolicyConfirmView extends UIBase<Question> {
  desc!: Label

  private question: Question | null = null

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(question: Question): void {
    super.Show(question)
    this.question = question
    this.desc.text = question.desc
  }

  onOkClick(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIPolicyConfirmView)
    this.question?.okCb?.()
  }

  onCancelClick(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIPolicyConfirmView)
    this.question?.cancelCb?.()
  }
}
