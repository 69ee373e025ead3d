import { Component } from '../engine/Component'
import { engine } from '../engine/Engine'
import { loadPhrases } from '../framework/text/phrases'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import type { UILoading } from './UILoading'

/** Starts the game: the channel first, since it sets the build's switches, then the language, then the loading. */
export class InitApp extends Component {
  override start(): void {
    PlatAdaptorManager.Instance.setAppPlatAdaptor()
    loadPhrases('zh', () => UIManager.Instance.ShowWindow(WindowID.UILoading))
  }

  /** While the game shows a window, a message or the restart button, it is drawn above the page's title. */
  override update(): void {
    if (!engine.title) return
    const ui = UIManager.Instance
    const loading = ui.FindWindow<UILoading>(WindowID.UILoading)
    engine.title.isBelow = !!loading?.m_tipsNode2.active || ui.hasOthers(loading)
  }

  override onDestroy(): void {
    if (engine.title) engine.title.isBelow = false
  }
}
