import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { UIActivityTipView } from './UIActivityTipView'

const [width, height] = [680, 1060]

export default () => (
  <node component={UIActivityTipView}>
    <backdrop />
    <panel name="uiNode" width={width} height={height} title="活动" titleRef="heading">
      <sprite ref="picture" y={346} width={616} height={212} />
      <sprite frame="ui/common/inset" y={112} width={608} height={232}>
        <scroll ref="list" width={590} height={204}>
          <node>
            <richtext
              ref="rules"
              anchorY={1}
              width={548}
              size={26}
              lineHeight={40}
              align="left"
              color={ink}
            />
          </node>
        </scroll>
      </sprite>
      <sprite frame="ui/common/card" y={-70} width={608} height={104}>
        <sprite frame="ui/common/label_orange" x={-238} width={100} height={56}>
          <label ref="level" size={30} y={1} />
        </sprite>
        <bar ref="bar" x={-46} width={260} height={44}>
          <label ref="progress" size={27} outline={ink} outlineWidth={3} />
        </bar>
        <button look="blue" text="每级奖励" x={196} width={176} height={70} onClick="onSeeBtnClicked" />
      </sprite>
      <sprite frame="ui/common/card_ready" y={-246} width={608} height={218}>
        <sprite frame="prefabs:activities/prize" x={-92} y={74} width={46} />
        <label text="最终大奖" x={16} y={74} size={32} color={ink} />
        <layout nodeRef="prizes" type="row" spacing={8} y={-24} />
      </sprite>
      <button nodeRef="startBtn" text="开始活动" y={-438} width={300} onClick="onEnterClicked" />
      <closeButton onClick="onCloseBtnClicked" />
      <template ref="prize">
        <node width={168} height={140}>
          <Reward size={82} onTile y={16} />
          <label name="name" y={-58} size={23} maxWidth={160} color={ink} />
        </node>
      </template>
    </panel>
  </node>
)
