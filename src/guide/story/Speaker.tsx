import type { Node } from '../../engine/Node'
import { Sprite } from '../../engine/widgets/Sprite'
import { Heroine } from '../../looks/heroine/Heroine'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import type { HeroineMood } from '../../looks/heroine/outfit'
import { RoleSkinManager } from '../../looks/RoleSkinManager'

/** As large as the portraits of the others, which end where the words begin. */
const [scale, rise] = [7.3, 190]

/** Shows somebody's portrait. The heroine is seen in what she wears now. */
export function showSpeaker({ node }: Sprite, frame: Sprite['frame']): void {
  const heroine = node.child('heroine')!
  const [, mood] = /headImg\/heroine_(\w+)$/.exec(String(frame)) ?? []
  const isHerself = !!mood && RoleSkinManager.Instance.isDressedUp()
  heroine.active = isHerself
  node.getComponent(Sprite)!.frame = isHerself ? null : frame
  if (isHerself) moodOf(heroine, mood as HeroineMood)
}

function moodOf(heroine: Node, mood: HeroineMood): void {
  heroine.getComponentInChildren(NPCRoleSkin)!.mood = mood
}

/** Stands in for the picture of the sprite around it. */
export const HerPortrait = ({ size = 1, y = 0, color }: { size?: number; y?: number; color?: number }) => (
  <clip name="heroine" y={y} anchorY={0} width={900 * size} height={760 * size} active={false}>
    <Heroine animation="" scale={scale * size} y={rise * size} color={color} />
  </clip>
)
