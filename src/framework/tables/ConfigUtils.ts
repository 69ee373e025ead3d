import { md5 } from 'js-md5'
import { SpriteFrame } from '../../engine/assets/types'
import type { Sprite } from '../../engine/widgets/Sprite'
import { instanceOf } from '../../host/instances'
import { LoaderManager } from '../assets/LoaderManager'
import { log } from '../log'
import { TimeUtils } from '../text/TimeUtils'
import { ConfigManager, type RowId, type RowOf, type SavedId } from './ConfigManager'
import { DropTpye } from './LevelUtils'

/** A list in a table: a string with separators, or a single number. */
type ListField = string | number

/**
 * Kind, id within the kind, amount, weight of the draw, extra number. Where players choose, id and amount are
 * strings with lists: only `getItemInfoByDropId` reads those, and no board draws them.
 */
export type DropEntry = [
  type: DropTpye,
  propId: number | undefined,
  num: number,
  weight: number,
  extra: number,
]

/** One reward. */
export interface AwardItemInfo {
  itemType: DropTpye
  /** The id within that kind. */
  itemId?: RowId
  Num: number
  quality?: number
  /** What the player can choose from, and how many of each there are; and what was chosen. */
  choices?: [itemId: RowId, count: number][]
  replacePropId?: SavedId
  /** The season pass that draw coins belong to. */
  MLAId?: RowId
}

type OnPicture = (picture: SpriteFrame | null) => void

/** Pictures of items by their ids. They stay for the whole run. */
class MergeIconCache extends Map<string, SpriteFrame> {}

/** Reads the lists and dates of the tables, and finds the pictures of items. */
export class ConfigUtils {
  // Lists

  /** Splits a list. Numeric parts become numbers, and an empty part becomes 0. */
  static splitStr2n(value: unknown, separator: string): ListField[] {
    if (typeof value === 'number') return [value]
    if (typeof value !== 'string') {
      log.warn('splitStr2n error', value)
      return []
    }
    return value === ''
      ? []
      : value.split(separator).map(part => (Number.isNaN(Number(part)) ? part : Number(part)))
  }

  /** Reads pairs that don't come from a table, such as "1104|1,1105|1". */
  static calcTaskItemList(text: string): ListField[][] {
    return text.split(',').map(pair => ConfigUtils.splitStr2n(pair, '|'))
  }

  /** Whether a producer gets charges back: it needs to say how many, and how long that takes. */
  static hasRefreshStorageTime({
    refreshStorageTime,
  }: Pick<RowOf<'useDropProp'>, 'refreshStorageTime'>): boolean {
    return refreshStorageTime.length > 1
  }

  /** All rewards of a drop row. */
  static calcDropList(row?: RowOf<'drop' | 'shopDrop'>): DropEntry[] {
    if (!row) return []
    const { type, propId, num, weight, extra } = row
    return type.map((kind, n) => [kind, propId[n], num[n], weight[n] ?? 10000, extra[n] ?? 0] as DropEntry)
  }

  /** The rewards of a row of `shopDrop`, or of `drop`. */
  static getItemInfoByDropId(dropId: RowId, table: 'shopDrop' | 'drop' = 'shopDrop'): AwardItemInfo[] {
    const list = ConfigUtils.calcDropList(ConfigManager.Instance.getDataByID(table, dropId))
    return list.map(([itemType, itemId, Num]) =>
      itemType === DropTpye.choice
        ? { itemType, Num: 1, choices: choicesIn(itemId, Num) }
        : { itemType, itemId, Num },
    )
  }

  // Pictures

  static get mergeIconCache(): Map<string, SpriteFrame> {
    return instanceOf(MergeIconCache)
  }

