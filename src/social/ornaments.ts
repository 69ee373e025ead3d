import type { Sprite } from '../engine/widgets/Sprite'
import { ConfigManager } from '../framework/ConfigManager'
import { LoaderManager } from '../framework/LoaderManager'

/** The pictures of what somebody wears around the name. Ids count from 1; there is none for 0. */
const pictures = {
  headFrame: (id: number) => ConfigManager.Instance.getDataByID('headFrame', id)?.headFramePic,
  card: (id: number) => ConfigManager.Instance.getDataByID('card', id)?.cardPic,
  reputation: (id: number) => ConfigManager.Instance.getDataByID('reputation', id)?.reputationPic,
}

/** Shows an ornament. One that isn't known leaves the place as it was built. */
export function showOrnament(kind: keyof typeof pictures, id: number | string, sprite: Sprite): void {
  const name = pictures[kind](Number(id))
  if (!name) return
  // Everybody's first card lies with the leaderboards.
  const isFirstCard = kind === 'card' && Number(id) === 1
  sprite.frame = isFirstCard ? `atlas:ui/rank/${name}` : `atlas:headerSkin/${name}`
}

const isAddress = /^https?:\/\//i
/** Rows of lists show somebody else by the time that a picture comes. */
const turns = new WeakMap<Sprite, number>()

/** Shows somebody's own picture, or the usual one as long as there is none. */
export function showAvatar(address: string | null | undefined, sprite: Sprite, usual = 'top/portrait'): void {
  const turn = (turns.get(sprite) ?? 0) + 1
  turns.set(sprite, turn)
  sprite.frame = usual
  if (!address || !isAddress.test(address)) return
  LoaderManager.Instance.loadRemoteAvatar(address, picture => {
    if (picture && sprite.isValid && turns.get(sprite) === turn) sprite.frame = picture
  })
}
