import { ease } from '../ease'
import type { Key, SlotKeys } from './Figure'

/** The value at a moment, interpolated between the keys; `rest` if there are none. */
export function valueAt(keys: readonly Key[] | undefined, seconds: number, rest: number): number {
  if (!keys || keys.length === 0) return rest
  const next = keys.findIndex(key => key[0] > seconds)
  if (next < 0) return keys[keys.length - 1]![1]
  const [end, to, easing = 'sineInOut'] = keys[next]!
  if (next === 0) return to
  const [start, from] = keys[next - 1]!
  return from + (to - from) * ease[easing]((seconds - start) / (end - start))
}

/** The name of the picture that is shown at a moment. */
export function pictureAt(keys: SlotKeys['picture'], seconds: number, rest: string | null): string | null {
  let shown = rest
  for (const [start, picture] of keys ?? []) if (start <= seconds) shown = picture
  return shown
}
