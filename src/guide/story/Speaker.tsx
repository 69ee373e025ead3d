import { assets } from '../../engine/assets/assets'
import { engine } from '../../engine/Engine'
import { Sprite } from '../../engine/widgets/Sprite'
import { Heroine } from '../../looks/heroine/Heroine'
import { NPCRoleSkin, preloadHeroine } from '../../looks/heroine/NPCRoleSkin'
import type { HeroineMood } from '../../looks/heroine/outfit'
import { RoleSkinManager } from '../../looks/RoleSkinManager'

/** Makes the heroine as large as the portraits of the others, which end where the text begins. */
const [scale, rise] = [7.3, 190]
/** How far long hair continues behind the text, which is narrower than the screen. */
const behindWords = 130

export const portraitOf = (head = '') => `atlas:headImg/${head}`

/** The heroine's mood in a portrait, if that shows her without the clothes that she wears now. */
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

/** Preloads the next speaker's picture. While the title is up, all other pictures come first. */
export function prepareSpeaker(frame: string): void {
  const mood = moodOfDressed(frame)
  const isAhead = engine.title !== null
  if (mood) preloadHeroine(mood, isAhead)
  else assets.loadPicture(frame, isAhead).catch(() => {})
}

/** The dressed heroine, shown instead of the picture of the sprite around her. */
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
