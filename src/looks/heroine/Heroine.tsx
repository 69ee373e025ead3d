import { Component } from '../../engine/Component'
import type { NodeProps } from '../../engine/jsx/elements'
import { NPCRoleSkin } from './NPCRoleSkin'
import type { HeroineMood } from './outfit'

interface HeroineProps {
  ref?: string
  /** What she does over and over: "model_nvzhu1_idle" from the front. */
  animation?: string
  /** Fields of her outfit, such as `isUserUpdateSkin={false}` for a copy. */
  isUserUpdateSkin?: boolean
  /** False where she is shown small, and half the pixels will do. */
  isLarge?: boolean
  mood?: HeroineMood
  color?: number
  x?: number
  y?: number
  scale?: number
}

/** The heroine in a window, dressed as she is. The middle of her figure, 170 high, stands where the node stands. */
export const Heroine = ({
  animation = 'model_nvzhu1_idle',
  isUserUpdateSkin = true,
  isLarge = true,
  mood = 'calm',
  color,
  ...rest
}: HeroineProps) => (
  <node component={NPCRoleSkin} with={{ isLarge, isUserUpdateSkin, mood }} {...rest}>
    <skeleton data="town/heroine" animation={animation} loop color={color} />
  </node>
)

/** How wide her head and shoulders are, and how far above the middle of her figure. */
const [faceWidth, faceHeight] = [66, 24]

/** Shows its node once she is dressed: until then something else may stand there. */
class Unveiling extends Component {
  override onLoad(): void {
    this.node.opacity = 0
  }

  override update(): void {
    if (!this.node.getComponentInChildren(NPCRoleSkin)!.isDressed) return
    this.node.opacity = 255
    this.enabled = false
  }
}

interface FaceProps extends NodeProps {
  size: number
  mood?: HeroineMood
  /** Without a frame she is seen as far as her shoulders. */
  isFramed?: boolean
}

/** Her face, for the player's own picture and for what she says. */
export const HeroineFace = ({ size, mood = 'calm', isFramed = true, ...rest }: FaceProps) => {
  // Without a frame there is room for high hats.
  const above = isFramed ? 0 : size * 0.6
  return (
    <node component={Unveiling} {...rest}>
      <clip y={above / 2} width={size} height={size + above} round={isFramed ? size / 2 : 0}>
        {isFramed && <sprite frame="ui/common/white" width={size} height={size} color={0xcdeefc} />}
        <Heroine
          animation=""
          mood={mood}
          scale={size / faceWidth}
          y={-(faceHeight * size) / faceWidth - above / 2}
          isLarge={size > 100}
        />
      </clip>
    </node>
  )
}
