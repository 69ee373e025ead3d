import { passPhase } from '../../data/passPhase'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { ScreenParam } from '../../framework/registers/screens'
import { screenNeedsOf } from '../../framework/registers/screens'
import type { RowId } from '../../framework/tables/ConfigManager'
import { MLAType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { withCommas } from '../../framework/text/withCommas'
import { showTopBar } from '../../framework/windows/topBar'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import type { PlayerFace } from '../PlayerFace'
import { ownCard, shortName } from '../playerCard'
import { type RankListEntry, RankManager, RankType } from '../RankManager'
import { payWonPlaces } from './awards'
import type { RankRow } from './RankRow'
import { dayList, rankRowOf, secondsLeft, teamsOf, totalList } from './tables'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIRankView]: RankViewParam
  }
}

export type RankViewParam = Pick<ScreenParam, 'rankId' | 'enterWindow' | 'MLAId' | 'actId'>

const placeholders = ['第一名', '第二名', '第三名']
const podiumSize = 3
const maxTopNameLength = 8
const unknownPlace = '999+'
const banned = '您的账号近期数据异常，无法上榜'

/** A leaderboard: the first three on their podium, all others below them, and the player's own place. */
export class UIRankView extends UIBase<RankViewParam> {
  top!: Sprite
  background!: Sprite
  heading!: Label
  team!: Node
  teamName!: Label
  time!: Label
  seal!: Sprite
  /** Of the first three, in their order. */
  figures: NPCRoleSkin[] = []
  faces: PlayerFace[] = []
  names: Label[] = []
  scores: Label[] = []
  points: Sprite[] = []
  /** The tabs in the order of the screen. */
  tabs: Button[] = []
  list!: scrollViewIntegrate
  loading!: Node
  own!: RankRow

  private param: RankViewParam = {}
  private rankId: RowId = 0
  private type = RankType.AllRank
  /** Counts the requests, so that a late answer for an earlier tab is ignored. */
  private round = 0

