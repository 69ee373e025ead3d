import type { Node } from '../../engine/Node'
import { Tween, tween } from '../../engine/Tween'
import { timers } from '../../engine/timers'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import type { PayloadOf } from '../windows/payloads'
import type { UIBase } from '../windows/UIBase'
import { UIManager } from '../windows/UIManager'
import type { WindowID } from '../windows/WindowID'

/**
 * Something that is played before the next thing begins: a pause in seconds, a movement, an action, a list
 * that is played in order, or one of the objects below.
 */
export type Step =
  | number
  | Tween<object>
  | (() => void)
  | readonly Step[]
  | LaterStep
  | UntilStep
  | TogetherStep
  | WindowStep
  | EventStep
  | CallbackStep

/** Decides what to play when its turn comes. */
interface LaterStep {
  decide: () => Step
}

/** Waits until something is true. Meanwhile the player can act. */
interface UntilStep {
  until: () => boolean
}

/** Plays steps side by side, and goes on when the longest has ended. */
interface TogetherStep {
  together: readonly Step[]
}

/** Opens a window, and goes on when it has closed. */
type WindowStep = {
  [Id in WindowID]: { window: Id; data?: PayloadOf<Id> }
}[WindowID]

interface Timed {
  /** After how many seconds the next step comes anyway. */
  limit?: number
  /** It is the player's turn: the input mask is lowered, and the default is no limit. */
  free?: boolean
}

/** Waits for an event, which `call` may trigger. `accepts` can reject an event by its arguments. */
interface EventStep extends Timed {
  event: GameEvent
  accepts?: (...sent: never[]) => boolean
  call?: () => void
}

/** Begins something that calls back. `stop` is called if it is cut short. */
interface CallbackStep extends Timed {
  run: (done: () => void) => void
  stop?: () => void
}

export interface PlayOptions {
  /** Raises the input mask, except while the player has something to do. The string names the caller. */
  mask?: string
  /** The script is cancelled when this node goes. */
  node?: Node
}

/** A step that takes time. */
interface Running {
  seconds: number
  limit: number
  free: boolean
  next: () => void
  /** True once there is nothing left to wait for. */
  isOver?: () => boolean
  /** Ends what has begun, because nobody waits for it any more. */
  stop?: () => void
  /** Jumps to its end result, where `stop` would leave it half done. */
  hurry?: () => void
  /** A plain pause: when it reaches its limit, no warning is logged. */
  isRest?: boolean
}

const defaultLimit = 10

/**
 * Plays steps in order: `play([showHouse, 0.3, { window: WindowID.UINewGetAwardView }, hideHouse])`. It always ends:
 * a step that fails, takes too long or has lost its node makes room for the next one.
 */
export function play(steps: Step, options: PlayOptions = {}): Script {
  return new Script(steps, options)
}

export class Script {
  /** True when everything was played, false when it was cancelled. */
  readonly done: Promise<boolean>
  isRunning = true
  /** Read by the engine's timers, which end with their owner. */
  get isValid(): boolean {
    return this.isRunning
  }
  private resolve!: (isWhole: boolean) => void
  private readonly running = new Set<Running>()
  private isMasked = false
  private isHurried = false

  constructor(
    steps: Step,
    private readonly options: PlayOptions,
  ) {
    this.done = new Promise(resolve => (this.resolve = resolve))
    timers.add(this, dt => this.tick(dt), 0, Infinity)
    this.begin(steps, () => this.end(true))
    this.refreshMask()
  }

  /** Ends the script where it stands. Its remaining steps never come. */
  cancel(): void {
    this.end(false)
  }

  /** Plays all that remains at once, up to the next thing that the player has to do. */
  finish(): void {
    if (!this.isRunning || this.isHurried) return
    this.isHurried = true
    for (const one of [...this.running]) if (!one.free) this.cutShort(one)
    this.isHurried = false
  }

  private end(isWhole: boolean): void {
    if (!this.isRunning) return
    this.isRunning = false
    const left = [...this.running]
    this.running.clear()
    for (const { stop } of left) attempt(() => stop?.())
    this.refreshMask()
    this.resolve(isWhole)
  }

  private tick(dt: number): void {
    if (this.options.node?.isValid === false) this.cancel()
    for (const one of [...this.running]) {
      // One that ended earlier in this frame may have cancelled the others.
      if (!this.running.has(one)) continue
      one.seconds += dt
      if (one.isOver?.()) this.leave(one)
      else if (one.seconds >= one.limit) {
        if (!one.isRest) log.warn('Script: a step took too long', this.options.mask ?? '', one.limit)
        attempt(() => one.stop?.())
        this.leave(one)
      }
    }
  }

