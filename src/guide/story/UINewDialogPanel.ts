import { LoadingGate } from '../../engine/assets/loading'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MapAnimationManager } from '../../world/MapAnimationManager'
import type { AnswerItem } from './AnswerItem'
import type { ChatPage } from './ChatPage'
import { dialogActsOf } from './dialogActs'
import { portraitOf, prepareSpeaker, showSpeaker } from './Speaker'
import { Typewriter } from './Typewriter'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    /** The row of `talk` that it begins with. */
    [WindowID.UINewDialogPanel]: RowId
  }
}

enum TalkKind {
  Portrait = 1,
  Chat = 2,
  MapScene = 3,
}

const barSeconds = 0.5
const lettersPerSyllable = 3
/** A touch that moves less than this is a tap. */
const tapDistance = 12
/** How dark it is behind those who talk. */
const backdropOpacity = 100

const talkOf = (id: RowId | undefined) => (id ? ConfigManager.Instance.getDataByID('talk', id) : undefined)
/** Portraits are named after the person and the mood. */
const speakerOf = (head = '') => head.split('_')[0]!
const nextOf = ({ nextId }: RowOf<'talk'>) => nextId.filter(id => id !== 0)

/**
 * Plays a conversation: the people themselves, or a page of messages, with answers to choose from and scenes on the
 * map between the lines. However it ends, `DialogEnd` follows once, after the window has closed.
 */
export class UINewDialogPanel extends UIBase<RowId> {
  jqtypeContent1!: Node
  jqtypeContent2!: Node
  /** Bars above and below, as in the cinema. */
  black!: Node
  maskNode!: Node
  btnSkipNode!: Node
  btnNextNode!: Node
  btnNextNode2!: Node
  nameDes!: Label
  dialogue!: Label
  /** Who speaks, and who spoke on the other side. Mirrored, the speaker stands on the right. */
  ImgView!: Node
  npc!: Sprite
  npc2!: Sprite
  answerPres: AnswerItem[] = []
  chat!: ChatPage

  dialogId = 0
  isFirst = true
  /** The line that comes next; 0 at the end. */
  recordAnswer = 0
  /** The player has skipped the rest. */
  isSkipped = false
  /** Who spoke last on each side. */
  leftDarkSf: Sprite['frame'] = null
  rightDarkSf: Sprite['frame'] = null
  private answerIdArr: number[] = []
  private speaker = ''
  private isEnding = false
  /** Holds the conversation back until the speaker and the text box have loaded. */
  private gate!: LoadingGate
  /** Those who may speak next: their pictures come while the player reads. */
  private nextFaces: string[] = []
  private readonly typing = new Typewriter()

  override onLoad(): void {
    this.UIType = UIType.Dialog + 100
    this.chat.typing = this.typing
    this.typing.onLetter = count => this.murmur(count)
    this.btnNextNode.on('touchend', this.OnClickBtnNext, this)
    this.btnNextNode2.on('touchend', this.OnClickBtnNext, this)
    this.maskNode.on('touchend', this.StopTextShow, this)
    // The list of messages can be scrolled, so it handles taps itself: they continue the conversation.
    this.chat.mainList.node.on(
      'touchend',
      ({ distance }) => {
        if (distance < tapDistance && this.btnNextNode2.active) this.OnClickBtnNext()
      },
      this,
    )
    this.clear()
  }

  override onDestroy(): void {
    MapAnimationManager.Instance.stage?.showPeople()
  }

