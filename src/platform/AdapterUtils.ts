import { SpriteFrame } from '../engine/assets/types'
import type { Sprite } from '../engine/widgets/Sprite'
import { AppUtils } from '../framework/AppUtils'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { ChannalID, CommerceType } from '../framework/channels'
import { log } from '../framework/log'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { host } from '../host/Host'
import { player } from './player'

/** With more shares than this today, buttons offer a video instead. */
export const dailyShareLimit = 5

export class AdapterUtils {
  /** Decides whether a reward is paid by a share or by a video, and shows that on its icon. */
  static getCommerceTypeById(id: number, icon: Sprite): CommerceType {
    return commerceTypeOf(id, icon, SettingUtils.share_max || dailyShareLimit, 'common')
  }
}

/** Picks share or video at random by the channel's weights; after more than `maxShares` today, a video. */
export function commerceTypeOf(id: number, icon: Sprite, maxShares: number, folder: string): CommerceType {
  icon.node.active = false
  const type = drawType(id, maxShares)
  if (type === CommerceType.None) return type
  log.info('当前商业点：：：：：：：：：：：：：：', CommerceType[type])
  icon.node.active = true
  const path = `${folder}/${type === CommerceType.AdVideo ? 'adIcon' : 'share'}`
  LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, frame => {
    if (frame && icon.isValid) icon.spriteFrame = frame
    else if (!frame) log.error('图标不存在', path)
  })
  return type
}

function drawType(id: number, maxShares: number): CommerceType {
  const row = ConfigManager.Instance.getDataByID('commerce', id) as Record<string, unknown> | undefined
  if (!row) {
    log.error('该id的commerce配置表不存在', id)
    return CommerceType.None
  }
  const text = row[ChannalID[AppUtils.channalID]]
  if (!text) {
    log.error('该id的commerce配置表有问题不存在', id)
    return CommerceType.None
  }
  const weights = String(text).split(',').map(Number)
  if (weights.length !== 2) {
    log.error('该id的commerce配置表有问题长度为0', id)
    return CommerceType.None
  }
  const [share, video] = weights as [number, number]
  if (!(share + video > 0)) return CommerceType.None
  const isVideo = host.random() * (share + video) > share || player().getDayShareCnt() > maxShares
  return isVideo ? CommerceType.AdVideo : CommerceType.Share
}
