import { SpriteFrame } from '../../engine/assets/types'
import type { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigInterface } from '../../framework/tables/ConfigInterface'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { beingPaidText } from '../../rewards/purchase'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { yuanFor } from '../../rewards/worth'
import { noCard, WeeklyCardManager } from '../WeeklyCardManager'
import type { WeeklyDay } from './WeeklyDay'

const rewardPitch = 136

/** A person of the map, whose class this part must not import. */
interface Walker extends Component {
  isShowOnUI: boolean
  doRepeatAction(): void
}

/** Sells the weekly card, and pays its seven days to whoever has it. */
export class UIWeeklyCardView extends UIBase {
  titleImg!: Sprite
  bg!: Sprite
  /** Where the person who offers the card stands. */
  character!: Node
  sale!: Node
  claims!: Node
  nowRewards: RewardIcon[] = []
  dailyRewards: RewardIcon[] = []
  glow!: Node
  payBtn!: TextButton
  tips!: Label
  timeWord!: Label
  time!: Label
  days: WeeklyDay[] = []
  private cardId = noCard

  private get cards(): WeeklyCardManager {
    return WeeklyCardManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    events.on(GameEvent.OnUpdateWeeklyCard, this.draw, this)
    events.on(GameEvent.PaymentsChanged, this.draw, this)
    events.on(GameEvent.RefreshWeeklyCardRedPoint, this.showDots, this)
    this.schedule(() => this.showTime(), 1)
    ActionUtils.rotationAction(this.glow)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(): void {
    super.Show()
    const id = this.cards.getCurrentWeeklyId()
    if (id !== noCard) this.cards.lookWeeklyWithId(id)
    this.loadCharacter(this.cards.cardOf(id)?.spinePrefab)
    this.draw()
  }

  private loadCharacter(prefab?: string): void {
    if (!prefab) return
    LoaderManager.Instance.loadPrefab(prefab, figure => {
      if (!figure || !this.isValid) {
        figure?.destroy()
        return
      }
      const walker = ConfigInterface.getComp<Walker>(figure, 'MoveBase')!
      walker.isShowOnUI = true
      const heroine = figure.getComponentInChildren(NPCRoleSkin)
      if (heroine) heroine.isLarge = true
      this.character.destroyChildren()
      this.character.addChild(figure)
      walker.doRepeatAction()
    })
  }

  private draw(): void {
    const { cards } = this
    this.cardId = cards.getCurrentWeeklyId()
    const card = cards.cardOf(this.cardId)
    if (!card) {
      UIManager.Instance.ShowTips('活动时间已经结束了!')
      this.close()
      return
    }
    showPicture(this.titleImg, card.titleImg)
    showPicture(this.bg, card.bg_Img)
    const isBought = !!cards.getPlayerWeeklyById(this.cardId)
    this.sale.active = !isBought
    this.claims.active = isBought
    const daily = cards.getEveryDayListById(this.cardId)
    if (isBought) for (const one of this.days) one.show(daily, this.stateOf(one.day), this.isToday(one.day))
    else {
      const now = cards.getGetNowListById(this.cardId)
      list(this.nowRewards, now)
      list(this.dailyRewards, daily)
      this.payBtn.text = cards.isBeingPaid(this.cardId) ? beingPaidText : `${yuanFor(card.payId)}元购买`
    }
    this.tips.text = isBought ? '错过的奖励，周卡到期前都能补领' : (card.cardTips ?? '')
    this.showDots()
    this.showTime()
  }

  private stateOf(day: number): 'locked' | 'open' | 'claimed' {
    if (this.cards.getPlayerWeeklyById(this.cardId)?.everyDayGet[day - 1]) return 'claimed'
    return day <= this.cards.getTheDayOfWeek(this.cardId) ? 'open' : 'locked'
  }

  private isToday(day: number): boolean {
    return day === this.cards.getTheDayOfWeek(this.cardId)
  }

  private showDots(): void {
    for (const one of this.days) one.showDot(this.cards.getDailyRedPoint(this.cardId, one.day - 1))
  }

  private showTime(): void {
    const isBought = this.claims.active
    this.timeWord.text = isBought ? '剩余' : '活动时间'
    this.time.text = isBought ? timeLeft(this.cards.secondsLeft(this.cardId)) : this.dates
  }

  private get dates(): string {
    const written = (time: number) => {
      const date = new Date(time)
      return `${date.getMonth() + 1}月${date.getDate()}日`
    }
    return this.cards.getStartEndTime(this.cardId).map(written).join('-')
  }

  onPayClick(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    this.cards.payForWeeklyCard(this.cards.getCurrentWeeklyId(), () => this.close())
  }

  onClaimClick({ data }: Button): void {
    this.PlayClickAudio()
    const day = Number(data)
    const isPaid = this.cards.getDailyAward(this.cards.getCurrentWeeklyId(), day)
    if (!isPaid) UIManager.Instance.ShowTips('领取失败了，再试试吧!')
    this.draw()
    if (isPaid) this.days.find(one => one.day === day)?.playClaimed()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    this.close()
  }

  private close(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIWeeklyCardView)
  }
}

/** "3天6小时", or "6小时5分" on the last day. */
function timeLeft(seconds: number): string {
  const { d, h, m } = TimeUtils.cdTimeToString3(Math.max(0, seconds))
  return d > 0 ? `${d}天${h}小时` : `${h}小时${m}分`
}

/** Shows rewards one below the other, in the middle of their card. */
function list(rewards: RewardIcon[], awards: AwardItemInfo[]): void {
  const count = Math.min(rewards.length, awards.length)
  for (const [index, reward] of rewards.entries()) {
    reward.show(awards[index])
    reward.node.y = rewardPitch * ((count - 1) / 2 - index)
  }
}

function showPicture(sprite: Sprite, path: string): void {
  LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, picture => {
    if (picture && sprite.isValid) sprite.frame = picture
  })
}
