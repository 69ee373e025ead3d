import { ink } from '../../framework/widgets/look'
import { UIInviteFriendView } from './UIInviteFriendView'

export default () => (
  <node component={UIInviteFriendView}>
    <backdrop />
    <panel name="uiNode" width={640} height={560} title="邀请好友">
      <sprite frame="prefabs:invite/bay" y={70} width={590} />
      <sprite frame="prefabs:invite/girl" x={160} y={36} width={150} />
      <label
        text={'邀请新朋友来小镇，他们每长大一点\n你都会收到礼物！'}
        y={-140}
        size={30}
        lineHeight={46}
        color={ink}
      />
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
