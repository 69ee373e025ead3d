import { beforeEach, expect, test, vi } from 'vitest'
import { AudioClip } from '../../engine/assets/types'
import { audio } from '../../engine/audio'
import { type Host, setHost } from '../../host/Host'
import { forgetInstances } from '../../host/instances'
import { type ChannelDoor, provideChannel } from '../channel'
import { AudioManager } from './AudioManager'
import { LoaderManager } from './LoaderManager'
import { EnumAudioBG } from './Sound'

const video = { plays: false }
provideChannel(() => ({ IsVideoPlaying: () => video.plays }) as ChannelDoor)

const stored = new Map<string, string>()
const clip = (name: string) => new AudioClip(name, 2, new ArrayBuffer(0))
/** The calls that the engine's audio received, and the callbacks for the ends of effects. */
let calls: string[]
let ends: (() => void)[]
/** Callbacks that deliver the requested clips. */
let arrive: (() => void)[]

const take = () => calls.splice(0)

beforeEach(() => {
  vi.restoreAllMocks()
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {})
  forgetInstances()
  stored.clear()
  video.plays = false
  calls = []
  ends = []
  arrive = []
  const storage = {
    get: (key: string) => stored.get(key) ?? null,
    set: (key: string, text: string) => stored.set(key, text),
  }
  setHost({ storage } as unknown as Host)
  let id = 0
  const start = (clip: AudioClip) => {
    calls.push(`play ${clip.name}`)
    return ++id
  }
  vi.spyOn(audio, 'playMusic').mockImplementation(start)
  vi.spyOn(audio, 'playEffect').mockImplementation(start)
  vi.spyOn(audio, 'onFinish').mockImplementation((_id, callback) => ends.push(callback))
  vi.spyOn(audio, 'stopEffect').mockImplementation(id => calls.push(`stop ${id}`))
  vi.spyOn(audio, 'pauseEffect').mockImplementation(id => calls.push(`pause ${id}`))
  for (const name of ['pauseMusic', 'resumeMusic', 'setCurrentTime', 'resumeEffect'] as const) {
    vi.spyOn(audio, name).mockImplementation(() => calls.push(name))
  }
  const volume = (name: string) => (value: number) => calls.push(`${name} ${value}`)
  vi.spyOn(audio, 'setMusicVolume').mockImplementation(volume('music volume'))
  vi.spyOn(audio, 'setEffectsVolume').mockImplementation(volume('effects volume'))
  vi.spyOn(LoaderManager.Instance, 'loadAsset').mockImplementation((_bundle, path, _type, done) => {
    arrive.push(() => done(clip(path) as never))
  })
  vi.spyOn(LoaderManager.Instance, 'loadResDir').mockImplementation((_bundle, _folder, _type, done) =>
    done(null, [clip('bgm_game') as never]),
  )
})

test.each([
  [null, true],
  ['', true],
  ['2', true],
  ['1', false],
  ['true', false],
])('with the stored setting %j, music is on: %s', (text, isOn) => {
  if (text !== null) stored.set('musicEnable', text)
  expect(AudioManager.Instance.getEnablePlayMusic()).toBe(isOn)
})

test('volumes and switches come back after a restart', () => {
  AudioManager.Instance.setEffectVolume(0.25)
  AudioManager.Instance.setActiveSoundEffect(false)
  forgetInstances()
  take()
  expect(AudioManager.Instance.getEnablePlaySoundEffect()).toBe(false)
  expect(take()).toEqual(['effects volume 0.25'])
})

test('music follows its switch, and rests while a video plays', () => {
  const manager = AudioManager.Instance
  take()
  manager.setActiveMusic(true)
  expect(take()).toEqual([])
  manager.preload('comm')
  manager.playMusic(EnumAudioBG.bgm_game)
  expect(take()).toEqual(['play bgm_game', 'music volume 1'])
  manager.setActiveMusic(false)
  manager.resumeMusic()
  manager.setActiveMusic(true)
  expect(take()).toEqual(['pauseMusic', 'resumeMusic'])
  video.plays = true
  manager.resumeMusic()
  manager.playMusic(EnumAudioBG.bgm_game)
  expect(take()).toEqual([])
})

test('music requested while music is off plays once it is switched on', () => {
  stored.set('musicEnable', '1')
  const manager = AudioManager.Instance
  manager.preload('comm')
  take()
  manager.playMusic(EnumAudioBG.bgm_game)
  expect(take()).toEqual([])
  manager.setActiveMusic(true)
  expect(take()).toEqual(['play bgm_game', 'music volume 1'])
  manager.resumeMusic()
  expect(take()).toEqual(['resumeMusic'])
})

test('an effect plays once its clip has loaded, unless effects are off or a video plays by then', () => {
  const manager = AudioManager.Instance
  take()
  for (const path of ['a', 'b', 'c']) expect(manager.playSoundEffectByName(path), `path ${path}`).toBe(0)
  arrive[0]!()
  manager.setActiveSoundEffect(false)
  arrive[1]!()
  manager.setActiveSoundEffect(true)
  video.plays = true
  arrive[2]!()
  expect(manager.playSoundEffectByName('a')).toBeUndefined()
  expect(take()).toEqual(['play a', 'setCurrentTime'])
})

test('playing an effect again restarts it, even from its own end callback', () => {
  const manager = AudioManager.Instance
  manager.playSoundEffectByName('a')
  arrive[0]!()
  take()
  const again = manager.playSoundEffectByName('a', false, 0, () => manager.playSoundEffectByName('a'))
  expect([again, take()]).toEqual([2, ['stop 1', 'play a', 'setCurrentTime']])
  ends[1]!()
  expect([manager.getAudioIdByName('a'), manager.isPlayEffect(3)]).toEqual([3, true])
  ends[2]!()
  expect(manager.checkAudioIsPlay('a')).toBe(false)
})

test('stopping all effects skips paused ones, and loops unless told otherwise', () => {
  const manager = AudioManager.Instance
  manager.playSoundEffectByName('a')
  manager.playSoundEffectByName('rain', true)
  for (const one of arrive) one()
  manager.stopAllEffects()
  manager.pauseSoundEffect()
  take()
  manager.stopAllEffects(true)
  manager.stopSoundEffectByName('rain')
  expect([take(), manager.isPlayEffect(2), manager.checkAudioIsPlay('rain')]).toEqual([[], false, true])
  manager.resumeSoundEffect()
  manager.stopAllEffects(true)
  expect(take()).toEqual(['resumeEffect', 'stop 2'])
})
