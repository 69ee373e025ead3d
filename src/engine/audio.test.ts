import { beforeEach, expect, test } from 'vitest'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { AudioClip } from './assets/types'
import { audio, type Speaker, silentSpeaker } from './audio'

const clip = (name: string, seconds = 2) => new AudioClip(name, seconds, new ArrayBuffer(0))
/** What can be heard now, each sound with the second that it has reached. */
let heard: Map<string, number>
let host: HeadlessHost

/** Takes the time that each sound would take, and notes what sounds. */
const speaker: Speaker = (clip, loop, ended) => {
  const end = () => {
    heard.delete(clip.name)
    ended()
  }
  const voice = silentSpeaker(clip, loop, end)
  const { play, stop } = voice
  voice.play = from => {
    heard.set(clip.name, from)
    play(from)
  }
  voice.stop = () => {
    heard.delete(clip.name)
    stop()
  }
  return voice
}

beforeEach(() => {
  host = new HeadlessHost()
  setHost(host)
  audio.reset()
  audio.setSpeaker(speaker)
  heard = new Map()
})

test('resumeAll resumes only the sounds that pauseAll has paused', () => {
  audio.playMusic(clip('music'), true)
  const rain = audio.playEffect(clip('rain'), true)
  audio.playEffect(clip('wind'), true)
  audio.pauseEffect(rain)
  host.advance(500)
  audio.pauseAll()
  audio.pauseAll()
  expect([...heard]).toEqual([])
  audio.resumeAll()
  expect([...heard]).toEqual([
    ['wind', 0.5],
    ['music', 0.5],
  ])

  // The music comes back by itself, as after a video, and is then switched off.
  audio.pauseAll()
  audio.resumeMusic()
  audio.pauseMusic()
  audio.pauseAll()
  audio.resumeAll()
  expect([...heard.keys()]).toEqual(['wind'])
})

test('an effect ends once it has played to its end, wherever it began and however long it paused', () => {
  let ends = 0
  const id = audio.playEffect(clip('bell'), false)
  audio.onFinish(id, () => ends++)
  audio.setCurrentTime(id, 1.5)
  host.advance(400)
  audio.pauseEffect(id)
  host.advance(5000)
  expect([audio.getCurrentTime(id), ends]).toEqual([expect.closeTo(1.9), 0])
  audio.resumeEffect(id)
  host.advance(101)
  host.advance(5000)
  expect([audio.getCurrentTime(id), ends]).toEqual([0, 1])
})

test('music requested before the page may play sound starts later, where it would be by then', () => {
  audio.setSpeaker(silentSpeaker)
  audio.playMusic(clip('music', 3), true)
  host.advance(4000)
  audio.setSpeaker(speaker)
  expect([...heard]).toEqual([['music', 1]])
})
