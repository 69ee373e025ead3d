import { host, type TimerHandle } from '../host/Host'
import type { AudioClip } from './assets/types'

/** One playback of a clip, audible or not. */
export interface Voice {
  play(from: number): void
  stop(): void
  /** Seconds since the clip's beginning. */
  readonly position: number
  volume: number
}

/** Makes voices; `ended` is called when a clip that isn't looped has come to its end. */
export type Speaker = (clip: AudioClip, loop: boolean, ended: () => void) => Voice

interface Sound {
  id: number
  clip: AudioClip
  loop: boolean
  ended: () => void
  voice: Voice
  isPlaying: boolean
  /** `pauseAll` has paused it, and it hasn't been paused or resumed otherwise since. */
  isHeld: boolean
  finish: (() => void) | null
}

/** Plays one piece of music and any number of effects. */
class AudioPlayer {
  private speaker: Speaker = silentSpeaker
  private music: Sound | null = null
  private musicVolume = 1
  private effectsVolume = 1
  private readonly effects = new Map<number, Sound>()
  private lastId = 0

  /** Plays through another speaker from now on. The music moves over to it, effects play to their end. */
  setSpeaker(speaker: Speaker): void {
    this.speaker = speaker
    const { music } = this
    if (!music) return
    const { position, volume } = music.voice
    music.voice.stop()
    music.voice = speaker(music.clip, music.loop, music.ended)
    music.voice.volume = volume
    music.voice.play(position)
    if (!music.isPlaying) music.voice.stop()
  }

  /** Starts a piece of music in place of the one before. Returns its id. */
  playMusic(clip: AudioClip, loop: boolean): number {
    this.pauseMusic()
    this.music = this.start(clip, loop, this.musicVolume, () => {
      this.music = null
    })
    return this.music.id
  }

  pauseMusic(): void {
    if (this.music) pause(this.music)
  }

  resumeMusic(): void {
    if (this.music) resume(this.music)
  }

  setMusicVolume(volume: number): void {
    this.musicVolume = volume
    if (this.music) this.music.voice.volume = volume
  }

  /** Starts an effect beside those that play already. Returns its id. */
  playEffect(clip: AudioClip, loop: boolean): number {
    const sound = this.start(clip, loop, this.effectsVolume, () => {
      this.effects.delete(sound.id)
      sound.finish?.()
    })
    this.effects.set(sound.id, sound)
    return sound.id
  }

  private start(clip: AudioClip, loop: boolean, volume: number, ended: () => void): Sound {
    const voice = this.speaker(clip, loop, ended)
    voice.volume = volume
    voice.play(0)
    return { id: ++this.lastId, clip, loop, ended, voice, isPlaying: true, isHeld: false, finish: null }
  }

  setCurrentTime(id: number, seconds: number): void {
    const sound = this.effects.get(id)
    if (!sound || seconds === sound.voice.position) return
    sound.voice.stop()
    sound.voice.play(seconds)
    if (!sound.isPlaying) sound.voice.stop()
  }

  getCurrentTime(id: number): number {
    return this.effects.get(id)?.voice.position ?? 0
  }

  /** Calls back when an effect that isn't looped has played to its end. */
  onFinish(id: number, callback: () => void): void {
    const sound = this.effects.get(id)
    if (sound) sound.finish = callback
  }

  pauseEffect(id: number): void {
    const sound = this.effects.get(id)
    if (sound) pause(sound)
  }

  resumeEffect(id: number): void {
    const sound = this.effects.get(id)
    if (sound) resume(sound)
  }

  stopEffect(id: number): void {
    this.effects.get(id)?.voice.stop()
    this.effects.delete(id)
  }

  stopAllEffects(): void {
    for (const id of [...this.effects.keys()]) this.stopEffect(id)
  }

  setEffectsVolume(volume: number): void {
    this.effectsVolume = volume
    for (const { voice } of this.effects.values()) voice.volume = volume
  }

  /** Pauses everything that is playing. */
  pauseAll(): void {
    for (const sound of this.sounds) {
      if (!sound.isPlaying) continue
      pause(sound)
      sound.isHeld = true
    }
  }

  /** Resumes what `pauseAll` has paused, and nothing else. */
  resumeAll(): void {
    for (const sound of this.sounds) if (sound.isHeld) resume(sound)
  }

  private get sounds(): Sound[] {
    const effects = [...this.effects.values()]
    return this.music ? [...effects, this.music] : effects
  }

  /** Forgets all sounds. */
  reset(): void {
    this.stopAllEffects()
    this.music?.voice.stop()
    this.music = null
  }
}

function pause(sound: Sound): void {
  sound.isHeld = false
  if (!sound.isPlaying) return
  sound.isPlaying = false
  sound.voice.stop()
}

function resume(sound: Sound): void {
  sound.isHeld = false
  if (sound.isPlaying) return
  sound.isPlaying = true
  sound.voice.play(sound.voice.position)
}

/** Makes no sound, but takes the time that it would. */
export const silentSpeaker: Speaker = (clip, loop, ended) => {
  let offset = 0
  let startedAt: number | null = null
  let timer: TimerHandle | null = null
  const position = () => {
    const passed = startedAt === null ? offset : offset + (host.now() - startedAt) / 1000
    return loop ? passed % clip.duration : Math.min(passed, clip.duration)
  }
  return {
    volume: 1,
    get position() {
      return position()
    },
    play(from) {
      offset = from
      startedAt = host.now()
      if (!loop) timer = host.after((clip.duration - from) * 1000, ended)
    },
    stop() {
      offset = position()
      startedAt = null
      if (timer !== null) host.cancelTimer(timer)
      timer = null
    },
  }
}

export const audio = new AudioPlayer()
