/** What a note sounds like: tones that ring together, and a breath or stroke of noise. */
export interface Instrument {
  volume: number
  /** -1 is left, 1 is right. */
  pan?: number
  /** The share of reverb. */
  room?: number
  /** Seconds until a note reaches its full volume. */
  attack?: number
  /** Seconds in which a note fades once it is let go. Without it, notes ring out. */
  release?: number
  tones?: Tone[]
  noise?: Noise
  /** Seconds between the notes of a chord. */
  strum?: number
  /** Notes start at this multiple of their pitch and slide to it in this many seconds. */
  slide?: [from: number, seconds: number]
  /** Swings the pitch by this share of it, this many times a second. */
  vibrato?: [depth: number, speed: number]
}

/** A sine at a multiple of the note's pitch, and the seconds until it has died away. */
export type Tone = [multiple: number, volume: number, ring: number]

/** Hiss around a frequency that moves during the ring. */
export interface Noise {
  volume: number
  ring: number
  from: number
  to?: number
  /** 0.1 nearly whistles, 2 is plain hiss. */
  width: number
}

export type Band = Record<string, Instrument>
