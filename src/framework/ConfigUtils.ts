import { md5 } from 'js-md5'
import { SpriteFrame } from '../engine/assets/types'
import type { Node } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { instanceOf } from '../host/instances'
import { RoleSkinManager, type RoleSlot } from '../map/RoleSkinManager'
import { ConfigManager, type RowId } from './ConfigManager'
import type { DropRow } from './config/Tables'
import { DropTpye, FittingType } from './LevelUtils'
import { LoaderManager } from './LoaderManager'
import { log } from './log'
import { TimeUtils } from './TimeUtils'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

declare module './payloads' {
  interface WindowPayloads {
    [WindowID.UIFittingView]: { fittingType: FittingType; skinData: object }
    [WindowID.UIPlayerHeaderView]: number | { fitting: boolean; skinData: object }
  }
}

/** A list in a table: texts between separators, or a single number. */
type ListField = string | number

/** Kind, id within the kind, amount, weight of the draw, extra number. */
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
  /** The id within that kind; for a choice those of all candidates, separated by "|". */
  itemId?: RowId
  /** The amount; for a choice one for each candidate. */
  Num: ListField
  quality?: number
  /** The candidate that the player has chosen. */
  replacePropId?: RowId
  /** The season pass that draw coins belong to. */
  MLAId?: RowId
}

type OnPicture = (picture: SpriteFrame | null) => void

/** Pictures of items by their ids. They stay for the whole run. */
class MergeIconCache extends Map<string, SpriteFrame> {}

/** Things to wear and to furnish with: their table, and the folder of their pictures. */
const cosmetics = {
  [DropTpye.Skin]: ['skin', 'adorn/'],
  [DropTpye.HeadFrame]: ['headFrame', 'headerSkin/'],
  [DropTpye.Card]: ['card', 'headerSkin/'],
  [DropTpye.Reputation]: ['reputation', 'headerSkin/'],
  [DropTpye.Hairstyle]: ['roleHead', 'roleSkin/'],
  [DropTpye.Clothes]: ['roleBody', 'roleSkin/'],
  [DropTpye.Hat]: ['roleHat', 'roleSkin/'],
} as const

/** The slots of what can be tried on. */
export const roleSlots: Partial<Record<DropTpye, RoleSlot>> = {
  [DropTpye.Hairstyle]: 'roleHead',
  [DropTpye.Clothes]: 'roleBody',
  [DropTpye.Hat]: 'roleHat',
}

const currencyPictures: Partial<Record<DropTpye, string>> = {
  [DropTpye.Coin]: 'merge/shop/item_jinbi1',
  [DropTpye.Diamonds]: 'merge/shop/item_zuanshi1',
  [DropTpye.Strength]: 'merge/shop/item_tili1',
}

const rewardPictures: Partial<Record<DropTpye, string>> = {
  [DropTpye.Xp]: 'ui/common/img_dengji',
  [DropTpye.Coin]: 'merge/newest/item_jinbi4',
  [DropTpye.Diamonds]: 'merge/shop/item_zuanshi1',
  [DropTpye.Strength]: 'merge/newest/item_tili2',
  [DropTpye.skinTicket]: 'merge/shop/hb_pifujiang',
  [DropTpye.SevenDayHappyXp]: 'merge/newest/img_hua',
}

const qualityFrames = ['frame_bai', 'frame_lv', 'frame_lan', 'frame_zi', 'frame_jin', 'frame_hong']

/** Draw coins by season pass. */
const luckyDrawPictures: Record<RowId, string> = {
  102: 'merge/mla/hb_choujiang',
  103: 'merge/mla/hb_choujiang2',
  105: 'merge/mla/hb_choujiang3',
}

/** Reads the lists and dates of the tables, and finds the pictures, names and previews of rewards. */
export class ConfigUtils {
  // Lists

  /** The parts of a list, those that read as a number as numbers. An empty part reads as 0. */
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

  /** Reads pairs such as "1104|1,1105|1". */
  static calcTaskItemList(text: string): ListField[][] {
    return text.split(',').map(pair => ConfigUtils.splitStr2n(pair, '|'))
  }

  static hasRefreshStorageTime(row: { refreshStorageTime?: unknown }): boolean {
    return typeof row.refreshStorageTime === 'string' && row.refreshStorageTime.length > 1
  }

  /** All rewards of a drop row. */
  static calcDropList(row?: DropRow | null): DropEntry[] {
    if (!row) return []
    const list = (field: keyof DropRow) => ConfigUtils.splitStr2n(row[field] ?? '', ',') as number[]
    const [ids, amounts, weights, extras] = [list('propId'), list('num'), list('weight'), list('extra')]
    return list('type').map((type, n) => [type, ids[n], amounts[n]!, weights[n] ?? 10000, extras[n] ?? 0])
  }

