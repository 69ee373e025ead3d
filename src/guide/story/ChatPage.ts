import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import type { DCList } from '../../framework/list/DCList'
import { showSpeaker } from './Speaker'
import type { Typewriter } from './Typewriter'

export interface DialogChatEntry {
  id: number
  isFlipX: boolean
  name: string
  head: string
  content: string
  /** Whose colours the bubble has. */
  npc: number
}

/** How far the messages move to make room for the answers. */
const answerRoom = 265
const slideSeconds = 0.2

/** A page of messages, as on a phone. The last one is being written. */
export class ChatPage extends Component {
  mainList!: DCList
  answerBtnContent!: Node
  answerTxtContent!: Node
  /** Pictures behind the heads and the texts, by the person's number. */
  colorHead: string[] = []
  colorFrame: string[] = []
  readonly dialogData: DialogChatEntry[] = []
  /** The message that is being written. */
  curId = 0
  typing!: Typewriter
  private hasAnswers = false

  add(entry: DialogChatEntry): void {
    const { dialogData, mainList, typing } = this
    this.curId = entry.id
    dialogData.push(entry)
    typing.start(entry.content, null)
    mainList.numItems = [dialogData.length]
    mainList.scrollToItem(dialogData.length - 1, slideSeconds)
  }

  /** Fills one bubble. */
  render(index: number): void {
    const item = this.mainList.getItemChild('bubble', index)
    const entry = this.dialogData[index]
    if (!item || !entry) return
    const { typing } = this
    const side = entry.isFlipX ? -1 : 1
    item.scaleX = side
    const [name, text] = ['name', 'dialogue'].map(part => item.child(part)!.getComponent(Label)!)
    for (const { node } of [name!, text!]) node.scaleX = side
    name!.text = entry.name
    const [plate, paper] = item.child('frame')!.children.map(node => node.getComponent(Sprite)!)
    plate!.frame = this.colorHead[entry.npc - 1] ?? null
    paper!.frame = this.colorFrame[entry.npc - 1] ?? null
    const portrait = item.child('head')!.children[0]!
    portrait.scaleX = side * Math.abs(portrait.scaleX)
    showSpeaker(portrait.getComponent(Sprite)!, entry.head ? `atlas:headImg/${entry.head}` : null)
    if (entry.id === this.curId) {
      typing.label = text!
      typing.show()
      return
    }
    if (typing.label === text) typing.label = null
    text!.text = entry.content
  }

  /** Offers up to as many answers as there are buttons. */
  ask(options: readonly string[]): void {
    this.showAnswers(true)
    for (const [n, button] of this.answerBtnContent.children.entries()) {
      const text = this.answerTxtContent.children[n]!
      button.active = text.active = n < options.length
      text.getComponent(Label)!.text = options[n] ?? ''
    }
  }

  /** Takes the answers away. True when there were any. */
  hideAnswers(done?: () => void): boolean {
    const hadAnswers = this.hasAnswers
    this.showAnswers(false, done)
    return hadAnswers
  }

  private showAnswers(isShown: boolean, done?: () => void): void {
    this.answerBtnContent.active = isShown
    this.answerTxtContent.active = isShown
    if (isShown === this.hasAnswers) return
    this.hasAnswers = isShown
    const { node } = this.mainList
    stopTweens(node)
    tween(node)
      .by(slideSeconds, { y: isShown ? answerRoom : -answerRoom })
      .call(() => done?.())
      .start()
  }
}
