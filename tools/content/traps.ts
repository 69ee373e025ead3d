import { type AllTables, listOf, type Row } from '../../content/kit/rows'
import { DropTpye, PackMode } from '../../src/framework/tables/LevelUtils'
import type { Problem } from './output'

/** What `extraType` of an item says. */
const [consumable, container, copyCard, limited, trashCan, flowerpot] = [1, 3, 4, 6, 7, 8]
/** Chains whose items work on others, or on the whole board. */
const helperChains = [209, 210, 211, 214]
const cells = 63
/** What "jqtype" of a line says. */
const scene = 3

type Finding = [place: string, message: string]

/**
 * Finds rows that name each other correctly and would still leave a player stuck: with an item that nobody can
 * use, an order that can't be filled, or a producer that is gone for good.
 */
export function checkTraps(tables: AllTables): Problem[] {
  const checks = [
    producers,
    containers,
    orders,
    unknownGoods,
    scriptedItems,
    specialItems,
    flowerpotRecipes,
    openingBoards,
    silentRewards,
    stories,
    festivals,
  ]
  return checks.flatMap(check => check(tables)).map(([place, message]) => ({ place, message }))
}

/** The scene that leaves the map: nothing waits for its end. */
const departure = 10001

/**
 * A task goes on only once its story is over. So that must not end with a scene on the map, which may keep the
 * player for long.
 */
function stories({ talk = {}, task = {} }: AllTables): Finding[] {
  const endOf = (id: unknown, seen: unknown[] = []): Row | undefined => {
    const row = talk[String(id)]
    const [next] = listOf(row?.nextId, '|').filter(Number)
    if (next && !seen.includes(next)) return endOf(next, [...seen, next])
    return row && Number(row.jqtype) !== scene && row.tiggerId ? endOf(row.tiggerId, [...seen, id]) : row
  }
  const scenes = Object.entries(talk).flatMap(([id, { jqtype, tiggerId }]): Finding[] => {
    if (Number(jqtype) === scene) return tiggerId ? [] : [[`talk ${id}`, 'it names no scene']]
    const isScene = !tiggerId || Number(talk[String(tiggerId)]?.jqtype) === scene
    return isScene ? [] : [[`talk ${id}, tiggerId`, `${tiggerId} is no row with a scene`]]
  })
  const endings = Object.entries(task).flatMap(([id, { storyId }]): Finding[] => {
    const last = storyId ? endOf(storyId) : undefined
    if (Number(last?.jqtype) !== scene || Number(last?.tiggerId) === departure) return []
    return [[`task ${id}, storyId`, 'the story of a task must not end with a scene on the map']]
  })
  return [...scenes, ...endings]
}

/** Finds festivals in which there is nothing to play for: neither levels nor orders that pay points. */
function festivals({
  activityInfo = {},
  act = {},
  actLevel = {},
  independentTask = {},
}: AllTables): Finding[] {
  const has = (rows: Record<string, Row>, field: string, id: string) =>
    Object.values(rows).some(row => String(row[field]) === id)
  return Object.entries(activityInfo).flatMap(([id, { pays }]): Finding[] => {
    const place = `activityInfo ${id}, pays`
    if (pays === 'points' && !has(independentTask, 'actid', id)) return [[place, 'no order pays its points']]
    const hasLevels = !!act[id]?.itemGroup && has(actLevel, 'actId', id)
    return pays === 'levels' && !hasLevels ? [[place, 'it has no levels, or no items that bring them']] : []
  })
}

const rowsOf = (tables: AllTables, name: string) => Object.entries(tables[name] ?? {})

/** The first numbers of pairs such as "1104|1,1105|2". */
const itemsIn = (pairs: unknown) => listOf(pairs).map(pair => String(listOf(pair, '|')[0]))

function itemsOfDrop({ drop = {} }: AllTables, id: unknown): string[] {
  const { type, propId } = drop[String(id)] ?? {}
  const kinds = listOf(type)
  return listOf(propId)
    .filter((_, index) => kinds[index] === DropTpye.Prop)
    .map(String)
}

function producers(tables: AllTables): Finding[] {
  const { prop = {}, drop = {} } = tables
  const uses = usesOf(tables)
  const useless = (place: string, dropId: unknown) =>
    itemsOfDrop(tables, dropId)
      .filter(item => prop[item] && !uses.has(item))
      .map((item): Finding => [place, `${item} can neither be merged nor used`])

  const tapped = rowsOf(tables, 'useDropProp').flatMap(([id, row]): Finding[] => {
    const place = `useDropProp ${id}`
    const kind = Number(prop[id]?.extraType ?? 0)
    const charges = Number(row.startStorageMerge ?? 0)
    const refill = listOf(row.refreshStorageTime, '|')
    const paysMoney = listOf(drop[String(row.useDropId)]?.type).some(type => type !== DropTpye.Prop)
    const findings = useless(place, row.useDropId)
    if (refill.length && !(Number(refill[0]) > 0 && Number(refill[1]) > 0)) {
      findings.push([place, 'a refill must bring something: leave it out where there is none'])
    }
    if (!refill.length && !charges) findings.push([place, 'it has neither charges nor a refill'])
    if (!refill.length && (kind === 0 || kind === limited)) findings.push([place, 'it is never refilled'])
    if (paysMoney && (kind !== consumable || charges > 1)) {
      findings.push([place, 'the tap that pays money or energy takes the item away, with all its charges'])
    }
    return findings
  })
  const selfDropping = rowsOf(tables, 'selfDropProp').flatMap(([id, row]) =>
    useless(`selfDropProp ${id}`, row.selfDropId),
  )
  return [...tapped, ...selfDropping]
}

