import { UIFingerShow } from './UIFingerShow'

/** The tip of the finger lies at the origin. */
export const Hand = ({ frame }: { frame: string }) => <sprite frame={frame} x={-8} y={-42} />

/** A hand that is up, and one that is down. */
export const Hands = ({ field }: { field: string }) => (
  <node ref={field}>
    <Hand frame="guide/hand" />
    <Hand frame="guide/hand_tap" />
  </node>
)

export default () => (
  <node component={UIFingerShow}>
    <Hands field="click2" />
    <Hands field="drag" />
  </node>
)
