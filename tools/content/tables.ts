import { type AllTables, listOf, type Row } from '../../content/kit/rows'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { taskTables } from '../../src/framework/tables/Tables'
import { readAuthored } from './authored'
import { checkGoods } from './goods'
import type { Problem } from './output'
import { checkTraps } from './traps'

/** Reads all tables: a file of the folder exports the rows of the table that it is named after. */
export async function loadTables(folder = 'content/tables'): Promise<AllTables> {
  return Object.fromEntries(await readAuthored(folder, 'rows'))
}

const task = {
  needId: 'task',
  itemList: 'prop pairs',
  rewardList: 'prop pairs',
  mapShowId: 'mapVemo mapSky',
  mapHideId: 'mapVemo mapSky',
  worldMapArea: 'worldMapArea',
  storyId: 'talk',
  talkId: 'talk',
  mlaId: 'MainlineActivity',
  actId: 'act',
  actid: 'act',
}
const goods = { dropIds: 'shopDrop', goodid: 'pay' }
const shop = { ...goods, MLAId: 'MainlineActivity', activityId: 'act', activityResetItem: 'prop' }
const gift = { ...goods, lvLimit: 'task' }
const shortageGift = { ...goods, taskLimit: 'task' }

/**
 * The tables whose rows each field names: one row or several, with any separators between them. With "pairs"
 * only the first number of each pair is an id. `id` stands for the row's own.
 */
const references: Record<string, Record<string, string>> = {
  act: { itemGroup: 'propGroup', actEndTask: 'task', Rewards: 'drop', photoGroup: 'photo' },
  actCatalog: { id: 'act' },
  actefaultItem: { PlayerLevelType: 'act', ItemId: 'prop' },
  activity: { photoGroup: 'photo' },
  actLevel: {
    actId: 'act',
    actexpId: 'propGroup',
    rewardItemList: 'prop pairs',
    limitRewardList: 'prop pairs',
  },
  alterAward: { alterId: 'alter', payId: 'pay', shopDropId: 'shopDrop' },
  autoMove: { id: 'task', monActId: 'npcMove', guiMiActId: 'npcMove', lingJuActId: 'npcMove' },
  defaultProp: { ItemId: 'prop' },
  entrust: { actId: 'MainlineActivity', dropId: 'drop' },
  fixedProp: { itemId: 'prop', dropList: 'prop', finishTaskId: 'task' },
  giftBag: gift,
  giftBagFree: gift,
  growthfund: { fundaward: 'drop' },
  HBLack: { ...shortageGift, needGiftlimit: 'HBLack' },
  HBLackFree: { ...shortageGift, needGiftlimit: 'HBLackFree' },
  inviteAwardLevel: { LevelAward: 'drop' },
  level: { rewardDropId: 'drop' },
  loopTaskControl: { extra: 'act' },
  lucky: { ActivityId: 'MainlineActivity', DropId: 'drop' },
  luckyRule: { id: 'MainlineActivity' },
  luckyvalue: { ActivityId: 'MainlineActivity' },
  mail: { reward: 'prop pairs' },
  MainlineActivity: { itemGroupId: 'prop', recoverId: 'prop', payId: 'pay' },
  mapFiles: { firstArea: 'worldMapArea' },
  mergepack39301: { position: 'putinto39301', merge: 'prop' },
  npcMove: { actions: 'actionDetailTable' },
  npcMoveRoute: { mapFileId: 'mapFiles' },
  pack: { itemId: 'prop', itemList: 'prop pairs', changeItemId: 'prop' },
  passAward: { passId: 'MainlineActivity', awardFree: 'drop', awardPay1: 'drop', awardPay2: 'drop' },
  photo: { photoId: 'photoDetails', actId: 'act', dropId: 'drop' },
  photoDetails: { propId: 'prop', talkId: 'talk', dropId: 'drop' },
  pointShop: { activityId: 'act', dropId: 'shopDrop' },
  pointShopSetting: { activeId: 'act' },
  prop: { itemGroup: 'propGroup', mergeDropId: 'drop', bubbleBurst: 'drop' },
  propCombo: { prop1: 'prop', prop2: 'prop', mergeDropId: 'drop' },
  propGroup: { gainList: 'prop' },
  putinto39301: { propid: 'prop' },
  rank: { List: 'act MainlineActivity' },
  rankdrop: { Rankid: 'rank', DropId: 'drop' },
  selfDropProp: { id: 'prop', selfDropId: 'drop' },
  sevenTask: { taskAward: 'drop' },
  shop,
  shopFree: shop,
  showLB: shop,
  skin: { model: 'mapVemo mapSky' },
  skinGroup: { furniture: 'skin', worldMapId: 'mapFiles' },
  super: { id: 'prop' },
  system: { openTask: 'task' },
  talk: { nextId: 'talk' },
  task,
  ...Object.fromEntries(taskTables.map(name => [name, task])),
  totalAward: { rewardDropId: 'drop' },
  toweract: { towerawarddrop: 'drop', spaward: 'towermugen' },
  towerlayer: { towerId: 'toweract', payid: 'pay', dropId: 'drop' },
  towermugen: { towerId: 'toweract', dropId: 'drop' },
  useDropProp: { id: 'prop', useDropId: 'drop', BottomLine: 'prop pairs' },
  weeklyCard: { payId: 'pay', getNowId: 'shopDrop', everyDayGetId: 'shopDrop' },
  worldMapArea: { mapFileId: 'mapFiles', unlockTask: 'task', fullAward: 'drop' },
}

