import { afterEach, expect, test, vi } from 'vitest'
import type { DecoderRequest } from './decoderMessages'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('pictures that the player waits for are loaded first, even if they were queued for later', async () => {
  const asked: string[] = []
  const coming = new Map<string, (answer: { ok: false; status: number }) => void>()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const worker = { onmessage: (_: { data: DecoderRequest[] }) => {}, postMessage: () => {} }
  vi.stubGlobal('self', worker)
  vi.stubGlobal('fetch', (file: string) => {
    asked.push(file)
    return new Promise(done => coming.set(file, done))
  })
  vi.stubGlobal('createImageBitmap', () => {})
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext() {}
    },
  )
  await import('./decoder')
  const want = (file: string, frame: number, isAgain = false) =>
    worker.onmessage({ data: [{ folder: '', file, frame, isAgain }] })
  /** The files that are requested next, once these have been answered. */
  const after = async (...files: string[]) => {
    asked.length = 0
    for (const file of files) coming.get(file)!({ ok: false, status: 404 })
    await new Promise(done => setImmediate(done))
    // A server that is down gets a pause after each failure.
    expect(asked).toEqual([])
    await vi.advanceTimersByTimeAsync(1000)
    return asked.join(' ')
  }

  for (const file of ['map', 'book', 'shop', 'album']) want(file, 0)
  expect(asked).toEqual(['map'])
  for (const file of ['plate', 'coin', 'gem', 'star', 'tree']) want(file, 5)
  expect(asked.splice(0)).toEqual(['map', 'plate', 'coin', 'gem'])
  // The next window is opened meanwhile: one of its pictures was to come much later.
  want('album', 8, true)
  want('door', 8)
  want('map', 8, true)
  expect(await after('map', 'plate')).toBe('album door')
  expect(await after('coin')).toBe('star')
  // Then one after another, as long as nobody waits.
  expect(await after('gem', 'star', 'album', 'door')).toBe('tree')
  expect(await after('tree')).toBe('book')
  expect(await after('book')).toBe('shop')
})
