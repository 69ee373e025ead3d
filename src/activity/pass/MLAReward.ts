import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { play } from '../../framework/acts/Script'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { MLAGear, MLAType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { beingPaidText } from '../../rewards/purchase'
import { yuanFor } from '../../rewards/worth'
import { MLAManager } from '../MLAManager'
import { MLAItemBase } from './MLAItemBase'

/** Height of the headings above the list. */
export const headHeight = 112
/** Where the column of a card begins that can still be bought. */
const behindButton = -44
/** The first visit scrolls down to this line and back, to show what is ahead. */
const farLine = 20

/** The levels of a season pass and their rewards. */
export class MLAReward extends MLAItemBase {
  scrollView!: scrollViewIntegrate
  /** Behind the rewards: columns where cards are sold, and a single one elsewhere. */
  columns!: Node
  wideColumn!: Node
  gear30Column!: Node
  gear88Column!: Node
  headings!: Node
  gearFreeLabel!: Label
  gear30Label!: Node
  gear88Label!: Node
  gear30Btn!: Node
  gear88Btn!: Node
  gear30Price!: Label
  gear88Price!: Label
  private MLAId: RowId = 0

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.payCheck, this.showCards, this)
    EventMonitor.Instance.on(GameEvent.PaymentsChanged, this.showCards, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init(MLAId: RowId): void {
    this.MLAId = MLAId
    const passes = MLAManager.Instance
    this.columns.active = passes.sellsCards
    this.headings.active = passes.sellsCards
    this.wideColumn.active = !passes.sellsCards
    this.showCards()
    this.scrollView.node.height = this.node.height - headHeight
    const levels = passes.levelsOf(MLAId)
    this.scrollView.framingLoad(levels, null, () => {
      if (passes.judgeIsFirstEnter(MLAId)) this.scrollView.scrollTo(this.offsetOf(passes.getLevel(MLAId)), 0)
      else this.showTheWay()
    })
  }

  /** The scroll offset that puts the level before the current one on top. */
  private offsetOf(level: number): number {
    const { lineHeight, allData, node } = this.scrollView
    const last = Math.max(allData.length * lineHeight - node.height, 0)
    return Math.min(Math.max(level - 2, 0) * lineHeight, last)
  }

  /** Scrolls through the list, until the player touches it. */
  private showTheWay(): void {
    MLAManager.Instance.changeIsFirstEnter(this.MLAId)
    const scrollTo = (line: number) => () => {
      if (this.isValid) this.scrollView.scrollToBottom(line)
    }
    const tour = play([scrollTo(farLine), 2, scrollTo(1)], { node: this.node })
    this.node.on('touchstart', () => tour.cancel(), this, true)
  }

  private showCards(): void {
    const passes = MLAManager.Instance
    const [hasSilver, hasGold] = [MLAGear.Gear30, MLAGear.Gear88].map(gear =>
      passes.judgeIsUnlock(this.MLAId, gear),
    )
    this.gear30Column.y = hasSilver ? 0 : behindButton
    this.gear88Column.y = hasGold ? 0 : behindButton
    this.gear30Label.active = hasSilver!
    this.gear30Btn.active = !hasSilver
    this.gear88Label.active = hasGold!
    this.gear88Btn.active = !hasGold
    this.gear30Price.text = cardPrice(this.MLAId, MLAGear.Gear30)
    this.gear88Price.text = cardPrice(this.MLAId, MLAGear.Gear88)
  }

  onSilverClick(): void {
    this.buy(MLAGear.Gear30)
  }

  onGoldClick(): void {
    this.buy(MLAGear.Gear88)
  }

  /** When the pass has ended, players are told first what the card is still good for. */
  private buy(type: MLAGear): void {
    const { MLAId } = this
    if (MLAManager.Instance.judgePassOpen(MLAId) !== MLAType.End) MLAManager.Instance.pay(MLAId, type)
    else UIManager.Instance.ShowWindow(WindowID.UIPayMLAView, { type, MLAId })
  }
}

/** What the button of a card says. */
export function cardPrice(passId: RowId, gear: MLAGear): string {
  if (MLAManager.Instance.isBeingPaid(passId, gear)) return beingPaidText
  const pass = ConfigManager.Instance.getDataByID('MainlineActivity', passId)
  return `${yuanFor(pass?.payId[gear === MLAGear.Gear88 ? 1 : 0])}元`
}
