import { instanceOf } from '../../host/instances'
import type { ArgumentsOf } from '../windows/payloads'
import { GameEvent } from './GameEvent'

/** Receives the event's name, then what was dispatched with it. */
type Listener<Event extends GameEvent> = (name: string, ...args: ArgumentsOf<Event>) => void
type EventCallback = (...args: never[]) => void

class Observer {
  isRemoved = false

  constructor(
    private readonly callback: EventCallback,
    private readonly context: unknown,
  ) {}

  notify(...args: unknown[]): void {
    // Listeners may rely on one `undefined` after the arguments.
    this.callback.apply(this.context, [...args, undefined] as never[])
  }

  compar(context: unknown, callback: EventCallback): boolean {
    return this.comparTarget(context) && this.callback === callback
  }

  comparTarget(context: unknown): boolean {
    return this.context === context
  }
}

/**
 * The event bus. A dispatch calls all listeners at once, in the order in which they were added. A listener
 * passes itself as the context, and must be removed by `off` or `ClearTarget` before it is destroyed.
 */
export class EventMonitor {
  static get Instance(): EventMonitor {
    return instanceOf(EventMonitor)
  }

  /** Lists by event name. They are replaced, never changed, so a running dispatch keeps the one it began with. */
  private readonly listeners = new Map<string, readonly Observer[]>()

  on<Event extends GameEvent>(event: Event, callback: Listener<Event>, context: unknown): void
  /** One listener for several events can only rely on the name. */
  on(event: GameEvent, callback: (name: string) => void, context: unknown): void
  on(event: GameEvent, callback: EventCallback, context: unknown): void {
    const name = GameEvent[event]
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), new Observer(callback, context)])
  }

  off<Event extends GameEvent>(event: Event, callback: Listener<Event>, context: unknown): void {
    this.remove(GameEvent[event], observer => observer.compar(context, callback as unknown as EventCallback))
  }

  /** Removes all listeners of this context. */
  ClearTarget(context: unknown): void {
    for (const name of this.listeners.keys()) this.remove(name, observer => observer.comparTarget(context))
  }

  Clear(): void {
    for (const name of this.listeners.keys()) this.remove(name, () => true)
  }

  /** Listeners that leave during the dispatch are not called any more; those that join wait for the next one. */
  Dispach<Event extends GameEvent>(event: Event, ...args: ArgumentsOf<Event>): void {
    const name = GameEvent[event]
    for (const observer of this.listeners.get(name) ?? []) {
      if (!observer.isRemoved) observer.notify(name, ...args)
    }
  }

  private remove(name: string, matches: (observer: Observer) => boolean): void {
    const kept: Observer[] = []
    for (const observer of this.listeners.get(name) ?? []) {
      if (matches(observer)) observer.isRemoved = true
      else kept.push(observer)
    }
    if (kept.length > 0) this.listeners.set(name, kept)
    else this.listeners.delete(name)
  }
}
