import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { shortTime } from '../../framework/registers/entries'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ShopManager } from '../../shop/ShopManager'

/** The place number of gifts that are shown on the boards of activities. */
const onBoard = 8

/** A gift that is on sale for a limited time. */
export class MapShowLBItem extends Component {
  picture!: Sprite
  time!: Label
  private shopType = 0

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.tick, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  SetData(shopType: number): void {
    this.shopType = shopType
    const icon = ConfigManager.Instance.getDataByID('showLB', shopType)?.mapIcon
    this.picture.frame = `atlas:showLB/icon/${icon ?? 'gift'}`
    this.tick()
  }

  private tick(): void {
    const seconds = ShopManager.Instance.getShopRefreshTimeByType(this.shopType) ?? 0
    this.node.active = seconds > 0
    this.time.text = shortTime(seconds)
  }

  onClick(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: this.shopType })
  }
}

/** The gifts that belong to an activity. */
export class mergeShowLB extends Component {
  content!: Node
  gift!: Prefab

  init(actId: RowId): void {
    this.content.destroyChildren()
    const gifts = ShopManager.Instance.getExtraScreenShopType('activity', onBoard, actId) ?? []
    this.node.active = !AppUtils.isVideoVersion && gifts.length > 0
    if (!this.node.active) return
    for (const id of gifts) {
      const node = this.gift.create()
      this.content.addChild(node)
      node.getComponent(MapShowLBItem)!.SetData(id)
    }
  }
}
