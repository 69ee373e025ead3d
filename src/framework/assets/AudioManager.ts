import { AudioClip } from '../../engine/assets/types'
import { audio } from '../../engine/audio'
import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { channel } from '../channel'
import { log } from '../log'
import { writeStorage } from '../save/storage'
import { LoaderManager } from './LoaderManager'
import { EnumAudioBG } from './Sound'

interface Effect {
  audioId: number
  loop: boolean
  isPause: boolean
}

/** Plays music and effects as the player's switches allow, and none while a rewarded video plays. */
export class AudioManager {
  static get Instance(): AudioManager {
    return instanceOf(AudioManager)
  }

  private m_enablePlayMusic = readSwitch('musicEnable')
  private m_enablePlaySoundEffect = readSwitch('effectEnable')
  private m_musicVolume = readVolume('musicVolume')
  private m_effectVolume = readVolume('effectVolume')
  private m_curBgMusicID = -1
  /** Music that was asked for and could not play yet. */
  private m_waitingMusic: { music: EnumAudioBG; loop: boolean } | null = null
  /** Clips of a preloaded folder by their names, others by the paths they were asked for. */
  private readonly m_cacheData = new Map<string, AudioClip>()
  /** The effects that play or are paused, by the paths of their clips. */
  private readonly m_audioIDs = new Map<string, Effect>()

  constructor() {
    audio.setEffectsVolume(this.m_effectVolume)
  }

  /** Loads the clips of a folder. */
  preload(
    folder: string,
    done?: (clips: AudioClip[]) => void,
    fail?: (error: unknown) => void,
    progress?: (finished: number, total: number) => void,
  ): void {
    const finish = (error: unknown, clips: AudioClip[] | null) => {
      if (error || !clips) {
        log.error('加载音效资源失败:', error)
        fail?.(error)
        return
      }
      log.info('成功加载音效资源数量：', clips.length)
      for (const clip of clips) this.m_cacheData.set(clip.name, clip)
      done?.(clips)
    }
    LoaderManager.Instance.loadResDir('audio', folder, AudioClip, finish, progress)
  }

  // Music

  /** Plays this music as soon as the player's setting allows it and no rewarded video plays. */
  playMusic(music: EnumAudioBG, loop = true): void {
    this.m_waitingMusic = { music, loop }
    if (!this.m_enablePlayMusic || isVideoPlaying()) return
    this.pauseMusic()
    const name = EnumAudioBG[music]
    const clip = this.m_cacheData.get(name)
    if (!clip) {
      log.error('playSoundEffect failed, NotFindType:', name)
      return
    }
    this.m_waitingMusic = null
    this.m_curBgMusicID = audio.playMusic(clip, loop)
    this.setMusicVolume(this.m_musicVolume)
  }

  pauseMusic(): void {
    if (this.m_curBgMusicID !== -1) audio.pauseMusic()
  }

  resumeMusic(): void {
    if (!this.m_enablePlayMusic || isVideoPlaying()) return
    if (this.m_waitingMusic) this.playMusic(this.m_waitingMusic.music, this.m_waitingMusic.loop)
    else if (this.m_curBgMusicID !== -1) audio.resumeMusic()
  }

  // Effects

  /**
   * Plays the clip at a path, from its start if it plays already. Returns the effect's id: 0 when effects are off
   * or the clip has yet to be loaded, none during a rewarded video.
   */
  playSoundEffectByName(path: string, loop = false, startTime = 0, onEnd?: () => void): number | undefined {
    if (isVideoPlaying()) {
      log.info('playSoundEffectByName：正在播放激励视频，暂不播放音效')
      return undefined
    }
    if (!this.m_enablePlaySoundEffect) return 0
    this.stopSoundEffect(this.getAudioIdByName(path))
    const cached = this.m_cacheData.get(path)
    if (cached) return this.playEffect(path, cached, loop, startTime, onEnd)
    log.warn('PlayMusicEffectFail,NotFindType:', path)
    let audioId = 0
    LoaderManager.Instance.loadAsset('audio', path, AudioClip, clip => {
      if (!clip) return
      this.m_cacheData.set(path, clip)
      // The clip may come late, when a video has begun or the player wants no effects any more.
      if (this.m_enablePlaySoundEffect && !isVideoPlaying()) {
        audioId = this.playEffect(path, clip, loop, startTime, onEnd)
      }
    })
    return audioId
  }

