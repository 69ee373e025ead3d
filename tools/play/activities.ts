import { seasons } from '../../content/festivals/seasons'
import type { AllTables } from '../../content/kit/rows'
import { MemoryStorage } from '../../src/host/headless'
import { ActivityPlayer, type Standing } from './ActivityPlayer'
import { VirtualPlayer } from './VirtualPlayer'

/** When players look in, and for how long at most. */
const habits: Record<string, { visits: number[]; minutes: number }> = {
  'once a day': { visits: [20], minutes: 8 },
  'twice a day': { visits: [12.5, 20], minutes: 12 },
  'four times a day': { visits: [8, 12.5, 18, 21.5], minutes: 15 },
}
const openLevel = 10
/** The stall can begin on any day. */
const anyDay = new Date(2027, 0, 10, 12)

const devices = new Map<number, Map<string, string>>()

/** The save of somebody who has just reached the level of the activities. */
function deviceOf(tables: AllTables, seed: number): MemoryStorage {
  if (!devices.has(seed)) {
    const player = new VirtualPlayer(tables, seed)
    player.playTo(openLevel)
    devices.set(seed, player.storage.texts)
  }
  return new MemoryStorage(devices.get(seed))
}

export function playActivity(tables: AllTables, seed: number, id: number, habit: string): Standing {
  const { visits, minutes } = habits[habit]!
  const player = new ActivityPlayer(tables, deviceOf(tables, seed), id, visits, minutes, seed)
  return player.play((seasons[id]?.start ?? anyDay).getTime() + 1000)
}

/** Lets each player play activities from their first hour to their last, and tells how far they come. */
export function reportActivities(tables: AllTables, seeds: number[], ids = Object.keys(tables.act!)): string {
  const lines = ids.flatMap(id =>
    Object.keys(habits).flatMap(habit =>
      seeds.map(seed => {
        const { done, of, days, tiers, minutes, energy } = playActivity(tables, seed, Number(id), habit)
        return [
          String(tables.act![id]!.actTitle).padEnd(12, '　'),
          habit.padEnd(18),
          `${done} of ${of}`.padEnd(10),
          (days === undefined ? '' : `after ${days.toFixed(1)} days`).padEnd(17),
          `${minutes.toFixed(0)} minutes, ${energy} energy`,
          tiers ? `, ${tiers[0]} of ${tiers[1]} tiers sold out` : '',
        ].join('')
      }),
    ),
  )
  return lines.join('\n')
}
