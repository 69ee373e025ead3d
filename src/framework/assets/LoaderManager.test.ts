import { beforeEach, expect, test, vi } from 'vitest'
import { assets } from '../../engine/assets/assets'
import { Sheet } from '../../engine/assets/Sheet'
import { JsonAsset } from '../../engine/assets/types'
import { engine } from '../../engine/Engine'
import { type Host, setHost } from '../../host/Host'
import { forgetInstances } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { type ChannelDoor, provideChannel } from '../channel'
import { ChannalID } from '../channels'
import { LoaderManager } from './LoaderManager'

const platform = { request: vi.fn() }
provideChannel(() => platform as Partial<ChannelDoor> as ChannelDoor)

/** Files that the network refuses for now. */
const broken = new Set<string>()
const request = vi.fn()
const picture = vi.fn()
let loader: LoaderManager

/** Lets all pending loads finish. */
const settle = () => new Promise(resolve => setImmediate(resolve))
async function wait(seconds: number): Promise<void> {
  engine.step(seconds)
  await settle()
}

beforeEach(async () => {
  engine.reset()
  forgetInstances()
  assets.clear()
  broken.clear()
  vi.resetAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  AppUtils.resetSwitches()
  setHost({ now: () => 0, request, picture } as unknown as Host)
  const json = { 'texts/a': 'a.json', 'texts/b': 'b.json' }
  const manifest = {
    name: 'x',
    sheets: [],
    frames: {},
    json,
    clips: {},
    skeletons: {},
    ids: { 'id-a': 'texts/a' },
  }
  assets.setFiles({
    json: async file => {
      if (broken.has(file)) throw new Error(`no network for ${file}`)
      return /^[ab]\.json$/.test(file) ? `content of ${file}` : manifest
    },
    data: async () => new ArrayBuffer(0),
    sheet: () => new Sheet(),
  })
  await assets.loadBundle('data')
  loader = LoaderManager.Instance
})

test('a loaded asset is handed over at once; an unknown id or bundle is answered with nothing', async () => {
  const done = vi.fn()
  loader.loadAsset('data', 'texts/a', JsonAsset, done)
  expect(done).not.toHaveBeenCalled()
  await settle()
  loader.loadAssetByUuid('data', 'id-a', JsonAsset, done)
  loader.loadAssetByUuid('data', 'id-b', JsonAsset, done)
  loader.loadAsset('elsewhere', 'texts/a', JsonAsset, done)
  expect(done.mock.calls.map(([asset]) => asset?.json)).toEqual([
    'content of a.json',
    'content of a.json',
    undefined,
    undefined,
  ])
})

test('a failed load is retried every 3 s, unless the caller wants a single attempt', async () => {
  broken.add('b.json')
  const [patient, hasty, batch] = [vi.fn(), vi.fn(), vi.fn()]
  loader.loadAsset('data', 'texts/b', JsonAsset, patient)
  loader.loadAssets('data', ['texts/a', 'texts/b'], JsonAsset, batch)
  loader.loadAsset('data', 'texts/b', JsonAsset, hasty, undefined, true)
  await settle()
  await wait(3)
  broken.clear()
  await wait(2.9)
  expect(hasty.mock.calls).toEqual([[null]])
  expect(patient).not.toHaveBeenCalled()
  expect(batch).not.toHaveBeenCalled()
  await wait(0.2)
  expect(patient.mock.calls).toEqual([[new JsonAsset('b', 'content of b.json')]])
  expect([...batch.mock.calls[0]![0].keys()]).toEqual(['texts/a', 'texts/b'])
  await wait(3)
  expect(patient).toHaveBeenCalledOnce()
})

test('a folder with a file that fails to load gives the error and the other files', async () => {
  broken.add('a.json')
  const done = vi.fn()
  loader.loadResDir('data', 'texts', JsonAsset, done)
  loader.loadResDir('elsewhere', 'texts', JsonAsset, done)
  await settle()
  expect(done.mock.calls).toEqual([
    [true, null],
    [expect.any(Error), [new JsonAsset('b', 'content of b.json')]],
  ])
})

test('bundles load one after another from the end of the list, until one fails', async () => {
  const order: string[] = []
  const load = vi.spyOn(assets, 'loadBundle')
  const names = ['atlas', 'audio', 'configs']
  const progress = (share: number) => order.push(share.toFixed(2))
  await loader.loadSubpackage(names, () => order.push('done'), progress)
  expect(load.mock.calls.flat()).toEqual(['configs', 'audio', 'atlas'])
  expect(order).toEqual(['0.33', '0.67', 'done', '1.00'])

  load.mockClear()
  broken.add('prefabs.json')
  const [done, fail] = [vi.fn(), vi.fn()]
  await expect(loader.loadSubpackage(['maps', 'prefabs'], done, undefined, fail)).rejects.toThrow(
    'no network',
  )
  expect([load.mock.calls.length, done.mock.calls.length, fail.mock.calls.length]).toEqual([1, 0, 1])
})

test('remote pictures are only loaded from web addresses', async () => {
  const done = vi.fn()
  for (const address of ['', null, 'test', 'data:image/svg+xml,<svg/>', 'file:///etc/hosts']) {
    loader.loadRemoteAvatar(address, done)
  }
  await settle()
  expect(picture).not.toHaveBeenCalled()
  picture.mockRejectedValueOnce(new Error('this is a page'))
  loader.loadRemoteAvatar('https://pictures.test/a', done)
  await settle()
  expect(done.mock.calls).toEqual(Array(6).fill([null]))
  picture.mockResolvedValueOnce({ width: 40, height: 30 })
  loader.loadRemoteAsset('https://pictures.test/b', done)
  await settle()
  expect(done).toHaveBeenLastCalledWith(expect.objectContaining({ width: 40, height: 30 }))
})

test('a missing or broken remote JSON file gives null; on WeChat the channel requests it', async () => {
  const done = vi.fn()
  const answers = [
    { status: 200, text: '{"a":1}' },
    { status: 200, text: '<html>' },
    { status: 404, text: '{}' },
  ]
  for (const answer of answers) request.mockResolvedValueOnce(answer)
  request.mockRejectedValueOnce(new Error('offline'))
  for (let i = 0; i < 4; i++) {
    loader.loadRemoteJson('https://config.test/1.json', done)
    await settle()
  }
  expect(done.mock.calls).toEqual([[{ a: 1 }], [null], [null], [null]])

  AppUtils.channalID = ChannalID.WX
  loader.loadRemoteJson('https://config.test/1.json', done)
  expect(platform.request).toHaveBeenCalledExactlyOnceWith('https://config.test/1.json', done)
  expect(request).toHaveBeenCalledTimes(4)
})
