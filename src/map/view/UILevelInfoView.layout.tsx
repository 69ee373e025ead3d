import { edges, ink } from '../../framework/widgets/look'
import { Feast } from './LevelFeast'
import { UILevelInfoView } from './UILevelInfoView'

/** The guide points at the button here. */
const buttonY = -189.2
/** The guide finds the window by its middle. */
const middleY = 90
const panelY = -62 - middleY
const barWidth = 440

export default () => (
  <node component={UILevelInfoView}>
    <backdrop />
    <node name="uiNode" y={middleY}>
      <sprite frame="ui/award/rays" y={314} opacity={110} />
      <sprite frame="prefabs:level/helm" y={314} width={440}>
        <sprite ref="levelRate" frame="prefabs:level/helm_light" width={440} fill="radial" fillRange={0} />
        <label ref="levelNum" y={4} width={190} height={190} size={160} shadow={0xa8301a} shadowDrop={6} />
      </sprite>
      <panel y={panelY} width={608} height={568} title="等级">
        <sprite frame="ui/common/bar_track" x={16} y={177} width={barWidth + 12} height={50}>
          <clip width={barWidth} height={38} round={19}>
            <sprite
              nodeRef="processBar"
              frame="ui/common/bar_fill"
              x={-barWidth / 2}
              anchorX={0}
              height={38}
            />
          </clip>
          <label ref="processLabel" size={30} outline={ink} outlineWidth={3} />
        </sprite>
        <sprite frame="atlas:ui/common/img_dengji" x={-206} y={179} width={80} />
        <richtext ref="lacking" y={122} size={28} color={ink} />
        <sprite frame="ui/common/inset" y={12} width={540} height={124} />
        <sprite frame="ui/common/label_green" y={83} width={226} height={46}>
          <label ref="nextLevel" width={196} height={40} size={25} shadow={edges.green} shadowDrop={2} />
        </sprite>
        <layout nodeRef="rewardContainer" type="row" spacing={22} y={2} height={96} />
        <label text="完成建造任务，就能得到经验" y={-222} size={25} color={0xa5763f} />
        <closeButton ref="closeBtn" onClick="onCloseBtnClick" />
      </panel>
      <button
        ref="upgrade"
        look="green"
        text="升 级"
        y={buttonY - middleY}
        width={300}
        height={112}
        onClick="onUpgradeBtnClick"
      />
    </node>
    <template ref="feast">
      <Feast />
    </template>
    <template ref="rewardItemTemp">
      <node width={96} height={96}>
        <sprite name="frame" frame="ui/common/card" width={92} height={94} />
        <sprite name="sprite" y={4} fit={72} />
        <label
          name="num"
          x={44}
          y={-28}
          anchorX={1}
          size={25}
          outline={ink}
          outlineWidth={3}
          active={false}
        />
        <sprite name="btn_i" frame="atlas:merge/board/info" x={38} y={38} width={32} active={false} />
      </node>
    </template>
  </node>
)