  /** Loads the picture of an item, and preloads the next of its chain. Never calls back for unknown items. */
  static setImg(id: RowId, callback: (picture: SpriteFrame) => void): void {
    const row = ConfigManager.Instance.getDataByID('prop', id)
    const hand = (picture: SpriteFrame) => {
      try {
        callback(picture)
      } catch (error) {
        log.warn('id: ', id, 'config: ', row, error)
      }
    }
    const cached = ConfigUtils.mergeIconCache.get(String(id))
    if (cached) hand(cached)
    if (cached || !row) return
    loadPicture(`merge/${row.imgPath}`, picture => {
      if (!picture) return
      ConfigUtils.mergeIconCache.set(String(id), picture)
      hand(picture)
    })
    bringNext(id)
  }

  /** Shows an item on a sprite, with a placeholder while its picture loads. */
  static showItem(id: RowId, sprite: Sprite): void {
    const row = ConfigManager.Instance.getDataByID('prop', id)
    if (!row) return
    sprite.frame = `atlas:merge/${row.imgPath}`
    bringNext(id)
  }

  /** Preloads all item pictures of a folder. Calls back with those that were loaded, even after an error. */
  static preloadImgAtlas(folder: string, done: (pictures: SpriteFrame[]) => void): void {
    LoaderManager.Instance.loadResDir('atlas', `merge/${folder}`, SpriteFrame, (error, loaded) => {
      if (error) log.error('merge', folder, error)
      const pictures = loaded ?? []
      const items = ConfigManager.Instance.getDataByLimit('prop', row => Boolean(row.imgPath))
      for (const picture of pictures) {
        const item = items.find(({ imgPath }) => imgPath.slice(imgPath.lastIndexOf('/') + 1) === picture.name)
        if (!item || ConfigUtils.mergeIconCache.has(String(item.id))) continue
        ConfigUtils.mergeIconCache.set(String(item.id), picture)
        log.debug('预加载了 id:', item.id, 'path:', picture.name)
      }
      done(pictures)
    })
  }

  // Dates

  /** Reads a date of the tables, "2024|1|20|10" or with the minute after it. */
  static calcConfigTime(text: string): Date {
    const [year, month, day, hour, minute = '00'] = text.split('|')
    return TimeUtils.transformDate(`${year}/${month}/${day} ${hour}:${minute}:00`)
  }

  /** Reads a date whose parts are joined by anything, such as "2024/01/01_10:00:00" or "2024_1_1_10", in ms. */
  static getTimeWithFormatString(text: string): number {
    return TimeUtils.stringConvertToTimeStamp(text.replaceAll(/\D+/g, '|')) || Number.NaN
  }

  // Requests

  /** Signs the fields of a request, as the game server checks them. Empty fields and zeros are left out. */
  static createSign(fields: Record<string, unknown> | null | undefined, key: string): string {
    const signed = Object.entries(fields ?? {})
      .filter(([name, value]) => name !== 'ver' && value !== '' && value !== '0' && value !== 0)
      .sort(([a], [b]) => compareNames(a, b))
      .map(([name, value]) => `${name}=${typeof value === 'object' ? JSON.stringify(value) : value}`)
    return md5(signed.join('') + key)
  }
}

/** The candidates of a choice are separated by "|", and so are their counts. */
function choicesIn(...lists: unknown[]): [RowId, number][] {
  const [ids = [], counts = []] = lists.map(list => String(list).split('|').map(Number))
  return ids.map((id, index) => [id, counts[index] ?? 1])
}

/** Preloads the next item of the chain, since a merge will need it. */
function bringNext(id: RowId): void {
  const next = ConfigManager.Instance.getDataByID('prop', Number(id) + 1)
  if (next) LoaderManager.Instance.preloadAsset('atlas', `merge/${next.imgPath}`, SpriteFrame)
}

/** Loads a picture of the bundle "atlas". */
export function loadPicture(path: string, callback: OnPicture): void {
  LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, callback)
}

/** Whole numbers come first, then words, then whatever else reads as a number. */
function compareNames(a: string, b: string): number {
  return groupOf(a) - groupOf(b) || Number(a) - Number(b) || (a < b ? -1 : 1)
}

function groupOf(name: string): number {
  if (/^(0|[1-9]\d*)$/.test(name)) return 0
  return Number.isNaN(Number(name)) ? 1 : 2
}
