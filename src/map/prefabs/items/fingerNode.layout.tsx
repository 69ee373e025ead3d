import { Hand } from '../../../guide/UIFingerShow.layout'

/** A small finger that taps at its place, and stands to the right of it and below. */
export default () => (
  <node>
    <sway byX={12} byY={-12} seconds={0.4}>
      <Hand frame="guide/hand" />
    </sway>
  </node>
)
