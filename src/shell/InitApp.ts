import { Component } from '../engine/Component'
import { usePhrases } from '../framework/text/phrases'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'

/** Starts the game: the channel first, since it sets the build's switches, then the language, then the loading. */
export class InitApp extends Component {
  override start(): void {
    PlatAdaptorManager.Instance.setAppPlatAdaptor()
    usePhrases('zh', () => UIManager.Instance.ShowWindow(WindowID.UILoading))
  }
}
