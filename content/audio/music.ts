import type { Score, Section } from '../kit/score'

const tempo = 108

/** Each chord: two notes for the bass, then three for the hand that strums. */
const chords = {
  F: 'F3 C3 A3 C4 F4',
  'F/A': 'A2 C3 A3 C4 F4',
  'F/C': 'C3 C3 A3 C4 F4',
  'F7/C': 'C3 F3 A3 Eb4 F4',
  'C/E': 'E3 C3 G3 C4 E4',
  'C/Bb': 'Bb2 C3 G3 C4 E4',
  C7: 'C3 G2 Bb3 C4 E4',
  Csus: 'C3 G2 Bb3 C4 F4',
  Dm: 'D3 A2 A3 D4 F4',
  Gm: 'G2 D3 Bb3 D4 F4',
  G7: 'G2 D3 B3 D4 F4',
  Am: 'A2 E3 G3 C4 E4',
  Bb: 'Bb2 F3 Bb3 D4 F4',
  Bbm: 'Bb2 F3 Bb3 Db4 F4',
}

const band = {
  bass: '1 - - 1 2 - - . | 1 - - 2 1 - . .',
  ukulele: '. . 345 . . 5 345 . | . . 345 . 4 . 345 5',
  shaker: 'x . x x X . x . x . x x X . x x',
}

const morning: Section = {
  harmony: 'F | C/E | Dm | F7/C | Bb | F/A | Gm | C7',
  parts: {
    ...band,
    marimba: `
      C5 -  F5 A5 -  G5 F5 -  | G5 -  -  E5 C5 -  .  .  | D5 -  F5 A5 -  G5 F5 -  | A5 -  -  F5 Eb5 - .  .  |
      D5 -  F5 Bb5 - A5 G5 -  | A5 -  -  F5 C5 -  .  .  | Bb4 - D5 G5 -  F5 D5 -  | E5 -  -  -  .  .  a4 bb4`,
  },
}

const market: Section = {
  harmony: 'F | C/E | Dm | F7/C | Bb | Bbm | F/C C7 | F',
  parts: {
    ...band,
    marimba: `
      C5 -  F5 A5 -  G5 F5 -  | G5 -  -  C6 G5 -  .  .  | F5 -  A5 C6 -  A5 F5 -  | A5 -  -  F5 Eb5 - .  .  |
      D5 -  F5 Bb5 - A5 G5 -  | G5 -  -  F5 Db5 - .  .  | C5 -  F5 A5 -  G5 E5 -  | F5 -  -  -  .  .  .  .`,
    bell: `
      .                       | .  .  .  .  .  .  e6 g6 | .                       | .  .  .  .  .  .  c6 eb6 |
      .                       | .  .  .  .  .  .  db6 f6 | .                      | .  .  .  .  c6 f6 a6 -`,
    strings: '345 | 345 | 345 | 345 | 345 | 345 | 345 345 | 345 345',
  },
}

const river: Section = {
  harmony: 'Bb | C/Bb | Am | Dm | Gm | Am | G7 | Csus C7',
  parts: {
    bass: '1 - - - 2 - - -',
    ukulele: '3 4 5 4 3 4 5 4',
    shaker: 'x . x . x . x x',
    ocarina: `
      F5 -  -  G5 A5 -  -  -  | G5 -  -  E5 C5 -  -  .  | E5 -  -  F5 G5 -  -  -  | F5 -  -  D5 A4 -  -  .  |
      D5 -  E5 -  F5 -  G5 -  | A5 -  -  -  G5 -  E5 -  | F5 -  -  -  D5 -  B4 -  | C5 -  -  -  -  -  .  .`,
    marimba: `
      .                       | .  .  .  .  .  .  e5 g5 | .                       | .  .  .  .  .  .  d5 f5 |
      .                       | .                       | .                       | .  .  .  .  E5 G5 Bb5 C6`,
    strings: '345 | 345 | 345 | 345 | 345 | 345 | 345 | 345 345',
  },
}

const evening: Section = {
  harmony: 'F | C/E | Dm | F7/C | Bb | Bbm | F/C C7 | F C7',
  parts: {
    ...market.parts,
    marimba: `
      C5 -  F5 A5 -  G5 F5 -  | G5 -  -  E5 C5 e5 G5 -  | F5 -  A5 D6 -  C6 A5 -  | C6 -  A5 F5 Eb5 - .  .  |
      D5 -  F5 Bb5 - A5 G5 -  | G5 -  -  Bb5 Db6 - . .  | C6 -  A5 F5 G5 -  E5 -  | F5 -  -  -  .  .  a4 bb4`,
    bell: `
      .                       | .                       | .                       | .  .  .  .  .  .  c6 eb6 |
      .                       | .  .  .  .  .  .  db6 f6 | .                      | .  .  .  .  c6 e6 g6 -`,
  },
}

export const music: Record<string, Score> = {
  'comm/bgm_game': {
    bar: (4 * 60) / tempo,
    swing: 0.56,
    loops: true,
    chords,
    sections: [morning, market, river, evening],
  },
}
