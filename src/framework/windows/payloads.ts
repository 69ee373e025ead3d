import type { GameEvent } from '../registers/GameEvent'
import type { WindowID } from './WindowID'

/**
 * What each window is opened with. The owner of a window adds its line beside it:
 * `declare module './payloads' { interface WindowPayloads { [WindowID.UIMergeSellView]: SellParam } }`
 */
// biome-ignore lint/suspicious/noEmptyInterface: its members stand beside their windows
export interface WindowPayloads {}

/** What each event tells its listeners after its name, in the same way: `[GameEvent.TaskFinish]: [id: number]`. */
// biome-ignore lint/suspicious/noEmptyInterface: its members stand beside those who send them
export interface EventPayloads {}

/** A window without such a line takes no data. */
export type PayloadOf<Id extends WindowID> = Id extends keyof WindowPayloads ? WindowPayloads[Id] : undefined

/** An event without such a line has no arguments but its name. */
export type ArgumentsOf<Event extends GameEvent> = Event extends keyof EventPayloads
  ? EventPayloads[Event] extends unknown[]
    ? EventPayloads[Event]
    : never
  : []
