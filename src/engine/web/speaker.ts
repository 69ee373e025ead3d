import type { AudioClip } from '../assets/types'
import { audio, type Speaker } from '../audio'
import { afterTitle } from './title'

/** Browsers keep a page silent until it is touched: the game's sounds are heard from then on. */
export function soundOnTouch(): void {
  let context: AudioContext | undefined
  let isHeard = false
  const open = () => (context ??= new AudioContext({ latencyHint: 'interactive' }))
  // Creating the context takes long: better now than at the first touch.
  afterTitle.then(open)
  const wake = () => {
    const context = open()
    if (!isHeard) audio.setSpeaker(webSpeaker(context))
    isHeard = true
    // Phones suspend the context for a call, among other things, and don't resume it.
    if (context.state !== 'running') context.resume()
  }
  for (const type of ['pointerup', 'keydown']) document.addEventListener(type, wake, true)
}

/** Plays through the browser's audio system. Sounds are decoded once and then start without delay. */
function webSpeaker(context: AudioContext): Speaker {
  const buffers = new WeakMap<AudioClip, Promise<AudioBuffer>>()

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
    const gain = context.createGain()
    gain.connect(context.destination)
    let source: AudioBufferSourceNode | null = null
    /** Tells one call of `play` from the next, since decoding may outlast it. */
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
