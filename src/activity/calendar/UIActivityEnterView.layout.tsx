import { Edges } from '../../engine/widgets/Edges'
import { Layout } from '../../engine/widgets/Layout'
import { edges } from '../../framework/widgets/look'
import { UIActEnterItem } from './UIActEnterItem'
import { UIActivityEnterView } from './UIActivityEnterView'

const left = -302

const Pill = (props: { field: string; icon: string; y: number }) => (
  <sprite
    frame="ui/common/counter"
    component={Layout}
    with={{ padding: 12, spacing: 8 }}
    x={left}
    y={props.y}
    anchorX={0}
    height={42}
  >
    <sprite frame={props.icon} width={32} />
    <label ref={props.field} size={25} maxWidth={330} />
  </sprite>
)

const Card = () => (
  <node component={UIActEnterItem} width={664} height={228}>
    <deliberateTap ref="bgImg" width={664} height={228} onClick="onClick" />
    <sprite nodeRef="maskNode" frame="prefabs:activities/veil" />
    <sprite ref="pin" y={108} />
    <label ref="title" x={left} y={61} anchorX={0} size={48} maxWidth={390} outlineWidth={6}>
      <sprite
        nodeRef="qipao"
        frame="ui/common/label_red"
        component={Edges}
        with={{ right: -135 }}
        y={9}
        width={122}
        height={50}
        angle={-4}
      >
        <label ref="news" y={1} size={25} maxWidth={104} />
      </sprite>
    </label>
    <Pill field="time" icon="prefabs:activities/clock" y={1} />
    <Pill field="startDes" icon="ui/common/lock" y={1} />
    <sprite nodeRef="btnOpen" frame="ui/common/btn_green" x={-227} y={-65} width={150} height={56}>
      <label text="进行中" y={2} size={28} shadow={edges.green} />
    </sprite>
    <sprite nodeRef="btnStart" frame="ui/common/btn_orange" x={-184} y={-65} width={236} height={56}>
      <label text="点击开始活动" y={2} size={28} shadow={edges.orange} />
    </sprite>
    <sprite nodeRef="award" frame="prefabs:activities/gift" x={-230} y={-34}>
      <sprite frame="ui/common/badge_news" x={52} y={44} />
    </sprite>
  </node>
)

const Heading = (props: { text: string; icon: string; plate: string }) => (
  <node width={664} height={62}>
    <sprite frame={props.plate} x={-203} width={240} height={60}>
      <sprite frame="ui/common/tile" x={-88} width={50} height={50} />
      <sprite frame={props.icon} x={-88} y={1} />
      <label name="title" text={props.text} x={20} y={2} size={33} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIActivityEnterView}>
    <backdrop />
    <node name="uiNode">
      <sprite
        frame="prefabs:activities/board"
        width={750}
        component={Edges}
        with={{ top: 168, bottom: 36, to: 'screen' }}
      >
        <blocker />
        <scroll width={690} component={Edges} with={{ top: 106, bottom: 38 }}>
          <layout type="column" nodeRef="content" spacing={12} padding={18} width={664} />
        </scroll>
      </sprite>
      <edges top={138} height={94} to="screen">
        <title text="活 动" />
      </edges>
      <edges top={112} right={12} width={80} height={80} to="screen">
        <tap frame="ui/common/btn_close" width={80} height={80} onClick="onCloseBtnClick" />
      </edges>
    </node>
    <template ref="titleNode">
      <Heading text="限时活动" icon="prefabs:activities/limited" plate="ui/common/label_blue" />
    </template>
    <template ref="titleNode">
      <Heading text="主线副本" icon="prefabs:activities/lasting" plate="ui/common/label_orange" />
    </template>
    <template ref="activityEnterItem">
      <Card />
    </template>
  </node>
)
