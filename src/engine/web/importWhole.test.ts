import { beforeEach, expect, test, vi } from 'vitest'
import { importWhole } from './importWhole'

/** How the server answers the next requests. */
let answers: ((signal: AbortSignal) => Promise<Response>)[]

beforeEach(() => {
  vi.useFakeTimers()
  const link = { relList: { supports: () => false } }
  vi.stubGlobal('document', { createElement: () => link, querySelectorAll: () => [] })
  vi.stubGlobal('fetch', (_url: string, { signal }: { signal: AbortSignal }) => answers.shift()!(signal))
  return () => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  }
})

const open = (load = async () => 'board') => importWhole(load, ['board.js'], 'http://game/')

test('a script whose request was lost, or stopped halfway, is requested again', async () => {
  const lost = (signal: AbortSignal) =>
    new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  answers = [
    lost,
    async signal => new Response(new ReadableStream({ pull: () => lost(signal) })),
    async () => new Response('whole'),
  ]
  const load = vi.fn(async () => 'board')
  for (let lostOnes = 0; lostOnes < 2; lostOnes++) {
    const failed = expect(open(load)).rejects.toThrow('abort')
    await vi.advanceTimersByTimeAsync(60_000)
    await failed
  }
  expect(load).not.toHaveBeenCalled()
  expect(await open(load)).toBe('board')
})

test('a script that comes slowly is waited for', async () => {
  const parts = ['a', 'slow', 'line']
  const pull = async (body: ReadableStreamDefaultController) => {
    await new Promise(done => setTimeout(done, 30_000))
    const part = parts.shift()
    if (part) body.enqueue(new TextEncoder().encode(part))
    else body.close()
  }
  answers = [
    async signal => {
      const body = new ReadableStream({
        pull,
        start: body => signal.addEventListener('abort', () => body.error()),
      })
      return new Response(body)
    },
  ]
  const opened = expect(open()).resolves.toBe('board')
  await vi.advanceTimersByTimeAsync(150_000)
  await opened
})
