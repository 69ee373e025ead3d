import { NPCRoleSkin } from './NPCRoleSkin'

interface HeroineProps {
  ref?: string
  /** What she does over and over: "model_nvzhu1_idle" from the front. */
  animation?: string
  /** Fields of her outfit, such as `isUserUpdateSkin={false}` for a copy. */
  isUserUpdateSkin?: boolean
  x?: number
  y?: number
  scale?: number
}

/** The heroine in a window, dressed as she is. The middle of her figure, 170 high, stands where the node stands. */
export const Heroine = ({
  ref,
  animation = 'model_nvzhu1_idle',
  isUserUpdateSkin = true,
  ...place
}: HeroineProps) => (
  <node ref={ref} component={NPCRoleSkin} with={{ isLarge: true, isUserUpdateSkin }} {...place}>
    <skeleton data="town/heroine" animation={animation} loop />
  </node>
)
