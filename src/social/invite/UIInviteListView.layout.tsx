import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { ink, white } from '../../framework/widgets/look'
import { Face } from '../PlayerFace'
import { InviteRow } from './InviteRow'
import { UIInviteListView } from './UIInviteListView'

const numbers = { color: white, outline: ink, outlineWidth: 4 }

const Column = ({ index }: { index: number }) => (
  <node x={85.4 * index - 299}>
    <sprite frame="ui/common/tile" y={256} width={82} height={88}>
      <sprite nodeRef="icons" fit={62} />
    </sprite>
    <label ref="counts" x={38} y={224} anchorX={1} size={25} {...numbers} />
    <label ref="levels" y={186} size={24} color={0x8a5a30} />
  </node>
)

const Row = () => (
  <node width={662} height={126} component={InviteRow}>
    <sprite frame="ui/common/card" width={662} height={116} />
    <sprite ref="card" width={662} height={116} />
    <label ref="rankLabel" x={-285} size={46} {...numbers} />
    <tap nodeRef="reward" x={-282} width={100} height={112} onClick="onRewardClick">
      <sprite nodeRef="glow" frame="ui/award/rays" y={4} width={150} height={150} color={0xffcc66} />
      <sprite frame="ui/common/counter_light" y={4} width={66} height={66} />
      <sprite ref="rewardImg" y={4} fit={64} />
      <label ref="awardNum" x={44} y={-34} anchorX={1} size={29} {...numbers} />
      <sprite frame="ui/common/badge" x={38} y={42} width={30} height={30} />
    </tap>
    <Face ref="face" x={-176} size={112} starSize={0} />
    <label ref="nickName" x={-104} anchorX={0} width={250} height={42} size={32} align="left" {...numbers} />
    <sprite ref="reputation" x={-104} y={-26} anchorX={0} height={38} />
    <sprite frame="ui/common/counter_light" x={246} width={136} height={58}>
      <sprite frame="atlas:ui/rank/star" x={-40} width={42} height={42} />
      <label ref="level" x={20} width={78} height={40} size={30} color={ink} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIInviteListView}>
    <backdrop />
    <node name="uiNode" y={-40}>
      <blocker />
      <sprite frame="ui/common/paper" width={722} height={1350} />
      <sprite frame="prefabs:invite/bay" y={524} width={694} />
      <sprite frame="prefabs:invite/girl" x={195} y={478} />
      <sprite frame="ui/common/card" y={-134} width={702} height={1044} />
      <title text="邀请好友" y={686} />
      <tap frame="ui/common/btn_close" x={323} y={680} width={84} height={84} onClick="OnBtnClose" />
      <node name="tipsNode" y={60}>
        {[0, 1, 2, 3, 4, 5, 6, 7].map(index => (
          <Column index={index} />
        ))}
        <richtext ref="tipLable" y={130} width={660} size={25} lineHeight={34} align="center" color={ink} />
      </node>
      <scroll
        ref="list"
        y={-172}
        width={686}
        height={640}
        component={scrollViewIntegrate}
        with={{ spacingY: 14 }}
      >
        <node name="content" />
        <template ref="item">
          <Row />
        </template>
      </scroll>
      <label ref="loadingLabel" y={-150} width={600} size={32} color={ink} />
      <button
        nodeRef="btn_Award"
        look="green"
        text="一键领取"
        x={-177}
        y={-578}
        width={300}
        height={104}
        onClick="getAllAwardBtn"
      >
        <sprite frame="ui/common/badge" x={134} y={42} width={36} height={36} />
      </button>
      <button
        nodeRef="btn_Invite"
        look="orange"
        text="邀请好友"
        icon="atlas:entry/mail"
        y={-578}
        width={330}
        height={104}
        onClick="shareBtnClick"
      />
    </node>
  </node>
)
