import { stopTweens, tween } from '../../engine/Tween'
import type { Sprite } from '../../engine/widgets/Sprite'
import { UIBase } from './UIBase'

/** A window that shows nothing but that something is under way. */
export class UINetLoading extends UIBase {
  m_loadingIcon!: Sprite

  override Show(data?: unknown): void {
    super.Show(data)
    const { node } = this.m_loadingIcon
    stopTweens(node)
    tween(node).by(1, { angle: -60 }).repeat().start()
  }

  override Hide(): void {
    stopTweens(this.m_loadingIcon.node)
    super.Hide()
  }
}
