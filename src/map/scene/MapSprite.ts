import { assets } from '../../engine/assets/assets'
import { trackLoading } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { Sprite } from '../../engine/widgets/Sprite'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MapAnimationManager } from '../../world/MapAnimationManager'
import { MapManager } from '../../world/MapManager'
import { isAroundView, isInView, screenPointAhead } from './inView'
import { item } from './item'
import { MapMoving } from './MapMoving'

/** Below this many pixels of the screen for a unit of the map, pictures of half the size look as good. */
const smallBelow = 0.66

/** How long after a failure a picture is requested again. */
const retrySeconds = 3

/** How far along its way the view is checked for what will be seen. */
const stretches = [0.25, 0.5, 0.75, 1]

/** A picture of the map. It is drawn, and in memory, only while it is near the view. */
export class MapSprite extends Component {
  static override copied = ['sfUuid']

  /** The picture's id in the map file, or its path. Without one the layout has named a picture. */
  sfUuid = ''
  m_sprite!: Sprite
  isReg = false
  private thing: item | null = null
  /** What is here or on its way: nothing, the whole picture, or the small one. */
  private wanted: 'none' | 'whole' | 'small' = 'none'

  override onLoad(): void {
    this.m_sprite = this.getComponent(Sprite) ?? this.node.addComponent(Sprite)
    this.thing = itemAround(this)
    this.thing?.pictures.push(this)
    this.register()
  }

  /** The view has its place by now. */
  override start(): void {
    this.viewChangePosEvent()
  }

  protected register(): void {
    if (this.isReg) return
    this.isReg = true
    EventMonitor.Instance.on(GameEvent.ViewChangePos, this.viewChangePosEvent, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  clacIsCenter(point: Point, factor: number): boolean {
    return isInView(this.node, point, factor)
  }

  /** Things that drive may come into view while the view rests. */
  private get isNear(): boolean {
    const { node } = this
    const scale = MapManager.Instance.getViewScale()
    const drives = node.getComponent(MapMoving)?.isDriving && node.parent
    return drives ? isAroundView(drives.toWorld(), scale) : this.clacIsCenter(node.toWorld(), scale)
  }

  viewChangePosEvent(): void {
    // Another map is shown.
    if (!isInScene(this.node)) {
      this.drop()
      return
    }
    const scale = MapManager.Instance.getViewScale()
    const { node, m_sprite: sprite, isNear } = this
    node.active = true
    if (sprite && sprite.enabled !== isNear) sprite.enabled = isNear
    if (!this.sfUuid) return
    // Rooms behind a closed front, and fronts of open houses, can wait.
    if (this.thing?.isShowOnUI) this.want('whole')
    else if (isNear && (!this.thing || this.thing.isSeenAt(scale) || this.thing.isShown))
      this.want(sizeAt(scale))
    else this.drop()
  }

  /** Whether nothing is missing where one looks. */
  get isThere(): boolean {
    const { enabled, spriteFrame } = this.m_sprite
    return !this.sfUuid || !enabled || !this.node.isLive || (spriteFrame?.isReady ?? false)
  }

  /** Loads the picture now. */
  loadSf(done?: () => void): void {
    this.want(sizeAt(MapManager.Instance.getViewScale()), done)
  }

  /**
   * Before the map is shown, loads the picture if it will be in the first view, where `view` is the place of
   * the map on the screen. Otherwise it stays hidden until the view comes near.
   */
  preLoadSf(view?: Point, scale = 1): void {
    if (view) {
      if (!this.clacIsCenter(screenPointAhead(this.node, view, scale), scale - 0.2)) {
        this.node.active = false
        this.register()
        return
      }
      log.debug('预加载:', this.node.name)
    }
    this.loadSf()
  }

  /** Fetches the picture's file before the view comes near. */
  async fetch(): Promise<void> {
    if (this.sfUuid) await this.pictureIn(sizeAt(MapManager.Instance.getViewScale()))?.fetch()
  }

  /**
   * Loads the picture if it will come into view while everything on the screen moves this way, or with a
   * `scale`, if it will be in view at that zoom.
   */
  async prepare({ x, y }: Point, scale = MapManager.Instance.getViewScale()): Promise<void> {
    const { node, thing } = this
    if (!node.isLive || (thing && !thing.isSeenAt(scale))) return
    const [world, growth] = [node.toWorld(), scale / MapManager.Instance.getViewScale()]
    const [middleX, middleY] = [screen.width / 2, screen.height / 2]
    const here = { x: middleX + growth * (world.x - middleX), y: middleY + growth * (world.y - middleY) }
    const comesIntoView = stretches.some(share =>
      this.clacIsCenter({ x: here.x + share * x, y: here.y + share * y }, scale),
    )
    if (comesIntoView) await this.pictureIn(sizeAt(scale))?.load()
  }

  private pictureIn(size: 'whole' | 'small') {
    const id = this.sfUuid.replace('??', '')
    const bundle = assets.bundle('atlas')
    return bundle?.picture(bundle.pathOf(id) ?? id, size === 'small')
  }

  /** Loads a picture of this size. The one that is there stays until then. */
  private want(size: 'whole' | 'small', done?: () => void): void {
    if (this.wanted === size) {
      if (this.m_sprite?.frame) done?.()
      return
    }
    this.wanted = size
    const picture = this.pictureIn(size)
    const show = () => {
      if (this.wanted !== size || !this.isValid) return
      this.m_sprite ??= this.getComponent(Sprite) ?? this.node.addComponent(Sprite)
      this.m_sprite.frame = picture!
      this.thing?.onPictureLoaded()
      done?.()
    }
    if (picture?.isReady) {
      // Shown at once: when the view is fast, even one frame later would be too late.
      show()
      return
    }
    // Before people have landed on a new map, the sky around them loads first.
    const isAhead = MapAnimationManager.Instance.checkMapAnmationCache()
    // A picture that failed to load is requested again when the view moves, or after a while.
    const coming = picture?.load(isAhead).then(show, () => {
      if (this.wanted !== size) return
      this.wanted = 'none'
      this.scheduleOnce(this.retry, retrySeconds)
    })
    if (!isAhead) coming?.finally(trackLoading(this))
  }

  private readonly retry = () => this.viewChangePosEvent()

  /** Releases the picture, which then leaves memory by itself. */
  private drop(): void {
    this.wanted = 'none'
    if (this.m_sprite?.isValid) this.m_sprite.frame = null
  }
}

/** The first view gets small pictures, to be there sooner. */
function sizeAt(scale: number): 'whole' | 'small' {
  const density = screen.pixelWidth / screen.width
  return engine.title || scale * density < smallBelow ? 'small' : 'whole'
}

/** Whether a node belongs to the scene. Hidden ones do, too. */
function isInScene(node: Node): boolean {
  let top = node
  while (!top.isLive && top.parent) top = top.parent
  return top.isLive
}

function itemAround({ node }: Component): item | null {
  for (let one = node.parent; one; one = one.parent) {
    const found = one.getComponent(item)
    if (found) return found
  }
  return null
}
