import { assets } from '../../engine/assets/assets'
import { engine } from '../../engine/Engine'
import { Sprite } from '../../engine/widgets/Sprite'
import { Heroine } from '../../looks/heroine/Heroine'
import { NPCRoleSkin, preloadHeroine } from '../../looks/heroine/NPCRoleSkin'
import type { HeroineMood } from '../../looks/heroine/outfit'
import { RoleSkinManager } from '../../looks/RoleSkinManager'

/** As large as the portraits of the others, which end where the words begin. */
const [scale, rise] = [7.3, 190]
/** How far long hair goes on behind the words, which are narrower than the screen. */
const behindWords = 130

export const portraitOf = (head = '') => `atlas:headImg/${head}`

/** How the heroine feels in a portrait, if it shows her and she wears anything that it doesn't. */
function moodOfDressed(frame: Sprite['frame']): HeroineMood | null {
  const [, mood] = /headImg\/heroine_(\w+)$/.exec(String(frame)) ?? []
  return mood && RoleSkinManager.Instance.isDressedUp() ? (mood as HeroineMood) : null
}

/** Shows somebody's portrait. The heroine is seen in what she wears now. */
export function showSpeaker({ node }: Sprite, frame: Sprite['frame']): void {
  const heroine = node.child('heroine')!
  const mood = moodOfDressed(frame)
  heroine.active = !!mood
  node.getComponent(Sprite)!.frame = mood ? null : frame
  if (mood) heroine.getComponentInChildren(NPCRoleSkin)!.mood = mood
}

/** Gets the next speaker ready before they begin. While the title is up, what is seen first is loaded first. */
export function prepareSpeaker(frame: string): void {
  const mood = moodOfDressed(frame)
  const isAhead = engine.title !== null
  if (mood) preloadHeroine(mood, isAhead)
  else assets.loadPicture(frame, isAhead).catch(() => {})
}

/** Stands in for the picture of the sprite around it. */
export const HerPortrait = ({ size = 1, y = 0, color }: { size?: number; y?: number; color?: number }) => (
  <clip
    name="heroine"
    y={y - behindWords * size}
    anchorY={0}
    width={900 * size}
    height={(760 + behindWords) * size}
    active={false}
  >
    <Heroine animation="" scale={scale * size} y={(rise + behindWords) * size} color={color} />
  </clip>
)
