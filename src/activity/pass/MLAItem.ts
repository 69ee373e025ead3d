import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowOf } from '../../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { MLAGear } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { rewardKind } from '../../rewards/kinds'
import { getName } from '../../rewards/pictures'
import { MLAManager } from '../MLAManager'
import { claimLevel } from './claims'
import type { PassSlot, SlotState } from './PassSlot'
import { seasonPicture } from './season'

/** The x of a single slot, and of two side by side. */
const [alone, besideEachOther] = [[0], [-58, 58]]
/** Colours of the path between the levels: behind the player, and ahead. */
const [gone, ahead] = [0xf7814a, 0xbcd2ee]

/** A level of a season pass: how much experience it takes, and what it gives to everybody and for each card. */
export class MLAItem extends scrollViewItemBase {
  level!: Label
  levelExp!: Label
  expPill!: Node
  flower!: Sprite
  icon!: Sprite
  wayHere!: Node
  wayOn!: Node
  free!: PassSlot
  silver: PassSlot[] = []
  gold: PassSlot[] = []
  silverNode!: Node
  goldNode!: Node
  /** Takes the place of both where no cards are sold. */
  wide!: Node
  rewardName!: Label
  claimBtn!: Node
  hint!: Label
  private data!: RowOf<'passAward'>

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.payCheck, this.refresh, this)
    EventMonitor.Instance.on(GameEvent.MLAAddExp, this.refresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init(data: RowOf<'passAward'>): void {
    this.data = data
    this.refresh()
  }

  private refresh(): void {
    if (!this.data) return
    const { passId, passLevel, levelExp } = this.data
    const passes = MLAManager.Instance
    const [current, last] = [passes.getLevel(passId), passes.levelsOf(passId).length]
    const isReached = passLevel <= current
    this.level.text = String(passLevel)
    this.level.shadow = isReached ? 0x9c2730 : 0x5d7aa0
    this.flower.frame = `prefabs:pass/${isReached ? 'reached' : 'ahead'}`
    this.flower.node.scale = passLevel === current ? 1.2 : 1
    this.wayHere.color = isReached ? gone : ahead
    this.wayHere.active = passLevel > 1
    this.wayOn.color = passLevel < current ? gone : ahead
    this.wayOn.active = passLevel < last
    // The experience for levels beyond the next one stays hidden.
    this.expPill.active = passLevel <= current + 1 || current === last
    this.levelExp.text = String(levelExp)
    this.icon.frame = seasonPicture(passId, 'sign')

    const free = passes.rewardsOf(this.data, MLAGear.Free)
    this.free.show(free[0], passId, this.stateOf(MLAGear.Free))
    const { sellsCards } = passes
    this.silverNode.active = sellsCards
    this.goldNode.active = sellsCards
    this.wide.active = !sellsCards
    if (sellsCards) {
      this.showCard(MLAGear.Gear30, this.silver)
      this.showCard(MLAGear.Gear88, this.gold)
    } else this.showWide(free[0])
  }

  private showCard(gear: MLAGear, slots: PassSlot[]): void {
    const awards = MLAManager.Instance.rewardsOf(this.data, gear)
    const places = awards.length > 1 ? besideEachOther : alone
    for (const [index, slot] of slots.entries()) {
      slot.node.x = places[index] ?? 0
      const isOwned = MLAManager.Instance.judgeIsUnlock(this.data.passId, gear)
      slot.show(awards[index], this.data.passId, this.stateOf(gear), isOwned)
    }
  }

  private showWide(award?: AwardItemInfo): void {
    const { passId, levelExp } = this.data
    const state = this.stateOf(MLAGear.Free)
    const { itemType = 0, itemId = 0, Num = 0 } = award ?? {}
    const name = getName(itemId, itemType) || rewardKind(String(itemType))?.name || ''
    this.rewardName.text = Num > 1 ? `${name} x${Num}` : name
    this.claimBtn.active = state === 'due'
    this.hint.node.active = state !== 'due'
    const missing = levelExp - MLAManager.Instance.getTotalExp(passId)
    this.hint.text = state === 'claimed' ? '已领取' : `还差${missing}`
    this.hint.node.color = state === 'claimed' ? 0x4c8a26 : 0x8d7c64
  }

  private stateOf(gear: MLAGear): SlotState {
    const { passId, passLevel } = this.data
    const passes = MLAManager.Instance
    if (passLevel > passes.getLevel(passId)) return 'ahead'
    if (passes.judgeIfReceived(passId, gear, passLevel)) return 'claimed'
    return passes.judgeIsUnlock(passId, gear) ? 'due' : 'locked'
  }

  onFreeClick(): void {
    this.claim(MLAGear.Free)
  }

  onSilverClick(): void {
    this.claim(MLAGear.Gear30)
  }

  onGoldClick(): void {
    this.claim(MLAGear.Gear88)
  }

  private claim(type: MLAGear): void {
    const { passId: MLAId } = this.data
    const ui = UIManager.Instance
    const state = this.stateOf(type)
    if (!MLAManager.Instance.judgeIsUnlock(MLAId, type)) ui.ShowWindow(WindowID.UIPayMLAView, { type, MLAId })
    else if (state === 'ahead') ui.ShowTips('等级不足，先去升级吧')
    else if (state === 'claimed') ui.ShowTips('已经领取过了')
    else if (claimLevel(this.data, type)) this.refresh()
  }
}