/** All items that are good for something. */
function usesOf(tables: AllTables): Set<string> {
  const { prop = {}, useDropProp = {}, selfDropProp = {} } = tables
  const asked = [
    ...rowsOf(tables, 'task').flatMap(([, row]) => itemsIn(row.itemList)),
    ...rowsOf(tables, 'pack').flatMap(([, row]) => itemsIn(row.itemList)),
    ...rowsOf(tables, 'propCombo').flatMap(([, row]) => [String(row.prop1), String(row.prop2)]),
    ...rowsOf(tables, 'putinto39301').map(([, row]) => String(row.propid)),
    ...rowsOf(tables, 'photoDetails').flatMap(([, row]) => listOf(row.propId, '|').map(String)),
    ...rowsOf(tables, 'MainlineActivity').flatMap(([, row]) => listOf(row.itemGroupId, '|').map(String)),
  ]
  const experience = rowsOf(tables, 'act').map(([, row]) => Number(row.itemGroup))
  const usable = Object.entries(prop).filter(([id, row]) => {
    const isHelper = helperChains.includes(Number(row.itemGroup)) || Number(row.extraType ?? 0) >= container
    const isUsed = isHelper || id in useDropProp || id in selfDropProp
    return isUsed || Number(row.mergeDropId ?? 0) > 0 || experience.includes(Number(row.itemGroup))
  })
  return new Set([...asked, ...usable.map(([id]) => id)])
}

function containers(tables: AllTables): Finding[] {
  const packs = rowsOf(tables, 'pack')
  const partners = rowsOf(tables, 'propCombo').flatMap(([, row]) => [String(row.prop1), String(row.prop2)])
  const empty = rowsOf(tables, 'prop')
    .filter(
      ([id, row]) =>
        Number(row.extraType) === container && !packs.some(([, pack]) => String(pack.itemId) === id),
    )
    .map(([id]): Finding => [`prop ${id}`, 'it asks for things, but no row of "pack" says for which'])
  const wrong = packs.flatMap(([id, row]): Finding[] => {
    const place = `pack ${id}`
    if (Number(row.mode) !== PackMode.Single)
      return [[place, 'nothing can be put into a container of this mode']]
    return itemsIn(row.itemList)
      .filter(item => partners.includes(item))
      .map(item => [place, `${item} merges with other items, so it can't be put in`])
  })
  return [...empty, ...wrong]
}

/** Finds orders for items that count while they stand on the board, but can't be handed in. */
function orders(tables: AllTables): Finding[] {
  return rowsOf(tables, 'task').flatMap(([id, row]) =>
    itemsIn(row.itemList)
      .filter(item => {
        const { boxUnlockTime, extraType } = tables.prop?.[item] ?? {}
        return Number(boxUnlockTime) > 0 || [container, trashCan, flowerpot].includes(Number(extraType))
      })
      .map((item): Finding => [`task ${id}, itemList`, `${item} can't be handed in`]),
  )
}

/** Finds orders of the main board for items that no new player will ever have. */
function unknownGoods(tables: AllTables): Finding[] {
  const { prop = {}, useDropProp = {}, selfDropProp = {}, defaultProp, level } = tables
  if (!defaultProp) return []
  const known = new Set(Object.values(defaultProp).map(({ ItemId }) => String(ItemId)))
  for (const { rewardDropId } of Object.values(level ?? {})) {
    for (const item of itemsOfDrop(tables, rewardDropId)) known.add(item)
  }
  const prizes = rowsOf(tables, 'pack').map(([, row]) => [String(row.itemId), String(row.changeItemId)])
  // The loop also visits items that are added to `known` meanwhile.
  for (const id of known) {
    const drops = [prop[id]?.mergeDropId, useDropProp[id]?.useDropId, selfDropProp[id]?.selfDropId]
    const won = prizes.filter(([container]) => container === id).map(([, prize]) => prize!)
    for (const item of [...drops.flatMap(drop => itemsOfDrop(tables, drop)), ...won]) known.add(item)
  }
  return rowsOf(tables, 'task')
    .filter(([, row]) => !row.actid && !row.mlaId && !row.actId)
    .flatMap(([id, { itemList }]) => itemsIn(itemList).map(item => ({ id, item })))
    .filter(({ item }) => !known.has(item))
    .map(({ id, item }) => [`task ${id}, itemList`, `${item} comes out of nothing that players get`])
}

/**
 * A board remembers how many scripted items it has given, not which. So a row may only begin to count when all
 * rows before it do.
 */
