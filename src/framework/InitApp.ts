import { Component } from '../engine/Component'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { usePhrases } from './phrases'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

/** Starts the game: the channel first, since it sets the build's switches, then the language, then the loading. */
export class InitApp extends Component {
  override start(): void {
    PlatAdaptorManager.Instance.setAppPlatAdaptor()
    usePhrases('zh', () => UIManager.Instance.ShowWindow(WindowID.UILoading))
  }
}
