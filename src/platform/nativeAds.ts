import type { Node } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { log } from '../framework/log'

/** A host's ad that the game draws itself, and to which it reports what the player does. */
export interface NativeAd {
  reportAdShow(ad: { adId: unknown }): void
  reportAdClick(ad: { adId: unknown }): void
}

export interface NativeAdData {
  adId: unknown
  imgUrlList?: string[]
}

type Shown = ((shown: boolean) => void) | undefined

interface Parts {
  /** What goes when the player closes the ad. */
  whole: Node
  picture: Node
  /** What can be tapped to see more. */
  more?: Node | null
}

/** Draws the ad into a node with the children "adImg", on which "adClose" lies, and "btnSee". */
export function drawNativeAd(
  node: Node | null,
  ad: unknown,
  data: unknown,
  shown: Shown,
  hasMore: () => boolean,
): void {
  const picture = node?.child('adImg')
  if (!node || !picture) return
  const more = node.child('btnSee')
  draw({ whole: node, picture, more }, ad, data, isShown => {
    if (isShown && more) more.active = hasMore()
    shown?.(isShown)
  })
}

/** Draws the ad as an icon, on which "adClose" lies. */
export function drawNativeIcon(node: Node, ad: unknown, data: unknown, shown: Shown): void {
  log.info('adData.imgUrlList ==================', isAdData(data) && data.imgUrlList)
  draw({ whole: node, picture: node }, ad, data, shown)
}

function draw({ whole, picture, more }: Parts, ad: unknown, data: unknown, shown: Shown): void {
  picture.active = false
  const adId = isAdData(data) ? data.adId : undefined
  const [address] = (isAdData(data) && data.imgUrlList) || []
  if (address) {
    LoaderManager.Instance.loadRemoteAsset(address, frame => {
      if (!frame) {
        log.warn('拉取广告图片失败！')
        shown?.(false)
        return
      }
      const sprite = picture.isValid ? picture.getComponent(Sprite) : null
      if (!sprite) return
      sprite.spriteFrame = frame
      picture.active = true
      shown?.(true)
    })
  }
  picture.child('adClose')?.on('touchstart', touch => {
    touch.stop()
    whole.active = false
  })
  if (!isNativeAd(ad)) {
    log.warn('原生广告错误，曝光失败!')
    return
  }
  for (const node of [picture, more]) node?.on('touchstart', () => ad.reportAdClick({ adId }))
  ad.reportAdShow({ adId })
}

function isAdData(value: unknown): value is NativeAdData {
  return typeof value === 'object' && value !== null && 'adId' in value
}

function isNativeAd(value: unknown): value is NativeAd {
  return typeof value === 'object' && value !== null && 'reportAdShow' in value
}
