import { assets } from '../../engine/assets/assets'
import { LoadingGate } from '../../engine/assets/loading'
import { Prefab } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { taps } from '../../engine/input/taps'
import { Node } from '../../engine/Node'
import { scenes } from '../../engine/scenes'
import { screen } from '../../engine/screen'
import { tween } from '../../engine/Tween'
import { fonts } from '../../engine/widgets/text/fonts'
import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { LoaderManager } from '../assets/LoaderManager'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { closeOnTapOutside } from './closeOnTapOutside'
import type { PayloadOf } from './payloads'
import { UIBase, UIType } from './UIBase'
import { UITipView } from './UITipView'
import { WindowID } from './WindowID'

/** The windows that are there from the start. Their layouts lie in the bundle `resources`. */
export const mainWindows: readonly WindowID[] = [
  WindowID.UIMainView,
  WindowID.UIMapView,
  WindowID.UIMaskView,
  WindowID.UITopView,
  WindowID.UICrossingView,
  WindowID.UIEffectView,
  WindowID.UILoading,
]

const retrySeconds = 3
/** After this long the others go on without a window whose layout doesn't come. */
const openingTimeoutMs = 10_000
/** Frames longer than this many seconds, after a stall or a return to the game, aren't passed to windows. */
const maxFrameSeconds = 0.1

/** Called with the embedded node, the window that holds it now and that window's id. */
type OnEmbed = (node: Node, host: UIBase, id: WindowID) => void

/** Opens, stacks, hides and closes all windows, and shows the toast and the waiting overlay above them. */
export class UIManager extends Component {
  static get Instance(): UIManager {
    return instanceOf(UIManager)
  }

  /** Layouts of windows by name, kept for the whole run. */
  private readonly m_uiResDic = new Map<string, Prefab>()
  /** Windows that exist, shown or hidden, by name. */
  private readonly m_uiPrefabDic = new Map<string, UIBase>()
  /** Names of windows whose layout is being loaded for the first time, and since when. */
  private readonly m_uiShowDic = new Map<string, { since: number }>()
  private readonly m_prefabPathRoot = 'prefabs/ui/'
  private m_netRootNode: Node | null = null
  private m_tipsRootNode: Node | null = null
  private m_callCnt = 0
  private readonly embedNodeMap = new Map<string, Node>()

  private readonly onScreenChange = () => {
    this.node.setPosition(screen.width / 2, screen.height / 2)
    fitToScreen(this.node)
    for (const { node } of this.m_uiPrefabDic.values()) if (node.isValid) fitToScreen(node)
    this.scheduleOnce(this.tellTurned)
  }

  private readonly tellTurned = () => {
    for (const window of [...this.m_uiPrefabDic.values()]) if (window.isOpen) window.onOrientationChange()
  }

  constructor() {
    super()
    // The manager and its timers outlive every scene.
    const node = new Node('UIManager')
    node.attach(this)
    scenes.keep(node)
  }

  override onLoad(): void {
    this.Init()
    this.onScreenChange()
    screen.onChange(this.onScreenChange)
    for (const event of [GameEvent.HideUI, GameEvent.CloseUI])
      EventMonitor.Instance.on(event, () => taps.noteChange(), this)
  }

  override onDestroy(): void {
    screen.offChange(this.onScreenChange)
  }

  Init(): void {
    log.info('ScreenWidth:', screen.width, ' ScreenHeight:', screen.height)
  }

  /** Whether a requested window hasn't opened yet. After `openingTimeoutMs` it no longer counts. */
  get isOpening(): boolean {
    return [...this.m_uiShowDic.values()].some(({ since }) => host.now() - since < openingTimeoutMs)
  }

  /** Whether any window above the base screen is open or opening. The top bar doesn't count. */
  get isCovered(): boolean {
    if (this.isOpening) return true
    return [...this.m_uiPrefabDic].some(([name, { isOpen, UIType: layer }]) => {
      return isOpen && layer >= UIType.Window && layer < UIType.UINet && name !== WindowID[WindowID.UITopView]
    })
  }

  /** Whether a dialog is open that nobody sees yet. */
  get isHoldingBack(): boolean {
    return [...this.m_uiPrefabDic.values()].some(window => window.isHeldBack)
  }

