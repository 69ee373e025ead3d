import { expect, test } from 'vitest'
import { Turns } from './Turns'

test('a player who asks much waits for it, and nobody else does', async () => {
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
  for (const name of ['fails', 'second', 'other', 'third', 'fourth']) {
    ends.get(name)!()
    await new Promise(resolve => setImmediate(resolve))
  }
  expect(begun).toEqual(['fails', 'second', 'other', 'third', 'fourth'])
  await Promise.all(asked)
})
