import { trackLoading } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { taps } from '../../engine/input/taps'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { closingNodes } from '../../engine/widgets/Backdrop'
import { fonts } from '../../engine/widgets/text/fonts'
import { AudioManager } from '../assets/AudioManager'
import { LoaderManager } from '../assets/LoaderManager'
import { channel } from '../channel'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { WindowID } from './WindowID'

declare module './payloads' {
  interface EventPayloads {
    [GameEvent.ShowUI]: [window: UIBase, data: unknown]
    [GameEvent.HideUI]: [window: UIBase]
    [GameEvent.CloseUI]: [window: UIBase]
  }
}

/** The layers of the windows. A layer's value is also the lowest z-order of its windows on the canvas. */
export enum UIType {
  Normal = 0,
  /** Full-screen base windows. */
  Fixed = 2000,
  /** Full-screen secondary windows. */
  Window = 3000,
  Dialog = 4000,
  TopDialog = 4500,
  UINet = 5000,
  Guide = 6000,
  UITips = 7000,
  UISkip = 8000,
  MASK = 8500,
  SDK = 8501,
}

/** What fills the ad slot of a window. */
export enum AdType {
  None = 0,
  Banner = 1,
  NativeAd = 2,
  NativeIconAd = 3,
  Feed = 4,
  Max = 5,
}

/** Tags the movement with which a dialog opens. */
const opening = 1
/** How long after that movement somebody may still be tapping what lies below the dialog. */
const unseenSeconds = 0.25

type OneShot = 'OnShow' | 'OnHide' | 'OnClose' | 'OnResetAd'

/**
 * Base of every window: a component on the root node of the window's layout. `onLoad` of a window sets its
 * layer and listens to events; `Show` takes the record it is opened with. Only `UIManager` opens, hides and
 * closes windows.
 */
export class UIBase<Data = unknown> extends Component {
  /** The node that grows and shrinks as the dialog opens and closes: the child "uiNode", else the whole window. */
  m_playAnimNode: Node | null = null
  private _UIType: number = UIType.Normal
  WindowID: WindowID = WindowID.None
  m_AdNode: Node | null = null
  m_AdType = AdType.None
  /** Each of these four runs once, at the next event of its kind. */
  OnShow: (() => void) | null = null
  OnHide: (() => void) | null = null
  OnClose: (() => void) | null = null
  OnResetAd: (() => void) | null = null
  private _isShow = false
  /** Whether the opening animation has ended. */
  hasOpened = false
  /** The game can't go on before this window is answered. Until then nobody else can open it. */
  isForemost = false
  private m_isShowAd = false
  /** Opens and closes with the dialog's movement whatever the layer is. */
  isPlayAnim = false

  /** The window's layer, or a layer plus or minus an offset. */
  get UIType(): number {
    return this._UIType
  }
  set UIType(value: number) {
    this._UIType = value
    this.m_playAnimNode ??= this.node.child('uiNode')
  }

  get AdType(): AdType {
    return this.m_AdType
  }
  set AdType(value: AdType) {
    this.m_AdType = value
  }

  get isOpen(): boolean {
    return this._isShow
  }

  /** The curtain stays closed until a screen is laid out. */
  get isLaidOut(): boolean {
    return true
  }

  /**
   * Whether taps are meant for this window. While a dialog opens, and as long as quick taps from before go on after
   * something has opened or closed, they are meant for what was there: they must neither buy anything nor close a
   * dialog unread.
   */
  get takesTaps(): boolean {
    return (!this.isAnimated || this.hasOpened) && taps.areDeliberate
  }

  get hasAd(): boolean {
    return this.m_AdType !== AdType.None
  }

  /** Called at the start of every `Show`. */
  Init(_data?: Data): void {}

  /** Called every frame while the window is active, except after a frame of more than 0.1 s. */
  OnUpdate(_dt: number): void {}

  /** Called when the phone has been turned, once everything anchored to an edge is in place again. */
  onOrientationChange(): void {}

  /** Called once for each window, before it joins the canvas. */
  afterCreate(): void {}

  /** Called before each `Show`: from here on the window is open, whatever `Show` itself does or leaves out. */
  markOpen(): void {
    closingNodes.delete(this.node)
    this.node.active = true
    this._isShow = true
  }

  Show(data?: Data): void {
    log.info('Show Window:', this.node.name, ' index:', this.node.zIndex, ' UIType:', this.UIType)
    this.Init(data)
    if (!this.isAnimated) {
      this.runOnce('OnShow')
      EventMonitor.Instance.Dispach(GameEvent.ShowUI, this, data)
      return
    }
    fonts.loadAllLetters()?.then(trackLoading(this))
    EventMonitor.Instance.Dispach(GameEvent.ShowUI, this, data)
    AudioManager.Instance.playSoundEffectByName('other/dialog_open')
    stopTweens(this.animatedNode)
    this.springOpen()
  }

  private springOpen(): void {
    const node = this.animatedNode
    this.hasOpened = false
    node.scale = 0.6
    tween(node)
      .tag(opening)
      .to(0.4, { scale: 1 }, ease.backOut)
      .call(() => {
        this.hasOpened = true
        taps.noteChange(unseenSeconds)
        this.runOnce('OnShow')
      })
      .start()
  }

