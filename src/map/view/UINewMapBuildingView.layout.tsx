import { edges, ink } from '../../framework/widgets/look'
import { ItemTempelte } from './ItemTempelte'
import { UINewMapBuildingView } from './UINewMapBuildingView'

/** Guides point at the button here, whatever else the window shows. */
const buttonY = -230.313
const middleY = 90
const panelY = -50

const star = 'atlas:ui/mergeItem/star'
const picture = { y: 150, width: 548, height: 264 }

const Description = () => (
  <label name="des" y={-32} width={520} height={76} size={28} lineHeight={36} color={ink} />
)

/** What the button says. */
const Face = (props: { name: string; look: 'green' | 'orange'; text: string }) => (
  <sprite name={props.name} frame={`ui/common/btn_${props.look}`} width={300} height={104} active={false}>
    <label text={props.text} size={42} shadow={edges[props.look]} />
  </sprite>
)

export default () => (
  <node component={UINewMapBuildingView}>
    <backdrop />
    <node name="uiNode" y={middleY}>
      <panel y={panelY} width={640} height={700} title="" titleRef="title">
        <node nodeRef="content">
          <node active={false}>
            <node name="bg" y={picture.y}>
              <sprite frame="ui/common/inset" width={picture.width} height={picture.height} />
              <sprite frame="ui/common/inset" width={300} height={picture.height} />
            </node>
            <layout name="itemContent" type="row" spacing={10} y={picture.y} />
            <Description />
          </node>
          <node active={false}>
            <clip y={picture.y} width={picture.width} height={picture.height} round={24}>
              <sprite frame="atlas:map/site" width={picture.width} height={picture.height} />
            </clip>
            <sprite name="taskIcon" y={picture.y + 12} />
            <sprite frame="ui/common/card" y={30} width={164} height={64}>
              <sprite frame={star} x={-42} width={50} />
            </sprite>
            <label name="num" x={24} y={32} width={80} height={50} size={38} color={ink} />
            <Description />
          </node>
        </node>
        <layout nodeRef="rewardContent" type="row" spacing={22} y={-124} height={72}>
          <label text="奖励" size={30} color={ink} />
        </layout>
        <closeButton ref="closeBtn" onClick="onCloseBtnClicked" />
      </panel>
      <tap ref="contentBtn" y={buttonY - middleY} width={300} height={150}>
        <Face name="normalBtn" look="orange" text="前往合成" />
        <Face name="finishBtn" look="green" text="完 成" />
      </tap>
    </node>
    <template ref="itemItem">
      <node component={ItemTempelte} width={150} height={220}>
        <sprite frame="ui/common/card" y={20} width={132} height={132} />
        <sprite ref="icon" y={22} fit={104} />
        <sprite nodeRef="tick" frame="atlas:merge/board/ready" x={54} y={74} />
        <label ref="itemName" y={-64} width={146} height={34} size={26} color={ink} />
        <label ref="count" y={-96} size={30} color={ink} />
      </node>
    </template>
    <template ref="rewardItem">
      <layout type="row" spacing={4} height={60}>
        <sprite name="icon" fit={58} />
        <label name="number" size={32} color={ink} />
      </layout>
    </template>
  </node>
)