  private cutShort(one: Running): void {
    attempt(() => (one.hurry ?? one.stop)?.())
    this.leave(one)
  }

  /** What begins while the script is hurried ends at once. */
  private settle(one: Running): void {
    if (this.isHurried && !one.free && this.running.has(one)) this.cutShort(one)
  }

  private leave(one: Running): void {
    if (!this.running.delete(one)) return
    one.next()
    this.refreshMask()
  }

  private wait(step: Partial<Running>, next: () => void): Running {
    const { free = false, limit = free ? Infinity : defaultLimit } = step
    const one = { seconds: 0, ...step, free, limit, next }
    this.running.add(one)
    return one
  }

  private refreshMask(): void {
    const isNeeded = this.isRunning && !!this.options.mask && ![...this.running].some(({ free }) => free)
    if (isNeeded === this.isMasked) return
    this.isMasked = isNeeded
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, {
      isShow: isNeeded,
      pos: this.options.mask ?? '',
    })
  }

  private begin(step: Step, next: () => void): void {
    if (!this.isRunning) return
    if (isList(step)) this.beginList(step, next)
    else if (typeof step === 'function') {
      attempt(step)
      next()
    } else if (typeof step === 'number') this.rest(step, next)
    else if (step instanceof Tween) this.move(step, next)
    else if ('decide' in step) this.begin(attempt(step.decide) ?? [], next)
    else if ('until' in step) this.await(step.until, next)
    else if ('together' in step) this.beginTogether(step.together, next)
    else if ('window' in step) this.openWindow(step, next)
    else if ('event' in step) this.awaitEvent(step, next)
    else this.call(step, next)
  }

  private beginList(steps: readonly Step[], next: () => void, index = 0): void {
    if (index < steps.length) this.begin(steps[index]!, () => this.beginList(steps, next, index + 1))
    else next()
  }

  private beginTogether(steps: readonly Step[], next: () => void): void {
    // One more than there are: they may all end before the last has begun.
    let left = steps.length + 1
    const count = () => {
      left--
      if (left === 0) next()
    }
    for (const step of steps) this.begin(step, count)
    count()
  }

  private await(isSo: () => boolean, next: () => void): void {
    if (isSo()) next()
    else this.wait({ free: true, isOver: isSo }, next)
  }

  private rest(seconds: number, next: () => void): void {
    if (seconds <= 0) next()
    else this.settle(this.wait({ limit: seconds, isRest: true }, next))
  }

  private move(movement: Tween<object>, next: () => void): void {
    let isOver = false
    const whole = tween(movement.target)
      .include(movement)
      .call(() => (isOver = true))
    whole.start()
    const stop = () => whole.stop()
    const hurry = () => {
      whole.step(Number.MAX_SAFE_INTEGER)
      stop()
    }
    this.settle(this.wait({ isOver: () => isOver || !whole.isRunning, stop, hurry }, next))
  }

  private openWindow({ window: id, data }: WindowStep, next: () => void): void {
    let shown: UIBase | null = null
    const one = this.wait(
      {
        free: true,
        limit: defaultLimit,
        isOver: () => !!shown && !(shown.node.isValid && shown.node.active),
      },
      next,
    )
    const onShown = (window: UIBase) => {
      shown = window
      one.limit = Infinity
    }
    attempt(() => UIManager.Instance.ShowWindow(id, data, onShown, () => this.leave(one)))
  }

  private awaitEvent({ event, accepts, call, ...timed }: EventStep, next: () => void): void {
    const monitor = EventMonitor.Instance
    const stop = () => monitor.ClearTarget(one)
    const one = this.wait({ ...timed, stop }, next)
    const listen = (_name: string, ...sent: unknown[]) => {
      if (accepts && !accepts(...(sent as never[]))) return
      stop()
      this.leave(one)
    }
    monitor.on(event, listen, one)
    if (call) attempt(call)
    this.settle(one)
  }

  private call({ run, stop, ...timed }: CallbackStep, next: () => void): void {
    const one = this.wait({ ...timed, stop }, next)
    const done = () => this.leave(one)
    attempt(() => run(done), done)
    this.settle(one)
  }
}

function isList(step: Step): step is readonly Step[] {
  return Array.isArray(step)
}

/** A step that fails must not keep the others from being played. */
function attempt<T>(action: () => T, onFail?: () => void): T | undefined {
  try {
    return action()
  } catch (error) {
    log.error('Script: a step failed', error)
    onFail?.()
    return undefined
  }
}
