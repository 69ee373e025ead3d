import type { Band, Instrument, Noise, Tone } from '../../content/kit/instrument'
import type { Note } from '../../content/kit/score'

/** Samples by channel. */
export type Sound = Float32Array[]

export const sampleRate = 32000
/** A sound has died away when it is 60 dB below its start. */
const ringOut = Math.log(1000)

/** Plays the notes in a small room. In a loop, all that rings past the end is heard at the beginning. */
export function play(notes: Note[], instruments: Band, seconds: number, loops = false): Sound {
  const length = Math.round(seconds * sampleRate)
  const sound = [new Float32Array(length), new Float32Array(length)]
  const sent = new Float32Array(length)
  notes.forEach((note, index) => {
    const instrument = instruments[note.instrument]
    const { pan = 0, room = 0 } = instrument
    const samples = soundOf(note, instrument, index + 1)
    const first = Math.round(startOf(note, instrument) * sampleRate)
    const left = Math.cos(((pan + 1) * Math.PI) / 4)
    const right = Math.sin(((pan + 1) * Math.PI) / 4)
    for (let i = 0; i < samples.length; i++) {
      const at = loops ? (first + i) % length : first + i
      if (at >= length) break
      sound[0][at] += samples[i] * left
      sound[1][at] += samples[i] * right
      sent[at] += samples[i] * room
    }
  })
  addRoom(sound, sent, loops)
  if (!loops) fadeOut(sound)
  return sound
}

/** Seconds until the last note and its echo have died away. */
export function ringOf(notes: Note[], instruments: Band): number {
  const ends = notes.map(note => {
    const instrument = instruments[note.instrument]
    return startOf(note, instrument) + lengthOf(note, instrument)
  })
  return Math.max(...ends) + echo
}

function startOf(note: Note, { strum = 0 }: Instrument): number {
  return note.start + note.finger * strum
}

function lengthOf(note: Note, { tones = [], noise, release }: Instrument): number {
  const ring = Math.max(noise?.ring ?? 0, ...tones.map(tone => tone[2]))
  return release === undefined ? ring : Math.min(ring, note.length + release)
}

/** One note, by itself. */
function soundOf(note: Note, instrument: Instrument, seed: number): Float32Array {
  const { tones = [], noise, attack = 0.002, release } = instrument
  const sound = new Float32Array(Math.ceil(lengthOf(note, instrument) * sampleRate))
  for (const tone of tones) addTone(sound, tone, note.pitch, instrument)
  if (noise) addNoise(sound, noise, seed)

  // No two strokes of a player are quite the same.
  const strength = instrument.volume * note.strength * (0.93 + 0.14 * randomFrom(seed)())
  for (let i = 0; i < sound.length; i++) {
    const time = i / sampleRate
    const rise = smooth(time / attack)
    const fall = release === undefined ? 1 : 1 - smooth((time - note.length) / release)
    sound[i] *= strength * rise * fall
  }
  return sound
}

function addTone(sound: Float32Array, tone: Tone, pitch: number, { slide, vibrato }: Instrument): void {
  const [multiple, volume, ring] = tone
  if (pitch * multiple > 0.45 * sampleRate) return
  const step = (2 * Math.PI * pitch * multiple) / sampleRate
  const fading = Math.exp(-ringOut / (ring * sampleRate))
  const end = Math.min(sound.length, ring * sampleRate)
  let level = volume
  let phase = 0
  for (let i = 0; i < end; i++) {
    sound[i] += level * Math.sin(phase)
    level *= fading
    let bend = 1
    if (slide) bend *= slide[0] ** (1 - smooth(i / (slide[1] * sampleRate)))
    if (vibrato) bend *= 1 + vibrato[0] * Math.sin((2 * Math.PI * vibrato[1] * i) / sampleRate)
    phase += step * bend
  }
}

