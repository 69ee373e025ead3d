import { hideUntilLoaded } from '../../engine/assets/hideUntilLoaded'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { defineLanding } from '../../framework/registers/landings'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { MLAType } from '../../framework/tables/LevelUtils'
import { withCommas } from '../../framework/text/withCommas'
import { UIManager } from '../../framework/windows/UIManager'
import { setLuckyDrawPic } from '../../rewards/pictures'
import { MLAManager } from '../MLAManager'
import { MLAItemBase } from './MLAItemBase'
import type { MLARedTag } from './MLARedTag'
import { seasonPicture } from './season'

const pageNames = ['MLAReward', 'MLATask', 'MLALuckDraw'] as const

/** Width of the row of tabs, and the gap between two. */
const [tabsWidth, gap] = [706, 8]

/** Level, experience and draw coins of a season pass, and the tabs with its pages. */
export class MLASubjectBase extends Component {
  xpNode!: Node
  totalXp!: Label
  coins!: Node
  totalRaffleCoinNode!: Sprite
  totalRaffleCoin!: Label
  progressNode!: Node
  progress!: ProgressBar
  progressNum!: Label
  level!: Label
  /** Pictures of the season's sign. */
  xp: Sprite[] = []
  tabs: Button[] = []
  tabFaces: Sprite[] = []
  hondian: MLARedTag[] = []
  view!: Node
  private MLAId: RowId = 0
  private toggleType = -1
  private readonly pages = new Map<number, Node | null>()

  override onLoad(): void {
    defineLanding('mainLineActivityCoin', { point: () => this.xpNode.toWorld() }, this)
    defineLanding('luckyDrawCoin', { point: () => this.totalRaffleCoinNode.node.toWorld() }, this)
    const events = EventMonitor.Instance
    events.on(GameEvent.MLAAddExp, this.showExperience, this)
    events.on(GameEvent.MLARefreshRaffleCoin, this.showCoins, this)
    events.on(GameEvent.LuckyDrawSuc, this.showExperience, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  init(MLAId: RowId, phase: MLAType): void {
    this.MLAId = MLAId
    for (const sprite of this.xp) sprite.frame = seasonPicture(MLAId, 'sign')
    for (const face of this.tabFaces) face.frame = seasonPicture(MLAId, 'tab')
    this.coins.active = this.hasDraw
    setLuckyDrawPic(MLAId, this.totalRaffleCoinNode.node)
    this.showExperience()
    this.showCoins()
    this.initTabs(this.pagesIn(phase))
  }

  private get hasDraw(): boolean {
    return MLAManager.Instance.draw.allStoreys(this.MLAId).length > 0
  }

  /** When a pass has ended, only its rewards are left. */
  private pagesIn(phase: MLAType): number[] {
    const hasTasks = MLAManager.Instance.tasks.tasksOf(this.MLAId).length > 0
    const isOpen = phase === MLAType.Open
    return [0, ...(isOpen && hasTasks ? [1] : []), ...(isOpen && this.hasDraw ? [2] : [])]
  }

  private showExperience(): void {
    const passes = MLAManager.Instance
    // In some passes cards count in place of experience.
    const countsCards = ConfigManager.Instance.getDataByID('activityInfo', this.MLAId)?.cardPoints === 'each'
    const total = countsCards ? passes.draw.turnedInAll(this.MLAId) : passes.getTotalExp(this.MLAId)
    this.totalXp.text = withCommas(total)
    this.progressNode.active = !countsCards
    const [exp, needed] = passes.getPassExp(this.MLAId) ?? [0, 1]
    const isFull = needed < 0
    this.progress.ratio = isFull ? 1 : exp / needed
    this.progressNum.text = isFull ? '您已满级~ ' : `${exp}/${needed}`
    this.level.text = String(passes.getLevel(this.MLAId))
  }

  private showCoins(): void {
    this.totalRaffleCoin.text = withCommas(MLAManager.Instance.getRaffleCoin(this.MLAId))
  }

  // Pages

  private initTabs(shown: number[]): void {
    const width = Math.min((tabsWidth - gap * (shown.length - 1)) / shown.length, 349)
    for (const [page, { node }] of this.tabs.entries()) {
      const index = shown.indexOf(page)
      node.active = index >= 0
      node.x = (width - tabsWidth) / 2 + index * (width + gap)
      node.width = width
      for (const face of node.children.slice(0, 2)) face.width = width
      this.hondian[page]!.node.x = width / 2 - 18
      if (index >= 0) this.hondian[page]!.setMLAId(this.MLAId)
    }
    this.open(shown[0]!)
  }

  onTabClick({ data }: Button): void {
    if (data !== this.toggleType) this.open(Number(data))
  }

  private open(page: number): void {
    this.toggleType = page
    for (const { node, data } of this.tabs) {
      node.child('chosen')!.active = data === page
      node.child('other')!.active = data !== page
    }
    this.showPage()
    if (this.pages.has(page)) return
    this.pages.set(page, null)
    UIManager.Instance.ShowLoading()
    LoaderManager.Instance.loadPrefab(`prefabs/items/${pageNames[page]}`, node => {
      UIManager.Instance.HideLoading()
      if (!node) {
        this.pages.delete(page)
        return
      }
      if (!this.isValid) {
        node.destroy()
        return
      }
      this.pages.set(page, node)
      node.setSize(this.view.width, this.view.height)
      this.view.addChild(node)
      node.getComponent(MLAItemBase)!.init(this.MLAId)
      this.showPage()
      hideUntilLoaded(node)
    })
  }

  /** Whether the page that the player wants to see has loaded, or has failed to. */
  get isLaidOut(): boolean {
    return this.pages.get(this.toggleType) !== null
  }

  private showPage(): void {
    for (const [page, node] of this.pages) if (node) node.active = page === this.toggleType
  }

  /** The introduction of a pass, above its rules. */
  static storyOf(MLAId: RowId): string {
    return ConfigManager.Instance.getDataByID('MainlineActivity', MLAId)?.des.split('\n')[0] ?? ''
  }
}
