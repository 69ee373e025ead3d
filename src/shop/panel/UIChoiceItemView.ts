import type { Prefab } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node, Point } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { getName, setImg1 } from '../../rewards/pictures'

interface ChoiceParam {
  /** Where the goods stand on the screen. */
  wordPos: Point
  choices: Choice[]
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIChoiceItemView]: ChoiceParam
  }
}

export type Choice = [itemId: number, count: number]

const columns = 4
/** Size of a cell, and the most that the list shows at once. */
export const cell = { width: 128, height: 150 }
const maxListHeight = 310
const framePadding = 40
/** How far the frame is from the goods: above them in the lower part of the screen, below them in the upper. */
const distance = 104
const upperPart = 200
const fadeSeconds = 0.2

/** Lets the player choose one of several things, beside the goods that will hold it. */
export class UIChoiceItemView extends UIBase<ChoiceParam> {
  addIcon!: Node
  arrowNode!: Node
  frameNode!: Node
  scrollView!: ScrollView
  item!: Prefab
  tip!: Node
  private isClosing = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: ChoiceParam): void {
    // It grows out of the goods, not out of the middle of the screen.
    this.place(this.node.toLocal(data.wordPos.x, data.wordPos.y), data.choices.length)
    for (const [index, choice] of data.choices.entries()) this.addChoice(choice, index)
    this.appear()
  }

  private place({ x, y }: Point, count: number): void {
    const { addIcon, arrowNode, frameNode, scrollView, tip } = this
    const height = Math.min(Math.ceil(count / columns) * cell.height, maxListHeight)
    const isBelow = y > upperPart
    const way = isBelow ? -1 : 1
    addIcon.setPosition(x, y)
    arrowNode.setPosition(x, y + way * distance)
    arrowNode.scaleY = way
    frameNode.height = height + framePadding
    frameNode.setPosition(0, y + way * (distance + frameNode.height / 2))
    scrollView.node.height = height
    scrollView.content.height = Math.ceil(count / columns) * cell.height
    tip.y = frameNode.y + way * (frameNode.height / 2 + 34)
  }

  private addChoice(choice: Choice, index: number): void {
    const node = this.item.create()
    const x = ((index % columns) - (columns - 1) / 2) * cell.width
    node.setPosition(x, -(Math.floor(index / columns) + 0.5) * cell.height)
    this.scrollView.content.addChild(node)
    node.getComponent(choiceItem)!.init(choice)
  }

  private appear(): void {
    const { addIcon, arrowNode, frameNode, tip } = this
    addIcon.scale = 0.5
    tween(addIcon).to(fadeSeconds, { scale: 1 }, ease.backOut).start()
    tip.active = false
    for (const node of [arrowNode, frameNode]) {
      node.opacity = 0
      tween(node).delay(fadeSeconds).to(fadeSeconds, { opacity: 255 }).start()
    }
    this.scheduleOnce(() => {
      tip.active = true
    }, 2 * fadeSeconds)
  }

  /** Closes without a choice. */
  OnAddBtnClicked(): void {
    if (this.isClosing) return
    this.isClosing = true
    this.tip.active = false
    for (const node of [this.arrowNode, this.frameNode]) tween(node).to(fadeSeconds, { opacity: 0 }).start()
    this.scheduleOnce(() => answer(), fadeSeconds)
  }

  override Close(): void {
    EventMonitor.Instance.Dispach(GameEvent.CloseUI, this)
    this.node.destroy()
  }
}

function answer(choice?: Choice): void {
  if (choice) EventMonitor.Instance.Dispach(GameEvent.SelectItemFinish, choice)
  else EventMonitor.Instance.Dispach(GameEvent.SelectItemFinish)
  UIManager.Instance.DestroyWindow(WindowID.UIChoiceItemView)
}

/** One of the things to choose from. */
export class choiceItem extends Component {
  icon!: Node
  count!: Label
  propName!: Label
  private data!: Choice

  init(choice: Choice): void {
    this.data = choice
    const [id, count] = choice
    setImg1(DropTpye.Prop, id, this.icon)
    this.propName.text = getName(id, DropTpye.Prop)
    this.count.text = count > 1 ? `x${count}` : ''
  }

  OnClicked(): void {
    answer(this.data)
  }
}
