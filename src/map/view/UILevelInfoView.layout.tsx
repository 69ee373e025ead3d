import { edges, ink } from '../../framework/widgets/look'
import { UILevelInfoView } from './UILevelInfoView'

/** Guides light up 500 by 600 units around (0, -44), and point at the button here. */
const buttonY = -189.2
const middleY = 90
const panelY = -120

export default () => (
  <node component={UILevelInfoView}>
    <backdrop />
    <node name="uiNode" y={middleY}>
      <panel y={panelY} width={500} height={490} title="等级">
        <sprite frame="top/level" y={146} width={124}>
          <sprite ref="levelRate" frame="top/experience" width={124} fill="radial" fillRange={0} />
          <label ref="levelNum" y={2} width={78} height={60} size={50} shadow={edges.red} />
        </sprite>
        <sprite frame="ui/common/bar_track" y={56} width={318} height={46}>
          <clip width={306} height={34} round={17}>
            <sprite nodeRef="processBar" frame="ui/common/bar_fill" x={-153} anchorX={0} height={34} />
          </clip>
          <label ref="processLabel" size={26} outline={ink} outlineWidth={3} />
        </sprite>
        <sprite frame="ui/common/inset" y={-36} width={444} height={126} />
        <layout nodeRef="rewardContainer" type="row" spacing={10} y={-36} height={112} />
        <closeButton onClick="onCloseBtnClick" />
      </panel>
      <button
        ref="upgrade"
        look="green"
        text="升 级"
        y={buttonY - middleY}
        width={236}
        height={100}
        onClick="onUpgradeBtnClick"
      />
    </node>
    <template ref="rewardItemTemp">
      <node width={108} height={112}>
        <sprite name="frame" frame="ui/common/card" width={104} height={104} />
        <sprite name="sprite" y={4} fit={80} />
        <label
          name="num"
          x={46}
          y={-32}
          anchorX={1}
          size={26}
          outline={ink}
          outlineWidth={3}
          active={false}
        />
        <sprite name="btn_i" frame="atlas:merge/board/info" x={42} y={42} active={false} />
      </node>
    </template>
  </node>
)