  private get ranks(): RankManager {
    return RankManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Window
    showTopBar(false)
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.showTime, this)
    EventMonitor.Instance.on(GameEvent.OnUpdateHead, this.updateSelfData, this)
  }

  override onDisable(): void {
    this.round++
  }

  override onDestroy(): void {
    showTopBar(true)
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data: RankViewParam = {}): void {
    super.Show(data)
    this.param = data
    this.rankId = data.rankId || 0
    const { Name = '', topImage, backGroundImage } = rankRowOf(this.rankId) ?? {}
    // Digits stand side by side even in this vertical heading.
    this.heading.text = (Name.match(/\d+|./g) ?? []).join('\n')
    if (topImage) this.top.frame = `atlas:${topImage}`
    if (backGroundImage) this.background.frame = `atlas:${backGroundImage}`
    this.onOrientationChange()
    this.showTime()
    this.showSeal()
    this.updateData()
  }

  /** The list is as high as the screen leaves it. */
  override onOrientationChange(): void {
    this.list.node.height = this.list.node.parent!.height
  }

  private showTime(): void {
    const seconds = Math.floor(secondsLeft(this.rankId))
    if (seconds > 0) TimeUtils.setTime(seconds, this.time, '剩余 ')
    else this.time.text = '已结束'
  }

  /** Stamps a leaderboard whose season pass has ended. */
  private showSeal(): void {
    const { List = 0, sealImage } = rankRowOf(this.rankId) ?? {}
    const { node } = this.seal
    node.active = !!sealImage && passPhase(List) === MLAType.End
    if (!node.active) return
    this.seal.frame = `atlas:${sealImage}`
    Object.assign(node, { scale: 5, opacity: 0 })
    tween(node).delay(0.2).to(0.3, { scale: 0.95, opacity: 200 }).to(0.1, { scale: 1 }).start()
  }

  // The lists

  onTabClick({ data }: Button): void {
    if (data === this.type) return
    this.PlayClickAudio()
    this.type = data as RankType
    this.updateData()
  }

  private updateData(): void {
    for (const { node, data } of this.tabs) {
      node.child('chosen')!.active = data === this.type
      node.child('other')!.active = data !== this.type
    }
    this.showList([])
    const round = ++this.round
    UIManager.Instance.ShowLoading()
    this.ranks.updateSeverRankData(this.rankId, ok => {
      UIManager.Instance.HideLoading()
      if (round !== this.round || !this.isValid) return
      if (!ok) {
        UIManager.Instance.ShowTips('网络错误，请检查网络设置')
        return
      }
      this.showList(this.ranks.getRankData(this.rankId, this.type))
      this.updateSelfData()
      payWonPlaces(this.rankId, () => this.isValid && this.node.active)
    })
    this.updateSelfData()
  }

  /** With too few players there is no podium yet. */
  private showList(entries: RankListEntry[]): void {
    const isReady = entries.length >= podiumSize
    this.loading.active = !isReady
    for (let index = 0; index < podiumSize; index++) this.showTop(index, isReady ? entries[index] : undefined)
    const { point } = this
    const rows = entries.map(({ info, score }, index) => ({ info, score, point, place: String(index + 1) }))
    this.list.framingLoad(isReady ? rows.slice(podiumSize) : [])
  }

  private get point(): string {
    return `atlas:${rankRowOf(this.rankId)?.rankItemImage ?? 'ui/rank/point'}`
  }

  private showTop(index: number, entry?: RankListEntry): void {
    this.names[index]!.text = entry ? shortName(entry.info.nickName, maxTopNameLength) : placeholders[index]!
    this.scores[index]!.text = entry ? withCommas(entry.score) : '-'
    this.points[index]!.frame = this.point
    this.faces[index]!.show(entry?.info, index + 1)
    const figure = this.figures[index]!
    const { parent: stand } = figure.node
    stand!.active = !!entry
    if (!entry) return
    figure.setBodySkinById(entry.info.roleBodyId)
    figure.setHeadSkinById(entry.info.roleHeadId)
    figure.setHatSkinById(entry.info.roleHatId)
  }

  private updateSelfData(): void {
    const self = this.ranks.getSelfData(this.rankId)
    const index = this.ranks.getSelfRankIndex(this.rankId)[this.type]
    const score = (this.type === RankType.AllRank ? self?.allScore : self?.dayScore) ?? 0
    const nowhere = self?.isBan ? '---' : unknownPlace
    const place = index < 0 ? nowhere : String(index + 1)
    this.own.init({ info: ownCard(), score, point: this.point, place })
    const [team, step] = this.ranks.getGroup(this.rankId)
    this.team.active = team >= 0
    this.teamName.text = [...(teamsOf(this.rankId)[team] ?? ''), `100${step}`, '组'].join('\n')
  }

  onOwnClick(): void {
    if (!ownCard().headerImg) PlatAdaptorManager.Instance.getUserInfo(null, true)
    const isNowhere = this.ranks.getSelfRankIndex(this.rankId)[this.type] < 0
    if (isNowhere && this.ranks.getSelfData(this.rankId)?.isBan) UIManager.Instance.ShowTips(banned)
  }

  // Ways on

  onRewardsClick(): void {
    this.PlayClickAudio()
    const { rankId } = this
    const rankType = this.type === RankType.AllRank ? totalList : dayList
    if (!rankId) UIManager.Instance.ShowTips('不在活动时间内!')
    else if (this.ranks.getRankAwardList(rankId, rankType).length === 0) {
      UIManager.Instance.ShowTips('该榜单榜暂无奖励!')
    } else UIManager.Instance.ShowWindow(WindowID.UIRankRewardsView, { rankId, rankType })
  }

  onHelpClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIRankTipsView, { rankId: this.rankId })
  }

  OnBtnClose(): void {
    this.PlayClickAudio()
    this.round++
    const { enterWindow = WindowID.UIMapView, MLAId, actId } = this.param
    const [wanted, before] = Array.isArray(enterWindow) ? enterWindow : [enterWindow]
    // An activity may have ended meanwhile.
    const nextWindow = screenNeedsOf(wanted).isOpen?.({ actId }) === false ? WindowID.UIMapView : wanted
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIRankView],
      nextWindow,
      enterWindow: before,
      MLAId,
      actId,
    })
  }
}
