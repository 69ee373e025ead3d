import { ink } from '../../framework/widgets/look'
import { UIPlayerClubView } from './UIPlayerClubView'

export default () => (
  <node component={UIPlayerClubView}>
    <backdrop />
    <panel name="uiNode" width={640} height={820} title="玩家俱乐部">
      <sprite frame="ui/common/inset" y={-14} width={568} height={690}>
        <node ref="notice">
          <sprite frame="prefabs:dialogs/club" y={84} />
          <label
            text={'小镇居民都在这里聊天、分享心得。\n俱乐部正在布置，过几天再来看看吧！'}
            y={-198}
            size={30}
            lineHeight={48}
            color={ink}
          />
        </node>
        <sprite ref="path" fit={[568, 690]} />
      </sprite>
      <closeButton name="closeBtn" onClick="OnBtnClose" />
    </panel>
  </node>
)
