import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { MLAType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'
import { enterPass } from './enterPass'
import { MLASubjectBase } from './MLASubjectBase'
import { seasonPicture } from './season'

interface Preview {
  MLAId: RowId
  /** "UIMapView" when the map has opened it. */
  enterView?: string
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLAPreviewView]: Preview
  }
}

/** A season pass that comes soon, or has just begun. */
export class UIMLAPreviewView extends UIBase<Preview> {
  background!: Sprite
  heading!: Sprite
  time!: Label
  story!: Label
  enterBtn!: Node
  private MLAId: RowId = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: Preview): void {
    super.Show(data)
    const { MLAId, enterView } = data
    this.MLAId = MLAId
    const row = ConfigManager.Instance.getDataByID('MainlineActivity', MLAId)
    this.time.text = `${dateOf(row?.startTime)}-${dateOf(row?.endTime)}`
    this.story.text = MLASubjectBase.storyOf(MLAId)
    this.background.frame = seasonPicture(MLAId, 'scene')
    this.heading.frame = seasonPicture(MLAId, 'title')
    const isOpen = MLAManager.Instance.judgePassOpen(MLAId) === MLAType.Open
    this.enterBtn.active = isOpen && enterView === WindowID[WindowID.UIMapView]
    const pulse = () =>
      [0, 1].reduce(t => t.to(0.2, { scale: 1.12 }).to(0.2, { scale: 1 }), tween(this.enterBtn))
    if (this.enterBtn.active) pulse().delay(1).repeat().start()
  }

  onEnterClick(): void {
    this.OnCloseBtnClicked()
    enterPass(this.MLAId)
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMLAPreviewView)
  }
}

function dateOf(moment?: string | number): string {
  const [, month, day, hour] = String(moment ?? '').split('|')
  return `${month}月${day}日${hour}时`
}