  /**
   * The rewards of a drop row in pairs: an item and its amount, the kind and id of a cosmetic, or the kind and
   * amount of anything else. `withKind` adds the kind as a text.
   */
  static returnDropArr(dropId: RowId, withKind = false): ListField[][] | undefined {
    const row = ConfigManager.Instance.getDataByID('drop', dropId)
    if (!row) return undefined
    const list = (field: keyof DropRow) => String(row[field] ?? '').split(',')
    const [kinds, ids, amounts] = [list('type'), list('propId'), list('num')]
    if (ids.length !== amounts.length) return undefined
    return ids.flatMap((id, n) => {
      const kind = Number(kinds[n])
      if (kind === DropTpye.SevenDayHappyXp) return []
      const pair =
        kind in cosmetics
          ? [kind, Number(id)]
          : [kind === DropTpye.Prop ? Number(id) : kind, Number(amounts[n])]
      return [withKind ? [...pair, String(kinds[n])] : pair]
    })
  }

  /** The rewards of a row of `shopDrop`. */
  static getItemInfoByDropId(shopDropId: RowId): AwardItemInfo[] {
    return awardsOf(ConfigManager.Instance.getDataByID('shopDrop', shopDropId))
  }

  /** Hands out the rewards of a row of `drop`. */
  static byDropIdGetAward(dropId: RowId, msg: string, getAwardCb?: () => void, getBtnCb?: () => void): void {
    const data = awardsOf(ConfigManager.Instance.getDataByID('drop', dropId))
    UIManager.Instance.ShowWindow(WindowID.UINewGetAwardView, {
      msg,
      data,
      isHead: false,
      getBtnCb,
      getAwardCb,
    })
  }

  // Pictures

  static get mergeIconCache(): Map<string, SpriteFrame> {
    return instanceOf(MergeIconCache)
  }

  /** Finds the picture of an item, and has the next one of its chain ready. Never calls back for an unknown item. */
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
    const next = ConfigManager.Instance.getDataByID('prop', Number(id) + 1)
    if (next) LoaderManager.Instance.preloadAsset('atlas', `merge/${next.imgPath}`, SpriteFrame)
  }

  /** Has all item pictures of a folder ready. Calls back with what has come, also when the network has failed. */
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

  /** Puts the picture of any reward on a node's sprite. Returns its quality, 0 for what has none. */
  static setImg1(
    kind: DropTpye | string,
    id: RowId = 0,
    node?: Node | null,
    extra?: { MLAid?: RowId },
    done?: () => void,
  ): number {
    if (!node?.parent) return 0
    const type = Number(kind) as DropTpye
    const show = promisePicture(node, `${type} ${id} ${extra?.MLAid}`, done)
    const cosmetic = cosmeticOf(type, id)
    if (cosmetic) {
      loadPicture(cosmetic.picture, show)
      return cosmetic.quality
    }
    if (type in cosmetics) return 0
    if (type === DropTpye.Prop || type === DropTpye.choice) ConfigUtils.setImg(id, show)
    else if (Number(id) === 0 || type === DropTpye.DepotMax)
      loadPicture(pictureOf(type, id, extra?.MLAid), show)
    else {
      const row = ConfigManager.Instance.getDataByID('CoinPic', id)
      if (row) loadPicture(`merge/${row.spriteName}`, show)
    }
    return 0
  }

  /** Finds the picture of coins, diamonds or energy. */
  static setCurrencyImg(kind: DropTpye | string, callback: OnPicture): void {
    const path = currencyPictures[Number(kind) as DropTpye]
    if (path) loadPicture(path, callback)
    else callback(null)
  }

  /** Puts the frame of a quality on a node's sprite. */
  static byQualitySetPic(quality: number | string, node: Node): void {
    const path = `qualityIcon/${qualityFrames[Number(quality)] ?? qualityFrames[0]}`
    loadPicture(path, promisePicture(node, path))
  }

  /** Puts the draw coin of a season pass on a node's sprite. */
  static setLuckyDrawPic(passId: RowId, node: Node): void {
    const path = luckyDrawPictures[passId]
    if (path) loadPicture(path, promisePicture(node, path))
  }

  // Names and previews

  static getQuality(kind: DropTpye, id: RowId): number {
    return cosmeticOf(kind, id)?.quality ?? 0
  }

  static getName(id: RowId, kind: DropTpye): string {
    const config = ConfigManager.Instance
    if (kind === DropTpye.Skin) return config.getDataByID('skin', id)?.name ?? ''
    if (kind === DropTpye.Prop) return config.getDataByID('prop', id)?.name ?? ''
    return ''
  }

  static judgeIsCanPreview(kind: DropTpye | string): boolean {
    const type = Number(kind) as DropTpye
    return type === DropTpye.Prop || type === DropTpye.Skin || type in roleSlots
  }

  /** Opens the window in which the player sees more of a reward, if it has one. */
  static showTipWindiow(kind: DropTpye | string, id: RowId, quality?: number): void {
    const type = Number(kind) as DropTpye
    const slot = roleSlots[type]
    if (slot) {
      ConfigUtils.showFitting(slot, Number(id), quality)
    } else if (type === DropTpye.Prop) {
      UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: id })
    } else if (type === DropTpye.Skin) {
      const row = ConfigManager.Instance.getDataByID('skin', id)
      if (!row) return
      const skinData = { skinName: row.name, skinText: row.text, skinQuality: quality, furnitureId: id }
      UIManager.Instance.ShowWindow(WindowID.UIFittingView, { fittingType: FittingType.Furniture, skinData })
    }
  }

  /** Shows the heroine as she is, but with this part on. */
  private static showFitting(slot: RoleSlot, id: number, quality?: number): void {
    const wear = (other: RoleSlot) =>
      other === slot ? id : RoleSkinManager.Instance.getRoleSkinData(other).currentId
    const row = ConfigManager.Instance.getDataByID(slot, id)
    const skinData = {
      roleBodyId: wear('roleBody'),
      roleHeadId: wear('roleHead'),
      roleHatId: wear('roleHat'),
      skinName: row?.name,
      skinText: row?.text,
      skinQuality: quality,
    }
    UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, { fitting: true, skinData })
  }

  // Dates

  /** Reads a date of the tables, "2024|1|20|10" or with the minute behind it. */
  static calcConfigTime(text: string): Date {
    const [year, month, day, hour, minute = '00'] = text.split('|')
    return TimeUtils.transformDate(`${year}/${month}/${day} ${hour}:${minute}:00`)
  }

  /** Reads a date whose parts are joined by anything, such as "2024/01/01_10:00:00" or "2024_1_1_10", in ms. */
  static getTimeWithFormatString(text: string): number {
    return TimeUtils.stringConvertToTimeStamp(text.replaceAll(/\D+/g, '|')) || Number.NaN
  }

  // Requests

  /** Signs the fields of a request to the game server, which works out the same text. Fields that say nothing are left out. */
  static createSign(fields: Record<string, unknown> | null | undefined, key: string): string {
    const signed = Object.entries(fields ?? {})
      .filter(([name, value]) => name !== 'ver' && value !== '' && value !== '0' && value !== 0)
      .sort(([a], [b]) => compareNames(a, b))
      .map(([name, value]) => `${name}=${typeof value === 'object' ? JSON.stringify(value) : value}`)
    return md5(signed.join('') + key)
  }
}

