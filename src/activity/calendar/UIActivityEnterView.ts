import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { ActivityType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { type ActInfoEntry, ActivityManager, ActivityState } from '../ActivityManager'
import { UIActEnterItem } from './UIActEnterItem'

interface MenuParam {
  /** Called once the menu is closed. */
  callFunc?: () => void
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIActivityEnterView]: MenuParam | undefined
  }
}

/** The place of an activity that isn't there. */
const none = -1

/** Lists all activities that there is something to see of: those for a limited time, and those that last. */
export class UIActivityEnterView extends UIBase<MenuParam | undefined> {
  content!: Node
  /** One for each section. */
  titleNode: Prefab[] = []
  activityEnterItem!: Prefab
  private callFunc?: () => void
  private isBuilt = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: MenuParam): void {
    super.Show(data)
    this.callFunc = data?.callFunc
    if (!this.isBuilt) this.build()
    this.isBuilt = true
    ActivityManager.Instance.firstOpen = false
  }

  private build(): void {
    const [limited, lasting] = [listed(ActivityType.TimeLimit), listed(ActivityType.Thread)]
    const sections: [title: Prefab, ids: number[]][] = [
      [this.titleNode[0]!, limited],
      [this.titleNode[1]!, lasting],
    ]
    // Without a festival, what lasts stands first.
    if (limited.length === 0) sections.reverse()
    for (const [title, ids] of sections) {
      this.content.addChild(title.create())
      for (const id of ids.length > 0 ? ids : [none]) {
        const card = this.activityEnterItem.create()
        this.content.addChild(card)
        card.getComponent(UIActEnterItem)!.setData(id)
      }
    }
  }

  /** The titles and activities in their order. */
  get entries(): string[] {
    return this.content.children.map(node => node.getComponentInChildren(Label)!.text)
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
    this.callFunc?.()
  }
}

/** What players can go to, and below it the next one that is still to come. */
function listed(type: ActivityType): number[] {
  const { Locked, Preview, Closed } = ActivityState
  const records = Object.entries(ActivityManager.Instance.getData()).filter(
    ([, { state, actType }]) => actType === type && state !== Locked && state !== Closed,
  )
  // Who waits for something else than a moment has -1 for it, and comes last.
  const startOf = ({ extraArg }: ActInfoEntry) => (extraArg < 0 ? Number.POSITIVE_INFINITY : extraArg)
  const open = records.filter(([, { state }]) => state !== Preview)
  const next = records
    .filter(([, { state }]) => state === Preview)
    .sort(([, one], [, other]) => (startOf(one) < startOf(other) ? -1 : 1))
    .slice(0, 1)
  return [...open, ...next].map(([id]) => Number(id))
}
