import type { Label } from '../../engine/widgets/Label'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { TaskManager } from '../../tasks/TaskManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewMapLockView]: { taskId: RowId }
  }
}

/** Tells from which level something can be built. */
export class UINewMapLockView extends UIBase<{ taskId: RowId }> {
  title!: Label
  dec!: Label
  level!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { taskId: RowId }): void {
    super.Show(data)
    this.init(data)
  }

  init({ taskId }: { taskId: RowId }): void {
    const { title, levelNotice, needLevel } = TaskManager.Instance.getTaskDataById(taskId)!
    this.title.text = title ?? ''
    this.dec.text = (levelNotice ?? '').replaceAll('\\n', '\n')
    this.level.text = `${needLevel}级解锁`
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewMapLockView)
  }
}