  /** Shows one line. If the window is open already, the conversation continues with it. */
  override Show(id?: RowId): void {
    this.gate = new LoadingGate(this.node)
    this.dialogId = Number(id)
    if (this.isEnding) this.stay()
    const row = talkOf(id)
    if (!row) {
      log.error('dialogId erroe', id)
      this.end()
      return
    }
    if (this.isFirst) this.begin()
    else EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, dialogActsOf(row))
    const kind = row.jqtype
    if (kind === TalkKind.Portrait) this.showPortrait(row)
    else if (kind === TalkKind.Chat) this.showMessage(row)
    else if (kind === TalkKind.MapScene) this.playScene(row)
    else {
      log.error('剧情表配置错误', id)
      this.end()
    }
    this.nextFaces = nextOf(row).map(next => portraitOf(talkOf(next)?.headImg))
  }

  private begin(): void {
    this.isFirst = false
    this.setBlack(true)
    // The panels of the map slide away.
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow: false, pos: 'firstDialog' })
  }

  /** The edges of the screen have moved, and the bars with them. */
  override onOrientationChange(): void {
    if (!this.isEnding) this.setBlack(true)
  }

  /** Keeps a closing window open, since there is another line to show. */
  private stay(): void {
    this.isEnding = false
    this.setBlack(true)
  }

  /** Types the text, however slow the frames are. It waits behind the clouds between two screens. */
  override update(dt: number): void {
    if (!this.gate.isOpen(dt)) return
    this.node.view.renderable = true
    if (UIManager.Instance.FindWindow(WindowID.UICrossingView)?.isOpen) return
    for (const face of this.nextFaces.splice(0)) prepareSpeaker(face)
    this.typing.update(dt)
  }

  /** Shows a part once it has loaded: a scene on the map may have unloaded its pictures. */
  private enter(part: Node): void {
    if (part.active) return
    part.active = true
    this.holdBack()
  }

  /** Whether the conversation can be seen. Taps that come before are not meant for it. */
  private get isSeen(): boolean {
    return this.node.view.renderable
  }

  /** Everybody has a voice of their own. */
  private murmur(count: number): void {
    if (!this.speaker || count % lettersPerSyllable !== 1) return
    AudioManager.Instance.playSoundEffectByName(`talk/${this.speaker}${1 + (count % 2)}`)
  }

  // The people themselves

  private showPortrait(row: RowOf<'talk'>): void {
    const { answerPres, btnNextNode, ImgView, npc, npc2 } = this
    this.enter(this.jqtypeContent1)
    if (row.npcTalkId) MapAnimationManager.Instance.stage?.hidePeople([row.npcTalkId])
    const isMirrored = row.direction !== 1
    const side = isMirrored ? -1 : 1
    // Mirrors the whole group, but keeps its texts and faces as they are.
    for (const node of [ImgView, this.nameDes.node, npc.node, npc2.node]) {
      node.scaleX = side * Math.abs(node.scaleX)
    }
    this.nameDes.text = row.dialogName ?? ''

    const next = nextOf(row)
    const options = row.option
    for (const [n, item] of answerPres.entries()) {
      item.hideItem()
      item.SetFunc(nextId => this.SelectAnswerId(nextId))
      if (next.length > 1 && next[n]) item.SetData(next[n], options[n]?.split('|') ?? [])
    }
    btnNextNode.active = next.length <= 1
    this.recordAnswer = next.length > 1 ? 0 : (next[0] ?? 0)
    this.typing.start(row.content ?? '', this.dialogue)
    this.showFaces(row.headImg, isMirrored)
  }

  private showFaces(head: string | undefined, isMirrored: boolean): void {
    const { npc, npc2 } = this
    const before = isMirrored ? this.leftDarkSf : this.rightDarkSf
    if (before) showSpeaker(npc2, before)
    npc2.node.opacity = before ? 255 : 0
    const portrait = head ? portraitOf(head) : null
    showSpeaker(npc, portrait)
    npc.node.opacity = head ? 255 : 0
    const speaker = speakerOf(head)
    const isOther = speaker !== this.speaker
    this.speaker = speaker
    if (!head) return
    if (isMirrored) this.rightDarkSf = portrait
    else this.leftDarkSf = portrait
    if (!isOther) return
    // Whoever begins to speak comes forward.
    const { node } = npc
    stopTweens(node)
    node.scaleY = 0.94
    tween(node).to(0.12, { scaleY: 1.02 }).to(0.1, { scaleY: 1 }).start()
  }

  SelectAnswerId(nextId: number): void {
    for (const item of this.answerPres) item.tick.active = item.nextId === nextId && item.node.active
    this.btnNextNode.active = true
    this.recordAnswer = nextId
  }

  // A page of messages

  private showMessage(row: RowOf<'talk'>): void {
    const { chat, btnNextNode2 } = this
    this.enter(this.jqtypeContent2)
    for (const item of this.answerPres) item.hideItem()
    const next = nextOf(row)
    this.answerIdArr = next.length > 1 ? next : []
    btnNextNode2.active = next.length <= 1
    if (next.length > 1) {
      chat.ask(row.option)
      return
    }
    this.recordAnswer = next[0] ?? 0
    this.speaker = speakerOf(row.headImg)
    chat.add({
      id: this.dialogId,
      isFlipX: row.direction === 1,
      name: row.dialogName ?? '',
      head: row.headImg ?? '',
      content: row.content ?? '',
      npc: Number(row.npcTalkId),
    })
  }

  onListRender(index: number): void {
    this.chat.render(index)
  }

  onAnswerBtnClick(_event: unknown, index: string): void {
    const nextId = this.answerIdArr[Number(index)]
    if (!nextId || !this.chat.hideAnswers(() => (this.btnNextNode2.active = true))) return
    this.scheduleOnce(() => {
      this.recordAnswer = nextId
      this.OnClickBtnNext()
    }, 0.2)
  }

  // Going on

  StopTextShow(): void {
    if (this.typing.isTyping) this.typing.complete()
  }

  OnClickBtnNext(): void {
    if (this.isEnding || !this.isSeen) return
    if (this.typing.isTyping) this.typing.complete()
    else if (this.recordAnswer) this.Show(this.recordAnswer)
    else this.finish()
  }

  OnClickBtnSkip(tapped?: unknown): void {
    if (tapped && !this.isSeen) return
    this.isSkipped = true
    this.finish()
  }

  /** Goes straight to what follows the last line: a scene on the map, or the end. */
  private finish(): void {
    if (this.isEnding) return
    const row = talkOf(this.dialogId)
    const scene = row && row.jqtype !== TalkKind.MapScene ? talkOf(row.tiggerId) : undefined
    if (scene) this.playScene(scene)
    else this.end()
  }

  /** Hides the conversation during a scene on the map, and continues after it. */
  private playScene(row: RowOf<'talk'>): void {
    const [next] = nextOf(row)
    this.showParts(false)
    this.typing.complete()
    const done = () => {
      if (!this.isValid || this.isEnding) return
      if (next) {
        this.showParts(true)
        this.Show(next)
      } else this.close()
    }
    if (row.tiggerId) MapAnimationManager.Instance.showMapAnimation(row.tiggerId, done)
    else done()
  }

  private showParts(isShown: boolean): void {
    this.black.active = isShown
    this.btnSkipNode.active = isShown
    this.maskNode.opacity = isShown ? backdropOpacity : 0
    this.clear()
  }

  private clear(): void {
    for (const part of [this.jqtypeContent1, this.jqtypeContent2]) part.active = false
  }

  private end(): void {
    if (this.isEnding) return
    this.isEnding = true
    if (this.isSkipped) this.clear()
    this.btnNextNode.active = false
    this.btnNextNode2.active = false
    // Nothing slides away that nobody has seen yet.
    if (this.isSeen) this.setBlack(false, () => this.close())
    else this.close()
  }

  private close(): void {
    this.isEnding = true
    UIManager.Instance.DestroyWindow(WindowID.UINewDialogPanel)
    EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  }

  /** Slides the bars in or out. */
  private setBlack(isShown: boolean, done?: () => void): void {
    const [top, bottom] = this.black.children as [Node, Node]
    for (const [bar, side] of [
      [top, 1],
      [bottom, -1],
    ] as const) {
      const edge = side * (this.node.height / 2)
      const [outside, inside] = [1, -1].map(way => edge + (way * side * bar.height) / 2) as [number, number]
      stopTweens(bar)
      if (isShown) bar.y = outside
      const slide = tween(bar).to(barSeconds, { y: isShown ? inside : outside })
      if (bar === bottom) slide.call(() => done?.())
      slide.start()
    }
  }
}
