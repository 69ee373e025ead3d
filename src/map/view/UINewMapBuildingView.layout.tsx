import type { NodeProps } from '../../engine/jsx/elements'
import { edges, ink } from '../../framework/widgets/look'
import { ItemTempelte } from './ItemTempelte'
import { UINewMapBuildingView } from './UINewMapBuildingView'

/** Guides point at the button here, whatever else the window shows. */
const buttonY = -230.313
const middleY = 90
const panelY = 4

const star = 'atlas:ui/mergeItem/star'
const picture = { y: 182, width: 598, height: 332 }

const Description = () => (
  <label name="des" y={-74} width={600} height={76} size={30} lineHeight={36} color={ink} />
)

/** A round window with a picture behind it. */
const Porthole = ({ name, size, ...rest }: NodeProps & { name: string; size: number }) => (
  <node {...rest}>
    <clip width={size * 0.84} height={size * 0.84} round={size * 0.42}>
      <sprite ref={name} width={size * 0.96} />
    </clip>
    <sprite frame={`prefabs:building/${name}`} width={size} />
  </node>
)

const Heading = ({ text, look }: { text: string; look: 'green' | 'orange' }) => (
  <sprite frame={`ui/common/label_${look}`} y={58} width={112} height={46}>
    <label text={text} size={26} height={38} shadow={edges[look]} shadowDrop={2} />
  </sprite>
)

/** What the button says. */
const Face = (props: { name: string; look: 'green' | 'orange'; text: string }) => (
  <sprite name={props.name} frame={`ui/common/btn_${props.look}`} width={350} height={112} active={false}>
    <label text={props.text} size={42} shadow={edges[props.look]} />
  </sprite>
)

export default () => (
  <node component={UINewMapBuildingView}>
    <backdrop />
    <node name="uiNode" y={middleY}>
      <panel y={panelY} width={658} height={836} title="" titleRef="title">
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
            <Porthole name="before" x={-180} y={132} size={236} />
            <Porthole name="after" x={112} y={162} size={364} />
            <sprite nodeRef="twinkle" frame="prefabs:building/twinkle" x={-74} y={128} />
            <Description />
          </node>
        </node>
        <sprite nodeRef="price" frame="ui/common/inset" x={-198} y={-190} width={200} height={116}>
          <sprite frame={star} x={-44} width={72} />
          <label name="num" x={36} width={96} height={56} size={40} color={ink} />
          <Heading text="花费" look="orange" />
        </sprite>
        <sprite nodeRef="rewards" frame="ui/common/inset" x={112} y={-190} width={376} height={116}>
          <layout nodeRef="rewardContent" type="row" spacing={14} y={-8} height={84} />
          <Heading text="奖励" look="green" />
        </sprite>
        <closeButton ref="closeBtn" onClick="onCloseBtnClicked" />
      </panel>
      <tap ref="contentBtn" y={buttonY - middleY} width={350} height={130}>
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
      <sprite frame="ui/common/tile" width={84} height={84}>
        <sprite name="icon" y={4} fit={62} />
        <label name="number" x={38} y={-25} anchorX={1} size={25} outline={ink} outlineWidth={3} />
      </sprite>
    </template>
  </node>
)
