import { Component } from '../engine/Component'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'

/** Offers the gift of a level again. The time that is left is still to come. */
export class UIBtnGiftItem extends Component {
  private giftId = 0

  SetData(giftId: number, _showTime = false): void {
    this.giftId = giftId
  }

  onClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UILevelGiftBagView, { giftName: 'levelBag', giftId: this.giftId })
  }
}
