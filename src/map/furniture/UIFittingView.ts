import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { FittingType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

interface FittingParam {
  fittingType?: FittingType
  skinData?: { skinName: string; skinText?: string; skinQuality?: number; furnitureId: RowId }
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIFittingView]: FittingParam
  }
}

/** By quality. */
const tints = [0x7f7f7f, 0x4ed048, 0xe174f5, 0x73c0e0, 0xf4be3c, 0xeb3636]

/** Shows one look of some furniture from near. */
export class UIFittingView extends UIBase<FittingParam> {
  fillingTitleLabel!: Label
  fillingLabel!: Label
  showRoot!: Node
  icon!: Sprite

  override onLoad(): void {
    this.UIType = UIType.UINet
    this.isPlayAnim = true
  }

  override Show(data?: FittingParam): void {
    super.Show(data)
    if (!data?.skinData) return
    const { skinName, skinText = '', skinQuality = 0, furnitureId } = data.skinData
    const row = ConfigManager.Instance.getDataByID('skin', furnitureId)
    this.fillingTitleLabel.text = skinName
    this.fillingLabel.text = skinText
    for (const { node } of [this.fillingTitleLabel, this.fillingLabel])
      node.color = tints[skinQuality] ?? tints[0]!
    if (row) this.icon.frame = `atlas:adorn/${row.icon}`
  }

  OnBtnClose(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIFittingView)
  }
}
