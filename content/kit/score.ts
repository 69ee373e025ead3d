/**
 * A piece of music or a sound effect, written down as text.
 *
 * A part is a line of bars, separated by "|". A bar is split evenly among its signs:
 *   C5 Eb5 F#4  a note; with a small letter it is played softly
 *   x X         a stroke of an instrument without pitch, soft or firm
 *   345         these notes of the chord together, counted from 1
 *   -           the last note goes on
 *   .           silence
 * A part that is shorter than its section starts again until the section is full.
 */
export interface Score {
  /** Length of a bar in seconds. */
  bar: number
  /** Where the off-beat falls between two beats: 0.5 is straight, 0.67 a full shuffle. */
  swing?: number
  /** Loops: the last notes ring on into the beginning. */
  loops?: boolean
  /** In decibels, compared with other pieces of the same kind. */
  volume?: number
  /** The notes of each chord that the sections name. */
  chords?: Record<string, string>
  sections: Section[]
}

export interface Section {
  /** The chords, bar by bar. Two chords in a bar share its time. */
  harmony?: string
  /** What each instrument plays. */
  parts: Record<string, string>
}

/** A note, ready to be played. */
export interface Note {
  instrument: string
  /** Hertz. */
  pitch: number
  strength: number
  /** Its index among the notes of a chord. */
  finger: number
  /** Seconds from the start of the piece. */
  start: number
  /** Seconds until it is let go. */
  length: number
}

const beatsInBar = 4
const softly = 0.5
const unpitched = 440
const semitonesFromA: Record<string, number> = { C: -9, D: -7, E: -5, F: -4, G: -2, A: 0, B: 2 }

/** The notes of a score, and its length in seconds. Errors name the piece, the instrument and the bar. */
export function readScore(name: string, score: Score): { notes: Note[]; seconds: number } {
  const notes: Note[] = []
  let firstBar = 0
  for (const section of score.sections) {
    const harmony = section.harmony ? barsOf(section.harmony) : []
    const parts = Object.entries(section.parts).map(([instrument, text]) => ({
      instrument,
      bars: barsOf(text),
    }))
    const length = Math.max(harmony.length, ...parts.map(({ bars }) => bars.length))
    for (const { instrument, bars } of parts) {
      const place = `${name}, ${instrument}, bar ${firstBar + 1}`
      if (length % bars.length)
        throw new Error(`${place}: ${bars.length} bars don't fill a section of ${length}`)
      let sounding: Note[] = []
      for (let bar = 0; bar < length; bar++) {
        const signs = bars[bar % bars.length]
        const chords = harmony[bar] ?? []
        signs.forEach((sign, index) => {
          const start = timeOf(score, firstBar + bar + index / signs.length)
          const length = timeOf(score, firstBar + bar + (index + 1) / signs.length) - start
          if (sign === '-') {
            for (const note of sounding) note.length += length
            return
          }
          const chord = score.chords?.[chords[Math.floor((index / signs.length) * chords.length)]]
          sounding = notesOf(sign, chord).map((played, finger) => {
            if (!played)
              throw new Error(`${name}, ${instrument}, bar ${firstBar + bar + 1}: "${sign}" is no note`)
            return { instrument, ...played, finger, start, length }
          })
          notes.push(...sounding)
        })
      }
    }
    firstBar += length
  }
  return { notes, seconds: firstBar * score.bar }
}

function barsOf(text: string): string[][] {
  return text.split('|').map(bar => bar.trim().split(/\s+/))
}

/** Converts a position in bars into seconds, including the swing. */
function timeOf({ bar, swing = 0.5 }: Score, position: number): number {
  const beats = position * beatsInBar
  const beat = Math.floor(beats + 1e-9)
  const within = beats - beat
  const swung = within < 0.5 ? within * 2 * swing : swing + (within - 0.5) * 2 * (1 - swing)
  return ((beat + swung) / beatsInBar) * bar
}

type Played = Pick<Note, 'pitch' | 'strength'>

/** The notes that a sign stands for; null for one that can't be read. */
function notesOf(sign: string, chord?: string): (Played | null)[] {
  if (sign === '.') return []
  if (/^\d+$/.test(sign)) {
    const tones = chord?.split(/\s+/) ?? []
    return [...sign].map(digit => noteOf(tones[Number(digit) - 1] ?? ''))
  }
  return [noteOf(sign)]
}

function noteOf(sign: string): Played | null {
  const strength = sign < 'a' ? 1 : softly
  if (sign === 'X' || sign === 'x') return { pitch: unpitched, strength }
  const [, letter, accidental, octave] = /^([A-Ga-g])([#b]?)(\d)$/.exec(sign) ?? []
  if (!letter) return null
  const shift = { '': 0, '#': 1, b: -1 }[accidental]!
  const steps = semitonesFromA[letter.toUpperCase()] + shift + 12 * (Number(octave) - 4)
  return { pitch: 440 * 2 ** (steps / 12), strength }
}
