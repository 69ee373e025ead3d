import type { NodeProps } from '../../engine/jsx/elements'
import { NPCRoleSkin } from './NPCRoleSkin'

interface HeroineProps {
  ref?: string
  /** What she does over and over: "model_nvzhu1_idle" from the front. */
  animation?: string
  /** Fields of her outfit, such as `isUserUpdateSkin={false}` for a copy. */
  isUserUpdateSkin?: boolean
  /** False where she is small. */
  isLarge?: boolean
  x?: number
  y?: number
  scale?: number
}

/** The heroine in a window, dressed as she is. The middle of her figure, 170 high, stands where the node stands. */
export const Heroine = ({
  ref,
  animation = 'model_nvzhu1_idle',
  isUserUpdateSkin = true,
  isLarge = true,
  ...place
}: HeroineProps) => (
  <node ref={ref} component={NPCRoleSkin} with={{ isLarge, isUserUpdateSkin }} {...place}>
    <skeleton data="town/heroine" animation={animation} loop />
  </node>
)

/** How wide her head and shoulders are, and how far above the middle of her figure. */
const [faceWidth, faceHeight] = [66, 24]

/** Her face in a round frame, for players without a picture of their own. */
export const HeroineFace = ({ size, ...place }: { size: number } & NodeProps) => (
  <clip width={size} height={size} round={size / 2} {...place}>
    <sprite frame="ui/common/white" width={size} height={size} color={0xcdeefc} />
    <Heroine
      animation=""
      scale={size / faceWidth}
      y={(-faceHeight * size) / faceWidth}
      isLarge={size > 100}
    />
  </clip>
)
