import { expect, test } from 'vitest'
import { HeadlessHost } from './headless'

test('timers run in order and exactly when they are due, including those started by other timers', () => {
  const host = new HeadlessHost()
  const start = host.now()
  const log: string[] = []
  const note = (name: string) => () => log.push(`${name} ${host.now() - start}`)
  host.after(200, note('late'))
  host.after(100, () => {
    note('first')()
    host.after(0, note('at once'))
    host.cancelTimer(cancelled)
    host.after(5000, note('never'))
  })
  host.after(100, note('second'))
  const cancelled = host.after(150, note('cancelled'))
  const beat = host.every(120, () => {
    note('beat')()
    if (host.now() - start === 360) host.cancelTimer(beat)
  })
  host.advance(1000)
  expect(log).toEqual([
    'first 100',
    'second 100',
    'at once 100',
    'beat 120',
    'late 200',
    'beat 240',
    'beat 360',
  ])
  expect(host.now() - start).toBe(1000)
})
