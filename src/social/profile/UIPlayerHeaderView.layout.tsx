import { DCList } from '../../framework/list/DCList'
import { ink } from '../../framework/widgets/look'
import { Heroine, HeroineFace } from '../../looks/heroine/Heroine'
import { Look } from './LookCell'
import { UIPlayerHeaderView } from './UIPlayerHeaderView'

/** How far her feet are below the middle of her figure when she is drawn at full size. */
const [fullSize, feet] = [1 / 0.232, 343]

const Red = () => (
  <sprite name="red" frame="ui/common/badge" x={38} y={34} width={30} height={30} active={false} />
)

/** The name card as on leaderboards, and below it what else there is to tell. */
const Card = () => (
  <sprite nodeRef="card" frame="ui/common/paper" width={726} height={250}>
    <sprite ref="cardPic" y={52} width={702} />
    <node x={-250} y={14}>
      <HeroineFace nodeRef="face" size={152} />
      <clip width={152} height={152} round={76}>
        <sprite ref="avatar" width={152} height={152} />
      </clip>
      <sprite ref="headFrame" width={214} />
      <sprite frame="prefabs:profile/level" x={76} y={-66}>
        <label ref="levelLabel" y={-2} size={28} maxWidth={54} color={0x7a3a08} />
      </sprite>
    </node>
    <label
      ref="nickName"
      x={-122}
      y={58}
      anchorX={0}
      size={42}
      maxWidth={270}
      height={60}
      align="left"
      outline={ink}
      outlineWidth={6}
    />
    <sprite ref="reputation" x={-20} y={-34} width={206} />
    <label ref="flowerLabel" x={-122} y={-86} anchorX={0} size={29} color={ink} />
    <label text="装扮值:" x={40} y={-86} anchorX={0} size={29} color={0x9a6536} />
    <label ref="zhuangBan" x={146} y={-86} anchorX={0} size={30} color={0xe8553f} />
    <tap nodeRef="headerEdit" frame="prefabs:profile/edit" x={296} y={-62} onClick="onButtonHeaderEdit">
      <Red />
    </tap>
  </sprite>
)

const Tab = ({ x }: { x: number }) => (
  <button
    ref="tabs"
    icon="atlas:roleSkin/clothes_wisteria"
    x={x}
    y={-2}
    width={184}
    height={86}
    onClick="onTab"
  >
    <Red />
  </button>
)

const List = ({ ref, isWide }: { ref: string; isWide?: boolean }) => (
  <scroll
    ref={ref}
    anchorY={1}
    width={710}
    height={500}
    component={DCList}
    with={{ itemRenderEvent: 'onLookRender', NumberOfCols: isWide ? 2 : 4 }}
  >
    <node name="content" />
    <template ref="tmpPrefab">
      <Look isWide={isWide} />
    </template>
  </scroll>
)

const Editor = () => (
  <node ref="editor" active={false}>
    <node name="head">
      <Tab x={-272} />
      <Tab x={-85} />
      <Tab x={102} />
      <button look="grey" text="返回" x={280} y={4} width={150} height={72} onClick="closeEditor" />
    </node>
    <sprite name="paper" frame="ui/common/white" anchorY={0} width={760} height={700} color={0xfffaf0} />
    <List ref="grid" />
    <List ref="wideGrid" isWide />
    <sprite frame="ui/common/white" anchorY={0} width={760} height={176} color={0xfdebcb} />
    <label ref="nameLabel" x={-344} y={138} anchorX={0} size={34} maxWidth={420} color={ink} />
    <label ref="descLabel" x={-344} y={96} anchorX={0} size={24} maxWidth={440} color={0x9a6536} />
    <label ref="getWayLabel" x={-344} y={56} anchorX={0} size={24} maxWidth={440} color={0xc9681a} />
    <button ref="btn_changeSkin" look="green" text="换 上" x={230} y={94} width={248} onClick="changeSkin" />
    <sprite nodeRef="btn_useing" frame="ui/common/label_green" x={230} y={94} width={190} height={64}>
      <label text="使用中" size={32} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIPlayerHeaderView}>
    <backdrop />
    <node name="uiNode">
      <blocker />
      <sprite nodeRef="garden" frame="prefabs:profile/garden" />
      <sprite ref="room" anchorY={1} />
      <node ref="stage">
        <sprite ref="podium" frame="prefabs:profile/podium_rose" y={-24} />
        <node ref="stand">
          <tap y={310} width={300} height={600} onClick="onClickNpc" />
          <Heroine ref="figure" y={feet} scale={fullSize} />
        </node>
        <tap frame="prefabs:profile/turn_left" x={-299} y={-40} onClick="leftTurnButton" />
        <tap frame="prefabs:profile/turn_right" x={299} y={-40} onClick="rightTurnButton" />
      </node>
      <Card />
      <tap
        nodeRef="roleSkinEdit"
        frame="prefabs:profile/dress"
        x={296}
        y={-180}
        onClick="onButtonRoleSkinEdit"
      >
        <label text="换装" y={-48} size={28} outline={ink} outlineWidth={5} />
        <Red />
      </tap>
      <sprite nodeRef="fitting" frame="ui/common/toast" width={690} height={214} active={false}>
        <label ref="fittingTitle" y={46} size={42} maxWidth={620} />
        <label ref="fittingText" y={-34} size={30} width={620} height={90} />
      </sprite>
      <Editor />
      <edges top={0} left={0} right={0} height={200} to="screen">
        <tap frame="ui/common/btn_close" x={310} y={8} onClick="OnBtnClose" />
      </edges>
    </node>
  </node>
)
