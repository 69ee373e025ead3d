import { Container, type Rectangle, type Texture } from 'pixi.js'
import { forEachSafely } from './forEachSafely'
import { taps } from './input/taps'
import { touches } from './input/touches'
import { life } from './life'
import { Node } from './Node'
import { scenes } from './scenes'
import { screen } from './screen'
import { runningTweens, stepTweens, stopAllTweens } from './Tween'
import { timers } from './timers'

/** What draws the tree. The game runs just as well without one. */
export interface Drawer {
  draw(stage: Container): void
  /** Draws what lies in a rectangle of this container's space into a texture, which the caller frees. */
  snapshot(view: Container, area: Rectangle, resolution: number): Texture
  /** Draw calls of the last frame. */
  readonly drawCalls: number
  /** The WebGL context is lost for the moment. */
  readonly isLost: boolean
  /** How often the context has been restored. Each time, everything drawn before is gone. */
  readonly restoreCount: number
}

/**
 * The title picture, which the page shows from the start, with a progress bar and a few texts. Until it
 * leaves, the game is drawn only when it can be seen.
 */
export interface Title {
  /** The game is drawn above the title, because a window or a message has to be seen. */
  isBelow: boolean
  /** How full the bar is, as a share of 1. */
  fill(share: number): void
  /** Writes one of its texts. */
  write(name: 'tip' | 'registration' | 'warning', text: string): void
  leave(): void
}

/** Moves and draws everything on the screen, one frame at a time. */
class Engine {
  /** Everything on the screen; its origin is the lower left corner of the game's area. */
  root = new Node('root')
  /** The PixiJS stage, which fits the root into the page. */
  readonly stage = new Container()
  drawer: Drawer | null = null
  /** Null as soon as the game is seen, and where there is no page. */
  title: Title | null = null
  /** Pauses the frame loop, while the host's timers and requests go on. */
  isPaused = false
  /** Frames since the start. */
  frameCount = 0

  constructor() {
    this.reset()
  }

  /** Moves everything on by this many seconds and draws it. The page calls it every frame, a test from a loop. */
  step(seconds: number): void {
    // Goes on in a pause: the taps that follow it are not quick ones.
    taps.step(seconds)
    if (this.isPaused) return
    this.frameCount++
    // Tweens that begin during this frame count from the next one.
    const tweens = runningTweens()
    forEachSafely(
      [
        () => timers.step(seconds),
        () => life.start(),
        () => life.update(seconds),
        () => stepTweens(tweens, seconds),
        () => this.draw(),
      ],
      phase => phase(),
    )
  }

  /** Whether the title hides the whole game. */
  get isCovered(): boolean {
    return this.title !== null && !this.title.isBelow
  }

  private draw(): void {
    if (this.isCovered) return
    screen.place(this.stage)
    this.drawer?.draw(this.stage)
  }

  /** Forgets every node, timer, tween and touch, as if the program had just started. */
  reset(): void {
    this.root.destroy()
    stopAllTweens()
    timers.clear()
    touches.clear()
    scenes.clear()
    this.isPaused = false
    this.frameCount = 0
    this.root = new Node('root')
    this.stage.removeChildren()
    this.stage.addChild(this.root.view)
    life.root = this.root
    scenes.root = this.root
    this.root.refreshLife()
  }
}

export const engine = new Engine()
