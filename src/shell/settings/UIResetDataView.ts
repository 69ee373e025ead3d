import type { EditBox } from '../../engine/widgets/EditBox'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { InviteListManager } from '../../social/InviteListManager'
import { RankManager } from '../../social/RankManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIResetDataView]: ResetCallbacks | undefined
  }
}

interface ResetCallbacks {
  okCb?: () => void
  cancelCb?: () => void
}

/** Typed by the player who really wants to begin anew. */
export const confirmationCode = '7283'

/** Asks for a typed code before the game forgets all progress. The reset itself is up to `okCb`. */
export class UIResetDataView extends UIBase<ResetCallbacks> {
  editBox!: EditBox

  private callbacks: ResetCallbacks = {}
  private isConfirmed = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(callbacks?: ResetCallbacks): void {
    super.Show(callbacks)
    this.callbacks = callbacks ?? {}
  }

  onConfirmBtnClick(): void {
    // The window stays open until the restart.
    if (this.isConfirmed) return
    if (this.editBox.text !== confirmationCode) {
      UIManager.Instance.ShowTips('确认码错误')
      return
    }
    this.isConfirmed = true
    this.callbacks.okCb?.()
    RankManager.Instance.deleteRankInfo()
    InviteListManager.Instance.deleteInviteList()
    UIManager.Instance.ShowTips('重置成功，请重新启动！', 3)
  }

  onCloseBtnClick(): void {
    this.callbacks.cancelCb?.()
    UIManager.Instance.DestroyWindow(WindowID.UIResetDataView)
  }
}
