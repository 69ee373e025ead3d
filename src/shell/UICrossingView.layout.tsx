import type { Point } from '../engine/Node'
import { ink } from '../framework/widgets/look'
import { UICrossingView } from './UICrossingView'

/** Morning light on the clouds. */
const tints = [0xffffff, 0xfff1e4, 0xeaf3ff, 0xffeef0]

/** Where each cloud waits beside the screen. */
const outside: Point[] = [
  { x: -960, y: 760 },
  { x: -960, y: -740 },
  { x: 980, y: -760 },
  { x: -60, y: -1160 },
  { x: 980, y: -250 },
  { x: 980, y: 420 },
  { x: -980, y: -60 },
  { x: -60, y: 1160 },
]

export default () => (
  <node component={UICrossingView}>
    <blocker />
    <node ref="content">
      {outside.map((place, index) => (
        <sprite
          nodeRef="img"
          frame="crossing/cloud"
          {...place}
          scaleX={index % 2 ? -1 : 1}
          color={tints[index % tints.length]!}
        />
      ))}
      <sprite nodeRef="tipBg" frame="ui/common/paper" width={520} height={410} opacity={0}>
        <sprite nodeRef="img_jz_nd1" frame="crossing/winter" y={90} />
        <sprite nodeRef="img_jz_nd2" frame="crossing/island" y={90} />
        <label ref="tipsLabel" y={-52} width={450} height={92} size={30} color={ink} />
        <label ref="loadingLabel" x={-122} y={-146} anchorX={0} size={26} color={0xb07a45} />
      </sprite>
    </node>
  </node>
)
