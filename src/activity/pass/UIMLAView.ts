import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import type { ScreenParam } from '../../framework/registers/screens'
import type { RowId } from '../../framework/tables/ConfigManager'
import { MLAType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { withCommas } from '../../framework/text/withCommas'
import { showTopBar } from '../../framework/windows/topBar'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { PlayerFace } from '../../social/PlayerFace'
import { shortName } from '../../social/playerCard'
import { RankManager, RankType } from '../../social/RankManager'
import { MLAManager } from '../MLAManager'
import { reportExperience, shownRankOf } from './claims'
import { MLASubjectBase } from './MLASubjectBase'
import { passGift } from './passGift'
import { seasonPicture } from './season'

type PassParam = Pick<ScreenParam, 'MLAId' | 'enterWindow'>

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLAView]: PassParam
  }
}

const maxNameLength = 8

/** A season pass: its scene, the time left, the best players, and its pages. */
export class UIMLAView extends UIBase<PassParam> {
  scene!: Sprite
  veil!: Sprite
  heading!: Sprite
  downTime!: Label
  story!: Label
  rankBtn!: Node
  rank!: Node
  mask!: Node
  heads: PlayerFace[] = []
  nickNames: Label[] = []
  scores: Label[] = []
  rankXp: Sprite[] = []
  mlaSubject!: MLASubjectBase
  libaoBtn!: Node
  giftPicture!: Sprite
  /** How long the gift is still there. */
  cdTime!: Label
  MLAId: RowId = 0
  private enterWindow: PassParam['enterWindow']
  private rankId: RowId = 0

  override onLoad(): void {
    this.UIType = UIType.Window
    this.isPlayAnim = true
    showTopBar(false)
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.tick, this)
    EventMonitor.Instance.on(GameEvent.CloseUI, this.onWindowClosed, this)
  }

  /** Brings the top bar back now: after the closing animation, the next screen may have hidden it already. */
  override Close(): void {
    showTopBar(true)
    super.Close()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    RedManager.Instance.RefreshCurRedShow('MLA', { MLAId: this.MLAId })
  }

  override get isLaidOut(): boolean {
    return this.mlaSubject.isLaidOut
  }

  override Show(data: PassParam = {}): void {
    super.Show(data)
    const { MLAId, enterWindow } = data
    if (!MLAId) {
      UIManager.Instance.DestroyWindow(WindowID.UIMLAView)
      return
    }
    Object.assign(this, { MLAId, enterWindow })
    this.scene.frame = seasonPicture(MLAId, 'scene')
    this.veil.frame = seasonPicture(MLAId, 'veil')
    this.heading.frame = seasonPicture(MLAId, 'title')
    this.story.text = MLASubjectBase.storyOf(MLAId)
    const hasEnded = MLAManager.Instance.getSurplusTime(MLAId) <= 0
    this.mlaSubject.init(MLAId, hasEnded ? MLAType.End : MLAType.Open)
    this.showRank()
    this.tick()
  }

  private tick(): void {
    const { MLAId } = this
    if (!MLAId) return
    const passes = MLAManager.Instance
    const seconds = passes.getSurplusTime(MLAId)
    if (seconds > 0) TimeUtils.setTime(seconds, this.downTime)
    else this.downTime.text = '活动已结束，请尽快领奖'
    if (this.rankId !== shownRankOf(MLAId)) this.showRank()
    this.showGift()
    if (passes.getCanReceiveTime(MLAId) <= 0) this.close()
  }

  private showGift(): void {
    const gift = passGift(this.MLAId)
    this.libaoBtn.active = !!gift
    if (!gift) return
    this.giftPicture.frame = `atlas:${gift.picture}`
    this.cdTime.text = gift.text ?? ''
    this.cdTime.node.parent!.active = !!gift.text
  }

  onGiftClick(): void {
    this.PlayClickAudio()
    passGift(this.MLAId)?.open()
  }

  /** Nothing can be claimed here any more: the rest comes by mail. */
  private close(): void {
    this.MLAId = 0
    const ui = UIManager.Instance
    for (const id of [WindowID.UIPayMLAView, WindowID.UIMLAHelpView]) ui.DestroyWindow(id)
    ui.ShowTips('通行证活动结束啦~')
    MLAManager.Instance.mailRewards()
    this.goBack()
  }

  // The best players

  private showRank(): void {
    this.rankId = shownRankOf(this.MLAId)
    const hasRank = !!this.rankId
    this.rank.active = hasRank
    this.rankBtn.active = hasRank
    this.story.node.parent!.active = !hasRank
    if (!hasRank) return
    const ranks = RankManager.Instance
    this.mask.active = !ranks.isPlayerChooseGroup(this.rankId)
    for (const sprite of this.rankXp) sprite.frame = seasonPicture(this.MLAId, 'sign')
    if (this.mask.active) return
    reportExperience(this.MLAId, () => this.loadBest())
  }

  private loadBest(): void {
    const ranks = RankManager.Instance
    ranks.updateSeverRankData(this.rankId, ok => {
      if (!ok || !this.isValid) return
      for (const [index, { info, score }] of ranks
        .getRankData(this.rankId, RankType.AllRank)
        .slice(0, 3)
        .entries()) {
        this.heads[index]!.show(info, index + 1)
        this.nickNames[index]!.text = shortName(info.nickName, maxNameLength)
        this.scores[index]!.text = withCommas(score)
      }
    })
  }

  OnRankBtnClicked(): void {
    this.PlayClickAudio()
    const { rankId } = this
    if (RankManager.Instance.isPlayerChooseGroup(rankId)) this.crossToRank()
    else UIManager.Instance.ShowWindow(WindowID.UIRankChooseGroupView, { rankId })
  }

  private onWindowClosed(_event: string, { node }: UIBase): void {
    const isChosen = node.name === 'UIRankChooseGroupView' && this.rankId && this.mask.active
    if (isChosen && RankManager.Instance.isPlayerChooseGroup(this.rankId)) this.crossToRank()
  }

  private crossToRank(): void {
    const { MLAId, rankId, enterWindow = WindowID.UIMapView } = this
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIMLAView],
      nextWindow: WindowID.UIRankView,
      // The leaderboard leads back to this screen, and this screen to where the player came from.
      enterWindow: [WindowID.UIMLAView, Array.isArray(enterWindow) ? enterWindow[0]! : enterWindow],
      MLAId,
      rankId,
    })
  }

  // Ways out

  OnEventHelpBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIMLAHelpView, { passId: this.MLAId })
  }

  OnEventBackBtnClicked(): void {
    this.PlayClickAudio()
    this.goBack()
  }

  private goBack(): void {
    const { enterWindow } = this
    const nextWindow = (Array.isArray(enterWindow) ? enterWindow[0] : enterWindow) ?? WindowID.UIMapView
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, { preWindows: [WindowID.UIMLAView], nextWindow })
  }
}
