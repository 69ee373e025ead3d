import type { UILoading } from '../../src/framework/UILoading'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'

/** Opens something that is worth a look, as players will see it. */
type Sample = () => void

const ui = () => UIManager.Instance

/** What the gallery shows, by the name of the layout. A window that needs nothing to open needs no line here. */
export const samples: Record<string, Sample> = {
  UILoading: () =>
    ui().ShowWindow<UILoading>(WindowID.UILoading, null, window => {
      window.m_tipsLabel.node.active = false
      window.m_tipsLabel3.text = '听说海边有艘紫色民宿船，想出海了！'
      window.m_loadLabel.text = '62%'
      window.setProgressRate(window.m_upProgressBar, 0.62)
      window.m_progressRole.x = 64
      window.m_tipsNode2.active = true
    }),
  UITipView: () => ui().ShowTips('体力达到上限!', 60),
  UIWaiting: () => {
    ui().ShowLoading()
    ui().ShowLoading()
  },
}
