import type { Tables } from './Tables'

/** An item or a kind of reward, and how many. */
export type Pair = readonly [id: number, count: number]

const none: readonly never[] = []

/** "1,2,3", "1|2|3" or a single number. */
function numbers(value: unknown): readonly number[] {
  if (typeof value === 'number') return [value]
  return value ? partsOf(value).map(Number) : none
}

/** Numbers between commas. Where players choose, an entry lists the candidates and stays a text: "1003|1104". */
function choices(value: unknown): readonly (number | string)[] {
  if (typeof value === 'number') return [value]
  return value ? String(value).split(',').map(numberOr) : none
}

/** The same for ids of other rows: a 0 alone stands for none. */
function ids(value: unknown): readonly number[] {
  return value === '0' ? none : numbers(value || '')
}

/** Lists of numbers: "11|12,21|22|23" */
function lists(value: unknown): readonly (readonly number[])[] {
  if (!value) return none
  return String(value)
    .split(',')
    .map(list => list.split('|').map(Number))
}

/** "1104|1,1105|2" */
export function pairs(value: unknown): readonly Pair[] {
  return lists(value) as readonly Pair[]
}

/** A name that may look like a number. */
function text(value: unknown): string {
  return String(value ?? '')
}

function partsOf(value: unknown): string[] {
  const text = String(value)
  return text.split(text.includes('|') ? '|' : ',')
}

/** Lists between "|", each with ids between ",". */
function groups(value: unknown): readonly (readonly number[])[] {
  return value ? String(value).split('|').map(ids) : none
}

/** Parses a field of a table. It gets `undefined` where a row lacks the field. */
type Reader = (value: unknown) => unknown

/** A list of strings, none of which becomes a number. */
function textsBy(separator: string): (value: unknown) => readonly string[] {
  return value => (value === undefined || value === '' ? none : String(value).split(separator))
}

const task = { needId: ids, itemList: pairs, rewardList: pairs, mapShowId: ids, mapHideId: ids }
const drop = { type: numbers, propId: choices, num: choices, weight: numbers, extra: numbers }

/** What is sold: in most fields the n-th value belongs to the n-th of the goods. */
const goods = {
  dropIds: ids,
  btnType: numbers,
  itemPrice: numbers,
  goodid: numbers,
  vedioNum: numbers,
  shopNums: numbers,
  dicount: numbers,
  placeType: numbers,
  promotionText: numbers,
  oldPrice: numbers,
  shopTitle: textsBy('|'),
  activityResetItem: groups,
}
const gift = { dropIds: ids, btnType: numbers, giftPrice: numbers, goodid: numbers, vedioNum: numbers }

/**
 * How to parse the fields that hold several values, or a string that may look like a number. The rules get
 * the parsed values, with an empty list where a row lacks the field. The type of a row (`RowOf`) follows from
 * here.
 */
const fields = {
  act: { gradeExp: numbers },
  actBuildTask: task,
  actionDetailTable: { progressNode: numbers },
  actLevel: { rewardItemList: pairs, limitRewardList: pairs },
  alter: { cycleRange: numbers },
  drop,
  fixedProp: { dropList: ids, finishTaskId: ids },
  giftBag: gift,
  giftBagFree: gift,
  HBLack: gift,
  HBLackFree: gift,
  independentTask: task,
  loopTask: task,
  loopTaskControl: { queue: numbers },
  lucky: { Space: numbers },
  MainlineActivity: {
    itemGroupId: numbers,
    gradeExp: numbers,
    recoverId: numbers,
    payId: numbers,
    pos: numbers,
    scale: numbers,
  },
  mapFiles: { mapSize: numbers },
  mapSky: { itemId: text },
  mapVemo: { itemId: text },
  npcMove: { actions: lists, actArenas: lists },
  npcMoveRoute: { moveWay: numbers, popText: textsBy('|'), helloText: text },
  pack: { itemList: pairs },
  photo: { photoId: numbers },
  photoDetails: { unlockCost: numbers, propId: numbers, talkId: numbers },
  pointShop: { dropId: numbers, saleNums: numbers, salePrice: numbers },
  prop: { extraValue: numbers },
  propGroup: { gainList: ids },
  rank: { GroupName: textsBy('|') },
  shop: goods,
  shopDrop: drop,
  shopFree: goods,
  showLB: { ...goods, level: numbers, showWay: numbers, lifeNums: numbers },
  skin: { model: ids },
  skinGroup: { furniture: numbers, offset: numbers },
  system: { openTask: ids },
  talk: {
    nextId: ids,
    centerPos: numbers,
    option: textsBy(','),
    npcState: textsBy(','),
    npcPos: textsBy(','),
    npcDirect: textsBy(','),
  },
  task,
  taskAct: task,
  taskSky: task,
  taskTicket: task,
  toweract: { towerawardlimit: numbers, towerawarddrop: numbers },
  useDropProp: { BottomLine: pairs, refreshStorageTime: numbers },
} satisfies { [Name in keyof Tables]?: { [Field in keyof Tables[Name][string]]?: Reader } }

type Fields = typeof fields

/** A row as the rules get it. */
export type ReadRow<Name extends keyof Tables> = Name extends keyof Fields
  ? Omit<Tables[Name][string], keyof Fields[Name]> & {
      readonly [Field in keyof Fields[Name]]: Fields[Name][Field] extends (value: unknown) => infer Value
        ? Value
        : never
    }
  : Tables[Name][string]

/** Fields with text for players. They stay strings, even "100". */
const texts = new Set(
  'name Name title des desc text content caption zh en groupName dialogName popText titleDesc'.split(' '),
)

/** Parses a table as its tools write it, where numbers may be strings, and adds the ids to its rows. */
export function readTable(name: string, written: Record<string, object>): Record<string, object> {
  const readers = Object.entries<Reader>((fields as Record<string, Record<string, Reader>>)[name] ?? {})
  const rows: Record<string, object> = {}
  for (const key of Object.keys(written)) {
    const row: Record<string, unknown> = { ...written[key], id: idOf(key) }
    for (const field in row) {
      const value = row[field]
      if (typeof value === 'string' && field !== 'id' && !texts.has(field)) row[field] = numberOr(value)
    }
    for (const [field, read] of readers) row[field] = read(row[field])
    rows[key] = row
  }
  return rows
}

/** The number that a text stands for. "007" and "1e3" are names, not numbers. */
function numberOr(text: string): number | string {
  // Most texts are words: their letters come after ":", which follows the digits.
  if (text === '' || text > ':') return text
  const number = Number(text)
  return Number.isFinite(number) && String(number) === text ? number : text
}

function idOf(key: string): number | string {
  const id = Number(key)
  return Number.isNaN(id) ? key : id
}
