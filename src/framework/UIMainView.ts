import { AudioManager } from './AudioManager'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'
import { EnumAudioBG } from './Sound'
import { UIBase, UIType } from './UIBase'

/** The root window of the main scene: the town, with its music. */
export class UIMainView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Fixed
    EventMonitor.Instance.on(GameEvent.AppEnterBackground, this.onBackground, this)
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.onForeground, this)
  }

  override start(): void {
    const audio = AudioManager.Instance
    audio.preload('comm', () => audio.playMusic(EnumAudioBG.bgm_game))
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private onBackground(): void {
    AudioManager.Instance.pauseAll()
  }

  private onForeground(): void {
    AudioManager.Instance.resume()
    AudioManager.Instance.resumeMusic()
  }
}
