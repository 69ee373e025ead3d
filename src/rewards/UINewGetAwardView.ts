import type { Prefab } from '../engine/assets/types'
import { ease } from '../engine/ease'
import { Node } from '../engine/Node'
import { tween } from '../engine/Tween'
import type { Button } from '../engine/widgets/Button'
import type { Label } from '../engine/widgets/Label'
import { AudioManager } from '../framework/assets/AudioManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { ShowEffectParam } from '../framework/registers/landings'
import { tellGuides } from '../framework/registers/moments'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { onceClosed } from '../framework/windows/onceClosed'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { AwardItem } from './AwardItem'
import { collectShownAwards, type GetAwardParam, type GrantedAwards, nextAwards, showAwards } from './awards'
import { rewardKind } from './kinds'

declare module '../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewGetAwardView]: undefined
  }
}

/** Where the title, the rows and the button stand, from this many rewards on. */
const rooms: { from: number; title?: number; rows: number[]; button: number }[] = [
  { from: 16, title: 414, rows: [212, -11, -229, -446], button: -599 },
  { from: 11, title: 338, rows: [140, -90, -320], button: -490 },
  { from: 4, rows: [], button: -320 },
  { from: 0, rows: [], button: -120 },
]

/** Up to this many stand in threes on large medals, more of them in fives. */
const maxInThrees = 6
/** Four and five stand in two rows, too. */
const slotsOf: Record<number, number[]> = { 4: [0, 1, 3, 4], 5: [0, 1, 3, 4, 5] }
const slotWidth = 138
const scales = { single: 1.7, threes: 1.56, fives: 1.02 }

/** From one medal to the next, and how long all may take. */
const stepSeconds = 0.14
const maxSeconds = 1.2
/** How long one turn of the rays takes. */
const turnSeconds = 50

/** Shows rewards, one list after the other. The player has them already: collecting them is only for fun. */
export class UINewGetAwardView extends UIBase {
  layOutNode: Node[] = []
  title!: Node
  titleDescLabel!: Label
  getBtn!: Button
  tempItem!: Prefab
  /** The dusk behind the rewards, with the light that they shine in. */
  behind!: Node
  rays!: Node

  private awards: GrantedAwards | null = null
  private items: AwardItem[] = []
  /** Shows the rewards one by one, and then the button. */
  private bring: (() => void) | null = null

  override onLoad(): void {
    this.UIType = UIType.Dialog + 210
    this.isPlayAnim = true
  }

  override Show(): void {
    if (this.awards) return
    super.Show()
    this.awards = nextAwards() ?? null
    if (this.awards) this.present(this.awards)
    else UIManager.Instance.DestroyWindow(WindowID.UINewGetAwardView)
  }

  /** Until now the window was hidden while it loaded, so the rewards appear only from here on. */
  override endHoldBack(): void {
    super.endHoldBack()
    const { bring } = this
    this.bring = null
    if (this.isOpen) bring?.()
  }

  override onDestroy(): void {
    const { awards } = this
    this.awards = null
    collectShownAwards(false)
    awards?.param.hideCb?.()
    showAwards()
  }

  private present({ param, items, ownWindow, hadOne }: GrantedAwards): void {
    AudioManager.Instance.playSoundEffectByName('other/yx_shengji')
    if (ownWindow) {
      this.isPlayAnim = false
      UIManager.Instance.DestroyWindow(WindowID.UINewGetAwardView)
      // The callback runs once that window has been closed.
      if (param.getBtnCb) onceClosed(ownWindow, param.getBtnCb)
      UIManager.Instance.ShowWindow(ownWindow, [...items].reverse())
      return
    }
    const { titleDescLabel } = this
    const isExchanged = items.some(({ itemType }, index) => itemType !== param.data[index]!.itemType)
    const desc = param.titleDesc ?? (isExchanged && '已有的装扮换成了等值的奖励')
    titleDescLabel.text = [desc, hadOne && '(装扮类道具只能获得1次)'].filter(Boolean).join('\n')
    titleDescLabel.node.active = titleDescLabel.text !== ''
    this.makeRoom(param.data.length)
    this.shine()
    this.fill(items, param)
    this.getBtn.node.active = false
  }

  private makeRoom(count: number): void {
    const { title, rows, button } = rooms.find(({ from }) => count >= from)!
    if (title !== undefined) this.title.y = title
    for (const [index, y] of rows.entries()) this.layOutNode[index]!.y = y
    this.getBtn.node.y = button
  }

  /** Lays the rewards out. */
  private fill(items: AwardItemInfo[], { MLAId = 0 }: GetAwardParam): void {
    const columns = items.length > maxInThrees ? 5 : 3
    const slots = items.map((_, index) => slotsOf[items.length]?.[index] ?? index)
    const rowOf = (slot: number) => Math.floor(slot / columns)
    const scale = columns === 5 ? scales.fives : items.length > 3 ? scales.threes : scales.single
    for (const [index, award] of items.entries()) {
      const row = this.layOutNode[rowOf(slots[index]!)]
      if (!row) break
      row.scale = scale
      const inRow = slots.filter(slot => rowOf(slot) === rowOf(slots[index]!)).length
      const slot = new Node('slot')
      slot.active = false
      slot.x = (row.children.length - (inRow - 1) / 2) * slotWidth
      row.addChild(slot)
      const node = this.tempItem.create()
      slot.addChild(node)
      const item = node.getComponent(AwardItem)!
      item.fill(award, MLAId)
      this.items.push(item)
    }
    const step = Math.min(stepSeconds, maxSeconds / items.length)
    this.bring = () => {
      for (const [index, item] of this.items.entries()) {
        this.scheduleOnce(() => item.appear(), index * step)
      }
      this.scheduleOnce(() => this.offer(), this.items.length * step + 0.4)
    }
  }

  private shine(): void {
    const { behind, rays, title } = this
    behind.opacity = 0
    tween(behind).to(0.2, { opacity: 255 }).start()
    rays.scale = 0.3
    tween(rays).to(0.6, { scale: 1 }, ease.sineOut).start()
    tween(rays).by(turnSeconds, { angle: 360 }).repeat().start()
    title.scale = 0
    tween(title).delay(0.1).to(0.4, { scale: 1 }, ease.backOut).start()
  }

  /** Shows the button that collects the rewards. */
  private offer(): void {
    const { node } = this.getBtn
    node.active = true
    node.opacity = 0
    tween(node).to(0.5, { opacity: 255 }).start()
  }

  onGetBtnClick(): void {
    const { awards } = this
    if (!awards) return
    this.getBtn.onClick = null
    const ui = UIManager.Instance
    const isFlying = !ui.FindWindow(WindowID.UIMergeView) && !ui.FindWindow(WindowID.UIMergeActivityView)
    if (isFlying) this.fly()
    collectShownAwards(isFlying)
    tellGuides('rewardsTaken', { board: -1 })
    tween(this.behind).to(0.3, { opacity: 0 }).start()
    ui.DestroyWindow(WindowID.UINewGetAwardView)
    awards.param.getBtnCb?.()
  }

  /** A tap outside the button will do, too, as soon as the button is there. */
  onBesideClick(): void {
    const { node, onClick } = this.getBtn
    if (node.active && onClick) this.onGetBtnClick()
  }

  /** Sends the rewards to where they are counted. */
  private fly(): void {
    for (const { award, picture } of this.items) {
      const flight = rewardKind(award.itemType)?.flight
      const effectName = typeof flight === 'function' ? flight(award.itemId ?? 0) : flight
      if (!effectName) continue
      const param: ShowEffectParam = { effectName, node: picture }
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, param)
      picture.opacity = 0
    }
  }
}