/** Smaller numbers name no row: 0 never does, nor does a kind or place in a list of items, nor 1 for "any task". */
const firstIds: Record<string, number> = { prop: 100, task: 2 }

/** Where the ids of a drop's entries lead, by the kind of the entry. A currency may go without. */
const kindTables: Partial<Record<DropTpye, string>> = {
  [DropTpye.Prop]: 'prop',
  [DropTpye.DepotMax]: 'house',
  [DropTpye.choice]: 'prop',
  [DropTpye.Skin]: 'skin',
  [DropTpye.HeadFrame]: 'headFrame',
  [DropTpye.Card]: 'card',
  [DropTpye.Reputation]: 'reputation',
  [DropTpye.Hairstyle]: 'roleHead',
  [DropTpye.Clothes]: 'roleBody',
  [DropTpye.Hat]: 'roleHat',
}

/** Tables that the game merges: a second row with the same id would hide the first. */
const joinedTables = [
  ['task', ...taskTables],
  ['shop', 'showLB'],
  ['shopFree', 'showLB'],
  ['mapVemo', 'mapSky'],
]

/** The folder of the bundle `atlas` with a row's pictures, or two folders with a blank between them. */
type Folder = string | ((row: Row, id: string) => string | undefined)

const icon = { icon: 'headerSkin/' }
const rolePart = { icon: 'roleSkin/' }
const offer = { bgPic: 'ui/openScreenGift/' }
const taskPicture = { icon: 'task/icon/', who: 'merge/people/' }
const floor = { towerbuild: 'ui/climbTower/towerBg/' }

/** The fields that name pictures, several of them with "|" between. Where no folder stands, they hold whole paths. */
const pictures: Record<string, Record<string, Folder>> = {
  act: {
    actImg: 'activityMenu/',
    mergeEnterIcon: row => (Number(row.mergeEnterType) === 1 ? 'ui/mergeItem/actIcon/' : undefined),
  },
  activityInfo: {
    enterIcon: '',
    orderFrame: 'ui/mergeItem/taskItem/',
    drawCoin: 'merge/mla/',
    drawReward: 'merge/mla/',
  },
  alter: { enterImg: 'loopShopIcon/' },
  card: { ...icon, cardPic: (_, id) => (id === '1' ? 'ui/rank/' : 'headerSkin/') },
  CoinPic: { spriteName: 'merge/' },
  headFrame: { ...icon, headFramePic: 'headerSkin/' },
  house: { imgGezi: '' },
  MainlineActivity: {
    enterIcon: 'ui/MLA/entranceIcon/ ui/MLA/xp/',
    mergeEnterIcon: row => (Number(row.enterType) === 1 ? 'ui/mergeItem/MLA/' : undefined),
  },
  prop: { imgPath: 'merge/' },
  rank: {
    topImage: '',
    backGroundImage: '',
    rankItemImage: '',
    enterImage: '',
    sealImage: '',
    groupImage: '',
  },
  reputation: { ...icon, reputationPic: 'headerSkin/' },
  roleBody: rolePart,
  roleHat: {
    ...rolePart,
    spineName: row => (row.spineName === 'base' ? undefined : 'roleSkin/hat_forward/ roleSkin/hat_backward/'),
  },
  roleHead: rolePart,
  shop: offer,
  shopFree: offer,
  showLB: { ...offer, mapIcon: 'showLB/icon/', bgIcon: 'showLB/bgIcon/', bgTitle: 'showLB/bgTitle/' },
  skin: { icon: 'skin/ adorn/' },
  talk: { headImg: 'headImg/' },
  task: taskPicture,
  ...Object.fromEntries(taskTables.map(name => [name, taskPicture])),
  towerlayer: floor,
  towermugen: floor,
  weeklyCard: { titleImg: '', bg_Img: '', enterButtonImg: '' },
}

/** More experience than any player gathers. */
const outOfReach = 999_999

const neededSettings = [
  'auto_strength',
  'auto_strength_time',
  'share_minTime',
  'share_frist_minTime',
  'share_txt1',
]