  /** Whether a dialog is open whose opening animation hasn't ended yet. */
  get hasNewDialog(): boolean {
    return [...this.m_uiPrefabDic.values()].some(
      ({ isOpen, isAnimated, hasOpened }) => isOpen && isAnimated && !hasOpened,
    )
  }

  /** Whether a guide is on the screen, and hasn't stepped aside for a dialog. */
  get hasGuide(): boolean {
    const guide = this.FindWindow(WindowID.UINewGuideView)
    return !!guide?.isOpen && guide.node.scale > 0
  }

  get CanvasNode(): Node | null {
    return scenes.current?.child('Canvas') ?? null
  }

  get NetRootNode(): Node | null {
    if (!this.m_netRootNode?.isValid) this.m_netRootNode = this.createRoot('NetRoot', UIType.UINet)
    return this.m_netRootNode
  }

  get TipsRootNode(): Node | null {
    if (!this.m_tipsRootNode?.isValid) this.m_tipsRootNode = this.createRoot('TipRoot', UIType.UITips)
    return this.m_tipsRootNode
  }

  private createRoot(name: string, zIndex: number): Node | null {
    const canvas = this.CanvasNode
    if (!canvas) return null
    const node = new Node(name)
    canvas.addChild(node, zIndex)
    return node
  }

  override update(dt: number): void {
    if (dt > maxFrameSeconds) return
    for (const window of [...this.m_uiPrefabDic.values()]) {
      if (window.node.isValid && window.node.active) window.OnUpdate(dt)
    }
  }

  /** Loads the layouts of the main windows and of the waiting overlay. */
  PreloadMain(
    done?: () => void,
    fail?: (error: Error) => void,
    progress?: (loaded: number, total: number) => void,
  ): void {
    // Not awaited: their pictures may come later.
    const prepare = (prefab: Prefab) => void assets.loadPrefabContent(prefab, true).catch(() => {})
    this.loadWindows([...mainWindows], prepare, done, fail, progress)
    this.PreloadWaitingView()
  }

  /**
   * Loads windows with their pictures, so that they open at once later. With `done` somebody waits for them,
   * so their pictures come before those that are only preloaded.
   */
  PreloadWindows(
    ids: WindowID[],
    done?: () => void,
    fail?: (error: Error) => void,
    progress?: (loaded: number, total: number) => void,
  ): void {
    this.loadWindows(ids, prefab => assets.loadPrefabContent(prefab, !done), done, fail, progress)
  }

  private loadWindows(
    ids: WindowID[],
    prepare: (prefab: Prefab) => unknown,
    done?: () => void,
    fail?: (error: Error) => void,
    progress?: (loaded: number, total: number) => void,
  ): void {
    let loaded = 0
    const finish = () => {
      loaded++
      progress?.(loaded, ids.length)
      if (loaded === ids.length) done?.()
    }
    for (const id of ids) {
      if (!this.hasLayout(id)) {
        finish()
        continue
      }
      this.loadLayout(id, false, prefab => {
        if (prefab) return void Promise.resolve(prepare(prefab)).then(finish, finish)
        const error = new Error('UIManager preload windows failed...')
        log.error(error.message, WindowID[id])
        fail?.(error)
      })
    }
  }

  /**
   * Loads the layouts of all windows, one after another, so that each tap is answered at once. Their pictures come as
   * they open.
   */
  loadAllLayouts(): void {
    const ids = Object.values(WindowID).filter(
      id => typeof id === 'number' && !this.m_uiResDic.has(WindowID[id]) && this.hasLayout(id),
    ) as WindowID[]
    const next = () => {
      const id = ids.shift()
      if (id !== undefined) this.loadLayout(id, true, next)
    }
    next()
  }

  /** Whether this build has the window at all: one without a layout would never come. */
  private hasLayout(id: WindowID): boolean {
    return this.bundlesOf(id).length > 0
  }