/** Hiss through a filter that lets through what lies around a frequency. */
function addNoise(sound: Float32Array, { volume, ring, from, to = from, width }: Noise, seed: number): void {
  const random = randomFrom(seed)
  const fading = Math.exp(-ringOut / (ring * sampleRate))
  const end = Math.min(sound.length, ring * sampleRate)
  let level = volume
  let low = 0
  let band = 0
  for (let i = 0; i < end; i++) {
    const frequency = from * (to / from) ** (i / end)
    const speed = Math.tan((Math.PI * frequency) / sampleRate)
    const high = (random() * 2 - 1 - low - (width + speed) * band) / (1 + speed * (speed + width))
    const middle = speed * high + band
    low += 2 * speed * middle
    band = speed * high + middle
    sound[i] += level * width * middle
    level *= fading
  }
}

const walls = [0.0197, 0.0233, 0.0271, 0.0307, 0.0353, 0.0389, 0.0431, 0.0467]
const roomRing = 0.9
/** Seconds of the room that are worth keeping after the last note. */
const echo = 0.2

/** Adds what the walls of a small, soft room throw back. */
function addRoom([left, right]: Sound, sent: Float32Array, loops: boolean): void {
  const lines = walls.map(seconds => ({
    samples: new Float32Array(Math.round(seconds * sampleRate)),
    at: 0,
    dull: 0,
    kept: Math.exp((-ringOut * seconds) / roomRing),
  }))
  const { length } = sent
  // A loop goes round twice: what the first round leaves in the room is there when the second begins.
  for (let i = loops ? -length : 0; i < length; i++) {
    const at = i < 0 ? i + length : i
    let sum = 0
    for (const line of lines) {
      line.dull += 0.5 * (line.samples[line.at] - line.dull)
      sum += line.dull
    }
    for (let n = 0; n < lines.length; n++) {
      const line = lines[n]
      if (i >= 0) (n % 2 ? left : right)[at] += line.dull * 0.4
      line.samples[line.at] = sent[at] + (line.dull - (2 * sum) / lines.length) * line.kept
      line.at = (line.at + 1) % line.samples.length
    }
  }
}

function fadeOut(sound: Sound): void {
  const fade = Math.round((echo / 2) * sampleRate)
  for (const channel of sound) {
    const first = channel.length - fade
    for (let i = 0; i < fade; i++) channel[first + i] *= 1 - smooth(i / fade)
  }
}

const untouched = 0.5
const limit = 0.85

/** Brings the sound to a loudness in decibels, and rounds off peaks that would be cut. */
export function master(sound: Sound, decibels: number): Sound {
  const gain = 10 ** ((decibels - loudness(sound)) / 20)
  return sound.map(channel => channel.map(sample => soften(sample * gain)))
}

/** Leaves quiet samples as they are and bends loud ones below the limit. */
function soften(sample: number): number {
  const over = Math.abs(sample) - untouched
  if (over <= 0) return sample
  const headroom = limit - untouched
  return Math.sign(sample) * (untouched + headroom * Math.tanh(over / headroom))
}

/** How loud the loudest tenth of a second is, in decibels. Lows count less, for the ear and for a phone. */
export function loudness(sound: Sound): number {
  const step = sampleRate / 100
  const power = new Float64Array(Math.ceil(sound[0].length / step) + 9)
  for (const channel of sound) {
    let lows = 0
    channel.forEach((sample, i) => {
      lows += 0.05 * (sample - lows)
      power[Math.floor(i / step)] += (sample - lows) ** 2 / sound.length
    })
  }
  const tenths = power.map((_, i) => power.slice(i, i + 10).reduce((sum, value) => sum + value, 0))
  return 10 * Math.log10(Math.max(...tenths) / (10 * step))
}

function smooth(x: number): number {
  const share = Math.min(Math.max(x, 0), 1)
  return share * share * (3 - 2 * share)
}

/** Numbers from 0 to 1 that are the same at every build. */
function randomFrom(seed: number): () => number {
  let state = Math.imul(seed, 0x9e3779b1)
  return () => {
    state ^= state << 13
    state ^= state >>> 17
    state ^= state << 5
    return (state >>> 0) / 2 ** 32
  }
}