/** Finds what doesn't hold together in the tables, as far as they exist. */
export function checkTables(source: AllTables): Problem[] {
  const tables: AllTables = {
    ...source,
    task: Object.assign({}, source.task, ...taskTables.map(name => source[name])),
  }
  return [
    ...checkReferences(source, tables),
    ...checkDrops(tables, 'drop'),
    ...checkDrops(tables, 'shopDrop'),
    ...joinedTables.flatMap(joined => checkIds(source, joined)),
    ...checkLevels(tables.level ?? {}),
    ...checkItems(tables.prop ?? {}),
    ...checkTraps(tables),
    ...checkGoods(tables),
    ...neededSettings
      .filter(name => !(name in (tables.setting ?? {})))
      .map(name => ({ place: 'setting', message: `the row "${name}" is missing` })),
  ]
}

function checkReferences(source: AllTables, tables: AllTables): Problem[] {
  return Object.entries(references).flatMap(([table, fields]) =>
    Object.entries(source[table] ?? {}).flatMap(([id, row]) =>
      Object.entries(fields).flatMap(([field, rule]) => {
        const [names, isPairs] = rule.endsWith(' pairs') ? [rule.slice(0, -6), true] : [rule, false]
        const value = field === 'id' ? id : row[field]
        return listOf(value, isPairs ? ',' : /[,|]/)
          .map(one => (isPairs ? listOf(one, '|')[0] : one))
          .filter(one => !(Number(one) < (firstIds[names] ?? 1)))
          .flatMap(one => missingRow(tables, names, one, `${table} ${id}, ${field}`))
      }),
    ),
  )
}

/** `names` are the tables that may have the row, with blanks between them. */
function missingRow(tables: AllTables, names: string, id: unknown, place: string): Problem[] {
  if (names.split(' ').some(name => String(id) in (tables[name] ?? {}))) return []
  return [{ place, message: `there is no row ${id} in the table "${names.replace(' ', '" or "')}"` }]
}

/** The lists of a drop must be equally long, and its ids name rows that fit their kinds. */
function checkDrops(tables: AllTables, table: string): Problem[] {
  return Object.entries(tables[table] ?? {}).flatMap(([id, row]) => {
    const kinds = listOf(row.type) as DropTpye[]
    const ids = listOf(row.propId)
    const uneven = ['propId', 'num', 'weight', 'extra']
      .filter(field => row[field] !== undefined && listOf(row[field]).length !== kinds.length)
      .map(field => ({
        place: `${table} ${id}, ${field}`,
        message: `the list must have ${kinds.length} entries, as "type" has`,
      }))
    if (uneven.length) return uneven
    return kinds.flatMap((kind, index) => {
      const names = kindTables[kind] ?? (ids[index] ? 'CoinPic' : null)
      const wanted = names ? listOf(ids[index] ?? 0, '|') : []
      return wanted.flatMap(one => missingRow(tables, names!, one, `${table} ${id}, propId`))
    })
  })
}

function checkIds(source: AllTables, joined: string[]): Problem[] {
  const owners = new Map<string, string>()
  return joined.flatMap(table =>
    Object.keys(source[table] ?? {}).flatMap(id => {
      const owner = owners.get(id)
      owners.set(id, table)
      return owner
        ? [{ place: `${table} ${id}`, message: `the table "${owner}" has a row of this id too` }]
        : []
    }),
  )
}

/** Whoever completes a level needs a row for the next one, so nobody may complete the last. */
function checkLevels(levels: Record<string, Row>): Problem[] {
  const rows = Object.entries(levels)
  return rows.flatMap(([id, row], index) => {
    const before = Number(rows[index - 1]?.[1].experience ?? 0)
    const problems = []
    if (Number(row.level) !== index + 1) problems.push(`level ${index + 1} is missing`)
    if (Number(row.experience) <= before) problems.push('it takes no more experience than the level before')
    if (index === rows.length - 1 && Number(row.experience) < outOfReach) {
      problems.push(`players can complete it, but no level follows: the last one must take ${outOfReach}`)
    }
    return problems.map(message => ({ place: `level ${id}`, message }))
  })
}

/** Loaded pictures are found again by their names alone, whatever their folder, so each item needs its own. */
function checkItems(items: Record<string, Row>): Problem[] {
  const owners = new Map<string, string>()
  return Object.entries(items).flatMap(([id, { imgPath }]) => {
    if (!imgPath) return []
    const name = String(imgPath).split('/').at(-1)!
    const owner = owners.get(name)
    if (!owner) owners.set(name, id)
    return owner
      ? [{ place: `prop ${id}, imgPath`, message: `the item ${owner} has a picture named "${name}" too` }]
      : []
  })
}

/** Every picture of the bundle `atlas` that the rows ask for, and where. */
export function pictureRequests(tables: AllTables): { path: string; place: string }[] {
  return Object.entries(pictures).flatMap(([table, fields]) =>
    Object.entries(tables[table] ?? {}).flatMap(([id, row]) =>
      Object.entries(fields).flatMap(([field, folder]) => {
        const folders = (typeof folder === 'string' ? folder : folder(row, id))?.split(' ') ?? []
        const names = row[field] ? String(row[field]).split('|') : []
        return folders.flatMap(start =>
          names.map(name => ({ path: start + name, place: `${table} ${id}, ${field}` })),
        )
      }),
    ),
  )
}
