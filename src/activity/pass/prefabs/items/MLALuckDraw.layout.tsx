import { edges, ink } from '../../../../framework/widgets/look'
import { MLALuckDraw } from '../../MLALuckDraw'
import { PassSlot, Slot } from '../../PassSlot'

/** What lies under a card. */
const Turned = () => (
  <node component={PassSlot}>
    <sprite ref="tile" width={158} height={166} />
    <sprite ref="picture" y={12} fit={98} />
    <label ref="count" x={64} y={-54} anchorX={1} size={31} outline={0x6b3f1d} outlineWidth={4} />
    <tap nodeRef="info" active={false} onClick="onInfoClick" />
    <node nodeRef="glow" />
    <node nodeRef="lock" scale={0} />
    <node nodeRef="bubble" />
    <node nodeRef="received" />
  </node>
)

export default () => (
  <node component={MLALuckDraw} width={734} height={1000}>
    <edges top={0} height={0}>
      <node ref="page">
        <sprite frame="prefabs:pass/night" y={-18} anchorY={1} width={702} height={818} />
        <sprite frame="ui/award/rays" y={-170} width={520} height={520} opacity={110} />
        <node ref="allRewardView" y={-146} />
        <template ref="cell">
          <Slot scale={0.82} />
        </template>
        <Slot ref="grand" y={-116} scale={1.5} />
        <sprite frame="prefabs:pass/crown" y={-33} width={62} height={62} />
        <sprite frame="ui/common/label_red" y={-226} width={266} height={58}>
          <richtext ref="storeyNode" y={1} width={240} size={31} />
        </sprite>
        <node ref="brandView" y={-530} />
        <template ref="paizi">
          <deliberateTap width={160} height={170} />
        </template>
        <template ref="item">
          <Turned />
        </template>
        <sprite frame="ui/common/counter_light" y={-832} width={310} height={58}>
          <richtext ref="tip" width={290} size={28} color={ink} />
        </sprite>
        <button
          look="blue"
          text="选择层数"
          x={-252}
          y={-916}
          width={204}
          height={80}
          onClick="OnSelectBtnClick"
        />
        <richtext ref="priceLabel" x={40} y={-916} width={390} size={23} lineHeight={38} color={ink} />
        <tap frame="ui/common/label_blue" x={312} y={-916} width={80} height={80} onClick="onHelpBtnClick">
          <label text="规则" size={27} shadow={edges.blue} />
        </tap>
        <button
          nodeRef="enterNextStoreyBtn"
          look="green"
          text="进入下一层"
          x={40}
          y={-916}
          width={330}
          height={96}
          onClick="OnEnterNextStoreyBtnClicked"
        />
      </node>
    </edges>
  </node>
)
