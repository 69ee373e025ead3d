import { readFileSync } from 'node:fs'
import { effects } from '../../content/audio/effects'
import { instruments } from '../../content/audio/instruments'
import { music } from '../../content/audio/music'
import type { ClipEntry } from '../../src/engine/assets/manifest'
import { encodeMp3 } from './mp3'
import type { Output } from './output'
import { type Note, readScore, type Score } from './score'
import { master, play, ringOf, type Sound, sampleRate } from './synth'

const allScores: Record<string, Score> = { ...music, ...effects }

/** Loudness in decibels: music stays well below what answers the player. */
const effectLevel = -14
const musicLevel = -21.5

/**
 * Seconds of a loop that its file repeats at both ends. Players differ a little in how they unpack
 * the ends of a file; a loop that runs this far inside never touches them.
 */
const margin = 0.1

/** Plays every score that has changed since the last build, and writes all sounds. */
export async function buildSounds(output: Output, scores = allScores): Promise<Record<string, ClipEntry>> {
  const makers = ['synth', 'mp3', 'sounds'].map(name =>
    readFileSync(new URL(`${name}.ts`, import.meta.url), 'utf8'),
  )
  const clips: Record<string, ClipEntry> = {}
  for (const [path, score] of Object.entries(scores)) {
    const tune = readTune(path, score)
    const used = new Set(tune.notes.map(note => note.instrument))
    const key = JSON.stringify([makers, tune, [...used].map(name => instruments[name])])
    const data = await output.cached('audio', key, () => record(tune))
    clips[path] = { file: output.write(`audio/${path}.mp3`, data), duration: tune.duration }
    if (tune.loops) clips[path].offset = margin
  }
  return clips
}

interface Tune {
  notes: Note[]
  duration: number
  loops: boolean
  volume: number
}

export function readTune(path: string, score: Score): Tune {
  const { notes, seconds } = readScore(path, score)
  const unknown = notes.find(note => !instruments[note.instrument])
  if (unknown) throw new Error(`${path}: there is no instrument "${unknown.instrument}"`)
  const { loops = false, volume = 0 } = score
  return { notes, duration: loops ? seconds : ringOf(notes, instruments), loops, volume }
}

/** Plays music in stereo and effects in one channel, each kind at its loudness. */
export function perform({ notes, duration, loops, volume }: Tune): Sound {
  const sound = play(notes, instruments, duration, loops)
  return loops ? master(sound, musicLevel + volume) : master([mono(sound)], effectLevel + volume)
}

function record(tune: Tune): Promise<Uint8Array> {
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
