import { instruments } from '../../content/audio/instruments'
import type { Note } from '../../content/kit/score'
import { encodeMp3 } from './mp3'
import { master, play, type Sound, sampleRate } from './synth'

/** Loudness in decibels: music stays well below the effects. */
const effectLevel = -14
const musicLevel = -21.5

/**
 * Seconds of a loop that its file repeats at both ends. Decoders differ a little in how they unpack
 * the ends of a file; a loop that runs this far inside never touches them.
 */
export const margin = 0.1

export interface Tune {
  notes: Note[]
  duration: number
  loops: boolean
  volume: number
}

/** Plays music in stereo and effects in one channel, each kind at its loudness. */
export function perform({ notes, duration, loops, volume }: Tune): Sound {
  const sound = play(notes, instruments, duration, loops)
  return loops ? master(sound, musicLevel + volume) : master([mono(sound)], effectLevel + volume)
}

export function record(tune: Tune): Promise<Uint8Array> {
  const sound = perform(tune)
  return tune.loops ? encodeMp3(withMargins(sound), 7) : encodeMp3(sound, 5)
}

function withMargins(sound: Sound): Sound {
  const length = Math.round(margin * sampleRate)
  return sound.map(channel => {
    const longer = new Float32Array(channel.length + 2 * length)
    longer.set(channel.subarray(-length))
    longer.set(channel, length)
    longer.set(channel.subarray(0, length), length + channel.length)
    return longer
  })
}

function mono([left, right]: Sound): Float32Array {
  return left.map((sample, i) => (sample + right[i]) / 2)
}
