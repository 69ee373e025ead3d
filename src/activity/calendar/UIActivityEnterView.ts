import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { ActivityType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityManager } from '../ActivityManager'
import { listedActivities } from './listedActivities'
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

/** Shows an empty card, where a section has no activity. */
const none = -1

/** Lists all activities worth a look: those for a limited time, and those that last. */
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
    ActivityManager.Instance.wasMenuOpened = true
  }

  /** An activity whose rewards are claimed in here may open again at once: the player has seen that, too. */
  override Close(): void {
    ActivityManager.Instance.firstOpen = false
    super.Close()
  }

  private build(): void {
    const [limited, lasting] = [
      listedActivities(ActivityType.TimeLimit),
      listedActivities(ActivityType.Thread),
    ]
    const sections: [title: Prefab, ids: number[]][] = [
      [this.titleNode[0]!, limited],
      [this.titleNode[1]!, lasting],
    ]
    // Without a festival, lasting activities come first.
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
    if (!this.isOpen) return
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
    this.callFunc?.()
  }
}
