import { edges, ink } from '../../framework/widgets/look'
import { FurnitureCell } from './FurnitureCell'
import { MapFurnitureStar } from './MapFurnitureStar'
import { UIFurnitureSkinView } from './UIFurnitureSkinView'

const green = 0x3c8a1f

const Cell = () => (
  <node component={FurnitureCell}>
    <tap width={212} height={262} onClick="onClick">
      <sprite frame="ui/common/card" width={212} height={262} />
      <sprite nodeRef="select_frame" frame="ui/common/card_orange" width={222} height={272}>
        <sprite frame="ui/common/card" y={2} width={206} height={254} />
      </sprite>
      <sprite ref="frame_bg" y={36} width={168} height={168} />
      <node y={38}>
        <sprite ref="img" fit={150} />
      </node>
      <label ref="skinNameLabel" y={-70} width={196} height={40} size={28} maxWidth={190} color={ink} />
      <node nodeRef="score" y={-104}>
        <sprite frame="atlas:ui/mergeItem/star" x={-34} width={28} />
        <label ref="skinScore" x={14} width={80} height={34} size={25} color={green} />
      </node>
      <sprite nodeRef="worn" frame="ui/common/label_blue" x={-48} y={124} width={108} height={42}>
        <label text="使用中" size={23} shadow={edges.blue} shadowDrop={2} />
      </sprite>
      <sprite nodeRef="tick" frame="ui/common/tick" x={88} y={116} width={52} />
      <sprite nodeRef="red_point" frame="ui/common/badge" x={88} y={114} width={34} height={34} />
    </tap>
  </node>
)

const Star = () => (
  <node component={MapFurnitureStar}>
    <node nodeRef="popNode">
      <tap y={40} width={120} height={110} frame="atlas:map/star_decorate" onClick="clickItemStar" />
      <sprite nodeRef="redPoint" frame="ui/common/badge" x={46} y={76} width={34} height={34} />
    </node>
  </node>
)

export default () => (
  <node component={UIFurnitureSkinView}>
    <edges left={0} right={0} top={0} bottom={0}>
      <edges left={20} top={54} width={330} height={98}>
        <node nodeRef="topScoreNode">
          <sprite frame="ui/common/card" width={330} height={98}>
            <sprite frame="atlas:entry/decorate" x={-112} width={78} />
            <label text="装扮值" x={-18} y={20} width={100} height={34} size={24} color={ink} />
            <label ref="scoreLabel" text="0" x={-18} y={-15} width={110} height={48} size={38} color={ink} />
            <sprite nodeRef="gain" frame="ui/common/label_green" x={96} width={96} height={44}>
              <label ref="gainLabel" size={26} shadow={edges.green} shadowDrop={2} />
            </sprite>
          </sprite>
        </node>
      </edges>
      <edges nodeRef="frameView" left={0} right={0} top={0} bottom={0}>
        <edges left={0} right={0} bottom={160} height={360}>
          <sprite frame="ui/common/paper" width={734} height={364}>
            <blocker />
            <label ref="heading" y={144} width={600} height={50} size={32} color={ink} />
            <scroll ref="list" horizontal vertical={false} y={-24} width={690} height={296}>
              <node name="content" height={296} />
            </scroll>
          </sprite>
        </edges>
        <edges right={20} bottom={42} width={548} height={104}>
          <button
            nodeRef="btn_choose"
            look="green"
            text="就选它"
            width={548}
            height={104}
            onClick="chooseFurnitureClick"
          />
          <sprite nodeRef="btn_using" frame="ui/common/btn_grey" width={548} height={104}>
            <label text="正在使用" size={40} color={ink} />
          </sprite>
        </edges>
      </edges>
      <edges left={20} bottom={40} width={136} height={104}>
        <node nodeRef="backBtn">
          <tap frame="ui/common/btn_back" width={136} onClick="onCloseButtonClick" />
        </node>
      </edges>
    </edges>
    <template ref="cell">
      <Cell />
    </template>
    <template ref="star">
      <Star />
    </template>
  </node>
)
