import { scrollViewIntegrate } from '../../../../framework/list/scrollViewIntegrate'
import { edges, ink } from '../../../../framework/widgets/look'
import { MLAItem } from '../../MLAItem'
import { headHeight, MLAReward } from '../../MLAReward'
import { Slot } from '../../PassSlot'

const pitch = 136
/** The middles of the columns, and how wide they are. */
const [wayX, freeX, silverX, goldX] = [-308, -190, -2, 238]
const [freeWidth, cardWidth] = [130, 234]
/** The y of the level's number. The path runs down to it and on below it: no row draws over another. */
const wayY = 12
const [wayUp, wayDown] = [pitch / 2 - wayY, pitch / 2 + wayY]

const Level = () => (
  <node component={MLAItem} width={720} height={pitch}>
    <sprite
      nodeRef="wayHere"
      frame="ui/common/white"
      x={wayX}
      y={wayY + wayUp / 2}
      width={13}
      height={wayUp}
    />
    <sprite
      nodeRef="wayOn"
      frame="ui/common/white"
      x={wayX}
      y={wayY - wayDown / 2}
      width={13}
      height={wayDown}
    />
    <sprite ref="flower" x={wayX} y={wayY} width={80} height={83}>
      <label ref="level" y={2} size={33} maxWidth={56} />
    </sprite>
    <sprite nodeRef="expPill" frame="ui/common/counter_light" x={wayX} y={-44} width={92} height={32}>
      <sprite ref="icon" x={-30} width={22} height={22} />
      <label ref="levelExp" x={10} size={22} maxWidth={58} color={ink} />
    </sprite>
    <tap x={freeX} width={freeWidth} height={pitch} onClick="onFreeClick">
      <Slot ref="free" />
    </tap>
    <tap nodeRef="silverNode" x={silverX} width={cardWidth} height={pitch} onClick="onSilverClick">
      <Slot ref="silver" />
      <Slot ref="silver" />
    </tap>
    <tap nodeRef="goldNode" x={goldX} width={cardWidth} height={pitch} onClick="onGoldClick">
      <Slot ref="gold" />
      <Slot ref="gold" />
    </tap>
    <node nodeRef="wide">
      <label ref="rewardName" x={-112} anchorX={0} size={32} maxWidth={260} color={ink} />
      <button
        nodeRef="claimBtn"
        look="green"
        text="领取"
        x={254}
        width={168}
        height={80}
        onClick="onFreeClick"
      />
      <label ref="hint" x={254} size={28} maxWidth={170} />
    </node>
  </node>
)

const Card = ({ gear, text, x, look, onClick }: CardProps) => (
  <node x={x}>
    <label
      nodeRef={`${gear}Label`}
      text={text}
      y={2}
      size={36}
      color={look === 'blue' ? 0x3f659b : 0xb9560f}
    />
    <deliberateTap
      nodeRef={`${gear}Btn`}
      frame={`ui/common/btn_${look}`}
      width={cardWidth}
      height={88}
      onClick={onClick}
    >
      <label text={text} x={-54} y={3} size={35} shadow={edges[look]} />
      <sprite frame="ui/common/counter_light" x={44} y={3} width={104} height={50}>
        <label ref={`${gear}Price`} size={28} width={92} height={50} color={ink} />
      </sprite>
    </deliberateTap>
  </node>
)
interface CardProps {
  gear: 'gear30' | 'gear88'
  text: string
  x: number
  look: 'blue' | 'orange'
  onClick: string
}

export default () => (
  <node component={MLAReward} width={734} height={1000}>
    <edges top={16} height={0}>
      <node nodeRef="columns">
        <sprite frame="prefabs:pass/free" x={freeX} anchorY={1} width={freeWidth} height={1100} />
        <sprite
          nodeRef="gear30Column"
          frame="prefabs:pass/silver"
          x={silverX}
          anchorY={1}
          width={cardWidth}
          height={1100}
        />
        <sprite
          nodeRef="gear88Column"
          frame="prefabs:pass/gold"
          x={goldX}
          anchorY={1}
          width={cardWidth}
          height={1100}
        />
      </node>
      <sprite nodeRef="wideColumn" frame="prefabs:pass/free" x={52} anchorY={1} width={620} height={1100} />
    </edges>
    <edges top={headHeight} height={0}>
      <scroll
        ref="scrollView"
        anchorY={1}
        width={730}
        height={880}
        component={scrollViewIntegrate}
        with={{ spacingY: 0 }}
      >
        <node name="content" />
        <template ref="item">
          <Level />
        </template>
      </scroll>
    </edges>
    <edges top={16} height={92}>
      <label ref="gearFreeLabel" text="免费" x={freeX} size={36} color={0x4c8a26} />
      <node nodeRef="headings">
        <Card gear="gear30" text="银卡" x={silverX} look="blue" onClick="onSilverClick" />
        <Card gear="gear88" text="金卡" x={goldX} look="orange" onClick="onGoldClick" />
      </node>
    </edges>
  </node>
)