  /** Opens a window, or shows it again, with the record it takes. */
  ShowWindow<T extends UIBase, Id extends WindowID = WindowID>(
    id: Id,
    data?: PayloadOf<Id>,
    onShown?: (window: T) => void,
    onFail?: () => void,
  ): void {
    const name = WindowID[id]
    log.info('ShowWindow:', name)
    if (!this.CanvasNode) {
      log.error('ShowWindow: there is no canvas for', name)
      onFail?.()
      return
    }
    if (id === WindowID.None || id === WindowID.Max || name === undefined) {
      log.error('id == null', id)
      onFail?.()
      return
    }
    if (!this.hasLayout(id)) {
      log.warn('ShowWindow: this build has no', name)
      onFail?.()
      return
    }
    // A second request during the first load is dropped with its data and callbacks.
    if (this.m_uiShowDic.has(name)) return
    this.ShowLoading()
    this.open(id, data, onShown, onFail)
  }

  private open<T extends UIBase>(
    id: WindowID,
    data: unknown,
    onShown?: (window: T) => void,
    onFail?: () => void,
  ): void {
    const name = WindowID[id]
    const existing = this.FindWindow<T>(id)
    if (existing?.isForemost && existing.isOpen) {
      log.warn('ShowWindow: an answer is needed first in', name)
      this.HideLoading()
      onFail?.()
      return
    }
    if (existing) {
      const isSeen = existing.isOpen && !existing.isHeldBack
      this.place(existing)
      this.present(existing, data, onShown, isSeen)
      return
    }
    const layout = this.m_uiResDic.get(name)
    if (!layout) {
      const request = { since: host.now() }
      this.m_uiShowDic.set(name, request)
      this.loadLayout(id, false, () => {
        // Closed while it was loading, and requested again: only the last request counts.
        if ((this.m_uiShowDic.get(name) ?? request) !== request) return this.HideLoading()
        this.m_uiShowDic.delete(name)
        this.open(id, data, onShown, onFail)
      })
      return
    }
    const node = layout.create()
    const window = node.getComponent(UIBase) as T | null
    const canvas = this.CanvasNode
    if (!window || !canvas) {
      log.error('WindowID :', id, ' not find')
      onFail?.()
      return
    }
    fitToScreen(node)
    window.afterCreate()
    canvas.addChild(node)
    this.place(window)
    this.m_uiPrefabDic.set(name, window)
    window.WindowID = id
    if (window.isAnimated) {
      closeOnTapOutside(window, () => this.hasGuide)
      // Loads the pictures that appear in it only later, too, after the visible ones.
      assets.loadPrefabContent(layout).catch(() => {})
    }
    this.present(window, data, onShown)
  }

  /** Fills the screen with the window, above the others of its layer. */
  private place(window: UIBase): void {
    const { node, UIType: layer } = window
    fitToScreen(node)
    node.setPosition(0, 0)
    node.scale = 1
    node.zIndex = this.GetTopWindowZIndex(layer)
    window.markOpen()
  }

  private present<T extends UIBase>(
    window: T,
    data: unknown,
    onShown?: (window: T) => void,
    isSeen = false,
  ): void {
    window.Show(data)
    onShown?.(window)
    // A window that is already visible isn't hidden while its new content loads.
    if (isSeen) this.HideLoading()
    else this.reveal(window)
    if (window.hasAd) this.UpdateWindowAd(window.WindowID)
  }

  /** Keeps a dialog hidden until its pictures are loaded, so that it doesn't appear piece by piece. */
  private reveal(window: UIBase, gate = new LoadingGate(window.node), passed = 0): void {
    if (window.isAnimated && window.isOpen && !gate.isOpen(passed)) {
      window.holdBack()
      this.scheduleOnce(more => this.reveal(window, gate, more))
      return
    }
    window.endHoldBack()
    this.HideLoading()
  }

  /** Gives the ad slot to the top window. */
  UpdateWindowAd(id: WindowID): void {
    const top = this.GetTopWindow()
    if (!top?.hasAd) return
    log.info('###################UpdateWindowAd start######################', WindowID[id], top.node.name)
    for (const window of this.m_uiPrefabDic.values()) {
      if (window !== top && window.hasAd && window.node.active) window.HideAd()
    }
    top.ShowAd()
    log.info('###################UpdateWindowAd end########################')
  }

  /** The shown window of the highest layer that is neither a base window nor the input mask. */
  GetTopWindow(): UIBase | null {
    let top: UIBase | null = null
    for (const window of this.m_uiPrefabDic.values()) {
      const { node, UIType: layer } = window
      if (!node.isValid || !node.active || layer === UIType.Fixed || layer === UIType.MASK) continue
      if (!top || layer > top.UIType || (layer === top.UIType && node.zIndex > top.node.zIndex)) top = window
    }
    return top
  }

