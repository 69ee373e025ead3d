import type { SpriteFrame } from '../engine/assets/types'
import type { Sprite } from '../engine/widgets/Sprite'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { type HeaderKind, ornamentPicture } from './PlayerHeaderManager'

/** Shows a player's frame, card or title. Ids count from 1; nothing for 0 and for unknown ones. */
export function showOrnament(kind: HeaderKind, id: number | string, sprite: Sprite): void {
  sprite.frame = ornamentPicture(kind, Number(id) - 1)
}

const urlPattern = /^https?:\/\//i
/** The last pictures that have loaded: whoever scrolls back sees them at once. */
const avatarCache = new Map<string, SpriteFrame>()
const maxCachedAvatars = 200
/** Counts the requests of each sprite: a row may show another player by the time a picture comes. */
const turns = new WeakMap<Sprite, number>()

/** Shows somebody's own picture, or the usual one as long as there is none. */
export function showAvatar(address: string | null | undefined, sprite: Sprite): void {
  const face = avatarCache.get(address ?? '')
  sprite.frame = face ?? 'top/portrait'
  const turn = (turns.get(sprite) ?? 0) + 1
  turns.set(sprite, turn)
  if (face || !address || !urlPattern.test(address)) return
  LoaderManager.Instance.loadRemoteAvatar(address, picture => {
    if (!picture) return
    avatarCache.set(address, picture)
    if (avatarCache.size > maxCachedAvatars) avatarCache.delete(avatarCache.keys().next().value!)
    if (sprite.isValid && turns.get(sprite) === turn) sprite.frame = picture
  })
}
