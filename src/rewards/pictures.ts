import type { SpriteFrame } from '../engine/assets/types'
import type { Node } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils, loadPicture } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { rewardKind } from './kinds'

type OnPicture = (picture: SpriteFrame | null) => void

const qualityFrames = ['frame_bai', 'frame_lv', 'frame_lan', 'frame_zi', 'frame_jin', 'frame_hong']
/** For kinds that have no picture. */
const anyPicture = 'merge/item_tilibox'

/** For several things of which one is still to be chosen. */
const choicePicture = 'merge/new/icon_zixuan'

/** Puts the picture of any reward on a node's sprite. Returns its quality, 0 for what has none. */
export function setImg1(
  type: DropTpye | string,
  id: RowId = 0,
  node?: Node | null,
  extra?: { MLAid?: RowId },
  done?: () => void,
): number {
  if (!node?.parent) return 0
  const sprite = node.getComponent(Sprite)
  const show = promisePicture(node, `${type} ${id} ${extra?.MLAid}`, done)
  const load = (path: string) => {
    // Shows a placeholder until the picture has loaded.
    if (sprite) sprite.frame = `atlas:${path}`
    loadPicture(path, show)
  }
  const kind = rewardKind(type)
  if (kind?.things?.table === 'prop') {
    if (Number(type) === DropTpye.choice && !id) {
      load(choicePicture)
      return 0
    }
    if (sprite) ConfigUtils.showItem(id, sprite)
    ConfigUtils.setImg(id, show)
    return 0
  }
  if (kind?.things) {
    const thing = thingOf(type, id)
    if (thing) load(kind.things.folder + thing.icon)
    return thing?.quality || 0
  }
  if (id !== 0 && !kind?.hasIds) {
    const row = ConfigManager.Instance.getDataByID('CoinPic', id)
    if (row) load(`merge/${row.spriteName}`)
    return 0
  }
  const { picture = anyPicture } = kind ?? {}
  load(typeof picture === 'string' ? picture : picture(id, extra?.MLAid))
  return 0
}

/** The same for short lists, where what has a counter shows that counter's icon. */
export function showReward({ itemType, itemId }: AwardItemInfo, node: Node): void {
  const icon = rewardKind(itemType)?.icon
  if (icon) node.getComponent(Sprite)!.frame = icon
  else setImg1(itemType, itemId, node)
}

/** Finds the small picture of coins, diamonds or energy. */
export function setCurrencyImg(type: DropTpye | string, callback: OnPicture): void {
  const path = rewardKind(type)?.smallPicture
  if (path) loadPicture(path, callback)
  else callback(null)
}

/** Puts the frame of a quality on a node's sprite. */
export function byQualitySetPic(quality: number | string, node: Node): void {
  const path = `qualityIcon/${qualityFrames[Number(quality)] ?? qualityFrames[0]}`
  loadPicture(path, promisePicture(node, path))
}

/** Puts the draw coin of a season pass on a node's sprite, as counters show it. As a reward it may look different. */
export function setLuckyDrawPic(passId: RowId, node: Node): void {
  const coin = ConfigManager.Instance.getDataByID('activityInfo', passId)?.drawCoin
  if (!coin) return
  const path = `merge/mla/${coin}`
  loadPicture(path, promisePicture(node, path))
}

// Names and previews

interface Thing {
  name?: string
  icon?: string
  quality?: number
}

/** The row of a skin, a frame, an item …; none for what is only counted. */
function thingOf(type: DropTpye | string, id: RowId): Thing | undefined {
  const table = rewardKind(type)?.things?.table
  return table && (ConfigManager.Instance.getDataByID(table, id) as Thing | undefined)
}

export function getQuality(type: DropTpye, id: RowId): number {
  return thingOf(type, id)?.quality || 0
}

/** The name of a skin, a frame, an item …; an empty string for what is only counted. */
export function getName(id: RowId, type: DropTpye): string {
  return thingOf(type, id)?.name ?? ''
}

export function judgeIsCanPreview(type: DropTpye | string): boolean {
  return !!rewardKind(type)?.preview
}

/** Opens the window in which the player sees more of a reward, if it has one. */
export function showTipWindiow(type: DropTpye | string, id: RowId, quality?: number): void {
  rewardKind(type)?.preview?.(id, quality)
}

// Loading

/** The picture that each node was last asked to show. */
const setImgId = new WeakMap<Node, string>()

/** Returns a callback that puts the loaded picture on the node, unless another was asked for since. */
function promisePicture(node: Node, wanted: string, done?: () => void): OnPicture {
  setImgId.set(node, wanted)
  return picture => {
    const sprite = node.getComponent(Sprite)
    if (!picture || !sprite || setImgId.get(node) !== wanted) return
    sprite.frame = picture
    done?.()
  }
}
