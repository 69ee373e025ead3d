import { readFileSync } from 'node:fs'
import { effects } from '../../content/audio/effects'
import { instruments } from '../../content/audio/instruments'
import { music } from '../../content/audio/music'
import { readScore, type Score } from '../../content/kit/score'
import type { ClipEntry } from '../../src/engine/assets/manifest'
import type { Output } from './output'
import { margin, type Tune } from './recorder'
import { Studio } from './studio'
import { ringOf } from './synth'

const allScores: Record<string, Score> = { ...music, ...effects }

/** Plays every score that has changed since the last build, and writes all sounds. */
export async function buildSounds(output: Output, scores = allScores): Promise<Record<string, ClipEntry>> {
  const makers = ['synth', 'mp3', 'recorder'].map(name =>
    readFileSync(new URL(`${name}.ts`, import.meta.url), 'utf8'),
  )
  const clips: Record<string, ClipEntry> = {}
  const studio = new Studio()
  try {
    for (const [path, score] of Object.entries(scores)) {
      const tune = readTune(path, score)
      const used = new Set(tune.notes.map(note => note.instrument))
      const key = JSON.stringify([makers, tune, [...used].map(name => instruments[name])])
      const data = await output.cachedBytes('audio', key, () => studio.record(tune))
      clips[path] = { file: output.write(`audio/${path}.mp3`, data), duration: tune.duration }
      if (tune.loops) clips[path].offset = margin
    }
    return clips
  } finally {
    studio.close()
  }
}

export function readTune(path: string, score: Score): Tune {
  const { notes, seconds } = readScore(path, score)
  const unknown = notes.find(note => !instruments[note.instrument])
  if (unknown) throw new Error(`${path}: there is no instrument "${unknown.instrument}"`)
  const { loops = false, volume = 0 } = score
  return { notes, duration: loops ? seconds : ringOf(notes, instruments), loops, volume }
}