function awardsOf(row?: DropRow): AwardItemInfo[] {
  return ConfigUtils.calcDropList(row).map(([itemType, itemId, Num]) => ({ itemType, itemId, Num }))
}

function cosmeticOf(kind: DropTpye, id: RowId): { picture: string; quality: number } | null {
  if (!(kind in cosmetics)) return null
  const [table, folder] = cosmetics[kind as keyof typeof cosmetics]
  const row = ConfigManager.Instance.getDataByID(table, id)
  return row ? { picture: folder + row.icon, quality: row.quality || 0 } : null
}

/** The picture of a reward that has no row of its own. */
function pictureOf(kind: DropTpye, id: RowId, passId: RowId = ''): string {
  if (kind === DropTpye.DepotMax) {
    return `merge/shop/${Number(id) === 1 ? 'icon_tilishangxian2' : 'icon_cangkushangxian1'}`
  }
  if (kind === DropTpye.MainLineActivityCoin) return `merge/mla/${passId || 'hb_naicha'}`
  if (kind === DropTpye.LuckyDrawCoin) {
    if (Number(passId) === 102) return 'merge/mla/hb_choujiang2'
    return Number(passId) === 105 ? 'merge/mla/hb_choujiang3' : 'merge/mla/hb_choujiang'
  }
  return rewardPictures[kind] ?? 'merge/item_tilibox'
}

function loadPicture(path: string, callback: OnPicture): void {
  LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, callback)
}

/** What each node has last been promised. */
const setImgId = new WeakMap<Node, string>()

/** Returns what puts a picture on the node when it comes, unless the node has been promised another since. */
function promisePicture(node: Node, wanted: string, done?: () => void): OnPicture {
  setImgId.set(node, wanted)
  return picture => {
    const sprite = node.getComponent(Sprite)
    if (!picture || !sprite || setImgId.get(node) !== wanted) return
    sprite.frame = picture
    done?.()
  }
}

/** Whole numbers come first, then words, then whatever else reads as a number. */
function compareNames(a: string, b: string): number {
  return groupOf(a) - groupOf(b) || Number(a) - Number(b) || (a < b ? -1 : 1)
}

function groupOf(name: string): number {
  if (/^(0|[1-9]\d*)$/.test(name)) return 0
  return Number.isNaN(Number(name)) ? 1 : 2
}
