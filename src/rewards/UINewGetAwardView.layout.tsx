import { ink } from '../framework/widgets/look'
import { AwardItem } from './AwardItem'
import { UINewGetAwardView } from './UINewGetAwardView'

/** Dusk, in which the rewards shine. */
const dusk = 0x4a3596

export default () => (
  <node component={UINewGetAwardView}>
    <node ref="behind">
      <backdrop />
      <sprite frame="ui/common/white" width={760} height={1710} color={dusk} opacity={225} />
      <sprite nodeRef="rays" frame="ui/award/rays" y={80} />
      <confetti width={750} height={1700} />
    </node>
    <tap width={760} height={1710} onClick="onBesideClick" />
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
        <sprite ref="light" frame="ui/award/light_0" width={176} />
        <sprite ref="medal" frame="ui/award/medal_0" width={134} />
        <sprite ref="star" frame="ui/award/star_0" width={104} opacity={55} />
        <node ref="icon" y={4}>
          <sprite />
        </node>
        <label
          ref="countLabel"
          x={62}
          y={-42}
          anchorX={1}
          width={120}
          height={36}
          align="right"
          size={28}
          outline={ink}
          outlineWidth={4}
        />
      </node>
    </template>
  </node>
)
