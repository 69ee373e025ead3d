import { expect, test } from 'vitest'
import { conversations } from '../content/story/conversations'
import { talkRows } from '../content/story/talks'

/** A letter takes a tenth of a second, and a line some time to be looked at. */
const secondsFor = (text = '') => text.length / 10 + 0.5
/** In seconds. Players don't wait longer for the game to go on. */
const maxSeconds = 60

/** All ways through a conversation, by the rows that are shown. */
function waysFrom(id: string, seen: string[] = []): string[][] {
  const row = talkRows[id]!
  expect(seen, `${id} comes twice`).not.toContain(id)
  const next = String(row.nextId || '')
    .split('|')
    .filter(one => Number(one))
  if (next.length === 0) return [[...seen, id]]
  return next.flatMap(one => waysFrom(one, [...seen, id]))
}

test('every conversation comes to its end in less than a minute, whatever the player answers', () => {
  const starts = conversations.map(({ id }) => String(id))
  const later = new Set(conversations.flatMap(({ scene, goesOnAt }) => (scene && goesOnAt) || []).map(String))
  const shown = new Set<string>()
  for (const start of starts) {
    for (const way of waysFrom(start)) {
      for (const id of way) shown.add(id)
      // A scene on the map splits what is one conversation in the table.
      const end = way.findIndex((id, n) => n > 0 && later.has(id))
      const rows = way.slice(0, end < 0 ? way.length : end).map(id => talkRows[id]!)
      expect(rows.reduce((sum, { content }) => sum + secondsFor(content), 0)).toBeLessThan(maxSeconds)
    }
  }
  // Scenes that follow a last line are reached by its trigger.
  const scenes = Object.values(talkRows).map(({ tiggerId }) => String(tiggerId))
  expect(Object.keys(talkRows).filter(id => !shown.has(id) && !scenes.includes(id))).toEqual([])
})
