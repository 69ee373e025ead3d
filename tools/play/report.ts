import type { AllTables } from '../../content/kit/rows'
import { rhythms, VirtualPlayer } from './VirtualPlayer'

/** Lets a player play with each seed, and tells how it went: the mean of all, and the worst where that matters. */
export function report(
  tables: AllTables,
  seeds: number[],
  level: number,
  rhythm: keyof typeof rhythms = 'usual',
): string {
  const players = seeds.map(seed => {
    const player = new VirtualPlayer(tables, seed, rhythms[rhythm])
    player.playTo(level)
    return player
  })
  const rows = Array.from({ length: level - 1 }, (_, index) => {
    const diaries = players.flatMap(({ diary }) => diary[index] ?? [])
    const mean = (of: (diary: (typeof diaries)[number]) => number, digits = 0) =>
      (diaries.map(of).reduce((sum, value) => sum + value, 0) / diaries.length).toFixed(digits)
    const least = (chain: string) =>
      Math.min(...diaries.map(({ producers }) => producers[Number(chain)] ?? 0))
    return [
      index + 1,
      mean(({ minutes }) => minutes, 1),
      Math.max(...diaries.map(({ minutes }) => minutes)).toFixed(0),
      mean(({ energy }) => energy),
      mean(({ rests }) => rests, 1),
      mean(({ day }) => day, 1),
      `${mean(({ minutes, inReach }) => (100 * (inReach[2] + inReach[3])) / minutes)} %`,
      Math.max(...diaries.map(({ longestDry }) => longestDry)).toFixed(1),
      mean(({ waits }) => Math.max(...waits), 1),
      mean(({ coins }) => coins[0]),
      mean(({ coins }) => coins[1]),
      mean(({ diamonds }) => diamonds[0]),
      mean(({ diamonds }) => diamonds[1]),
      Math.min(...diaries.map(({ free }) => free)),
      Object.keys(diaries[0]?.producers ?? {})
        .map(chain => `${nameOf(tables, chain)}${least(chain)}`)
        .join(' '),
    ]
  })
  const head = [
    'level',
    'minutes',
    'most',
    'energy',
    'rests',
    'day',
    '2+ orders',
    'none for',
    'to build',
    'coins',
    'spent',
    'diamonds',
    'spent',
    'free',
    'producers, at least',
  ]
  const early = players.map(({ diary }) => diary.slice(0, 4).reduce((sum, { minutes }) => sum + minutes, 0))
  const stuck = players.filter(({ isStuck }) => isStuck)
  return [
    ...[head, ...rows].map(cells =>
      cells.map((cell, index) => String(cell).padEnd(index < 14 ? 10 : 0)).join(''),
    ),
    '',
    `${(players.flatMap(({ diary }) => diary.flatMap(({ waits }) => waits)).length / players.length).toFixed(0)} buildings in ${(players.flatMap(({ diary }) => diary).reduce((sum, { minutes }) => sum + minutes, 0) / players.length / 60).toFixed(1)} hours of play.`,
    `The first order is paid after ${Math.max(...players.map(one => one.firstOrder)).toFixed(1)} minutes at most,`,
    `level 5 reached after ${Math.max(...early).toFixed(0)} minutes of play at most.`,
    `Sold for want of room, of each chain: ${soldBy(tables, players)}`,
    `Nobody asks for: ${unasked(tables)
      .map(chain => nameOf(tables, chain))
      .join(', ')}`,
    stuck.length === 0
      ? 'Nobody got stuck.'
      : `STUCK: ${stuck.map(one => `seed ${seeds[players.indexOf(one)]} at level ${one.level}`)}`,
  ].join('\n')
}

const nameOf = (tables: AllTables, chain: string | number) => tables.propGroup?.[chain]?.groupName ?? chain

function soldBy(tables: AllTables, players: VirtualPlayer[]): string {
  const total = new Map<number, number>()
  for (const [chain, count] of players.flatMap(({ board }) => [...board.sold])) {
    total.set(chain, (total.get(chain) ?? 0) + count / players.length)
  }
  const most = [...total].sort(([, a], [, b]) => b - a).slice(0, 12)
  return most.map(([chain, count]) => `${nameOf(tables, chain)} ${count.toFixed(0)}`).join(', ')
}

/** The goods of the main board that no order wants. */
function unasked({ prop = {}, useDropProp = {}, task, taskTicket, loopTask }: AllTables): string[] {
  const orders = Object.values({ ...task, ...taskTicket, ...loopTask })
  const asked = orders.flatMap(({ itemList = '' }) => String(itemList).match(/\d+(?=\d\d\|)/g) ?? [])
  const producers = Object.keys(useDropProp).map(id => prop[id]?.itemGroup)
  const goods = Object.values(prop).filter(({ sellCoin, itemGroup }) => sellCoin && Number(itemGroup) < 50)
  return [...new Set(goods.map(({ itemGroup }) => itemGroup))]
    .filter(chain => !asked.includes(String(chain)) && !producers.includes(chain))
    .map(String)
}
