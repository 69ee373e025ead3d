/** A small finger that taps towards the upper left of its place. */
export default () => (
  <node>
    <sway byX={-12} byY={12} seconds={0.4}>
      <sprite frame="guide/hand" x={-16} y={-48} scaleX={-1} />
    </sway>
  </node>
)