  /** Hides an open dialog, but not its effect on the scene behind it. */
  holdBack(): void {
    stopTweens(this.animatedNode, opening)
    this.animatedNode.view.renderable = false
  }

  /** Whether it is open, but nobody sees it yet. */
  get isHeldBack(): boolean {
    return this.isOpen && !this.animatedNode.view.renderable
  }

  /** Opens a dialog that was held back. */
  endHoldBack(): void {
    const { view } = this.animatedNode
    if (!this.isAnimated || !this.isValid || !this.isOpen || view.renderable) return
    view.renderable = true
    this.springOpen()
  }

  /** Closes the window and destroys its node. */
  Close(): void {
    log.info('CloseWindow:', this.node.name)
    const moves = this.leave()
    if (moves) AudioManager.Instance.playSoundEffectByName('other/dialog_close')
    this.shrink(moves, 0.6, () => {
      this.runOnce('OnClose')
      EventMonitor.Instance.Dispach(GameEvent.CloseUI, this)
      this.node.destroy()
    })
  }

  /** Hides the window; the same one can be shown again. */
  Hide(): void {
    log.info('HideWindow:', this.node.name)
    this.shrink(this.leave(), 0, () => {
      this.runOnce('OnHide')
      EventMonitor.Instance.Dispach(GameEvent.HideUI, this)
      this.node.active = false
    })
  }

  /** Marks the window as closed. Returns whether to animate that: not if it is already off the screen. */
  private leave(): boolean {
    this._isShow = false
    return this.isAnimated && this.node.isLive
  }

  private shrink(moves: boolean, scale: number, done: () => void): void {
    if (moves) {
      closingNodes.add(this.node)
      const node = this.animatedNode
      stopTweens(node)
      node.scale = 1
      tween(node).to(0.3, { scale }, ease.backIn).call(done).start()
    } else {
      done()
    }
    if (this.hasAd && this.m_isShowAd) this.HideAd()
  }

  /** Whether it opens and closes as dialogs do. */
  get isAnimated(): boolean {
    return this.isPlayAnim || this._UIType === UIType.Dialog || this._UIType === UIType.TopDialog
  }

  private get animatedNode(): Node {
    return this.m_playAnimNode ?? this.node
  }

  private runOnce(name: OneShot): void {
    const callback = this[name]
    this[name] = null
    callback?.()
  }

  PlayClickAudio(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
  }

  /** Fills the window's ad slot. */
  ShowAd(): void {
    if (this.m_isShowAd) return
    this.m_isShowAd = true
    log.info('当前窗口ShowAd:', this.node.name, AdType[this.m_AdType])
    if (this.m_AdType === AdType.Banner) channel().showBannerAd(this.WindowID, false)
    if (this.m_AdType === AdType.Feed) {
      channel().showNativeAd(this.node.find('uiNode/showAdBtn'), this.WindowID, false)
    }
    if (this.m_AdType === AdType.NativeAd) this.createNativeAd()
    if (this.m_AdType === AdType.NativeIconAd) {
      this.loadAdNode('prefabs/items/nativeIconAd', node => channel().showNativeAd(node, this.WindowID, true))
    }
    log.info('当前窗口ShowAd成功:::::::::::::', this.node.name, AdType[this.m_AdType])
  }

  HideAd(): void {
    log.info('当前窗口HideAd:', this.node.name, AdType[this.m_AdType], this.m_isShowAd)
    this.m_isShowAd = false
    if (this.m_AdType === AdType.Banner) channel().hideBannerAd(this.WindowID)
    if (this.m_AdType === AdType.NativeAd || this.m_AdType === AdType.NativeIconAd) {
      this.m_AdNode?.destroy()
      this.m_AdNode = null
    }
    if (this.m_AdType >= AdType.NativeAd && this.m_AdType < AdType.Max) channel().hideNativeAd(this.WindowID)
  }

  createNativeAd(): void {
    this.loadAdNode('prefabs/items/nativeAd', node => {
      const more = node.child('btnSee')
      if (more) more.active = false
      channel().showNativeAd(node, this.WindowID, false, (shown: boolean) => {
        if (!shown) return
        if (this.OnResetAd) this.runOnce('OnResetAd')
        else this.scheduleOnce(() => placeAbove(more, node.child('adImg')))
      })
    })
  }

  private loadAdNode(path: string, loaded: (node: Node) => void): void {
    LoaderManager.Instance.loadPrefab(path, node => {
      // The slot may have been emptied, or the window closed, while the layout was loading.
      if (!node || !this.m_isShowAd || !this.node.parent) return node?.destroy()
      node.setPosition(0, 0)
      this.node.parent.addChild(node, UIType.SDK)
      this.m_AdNode = node
      loaded(node)
    })
  }
}

function placeAbove(upper: Node | null, lower: Node | null): void {
  if (upper?.isValid && lower?.isValid) upper.y = lower.y + lower.height / 2 + upper.height / 2
}
