import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { UIActivityRewardView } from './UIActivityRewardView'

export default () => (
  <node component={UIActivityRewardView}>
    <backdrop />
    <panel name="uiNode" width={600} height={640} title="活 动 结 束">
      <label text="您有未领取的活动奖励" y={204} size={30} color={ink} />
      <sprite frame="ui/common/inset" y={14} width={520} height={300}>
        <scroll width={500} height={272}>
          <layout nodeRef="content" type="grid" columns={4} spacing={12} padding={10} />
        </scroll>
      </sprite>
      <button text="领 取" look="green" y={-222} onClick="onConfirmBtnClick" />
      <closeButton onClick="onCloseBtnClick" />
      <template ref="reward">
        <Reward size={80} onTile />
      </template>
    </panel>
  </node>
)
