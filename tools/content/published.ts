import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import type { AllTables } from '../../content/kit/rows'
import type { Problem } from './output'

/** Orders and buildings by the ids that players' saves contain, each with what tells it from all others. */
type Names = Record<string, string>

/** Everything that builds for players have ever contained. */
const list = 'content/story/published.json'

function namesIn(tables: AllTables): Names {
  const rows = ['task', 'taskTicket', 'loopTask'].flatMap(name => Object.entries(tables[name] ?? {}))
  return Object.fromEntries(rows.map(([id, row]) => [id, String(row.icon ?? row.des)]))
}

/** Finds ids in saves that would mean something else, or nothing. A new text for the same thing is fine. */
export function checkPublished(tables: AllTables, published: Names = readList()): Problem[] {
  const now = namesIn(tables)
  const idsByName = new Map(Object.entries(now).map(([id, name]) => [name, id]))
  return Object.entries(published).flatMap(([id, name]) => {
    if (now[id] === name) return []
    const newId = idsByName.get(name)
    if (now[id] && !newId) return []
    const change = newId ? `would be ${newId} from now on` : 'would be gone'
    const advice = `If no player has met it yet, take it out of ${list}.`
    return {
      place: 'content/story',
      message: `"${name}" is ${id} in players' saves, and ${change}. ${advice}`,
    }
  })
}

/** Notes what goes out to players with this build. */
export function publish(tables: AllTables): void {
  const before = readList()
  const names = { ...before, ...namesIn(tables) }
  const text = `${JSON.stringify(names, null, 2)}\n`
  if (text !== `${JSON.stringify(before, null, 2)}\n`) writeFileSync(list, text)
}

function readList(): Names {
  return existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : {}
}
