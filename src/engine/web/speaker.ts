import type { AudioClip } from '../assets/types'
import { type Speaker, silentSpeaker } from '../audio'

/** Plays through the browser's audio system. Sounds are decoded once and then start without delay. */
export function webSpeaker(): Speaker {
  const context = new AudioContext({ latencyHint: 'interactive' })
  const buffers = new WeakMap<AudioClip, Promise<AudioBuffer>>()
  // Browsers keep a page silent until it is touched; what plays by then, such as the music, begins to sound.
  const wake = () => {
    if (context.state !== 'running') context.resume()
  }
  for (const type of ['pointerdown', 'pointerup', 'keydown']) document.addEventListener(type, wake, true)

  const decode = (clip: AudioClip) => {
    let buffer = buffers.get(clip)
    if (!buffer) {
      // Decoding takes the data away from the clip, so it gets a copy.
      buffer = context.decodeAudioData(clip.data.slice(0))
      buffers.set(clip, buffer)
    }
    return buffer
  }

  return (clip, loop, ended) => {
    // An effect from before the first touch would only sound late.
    if (context.state !== 'running' && !loop) return silentSpeaker(clip, loop, ended)
    const gain = context.createGain()
    gain.connect(context.destination)
    let source: AudioBufferSourceNode | null = null
    /** Tells a play from the next one, since decoding may outlast it. */
    let turn = 0
    let startedAt: number | null = null
    let offset = 0

    const position = () => {
      const passed = startedAt === null ? offset : offset + context.currentTime - startedAt
      return loop ? passed % clip.duration : Math.min(passed, clip.duration)
    }
    const begin = (buffer: AudioBuffer) => {
      source = context.createBufferSource()
      source.buffer = buffer
      source.loop = loop
      source.loopStart = clip.offset
      source.loopEnd = clip.offset + clip.duration
      source.onended = ended
      source.connect(gain)
      source.start(0, clip.offset + offset)
      startedAt = context.currentTime
    }
    return {
      get volume() {
        return gain.gain.value
      },
      set volume(value) {
        gain.gain.value = value
      },
      get position() {
        return position()
      },
      play(from) {
        offset = from
        const mine = ++turn
        decode(clip).then(
          buffer => mine === turn && begin(buffer),
          error => {
            console.warn('A sound can not be decoded:', clip.name, error)
            if (mine === turn) ended()
          },
        )
      },
      stop() {
        offset = position()
        startedAt = null
        turn++
        if (!source) return
        source.onended = null
        source.stop()
        source = null
      },
    }
  }
}
