import type { Instrument, Tone } from '../kit/instrument'

/** The instruments of the town band, and those that only make noises. */
export const instruments: Record<string, Instrument> = {
  marimba: {
    volume: 0.5,
    pan: -0.1,
    room: 0.16,
    tones: [
      [1, 1, 0.9],
      [2, 0.08, 0.5],
      [3.93, 0.4, 0.25],
      [9.2, 0.14, 0.06],
    ],
    noise: { volume: 0.3, ring: 0.02, from: 1400, width: 1 },
  },
  ocarina: {
    volume: 0.2,
    pan: 0.1,
    room: 0.25,
    attack: 0.045,
    release: 0.09,
    tones: [
      [1, 1, 6],
      [2, 0.25, 6],
      [3, 0.12, 6],
      [4, 0.04, 6],
    ],
    noise: { volume: 0.06, ring: 1, from: 2800, width: 1 },
    vibrato: [0.006, 5],
  },
  ukulele: { volume: 0.17, pan: 0.3, strum: 0.012, room: 0.12, release: 0.12, tones: plucked(14, 1.3, 0.23) },
  bass: { volume: 0.32, room: 0.03, attack: 0.006, release: 0.07, tones: plucked(8, 1.6, 0.3) },
  strings: {
    volume: 0.028,
    pan: -0.3,
    room: 0.4,
    attack: 0.35,
    release: 0.4,
    tones: [
      [1, 1, 20],
      [1.003, 0.4, 20],
      [2.003, 0.4, 20],
      [3, 0.2, 20],
      [4, 0.1, 20],
    ],
    vibrato: [0.003, 4.3],
  },
  shaker: {
    volume: 0.8,
    pan: 0.2,
    room: 0.05,
    attack: 0.012,
    noise: { volume: 1, ring: 0.09, from: 6500, width: 0.7 },
  },
  bell: {
    volume: 0.3,
    room: 0.2,
    tones: [
      [1, 1, 0.8],
      [2, 0.3, 0.5],
      [3, 0.12, 0.3],
      [5.4, 0.1, 0.12],
    ],
  },
  horn: { volume: 0.16, room: 0.2, attack: 0.025, release: 0.06, tones: brass(9, 5) },
  trombone: { volume: 0.11, room: 0.2, attack: 0.03, release: 0.06, tones: brass(7, 5) },

  click: {
    volume: 0.5,
    attack: 0.001,
    tones: [
      [1, 1, 0.05],
      [2.4, 0.4, 0.03],
    ],
    noise: { volume: 0.3, ring: 0.012, from: 2500, width: 1 },
  },
  pop: { volume: 0.5, room: 0.04, slide: [0.45, 0.045], tones: [[1, 1, 0.12]] },
  drop: {
    volume: 0.6,
    room: 0.06,
    slide: [1.9, 0.05],
    tones: [
      [0.5, 1, 0.16],
      [1, 0.35, 0.1],
    ],
    noise: { volume: 0.5, ring: 0.1, from: 1200, to: 500, width: 1 },
  },
  coin: {
    volume: 0.3,
    room: 0.1,
    tones: [
      [1, 1, 0.4],
      [2.76, 0.4, 0.22],
      [5.4, 0.2, 0.1],
    ],
  },
  hop: {
    volume: 0.4,
    room: 0.08,
    attack: 0.01,
    slide: [0.55, 0.13],
    tones: [
      [1, 1, 0.28],
      [2, 0.35, 0.2],
      [3, 0.12, 0.12],
    ],
  },
  /** A syllable, hummed. */
  hum: {
    volume: 0.35,
    room: 0.03,
    attack: 0.012,
    slide: [1.08, 0.05],
    tones: [
      [1, 1, 0.09],
      [2, 0.55, 0.07],
      [3, 0.3, 0.05],
      [4, 0.1, 0.03],
    ],
  },
  /** A hammer on wood. */
  knock: {
    volume: 0.7,
    room: 0.1,
    attack: 0.003,
    tones: [
      [1, 1, 0.07],
      [2.7, 0.5, 0.04],
      [5.1, 0.2, 0.02],
    ],
    noise: { volume: 0.6, ring: 0.025, from: 1800, width: 1 },
  },
  clap: { volume: 0.6, room: 0.15, noise: { volume: 1, ring: 0.07, from: 1500, width: 0.8 } },
  breath: { volume: 0.5, attack: 0.05, noise: { volume: 1, ring: 0.22, from: 900, to: 2600, width: 0.8 } },
  wind: {
    volume: 1,
    room: 0.1,
    attack: 0.22,
    noise: { volume: 1, ring: 0.9, from: 350, to: 2400, width: 0.7 },
  },
}

/** The overtones of a string that is plucked at a place along its length. */
function plucked(count: number, ring: number, place: number): Tone[] {
  return Array.from({ length: count }, (_, index) => {
    const n = index + 1
    return [n, Math.abs(Math.sin(Math.PI * n * place)) / n, ring / n ** 0.7]
  })
}

function brass(count: number, ring: number): Tone[] {
  return Array.from({ length: count }, (_, index) => [index + 1, 0.62 ** index, ring / (1 + 0.15 * index)])
}
