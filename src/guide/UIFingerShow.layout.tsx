import { UIFingerShow } from './UIFingerShow'

/** The tip of the finger lies at the origin. */
export const Hand = ({ frame }: { frame: string }) => <sprite frame={frame} x={-8} y={-42} />

export default () => (
  <node component={UIFingerShow}>
    <node ref="click2">
      <Hand frame="guide/hand" />
      <Hand frame="guide/hand_tap" />
    </node>
    <node ref="drag">
      <Hand frame="guide/hand" />
      <Hand frame="guide/hand_tap" />
    </node>
  </node>
)