  /** The z-order that puts a window above all that are shown in its layer, except those to be answered first. */
  GetTopWindowZIndex(layer: number): number {
    let zIndex = layer
    for (const { node, UIType: other, isForemost } of this.m_uiPrefabDic.values()) {
      if (!node.isValid || !node.active || isForemost) continue
      if (other === layer) zIndex = Math.max(zIndex, node.zIndex + 1)
    }
    return zIndex
  }

  /** The window if it exists, shown or hidden. */
  FindWindow<T extends UIBase>(id: WindowID): T | null {
    const window = this.m_uiPrefabDic.get(WindowID[id])
    return window?.node.isValid ? (window as T) : null
  }

  /** Whether a toast or another open window can be read. Windows count once all fonts are loaded. */
  hasOthers(window: UIBase | null): boolean {
    if (this.m_tipsRootNode?.isValid && this.m_tipsRootNode.children.length > 0) return true
    const isOther = [...this.m_uiPrefabDic.values()].some(other => other !== window && other.isOpen)
    return isOther && !fonts.loadAllLetters()
  }

  FindAllWindow(): ReadonlyMap<string, UIBase> {
    return this.m_uiPrefabDic
  }

  /** Hides all windows but those named. */
  CloseAllWindows(spared: string[] = []): void {
    for (const id of this.idsWithout(spared)) this.HideWindow(id)
  }

  CloseAllDialog(): void {
    for (const [name, window] of [...this.m_uiPrefabDic]) {
      if (window.UIType === UIType.Dialog || window.isPlayAnim) this.DestroyWindow(idOf(name))
    }
  }

  /** Closes all windows but those named. */
  DestroyAllWindows(spared: string[] = []): void {
    for (const id of this.idsWithout(spared)) this.DestroyWindow(id)
  }

  private idsWithout(spared: string[]): WindowID[] {
    return [...this.m_uiPrefabDic.keys()].filter(name => !spared.includes(name)).map(idOf)
  }

  DestroyWindow(id: WindowID): void {
    this.release(id, (window, name) => {
      // Unregistered first, since closing may lead back here, as it does when a window goes with its scene.
      this.m_uiPrefabDic.delete(name)
      window.Close()
    })
  }

  /** Hides a window, which stays ready to be shown again. */
  HideWindow(id: WindowID): void {
    this.release(id, window => {
      if (window.node.isValid && window.node.active) window.Hide()
    })
  }

  private release(id: WindowID, leave: (window: UIBase, name: string) => void): void {
    const name = WindowID[id]
    const window = this.m_uiPrefabDic.get(name)
    const hadAd = window?.hasAd ?? false
    if (window) leave(window, name)
    this.m_uiShowDic.delete(name)
    if (hadAd) this.UpdateWindowAd(id)
  }

  /** Shows a text for a moment; a new one replaces it. */
  ShowTips(text: string, seconds = 1, height = 100): void {
    const root = this.TipsRootNode
    if (!root) {
      log.error('TipsRootNode is null !')
      return
    }
    root.destroyChildren()
    LoaderManager.Instance.loadPrefab('prefabs/ui/UITipView', node => {
      if (!node || !root.isValid) return
      root.destroyChildren()
      root.addChild(node)
      node.getComponent(UITipView)?.Init(text)
      node.setPosition(0, height - 150)
      node.opacity = 0
      tween(node)
        .to(0.25, { x: 0, y: height }, ease.out(3))
        .delay(seconds)
        .to(0.2, { opacity: 0 })
        .call(() => node.destroy())
        .start()
      // Ends before the fade-out begins.
      tween(node).to(0.3, { opacity: 255 }).start()
    })
  }

  PreloadWaitingView(): void {
    LoaderManager.Instance.preloadAsset('resources', 'prefabs/ui/UIWaiting', Prefab)
  }

