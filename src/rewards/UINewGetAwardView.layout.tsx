import { ink } from '../framework/widgets/look'
import { AwardItem } from './AwardItem'
import { UINewGetAwardView } from './UINewGetAwardView'

/** Dusk, in which the rewards shine. */
const dusk = 0x2e1a3c

export default () => (
  <node component={UINewGetAwardView}>
    <node ref="behind">
      <backdrop />
      <sprite frame="ui/common/white" width={760} height={1710} color={dusk} opacity={190} />
      <sprite nodeRef="rays" frame="ui/award/rays" y={80} />
    </node>
    <blocker />
    <node name="uiNode">
      <sprite nodeRef="title" frame="ui/award/title" y={392}>
        <label
          ref="titleDescLabel"
          y={-106}
          width={660}
          height={62}
          size={30}
          lineHeight={32}
          outline={ink}
          outlineWidth={3}
          active={false}
        />
      </sprite>
      <node ref="layOutNode" y={134} />
      <node ref="layOutNode" y={-88} />
      <node ref="layOutNode" y={-320} />
      <node ref="layOutNode" y={-446} />
      <button ref="getBtn" look="green" text="收 下" width={300} height={108} onClick="onGetBtnClick" />
    </node>
    <template ref="tempItem">
      <node component={AwardItem}>
        <sprite frame="ui/common/card" width={122} height={138} />
        <sprite ref="light" frame="ui/award/light_0" y={12} width={112} />
        <sprite ref="star" frame="ui/award/star_0" y={12} width={112} opacity={55} />
        <node ref="icon" y={14}>
          <sprite fit={[104, 70]} />
        </node>
        <label ref="countLabel" y={-43} width={112} height={36} size={30} color={ink} />
      </node>
    </template>
  </node>
)
