import { readdirSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { Problem } from './output'

type Row = Record<string, unknown>
export type AllTables = Record<string, Record<string, Row>>

/** Reads all tables: a file of the folder exports the rows of the table that it is named after. */
export async function loadTables(folder = 'content/tables'): Promise<AllTables> {
  const files = readdirSync(folder).filter(file => /^\w+\.ts$/.test(file))
  const tables = files.map(async file => {
    const { rows } = await import(pathToFileURL(resolve(join(folder, file))).href)
    return [file.slice(0, -3), rows] as const
  })
  return Object.fromEntries(await Promise.all(tables))
}

/**
 * Fields that name rows of other tables. A field may name several; 0 and an empty field name none. `kinds`
 * names the field that must hold 5, the kind of items, at the same place.
 */
const references: { table: string; field: string; names: string; separator?: string; kinds?: string }[] = [
  { table: 'prop', field: 'mergeDropId', names: 'drop' },
  { table: 'prop', field: 'bubbleBurst', names: 'drop' },
  { table: 'prop', field: 'itemGroup', names: 'propGroup' },
  { table: 'useDropProp', field: 'useDropId', names: 'drop' },
  { table: 'selfDropProp', field: 'selfDropId', names: 'drop' },
  { table: 'fixedProp', field: 'dropList', names: 'prop', separator: ',' },
  { table: 'drop', field: 'propId', names: 'prop', separator: ',', kinds: 'type' },
  { table: 'shopDrop', field: 'propId', names: 'prop', separator: ',', kinds: 'type' },
  { table: 'defaultProp', field: 'ItemId', names: 'prop' },
  { table: 'level', field: 'rewardDropId', names: 'drop' },
]

const neededSettings = [
  'auto_strength',
  'auto_strength_time',
  'share_minTime',
  'share_frist_minTime',
  'share_txt1',
]
const itemKind = 5

/** Finds what doesn't hold together in the tables, as far as they exist. */
export function checkTables(tables: AllTables): Problem[] {
  return [
    ...references.flatMap(rule => checkReference(tables, rule)),
    ...checkDrops(tables, 'drop'),
    ...checkDrops(tables, 'shopDrop'),
    ...checkLevels(tables.level ?? {}),
    ...checkItems(tables.prop ?? {}),
    ...neededSettings
      .filter(name => !(name in (tables.setting ?? {})))
      .map(name => ({ place: 'setting', message: `the row "${name}" is missing` })),
  ]
}

function checkReference(tables: AllTables, rule: (typeof references)[number]): Problem[] {
  const { table, field, names, separator, kinds } = rule
  return Object.entries(tables[table] ?? {}).flatMap(([id, row]) => {
    const kindsOf = kinds ? listOf(row[kinds]) : null
    const wanted = separator ? listOf(row[field], separator) : [row[field]]
    return wanted
      .filter(
        (one, index) => Number(one) !== 0 && one !== undefined && (kindsOf?.[index] ?? itemKind) === itemKind,
      )
      .filter(one => !(String(one) in (tables[names] ?? {})))
      .map(one => ({
        place: `${table} ${id}, ${field}`,
        message: `there is no row ${one} in the table "${names}"`,
      }))
  })
}

/** The entries of a drop's lists belong together, so there must be as many of each. */
function checkDrops(tables: AllTables, table: string): Problem[] {
  return Object.entries(tables[table] ?? {}).flatMap(([id, row]) => {
    const count = listOf(row.type).length
    return ['propId', 'num', 'weight', 'extra']
      .filter(field => row[field] !== undefined && listOf(row[field]).length !== count)
      .map(field => ({
        place: `${table} ${id}, ${field}`,
        message: `the list must have ${count} entries, as "type" has`,
      }))
  })
}

function checkLevels(levels: Record<string, Row>): Problem[] {
  const rows = Object.entries(levels)
  return rows.flatMap(([id, row], index) => {
    const before = Number(rows[index - 1]?.[1].experience ?? 0)
    const problems = []
    if (Number(row.level) !== index + 1) problems.push(`level ${index + 1} is missing`)
    if (Number(row.experience) <= before) problems.push('it takes no more experience than the level before')
    return problems.map(message => ({ place: `level ${id}`, message }))
  })
}

/** Loaded pictures are found again by their names alone, so no two items may have pictures of one name. */
function checkItems(items: Record<string, Row>): Problem[] {
  const owners = new Map<string, { id: string; path: unknown }>()
  return Object.entries(items).flatMap(([id, { imgPath }]) => {
    const name = String(imgPath).split('/').at(-1)!
    const owner = owners.get(name)
    if (!owner) owners.set(name, { id, path: imgPath })
    if (!owner || owner.path === imgPath) return []
    return {
      place: `prop ${id}, imgPath`,
      message: `the item ${owner.id} has another picture named "${name}"`,
    }
  })
}

/** Every picture of the bundle `atlas` that the rows ask for, and where. */
export function pictureRequests(tables: AllTables): { path: string; place: string }[] {
  const asks = (table: string, field: string, folder: string) =>
    Object.entries(tables[table] ?? {})
      .filter(([, row]) => row[field])
      .map(([id, row]) => ({ path: folder + row[field], place: `${table} ${id}, ${field}` }))
  return [
    ...asks('prop', 'imgPath', 'merge/'),
    ...asks('CoinPic', 'spriteName', 'merge/'),
    ...asks('skin', 'icon', 'adorn/'),
    ...['headFrame', 'card', 'reputation'].flatMap(table => asks(table, 'icon', 'headerSkin/')),
    ...['roleHead', 'roleBody', 'roleHat'].flatMap(table => asks(table, 'icon', 'roleSkin/')),
  ]
}

function listOf(value: unknown, separator = ','): (number | string)[] {
  if (value === undefined || value === '') return []
  return String(value)
    .split(separator)
    .map(part => (Number.isNaN(Number(part)) ? part : Number(part)))
}
