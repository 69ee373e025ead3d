import type { Sprite } from '../engine/widgets/Sprite'
import { LoaderManager } from '../framework/LoaderManager'
import { type HeaderKind, PlayerHeaderManager } from './PlayerHeaderManager'

/** Rows of lists show somebody else by the time that a picture comes. */
const turns = new WeakMap<Sprite, number>()

/** Lets a sprite show a picture once it comes, unless something else was wanted meanwhile. */
function awaited(sprite: Sprite): (picture: Sprite['frame']) => void {
  const turn = (turns.get(sprite) ?? 0) + 1
  turns.set(sprite, turn)
  return picture => {
    if (picture && sprite.isValid && turns.get(sprite) === turn) sprite.frame = picture
  }
}

/** Shows what somebody wears around the name. Ids count from 1; until one comes, and for 0, it shows the usual one. */
export function showOrnament(
  kind: HeaderKind,
  id: number | string,
  sprite: Sprite,
  usual: string | null = null,
): void {
  sprite.frame = usual
  PlayerHeaderManager.Instance.getSFByTypeAndId(kind, Number(id) - 1, awaited(sprite))
}

const isAddress = /^https?:\/\//i

/** Shows somebody's own picture, or the usual one as long as there is none. */
export function showAvatar(address: string | null | undefined, sprite: Sprite, usual = 'top/portrait'): void {
  sprite.frame = usual
  const show = awaited(sprite)
  if (address && isAddress.test(address)) LoaderManager.Instance.loadRemoteAvatar(address, show)
}
