import type { LoopTaskControlRow, TaskRow } from '../../src/framework/tables/Tables'
import { changesOf } from '../kit/map/props'
import { buildings } from './buildings'
import { everyday } from './everyday'
import { type Order, orders } from './orders'
import { skyEveryday } from './sky'
import { storyOf } from './talks'

/** Kinds of tasks. */
const [buildByItems, mergeOrder, buildByTicket] = [1, 2, 3]

/** How many orders are on offer at a time: filling one opens the one this many places later. */
const offered = 5
/** The stars of this many of a level's dearest orders aren't needed: nobody has to fill every last order. */
const spare = 3

/** Exceptions: the first levels take only minutes, and each a little longer than the one before. */
const spares: Record<number, number> = { 2: 2, 3: 4, 4: 5 }

/**
 * On the islands, the buildings of a level cost this many times what its orders pay. The rest comes from
 * everyday orders, so these levels take longer by about the same factor. It rises over the first ones.
 */
const dearnessOf = (level: number) =>
  level > townLevels ? Math.min(1.8 + 0.3 * (level - townLevels), 3.3) : 1

type Tasks = Record<string, TaskRow>

const levels = Array.from({ length: buildings.at(-1)!.level }, (_, index) => index + 1)
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

/** What the items take, in items of the lowest level: two of a level make one of the next. */
const effortOf = ([, items]: Order) => sum(items.map(id => 2 ** ((id % 100) - 1)))
const starsOf = (order: Order) => Math.ceil(effortOf(order) / 4)

function countsOf(items: number[]): string {
  return [...new Set(items)].map(id => `${id}|${items.filter(other => other === id).length}`).join()
}

const allOrders = levels.flatMap(level =>
  (orders[level] ?? []).map((order, n) => ({
    order,
    level,
    id: order[3] ?? (level > 20 ? 20_001 : 10_801) + 100 * level + n,
  })),
)

const rowOf = (order: Order) => {
  const [who, items, des] = order
  return { type: mergeOrder, itemList: countsOf(items), ticket: starsOf(order), who, des }
}

export const orderRows: Tasks = Object.fromEntries(
  allOrders.map(({ order, level, id }, index) => {
    const needId = allOrders[index - offered]?.id ?? ''
    return [id, { ...rowOf(order), needId, needLevel: level }]
  }),
)

// Orders that return

const endless = 9999
const groupOf = (round: number, index: number) => 10 * (round + 1) + index

/** The level that completes the town, and the last level. */
const [townLevels, lastLevel] = [20, levels.length]

/** The first two rounds begin when the town is rebuilt, the last one when the islands are, too. */
const allRounds = [...everyday, skyEveryday]
const levelOfRound = (round: number) => (round < everyday.length ? townLevels : lastLevel)

/** Each round begins when one of the last orders before it is filled, a different one for every round. */
export const everydayRows = Object.fromEntries(
  allRounds.flatMap((groups, round) =>
    groups.flatMap((group, index) =>
      group.map((order, n) => {
        const needLevel = levelOfRound(round)
        const before = allOrders.filter(({ level }) => level <= needLevel)
        const isFirst = index === 0 && n === 0
        const needId = isFirst ? before.at(round - offered)!.id : ''
        const row = { ...rowOf(order), needId, needLevel, group: groupOf(round, index) }
        return [15_000 + 10 * groupOf(round, index) + n, row]
      }),
    ),
  ),
)

export const rounds: Record<string, LoopTaskControlRow> = Object.fromEntries(
  allRounds.map((groups, round) => {
    const queue = groups.map((_, index) => groupOf(round, index)).join('|')
    return [round + 1, { loopCount: endless, queue, type: 1 }]
  }),
)

/** The first two buildings cost items, since new players have no stars yet. */
const firstCosts: Record<number, string> = { 2001: '1103|1', 2002: '1104|1' }

const payOf = (level: number) => (orders[level] ?? []).map(starsOf).sort((a, b) => b - a)

/** The stars left over at the end of each level. They never drop so fast that old orders must be filled. */
const leftOver = [0]
for (const level of levels) {
  const dearest = sum(payOf(level).slice(0, spares[level] ?? spare))
  leftOver.push(Math.max(dearest, Math.floor(0.95 * leftOver.at(-1)!)))
}

/** The stars that players can spend on buildings by the end of a level. */
const budgetUntil = (last: number) => sum(levels.slice(0, last).flatMap(payOf)) - leftOver[last]!

/**
 * The cost of all buildings of a level, before `dearnessOf`. On the islands, where orders differ more, it is
 * averaged with the neighbouring levels, so that none takes much longer than the one before.
 */
function budgetOf(level: number): number {
  const reach = level > townLevels + 2 && level < lastLevel - 1 ? 2 : 0
  return (budgetUntil(level + reach) - budgetUntil(level - reach - 1)) / (2 * reach + 1)
}

export const buildingRows: Tasks = Object.fromEntries(
  buildings.map((building, index) => {
    const { task: id, level, title, des, name, scene, area, after, from = level } = building
    const { shows, hides } = changesOf(scene, building)
    const ofLevel = buildings.filter(other => other.level === level)
    const indexInLevel = ofLevel.indexOf(building)
    // The later buildings of a level are a little cheaper, since players fill the easy orders first.
    const budget = budgetOf(level)
    const upTo = (count: number) =>
      Math.floor((budget * count * (3 * ofLevel.length - count)) / (2 * ofLevel.length ** 2))
    const stars = Math.round(dearnessOf(level) * (upTo(indexInLevel + 1) - upTo(indexInLevel)))
    // The first building of a level unlocks all others of it.
    const first = indexInLevel > 0 ? ofLevel[0]! : buildings[index - 1]
    const before = after ? buildings.find(other => other.name === after) : first
    const cloud = scene.areas
      .flatMap(one => [one.cloud, one.quarter?.mist])
      .find(one => one?.liftedBy === name)
    const row = {
      needId: before?.task ?? '',
      rewardExp: experienceOf(level),
      title,
      des,
      icon: name,
      storyId: storyOf(name),
      mapShowId: shows.join(),
      mapHideId: hides.join(),
      worldMapArea: area,
      ...(cloud && { cloudId: name }),
    }
    const cost = firstCosts[id]
    if (cost) return [id, { type: buildByItems, itemList: cost, ...row }]
    const levelNotice = indexInLevel === 0 && { levelNotice: `小镇升到${from}级，就能在这里动工啦！` }
    return [id, { type: buildByTicket, ticket: stars, needLevel: from, ...row, ...levelNotice }]
  }),
)

/** The experience for each building of a level. */
function experienceOf(level: number): number {
  return 5 + 5 * level
}

/** The experience that a level takes: that of all its buildings. */
export const spans = levels.map(
  level => experienceOf(level) * buildings.filter(one => one.level === level).length,
)