function scriptedItems(tables: AllTables): Finding[] {
  const rows = rowsOf(tables, 'fixedProp')
  return rows.flatMap(([id, row], index) => {
    const tasks = listOf(row.finishTaskId)
    const later = rows.slice(0, index).filter(([, before]) => {
      const needed = listOf(before.finishTaskId)
      const isHigher = Number(before.startLevel ?? 0) > Number(row.startLevel ?? 0)
      return (
        String(before.itemId) === String(row.itemId) &&
        (isHigher || needed.some(task => !tasks.includes(task)))
      )
    })
    return later.map(([before]): Finding => [`fixedProp ${id}`, `it may count before row ${before} does`])
  })
}

function specialItems(tables: AllTables): Finding[] {
  const { prop = {}, useDropProp = {}, super: copyCards = {} } = tables
  const isPot = (id: string) => Number(prop[id]?.extraType) === flowerpot
  const items = Object.entries(prop).flatMap(([id, row]): Finding[] => {
    const kind = Number(row.extraType ?? 0)
    const findings: [boolean, string][] = [
      [Number(row.boxUnlockTime) > 0 && !(id in useDropProp), 'the chest is empty'],
      [Number(row.bubbleTime) > 0 && !row.bubbleBurst, 'nothing is left when its bubble bursts'],
      [kind === copyCard && !(id in copyCards), 'there is nothing that it can copy'],
      [kind === flowerpot && row.extraValue !== '1|2', 'a flowerpot is one cell wide and two high'],
      [kind === trashCan && !(listOf(row.extraValue, '|')[1] in prop), 'it gives nothing when it is full'],
    ]
    return findings.filter(([isWrong]) => isWrong).map(([, message]) => [`prop ${id}`, message])
  })

  // Only the holding queue looks for two free cells.
  const sources = [
    ...rowsOf(tables, 'useDropProp').map(([id, row]) => [`useDropProp ${id}`, row.useDropId]),
    ...rowsOf(tables, 'selfDropProp').map(([id, row]) => [`selfDropProp ${id}`, row.selfDropId]),
    ...Object.entries(prop).map(([id, row]) => [`prop ${id}`, row.mergeDropId]),
  ]
  const pots = sources.flatMap(([place, dropId]) =>
    itemsOfDrop(tables, dropId)
      .filter(isPot)
      .map((id): Finding => [String(place), `the flowerpot ${id} needs two cells, and gets one`]),
  )
  return [...items, ...pots]
}

function flowerpotRecipes(tables: AllTables): Finding[] {
  const seeds = Object.keys(tables.putinto39301 ?? {})
  const known = new Set(rowsOf(tables, 'mergepack39301').map(([, row]) => pairOf(listOf(row.position, '|'))))
  const pairs = seeds.flatMap((seed, index) => seeds.slice(index).map(other => [seed, other]))
  return pairs
    .filter(pair => !known.has(pairOf(pair)))
    .map(pair => ['mergepack39301', `nothing grows from the seeds ${pair.join(' and ')}`])
}

const pairOf = (codes: (string | number)[]) => codes.map(Number).sort().join('|')

function openingBoards(tables: AllTables): Finding[] {
  return ['defaultProp', 'actefaultItem'].flatMap(table => {
    const taken = new Set<string>()
    return rowsOf(tables, table).flatMap(([id, row]) => {
      const place = `${table} ${id}`
      const cell = `${row.PlayerLevelType}, ${row.index}`
      const findings: Finding[] = []
      if (taken.has(cell)) findings.push([place, 'another row fills this cell, too'])
      if (!(Number(row.index) >= 0 && Number(row.index) < cells))
        findings.push([place, 'there is no such cell'])
      taken.add(cell)
      if (isStuck(tables.prop?.[String(row.ItemId)], row)) {
        findings.push([place, `${row.ItemId} merges with nothing, so it never leaves its cobweb`])
      }
      return findings
    })
  })
}

/** An item in a cobweb is freed only by a merge. A box turns into a cobweb, unless it leaves a free item. */
function isStuck(item: Row | undefined, { ItemState, ItemStatus }: Row): boolean {
  return !!item && Number(ItemState) > 0 && !Number(ItemStatus) && !Number(item.mergeDropId)
}

/** Rewards that are marked as claimed only when their popup says so, and the field that names them. */
const claimed = {
  photo: 'dropId',
  photoDetails: 'dropId',
  rankdrop: 'DropId',
  inviteAwardLevel: 'LevelAward',
}

/** Furniture skins have a window of their own, which never says that a reward was claimed. */
function silentRewards(tables: AllTables): Finding[] {
  return Object.entries(claimed).flatMap(([table, field]) =>
    rowsOf(tables, table)
      .map(([id, row]) => ({ id, kinds: listOf(tables.drop?.[String(row[field])]?.type) }))
      .filter(({ kinds }) => kinds.length > 0 && kinds.every(kind => Number(kind) === DropTpye.Skin))
      .map(
        ({ id }): Finding => [
          `${table} ${id}, ${field}`,
          'with nothing but skins it could be claimed for ever',
        ],
      ),
  )
}
