import { expect, onTestFinished, test, vi } from 'vitest'
import { Turns } from './Turns'

test('a player who sends many requests has to wait, and nobody else does', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const turns = new Turns()
  const begun: string[] = []
  const ends = new Map<string, () => void>()
  const ask = (player: string, name: string) =>
    turns.take(player, () => {
      begun.push(name)
      return new Promise<void>((done, fail) => ends.set(name, name === 'fails' ? fail : done))
    })
  const asked = ['fails', 'second', 'third', 'fourth'].map(name => ask('anna', name).catch(() => {}))
  asked.push(ask('bert', 'other'))
  expect(begun).toEqual(['fails', 'second', 'other'])
  // The pause is as long as the request before it took, but never long.
  await vi.advanceTimersByTimeAsync(20)
  ends.get('fails')!()
  await vi.advanceTimersByTimeAsync(19)
  expect(begun).toHaveLength(3)
  for (const name of ['second', 'other', 'third', 'fourth']) {
    await vi.advanceTimersByTimeAsync(1000)
    ends.get(name)!()
    await vi.advanceTimersByTimeAsync(100)
  }
  expect(begun).toEqual(['fails', 'second', 'other', 'third', 'fourth'])
  await Promise.all(asked)
})
