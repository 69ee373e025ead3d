import { Component } from '../engine/Component'
import type { Sprite } from '../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../framework/ConfigManager'
import type { CrossingParam } from '../framework/screens'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'

// The buttons beside the orders that lead to season passes and activities. What they tell of points and of the time
// left is still to come, like the screens behind them.

function leaveBoard(change: CrossingParam): void {
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, { preWindows: [WindowID.UIMergeView], ...change })
}

/** Leads to a season pass. */
export class MLABtn extends Component {
  pic!: Sprite
  private MLAId: RowId = 0

  render(passId: RowId): void {
    this.MLAId = passId
    const icon = ConfigManager.Instance.getDataByID('MainlineActivity', passId)?.mergeEnterIcon
    this.node.active = !!icon
    if (icon) this.pic.frame = `atlas:ui/mergeItem/MLA/${icon}`
  }

  getMlaid(): RowId {
    return this.MLAId
  }

  onClicked(): void {
    const { MLAId } = this
    leaveBoard({ nextWindow: WindowID.UIMLAView, MLAId, enterWindow: WindowID.UIMergeView })
  }
}

/** Leads to an activity in which orders pay points. */
export class IntegralBtn extends Component {
  pic!: Sprite
  protected readonly nextWindow: WindowID = WindowID.UIMergeIntegralActivityView
  private actId: RowId = 0

  init(actId: RowId): void {
    this.actId = actId
    this.pic.frame = `atlas:ui/mergeItem/IntegralXp/${actId}`
  }

  onClicked(): void {
    ActivityMergeManager.Instance.enter(this.actId)
    leaveBoard({ nextWindow: this.nextWindow })
  }
}

/** Leads to an activity with a board of its own. */
export class rewardMergeBtn extends IntegralBtn {
  protected override readonly nextWindow = WindowID.UIMergeActivityView
}
