import { TimeUtils } from '../text/TimeUtils'

/** A button around the map that leads to something of another part. */
export interface MapEntry {
  /** Unique on its side; also the name of its node. */
  key: string
  /** In the bundle "atlas". */
  picture: string
  /** A picture that replaces the usual one for a moment now and then. */
  blink?: string
  /** A small picture in its corner, which tells it from another entry of the same kind. */
  sign?: string
  /** The word below the button: its name, or how much longer it is there. The row on top has no words. */
  text?: string
  /** A red dot: something can be claimed there now, free of charge. */
  isDue?: boolean
  /** There is something on sale that the player hasn't looked at. */
  isNew?: boolean
  /** Toast for when the button disappears while the player is on the map. */
  farewell?: string
  open(): void
}

/** A column on the left and on the right; a row below the top bar, and one between the buttons to tasks and board. */
export type MapSide = 'left' | 'right' | 'top' | 'bottom'
const entries: { side: MapSide; order: number; list: () => MapEntry[] }[] = []

/**
 * Adds a part's buttons to the map, sorted by `order` from the top or from the left. `list` is called every
 * second while the map is shown, and may return none.
 */
export function defineMapEntries(side: MapSide, order: number, list: () => MapEntry[]): void {
  entries.push({ side, order, list })
  entries.sort((a, b) => a.order - b.order)
}

export function mapEntries(side: MapSide): MapEntry[] {
  return entries.filter(one => one.side === side).flatMap(({ list }) => list())
}

const week = 7 * 86_400

/** What something is called, and in its last week how much longer it is there. */
export function nameOrTime(name: string, seconds: number): string {
  return seconds > week ? name : shortTime(seconds)
}

/** "3天6时", "15时27分" on the last day, and "12:09" in the last hour. */
export function shortTime(seconds: number): string {
  const left = Math.max(0, Math.floor(seconds))
  const { d, h, m } = TimeUtils.cdTimeToString3(left)
  if (d > 0) return `${d}天${h}时`
  if (h > 0) return `${h}时${m}分`
  return TimeUtils.cdTimeToString2(left)
}

/** Where there is little room: "3天", "15时", or "12:09" in the last hour. */
export function timeInOneUnit(seconds: number): string {
  if (seconds >= 86_400) return `${Math.floor(seconds / 86_400)}天`
  return seconds >= 3600 ? `${Math.floor(seconds / 3600)}时` : TimeUtils.cdTimeToString2(seconds)
}
