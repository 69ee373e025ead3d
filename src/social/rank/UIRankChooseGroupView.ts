import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { play, type Step } from '../../framework/acts/Script'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RankManager } from '../RankManager'
import { crossToRank } from './openRank'
import type { TeamCard } from './TeamCard'
import { rankRowOf, teamsOf } from './tables'

interface ChoiceParam {
  rankId: RowId
  /** If this is the map, the leaderboard opens once a team is chosen. */
  enterWindow?: WindowID
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIRankChooseGroupView]: ChoiceParam
  }
}

/** Lets the player join a team before the leaderboard opens, out of three at a time. */
export class UIRankChooseGroupView extends UIBase<ChoiceParam> {
  cards: TeamCard[] = []
  cardGroup!: Node
  /** Hidden until the teams on offer are known. */
  choice!: Node
  loading!: Node

  private rankId: RowId = 0
  private enterWindow?: WindowID
  private offer: number[] = []
  /** Where in the offer the next teams begin. */
  private position = 0
  /** The teams on the cards. */
  private teams: (number | undefined)[] = []
  private chosen = 0
  /** Cards move, and nothing can be tapped. */
  private isBusy = false
  private hasJoined = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: ChoiceParam): void {
    super.Show(data)
    Object.assign(this, { rankId: data.rankId || 0, enterWindow: data.enterWindow })
    const { groupImage } = rankRowOf(this.rankId) ?? {}
    if (groupImage) for (const { picture } of this.cards) picture.frame = `atlas:${groupImage}`
    this.choice.active = false
    this.loading.active = true
    RankManager.Instance.getGroupsData(this.rankId, (ok, offer = []) => {
      if (!this.isValid) return
      if (!ok || offer.length === 0) {
        UIManager.Instance.ShowTips('网络错误，请稍后再试')
        return
      }
      this.offer = offer
      this.loading.active = false
      this.choice.active = true
      this.deal()
    })
  }

  override onDestroy(): void {
    if (this.hasJoined && this.enterWindow === WindowID.UIMapView) crossToRank(this.rankId)
  }

  private run(steps: Step[], then?: () => void): void {
    this.isBusy = true
    play(
      [
        ...steps,
        () => {
          this.isBusy = false
          then?.()
        },
      ],
      { node: this.node },
    )
  }

  private deal(): void {
    const names = teamsOf(this.rankId)
    this.teams = this.cards.map((card, index) => {
      const team = this.offer[this.position]
      this.position = (this.position + 1) % this.offer.length
      card.teamName.text = names[team!] ?? ''
      card.deal(index).start()
      return team
    })
    this.select(0)
    stopTweens(this.cardGroup)
    this.cardGroup.scale = 0
    this.run([tween(this.cardGroup).to(0.3, { scale: 1.2 }).to(0.2, { scale: 1 }), 0.3])
  }

  private select(index: number): void {
    this.chosen = index
    for (const [cardIndex, card] of this.cards.entries()) card.isChosen = cardIndex === index
  }

  onCardClick({ data }: Button): void {
    if (this.isBusy) return
    this.PlayClickAudio()
    this.select(Number(data))
    const { plate } = this.cards[this.chosen]!
    stopTweens(plate.node)
    tween(plate.node).to(0.2, { scale: 1.1 }).to(0.2, { scale: 1 }).start()
  }

  /** Deals the next three teams. */
  onClickChangeButton(): void {
    if (this.isBusy) return
    this.PlayClickAudio()
    for (const [index, card] of this.cards.entries()) card.collect(index).start()
    this.run([0.2, tween(this.cardGroup).to(0.2, { scale: 0 })], () => this.deal())
  }

  onClickChooseButton(): void {
    if (this.isBusy) return
    this.PlayClickAudio()
    const team = this.teams[this.chosen]
    if (!this.rankId || team === undefined) {
      UIManager.Instance.ShowTips('不在活动时间内！')
      return
    }
    let waits = 2
    const finish = () => {
      if (--waits === 0 && this.isValid) UIManager.Instance.DestroyWindow(WindowID.UIRankChooseGroupView)
    }
    for (const [index, { node }] of this.cards.entries()) {
      stopTweens(node)
      if (index !== this.chosen) tween(node).to(0.3, { x: 0, y: 0, scale: 0 }).start()
    }
    const { node } = this.cards[this.chosen]!
    const rise = tween(node).to(0.3, { x: 0, y: -10, angle: 0, scale: 1.5 }).to(0.2, { scale: 1 })
    this.run([rise.to(0.1, { scale: 1.2 }), 1], () => {
      // Blocks taps until the server has answered.
      this.isBusy = true
      finish()
    })
    RankManager.Instance.chooseGroup(this.rankId, team, ok => {
      this.hasJoined = ok
      finish()
    })
  }

  onCloseBtnClick(): void {
    if (this.isBusy) return
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIRankChooseGroupView)
  }
}
