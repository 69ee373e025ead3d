import type { Children } from '../../engine/jsx/elements'
import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { edges, ink } from '../../framework/widgets/look'
import { Heroine } from '../../looks/heroine/Heroine'
import { Face } from '../PlayerFace'
import { RankRow } from './RankRow'
import { UIRankView } from './UIRankView'

/** Where the first three stand, counted from the middle of the picture behind them. */
const places = [
  { x: 0, feet: -94, face: 118, faceY: -191, plateY: -282, width: 218, scale: 1.05, does: 'guzhang' },
  { x: -241, feet: -136, face: 100, faceY: -213, plateY: -294, width: 204, scale: 0.85 },
  { x: 241, feet: -152, face: 100, faceY: -229, plateY: -310, width: 204, scale: 0.8 },
]

const Top = ({ x, face, faceY, plateY, width }: (typeof places)[number]) => (
  <node x={x}>
    <Face ref="faces" x={8} y={faceY} size={face} />
    <sprite frame="ui/common/editbox" y={plateY} width={width} height={76}>
      <label ref="names" y={15} width={width - 20} height={34} size={28} color={ink} />
      <layout type="row" spacing={6} y={-17}>
        <sprite ref="points" width={30} height={30} />
        <label ref="scores" size={28} color={0xd4571f} />
      </layout>
    </sprite>
  </node>
)

const Figure = ({ x, feet, scale, does = 'idle' }: (typeof places)[number]) => (
  <node x={x} y={feet + 190 * scale} scale={scale}>
    <Heroine ref="figures" isUserUpdateSkin={false} animation={`model_nvzhu1_${does}`} scale={2.6} />
  </node>
)

const Tab = ({ text, type, x }: { text: string; type: number; x: number }) => (
  <tap ref="tabs" x={x} y={-386} width={180} height={80} data={type} onClick="onTabClick">
    <sprite name="chosen" frame="ui/common/tab_chosen" width={180} height={80}>
      <label text={text} size={36} color={ink} />
    </sprite>
    <sprite name="other" frame="ui/common/tab" width={180} height={70} y={-5}>
      <label text={text} size={30} shadow={edges.orange} />
    </sprite>
  </tap>
)

/** Cards are light and dark. */
const written = { color: 0xffffff, outline: ink, outlineWidth: 4 }

const Row = (props: { ref?: string }) => (
  <node component={RankRow} width={702} height={104} {...props}>
    <sprite frame="ui/common/card" width={702} height={104} />
    <sprite ref="card" width={702} height={104} />
    <label ref="place" x={-298} width={92} height={56} size={42} {...written} />
    <Face ref="face" x={-196} size={104} />
    <label ref="nickName" x={-122} anchorX={0} width={250} height={40} size={30} align="left" {...written} />
    <sprite ref="reputation" x={-122} y={-24} anchorX={0} height={36} />
    <layout type="row" spacing={8} x={318} anchorX={1}>
      <sprite ref="point" width={40} height={40} />
      <label ref="score" size={34} {...written} />
    </layout>
  </node>
)

const Pennant = ({ side, children }: { side: 'title' | 'team'; children: Children }) => (
  <sprite frame={`atlas:ui/rank/${side}`} y={305} anchorY={0.5}>
    {children}
  </sprite>
)

export default () => (
  <node component={UIRankView}>
    <blocker />
    <edges top={0} height={900}>
      <sprite ref="top" width={750} height={900} />
      <node x={-313}>
        <Pennant side="title">
          <label ref="heading" y={18} width={70} height={220} size={38} lineHeight={42} shadow={edges.red} />
        </Pennant>
      </node>
      <node nodeRef="team" x={313}>
        <Pennant side="team">
          <label ref="teamName" y={18} width={70} height={220} size={32} lineHeight={38} shadow={0x5a3a9a} />
        </Pennant>
      </node>
      <sprite frame="ui/common/counter" y={363} width={300} height={46}>
        <label ref="time" size={25} maxWidth={270} />
      </sprite>
      {places.map(Figure)}
      {places.map(Top)}
      <label text="1" x={-82} y={-191} size={66} shadow={0xb9791c} />
      <label text="2" x={-314} y={-213} size={60} shadow={0x7d95c4} />
      <label text="3" x={168} y={-229} size={60} shadow={0xb97446} />
      <sprite ref="seal" x={210} y={210} active={false} />
    </edges>
    <edges top={866} height={0}>
      <sprite ref="background" anchorY={1} width={750} height={900} />
    </edges>
    <edges top={0} height={900}>
      <Tab text="总榜" type={0} x={-262} />
      <Tab text="小组日榜" type={1} x={-74} />
    </edges>
    <edges top={880} bottom={300}>
      <scroll ref="list" width={720} component={scrollViewIntegrate} with={{ spacingY: 14 }}>
        <node name="content" />
        <template ref="item">
          <Row />
        </template>
      </scroll>
      <label
        nodeRef="loading"
        text={'数据更新中,暂时无法查看排行榜\n请稍后再来~'}
        size={30}
        lineHeight={44}
        color={ink}
      />
    </edges>
    <edges bottom={0} height={310}>
      <sprite frame="atlas:ui/rank/background" width={750} height={310} />
      <tap y={86} frame="atlas:ui/rank/own" onClick="onOwnClick">
        <Row ref="own" />
      </tap>
      <tap frame="ui/common/btn_back" x={-299} y={-61} width={100} height={100} onClick="OnBtnClose" />
      <button
        y={-61}
        width={414}
        height={108}
        text="排行奖励"
        icon="atlas:entry/gift"
        onClick="onRewardsClick"
      />
      <tap frame="ui/common/label_blue" x={299} y={-61} width={100} height={100} onClick="onHelpClick">
        <label text="?" size={56} />
      </tap>
    </edges>
  </node>
)
