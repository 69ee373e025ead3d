import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { afterAll, describe, expect, it } from 'vitest'
import { effects } from '../../content/audio/effects'
import { readScore, type Score } from '../../content/kit/score'
import { findChromium } from '../chromium.mjs'
import { Output } from './output'
import { perform } from './recorder'
import { buildSounds, readTune } from './sounds'
import { loudness, sampleRate } from './synth'

const folder = mkdtempSync(join(tmpdir(), 'sounds-'))
afterAll(() => rmSync(folder, { recursive: true }))

/** The last note rings on well past the end. */
const round: Score = { bar: 0.6, volume: 9, loops: true, sections: [{ parts: { marimba: '. F4 A4 C5' } }] }
const ding: Score = { bar: 0.2, sections: [{ parts: { bell: 'C6 F6' } }] }

describe('scores', () => {
  it('say who plays what, when', () => {
    const { notes, seconds } = readScore('song', {
      bar: 4,
      swing: 0.6,
      chords: { F: 'F3 A4', C: 'C3 E4' },
      sections: [
        { parts: { bell: 'A4 - . a4' } },
        { harmony: 'F C | F', parts: { bell: '. 2 - - 12 . . .', shaker: 'X - | -' } },
      ],
    })
    const heard = notes.map(note => [
      note.instrument,
      Math.round(note.pitch),
      note.strength,
      note.start,
      note.length,
    ])
    expect(heard).toEqual([
      ['bell', 440, 1, 0, 2],
      ['bell', 440, 0.5, 3, 1],
      ['bell', 440, 1, 4.6, expect.closeTo(1.4)],
      ['bell', 131, 1, 6, expect.closeTo(0.6)],
      ['bell', 330, 1, 6, expect.closeTo(0.6)],
      ['bell', 440, 1, 8.6, expect.closeTo(1.4)],
      ['bell', 175, 1, 10, expect.closeTo(0.6)],
      ['bell', 440, 1, 10, expect.closeTo(0.6)],
      ['shaker', 440, 1, 4, 8],
    ])
    expect(seconds).toBe(12)
  })

  it.each([
    [{ marimbo: 'C5' }, 'there is no instrument "marimbo"'],
    [{ bell: 'C5 | C5 H5' }, 'bell, bar 2: "H5" is no note'],
    [{ bell: 'C5 | 3' }, 'bell, bar 2: "3" is no note'],
    [{ bell: 'C5 | D5', bass: 'C3 | C3 | C3' }, "2 bars don't fill a section of 3"],
  ])('report a mistake with the name of the sound: %o', async (parts, message) => {
    const building = buildSounds(new Output(folder, folder), {
      'other/ding': { bar: 1, sections: [{ parts }] },
    })
    await expect(building).rejects.toThrow(/^other\/ding/)
    await expect(building).rejects.toThrow(message)
  })
})

describe('sounds', () => {
  it.each(Object.entries(effects))('%s is as loud as the others, and free of clicks', (path, score) => {
    const sound = perform(readTune(path, score))
    const [samples] = sound
    const middle = samples.reduce((sum, sample) => sum + sample, 0) / samples.length
    expect(loudness(sound)).toBeGreaterThan(-18)
    expect(loudness(sound)).toBeLessThan(-13)
    expect(Math.max(...samples.map(Math.abs))).toBeLessThan(0.86)
    expect(Math.abs(middle)).toBeLessThan(0.001)
    expect(Math.abs(samples[0])).toBeLessThan(0.001)
    expect(Math.abs(samples.at(-1)!)).toBeLessThan(0.001)
  })

  it('are the same after every build of the same score', async () => {
    const build = (score: Score, cache: string) =>
      buildSounds(new Output(join(folder, 'assets'), join(folder, cache)), { ding: score })
    const first = await build(ding, 'cache')
    expect(await build(ding, 'other')).toEqual(first)
    expect(await build(ding, 'cache')).toEqual(first)
    expect(await build({ ...ding, volume: -6 }, 'cache')).not.toEqual(first)
  })

  it.skipIf(!findChromium())('play in a browser without gaps', async () => {
    const output = new Output(folder, folder)
    const clips = await buildSounds(output, { ding, round })
    const browser = await chromium.launch({ executablePath: findChromium()!, args: ['--no-sandbox'] })
    const page = await browser.newPage()
    const unpack = async (file: string) =>
      page.evaluate(
        async ({ bytes, rate }) => {
          const data = Uint8Array.from(bytes).buffer
          const sound = await new OfflineAudioContext(1, 1, rate).decodeAudioData(data)
          return [...sound.getChannelData(0)]
        },
        { bytes: [...readFileSync(join(folder, file))], rate: sampleRate },
      )
    const dinging = await unpack(clips.ding.file)
    const rounds = await unpack(clips.round.file)
    await browser.close()

    expect(dinging.length).toBe(Math.round(clips.ding.duration * sampleRate))
    expect(dinging.findIndex(sample => Math.abs(sample) > 0.1)).toBeLessThan(100)
    const begin = clips.round.offset! * sampleRate
    const end = begin + clips.round.duration * sampleRate
    const loudest = (from: number, to: number) => Math.max(...rounds.slice(from, to).map(Math.abs))
    expect(loudest(end - 1000, end)).toBeGreaterThan(0.1)
    expect(loudest(begin, begin + 1000)).toBeGreaterThan(0.5 * loudest(end - 1000, end))
    for (let i = -200; i < 200; i++)
      expect(rounds[end + i], `sample ${i}`).toBeCloseTo(rounds[begin + i], 1.5)
  })
})
