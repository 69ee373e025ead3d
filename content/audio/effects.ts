import type { Score } from '../kit/score'

/** Five tones to the octave, any of which sound good together, and over the music. */
const scale = ['C5', 'D5', 'F5', 'G5', 'A5', 'C6', 'D6', 'F6', 'G6', 'A6']

/** The pitch at which people of the town speak: two syllables each. */
const voices: Record<string, [string, string]> = {
  heroine: ['F5', 'G5'],
  sailor: ['G3', 'Bb3'],
  grandma: ['C5', 'D5'],
  grandpa: ['F3', 'G3'],
  boy: ['A5', 'C6'],
  girl: ['Bb5', 'D6'],
  mechanic: ['Eb5', 'F5'],
  gardener: ['E5', 'F5'],
  builder: ['C4', 'D4'],
  teacher: ['D5', 'F5'],
  baker: ['A3', 'C4'],
  farmer: ['Bb4', 'C5'],
  cook: ['Bb3', 'D4'],
  painter: ['G5', 'A5'],
  singer: ['E4', 'A4'],
  doctor: ['Db5', 'Eb5'],
  landlordsSon: ['F4', 'G4'],
}
const syllables = Object.entries(voices).flatMap(([who, notes]) =>
  notes.map((note, n) => [`talk/${who}${n + 1}`, sound(0.09, { hum: note }, -3)]),
)

/** Every sound effect by the path that the game plays it under. */
export const effects: Record<string, Score> = {
  'comm/sound_click': sound(0.1, { click: 'A5' }, -2),
  'comm/crossing': sound(0.6, { wind: 'X', marimba: '. . c5 f5 a5 c6' }, -2),

  ...Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map(level => [`merge/merge${level}`, merge(level)])),

  ...Object.fromEntries(syllables),

  'board/lift': sound(0.06, { pop: 'A4', breath: 'x' }, -3),
  'board/put': sound(0.08, { marimba: 'C5', pop: 'F4' }, -3),
  'board/refuse': sound(0.2, { marimba: 'F4 C4', clap: 'x x' }, -3),

  'other/sound_merge': sound(0.12, { pop: 'C5 F5', marimba: '. c6' }, -2),
  'other/yx_diao': sound(0.1, { drop: 'A5' }, -1),
  'other/yx_wancheng': sound(0.42, { bell: 'f5 a5 c6 d6 f6 A6', drop: '. . . . . A5' }),
  'other/get_coin': sound(0.16, { coin: 'C6 F6' }, -1),
  'other/build': sound(
    1.1,
    { knock: 'E4 . G4 . E4 G4 . E4 . G4 E4 .', breath: 'X . . . . . x . . . . .' },
    -2,
  ),
  'other/person_jump': sound(0.4, { hop: 'F5 - A5 -', clap: '. X . X' }, -2),

  // A tap on something in the town: `touch` for small things, `knock` for large ones.
  'town/touch': sound(0.09, { pop: 'A4', marimba: 'D5 A5' }, -3),
  'town/knock': sound(0.1, { knock: 'E4', marimba: 'F4 C5' }, -3),

  'other/dialog_open': sound(0.14, { marimba: 'C5 F5', breath: 'X' }, -2),
  'other/dialog_close': sound(0.14, { marimba: 'F5 C5', breath: 'x' }, -3),

  'other/task_finish': sound(0.8, {
    marimba: 'F5 A5 C6 - F6 - - -',
    bell: '. . . . F6 - a6 c7',
    bass: 'F3 - C3 - F3 - - -',
  }),
  'other/yx_shengji': sound(0.56, {
    horn: 'C5 . C5 C5 | F5 - - -',
    trombone: 'G4 . G4 G4 | A4 - - -',
    bell: '. | F6 a6 c7 -',
    bass: 'C3 - - - | F3 - - -',
  }),
}

/** Two notes that climb with the level, out of a bubble; from the fifth level on, a third one sparkles. */
function merge(level: number): Score {
  const [first, second, third] = [scale[level - 1], scale[level + 1], scale[level + 2]]
  const sparkle = level < 5 ? '.' : third.toLowerCase()
  return sound(0.24, { pop: first, bell: `${first} ${second} ${sparkle}` })
}

function sound(bar: number, parts: Record<string, string>, volume = 0): Score {
  return { bar, volume, sections: [{ parts }] }
}
