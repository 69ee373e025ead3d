import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PageSdk } from './PageSdk'

/** What covers the page now: a text, the countdown and the button that closes it. */
let covers: { children: { textContent?: string; onclick?: () => void }[] }[]
const phases: string[] = []
const hear = (phase: string) => phases.push(phase)

beforeEach(() => {
  vi.useFakeTimers()
  covers = []
  phases.length = 0
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('document', {
    createElement: () => ({
      children: [{}, {}, {}],
      style: {},
      remove() {
        covers.splice(covers.indexOf(this), 1)
      },
    }),
    body: { append: (cover: (typeof covers)[number]) => covers.push(cover) },
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('initSDK reports consent once, and only after it has returned', () => {
  new PageSdk().initSDK({}, hear)
  expect(phases).toEqual([])
  vi.advanceTimersByTime(10_000)
  expect(phases).toEqual(['agreePrivacy'])
})

test('a video reports exactly one result: finished after 3 s, or closed before that', () => {
  new PageSdk().showVideo({}, hear)
  vi.advanceTimersByTime(2900)
  expect([phases, covers[0]!.children[1]!.textContent]).toEqual([[], '1'])
  vi.advanceTimersByTime(10_000)
  expect([phases, covers]).toEqual([['videoPlayFinish'], []])

  new PageSdk().showVideo({}, hear)
  vi.advanceTimersByTime(1000)
  covers[0]!.children[2]!.onclick!()
  vi.advanceTimersByTime(10_000)
  expect([phases, covers]).toEqual([['videoPlayFinish', 'videoClosed'], []])
})