  /** Raises the waiting overlay, which takes all touches below it and leaves by itself after 5 s. */
  ShowLoading(): void {
    const root = this.NetRootNode
    if (!root) {
      log.error('NetRootNode is null !')
      return
    }
    root.destroyChildren()
    this.m_callCnt++
    LoaderManager.Instance.loadPrefab('prefabs/ui/UIWaiting', node => {
      if (!node || !root.isValid || this.m_callCnt <= 0) return
      root.destroyChildren()
      fitToScreen(node)
      root.addChild(node)
      const spinner = node.children[0]
      if (spinner) spinner.active = this.m_callCnt > 1
      tween(node)
        .delay(1)
        .call(() => {
          if (spinner && this.m_callCnt >= 1) spinner.active = true
        })
        .delay(4)
        .call(() => this.HideLoading())
        .start()
    })
  }

  HideLoading(): void {
    const root = this.NetRootNode
    if (!root) {
      log.error('NetRootNode is null !')
      return
    }
    root.destroyChildren()
    this.m_callCnt = Math.max(this.m_callCnt - 1, 0)
  }

  /** Lets a window outlive the change of scene. */
  SetWindowPersistent(id: WindowID): void {
    const window = this.FindWindow(id)
    if (window) this.node.addChild(window.node)
  }

  /** Keeps one copy of a layout inside whichever of these windows is shown. */
  embedUI(prefab: Prefab, ids: WindowID[], onEmbed?: OnEmbed): void {
    const embed = (host: UIBase) => {
      let node = this.embedNodeMap.get(prefab.name)
      if (!node?.isValid) {
        node = prefab.create()
        this.embedNodeMap.set(prefab.name, node)
      }
      host.node.addChild(node)
      onEmbed?.(node, host, host.WindowID)
    }
    const shown = ids.map(id => this.FindWindow(id)).find(window => window?.node.active)
    if (shown) embed(shown)
    EventMonitor.Instance.on(
      GameEvent.ShowUI,
      (_name: string, window: UIBase) => {
        if (ids.includes(window.WindowID)) embed(window)
      },
      this,
    )
    EventMonitor.Instance.on(
      GameEvent.CloseUI,
      (_name: string, window: UIBase) => {
        const node = this.embedNodeMap.get(prefab.name)
        if (node?.parent === window.node) node.removeFromParent()
      },
      this,
    )
  }

  /** Drops the roots of the toast and the waiting overlay before the scene changes. */
  Clear(): void {
    this.m_netRootNode?.destroy()
    this.m_tipsRootNode?.destroy()
    this.m_netRootNode = null
    this.m_tipsRootNode = null
  }

  /** Makes a new copy of a window's layout. With `giveUp`, calls back with null if it can't be loaded now. */
  loadPrefab(id: WindowID, onLoaded: (node: Node | null) => void, giveUp = false): void {
    this.loadLayout(id, giveUp, prefab => onLoaded(prefab?.create() ?? null))
  }

  private loadLayout(id: WindowID, giveUp: boolean, onLoaded: (prefab: Prefab | null) => void): void {
    const name = WindowID[id]
    const path = this.pathOf(id)
    const bundles = this.bundlesOf(id)
    const keep = (prefab: Prefab) => {
      if (!this.m_uiResDic.has(name)) this.m_uiResDic.set(name, prefab)
      onLoaded(prefab)
    }
    const tryBundle = (index: number) => {
      const bundle = bundles[index]!
      LoaderManager.Instance.loadLayout(bundle, path, prefab => {
        if (prefab) return keep(prefab)
        log.error('加载预制体失败..', bundle, path)
        if (index + 1 < bundles.length) tryBundle(index + 1)
        else if (giveUp) onLoaded(null)
        else this.scheduleOnce(() => this.loadLayout(id, giveUp, onLoaded), retrySeconds)
      })
    }
    tryBundle(0)
  }

  private pathOf(id: WindowID): string {
    return this.m_prefabPathRoot + WindowID[id]
  }

  /** The bundles that may contain a window's layout, the usual one first. Unloaded ones count, too. */
  private bundlesOf(id: WindowID): string[] {
    const bundles = mainWindows.includes(id) ? ['resources', 'prefabs'] : ['prefabs', 'resources']
    return bundles.filter(bundle => assets.bundle(bundle)?.has(this.pathOf(id), Prefab) ?? true)
  }
}

function fitToScreen(node: Node): void {
  node.setSize(screen.width, screen.height)
}

function idOf(name: string): WindowID {
  return WindowID[name as keyof typeof WindowID]
}