  private playEffect(
    path: string,
    clip: AudioClip,
    loop: boolean,
    startTime: number,
    onEnd?: () => void,
  ): number {
    const audioId = audio.playEffect(clip, loop)
    audio.setCurrentTime(audioId, startTime)
    const effect = { audioId, loop, isPause: false }
    this.m_audioIDs.set(path, effect)
    if (!loop) {
      audio.onFinish(audioId, () => {
        onEnd?.()
        // By then the same clip may have been started again.
        if (this.m_audioIDs.get(path) === effect) this.m_audioIDs.delete(path)
      })
    }
    return audioId
  }

  /** Stops an effect; a paused one stays as it is. */
  stopSoundEffect(audioId: number): void {
    for (const [path, effect] of this.m_audioIDs) {
      if (effect.audioId !== audioId || effect.isPause) continue
      this.m_audioIDs.delete(path)
      audio.stopEffect(audioId)
    }
  }

  stopSoundEffectByName(path: string): void {
    const effect = this.m_audioIDs.get(path)
    if (effect) this.stopSoundEffect(effect.audioId)
    else log.warn('stopSoundEffectByName error, not found ', path)
  }

  /** Stops the effects that play. */
  stopAllEffects(includeLoops = false): void {
    for (const { audioId, loop } of [...this.m_audioIDs.values()]) {
      if (!loop || includeLoops) this.stopSoundEffect(audioId)
    }
  }

  pauseSoundEffect(): void {
    for (const effect of this.m_audioIDs.values()) {
      effect.isPause = true
      audio.pauseEffect(effect.audioId)
    }
  }

  resumeSoundEffect(): void {
    for (const effect of this.m_audioIDs.values()) {
      effect.isPause = false
      audio.resumeEffect(effect.audioId)
    }
  }

  /** Id of the effect that was started with this path, or −1. */
  getAudioIdByName(path: string): number {
    return this.m_audioIDs.get(path)?.audioId ?? -1
  }

  /** Whether an effect of this path plays or is paused. */
  checkAudioIsPlay(path: string): boolean {
    return this.m_audioIDs.has(path)
  }

  isPlayEffect(audioId: number): boolean {
    return [...this.m_audioIDs.values()].some(effect => effect.audioId === audioId && !effect.isPause)
  }

  /** How far the effect of this path has played, in seconds. */
  getCurrentTime(path: string): number {
    const effect = this.m_audioIDs.get(path)
    return effect ? audio.getCurrentTime(effect.audioId) : 0
  }

  /** Length of a loaded clip in seconds. */
  getSoundDuration(key: string): number {
    return this.m_cacheData.get(key)?.duration ?? 0
  }

  // Everything at once

  /** Pauses every sound while the game is in the background. */
  pauseAll(): void {
    audio.pauseAll()
  }

  /** Resumes the sounds that `pauseAll` has paused. */
  resume(): void {
    audio.resumeAll()
  }

  stopAll(): void {
    audio.stopAllEffects()
  }

  // The player's settings

  setActiveMusic(isOn: boolean): void {
    this.m_enablePlayMusic = isOn
    if (isOn) this.resumeMusic()
    else this.pauseMusic()
    writeStorage('musicEnable', isOn ? '2' : '1')
  }

  /** Effects that are already playing continue. */
  setActiveSoundEffect(isOn: boolean): void {
    this.m_enablePlaySoundEffect = isOn
    writeStorage('effectEnable', isOn ? '2' : '1')
  }

  setMusicVolume(volume: number): void {
    this.m_musicVolume = volume
    audio.setMusicVolume(volume)
    writeStorage('musicVolume', String(volume))
  }

  setEffectVolume(volume: number): void {
    this.m_effectVolume = volume
    audio.setEffectsVolume(volume)
    writeStorage('effectVolume', String(volume))
  }

  getEnablePlayMusic(): boolean {
    return this.m_enablePlayMusic
  }

  getEnablePlaySoundEffect(): boolean {
    return this.m_enablePlaySoundEffect
  }

  getMusicVolume(): number {
    return this.m_musicVolume
  }

  getEffectVolume(): number {
    return this.m_effectVolume
  }
}

function isVideoPlaying(): boolean {
  return channel().IsVideoPlaying()
}

function readSwitch(key: string): boolean {
  const text = host.storage.get(key)
  return !text || Number.parseInt(text, 10) === 2
}

function readVolume(key: string): number {
  const volume = Number.parseFloat(host.storage.get(key) || '1')
  return Number.isNaN(volume) ? 1 : volume
}
