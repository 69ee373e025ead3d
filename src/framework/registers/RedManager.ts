import { instanceOf } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import type { RowId } from '../tables/ConfigManager'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'

declare module '../windows/payloads' {
  interface EventPayloads {
    [GameEvent.OnUpdateRed]: [tag: string, isShow: boolean, about?: RedArgument]
  }
}

/** What a dot is about, where there are several of its kind: a season pass, a loop shop, a tower. */
export type RedArgument = Readonly<Record<string, RowId | undefined>>

/** Whether a dot is due now. `isSeen`: the player has looked at what it is about since the game started. */
type IsDue = (about: RedArgument, isSeen: boolean) => boolean

interface RedDot {
  isDue: IsDue
  refreshOn: readonly GameEvent[]
}

const dots = new Map<string, RedDot>()

/** Registers a red dot. It is checked again after these events; after others, call `RefreshCurRedShow`. */
export function defineRedDot(tag: string, isDue: IsDue, refreshOn: readonly GameEvent[] = []): void {
  dots.set(tag, { isDue, refreshOn })
}

export function isRedDot(tag: string): boolean {
  return dots.has(tag)
}

/**
 * Knows when each red dot is due, by asking the part that has defined it each time. What the player has looked at
 * already is remembered until the game is closed.
 */
export class RedManager {
  static get Instance(): RedManager {
    return instanceOf(RedManager)
  }

  private readonly seen = new Set<string>()

  constructor() {
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { RedManagerr: this })
    for (const [tag, { refreshOn }] of dots) {
      for (const event of refreshOn) {
        EventMonitor.Instance.on(event, () => this.RefreshCurRedShow(tag), this)
      }
    }
  }

  /** Whether the dot of a tag is due now. */
  updateRedTag(tag: string, about: RedArgument = {}): boolean {
    return dots.get(tag)?.isDue(about, this.seen.has(markOf(tag, about))) ?? false
  }

  /** Checks again whether a dot is due, and notifies the components that show it. */
  RefreshCurRedShow(tag: string, about?: RedArgument): void {
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateRed, tag, this.updateRedTag(tag, about), about)
  }

  /** The player looks at what a dot is about. */
  markSeen(tag: string, about?: RedArgument): void {
    this.seen.add(markOf(tag, about))
    this.RefreshCurRedShow(tag, about)
  }
}

function markOf(tag: string, about: RedArgument = {}): string {
  return [tag, ...Object.values(about)].join(' ')
}
