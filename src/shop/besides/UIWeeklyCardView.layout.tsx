import { edges, ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { UIWeeklyCardView } from './UIWeeklyCardView'
import { WeeklyDay } from './WeeklyDay'

const [width, height] = [664, 1328]

/** The days stand in rows of three, and the last one alone. */
const positionOf = (day: number) => ({
  x: ((day - 1) % 3) * 190 - (day < 7 ? 190 : 0),
  y: 118 - 266 * Math.floor((day - 1) / 3),
})

const Day = ({ day }: { day: number }) => {
  const isWide = day === 7
  return (
    <node ref="days" component={WeeklyDay} with={{ day }} {...positionOf(day)}>
      <sprite ref="stamp" frame={`prefabs:weeklyCard/stamp${day}`} />
      <label text={`第${day}天`} x={isWide ? -250 : -62} y={94} anchorX={0} size={25} bold color={ink} />
      <Reward ref="rewards" size={58} x={isWide ? -42 : -40} y={22} countAt={[0, -34]} />
      <Reward ref="rewards" size={58} x={isWide ? 42 : 40} y={22} countAt={[0, -34]} />
      <sprite nodeRef="mark" frame="prefabs:weeklyCard/claimed" x={isWide ? 236 : 66} y={88} active={false} />
      <sprite
        nodeRef="today"
        frame="ui/common/label_red"
        x={56}
        y={122}
        width={86}
        height={46}
        angle={-5}
        active={false}
      >
        <label text="今天" y={2} size={25} shadow={edges.red} />
      </sprite>
      <sprite ref="sign" x={-46} y={-88} fit={32} />
      <label ref="word" x={-20} y={-88} anchorX={0} size={25} />
      <button
        ref="claim"
        look="green"
        text="领取"
        y={-88}
        width={156}
        height={70}
        data={day}
        onClick="onClaimClick"
      >
        <sprite nodeRef="dot" frame="ui/common/badge" x={66} y={28} width={30} height={30} />
      </button>
    </node>
  )
}

const Offer = ({
  title,
  rewards,
  x,
  glowing = false,
}: {
  title: string
  rewards: string
  x: number
  glowing?: boolean
}) => (
  <sprite frame={glowing ? 'ui/common/card_ready' : 'ui/common/card'} x={x} y={-22} width={276} height={474}>
    {glowing && <sprite nodeRef="glow" frame="prefabs:weeklyCard/glow" y={-10} scale={1.2} opacity={190} />}
    <sprite frame={glowing ? 'ui/common/label_red' : 'ui/common/label_blue'} y={236} width={200} height={52}>
      <label text={title} y={2} size={28} shadow={glowing ? edges.red : 0x2a74b4} />
    </sprite>
    {[0, 1, 2].map(n => (
      <Reward ref={rewards} size={94} y={136 - 136 * n} x={-42} countAt={[98, 0]} countSize={38} />
    ))}
  </sprite>
)

export default () => (
  <node component={UIWeeklyCardView}>
    <backdrop />
    <sprite name="uiNode" frame="prefabs:weeklyCard/letter" y={-8} width={width} height={height}>
      <blocker />
      <sprite ref="bg" y={height / 2 - 18 - 195} />
      <node nodeRef="character" x={236} y={272} scale={1.8} />
      <sprite frame="ui/common/counter_light" x={-98} y={304} width={392} height={58}>
        <sprite frame="prefabs:offers/time" x={-162} width={38} />
        <label ref="timeWord" x={-134} anchorX={0} size={25} color={ink} />
        <label
          ref="time"
          x={180}
          anchorX={1}
          width={206}
          height={36}
          size={28}
          align="right"
          color={0xe0452a}
        />
      </sprite>

      <node ref="sale">
        <Offer title="立即获得" rewards="nowRewards" x={-146} />
        <Offer title="每日领取" rewards="dailyRewards" x={146} glowing />
        <label
          text="活动期间任意一天购买均可领取之前天数的所有奖励"
          y={-326}
          width={560}
          size={28}
          lineHeight={40}
          color={0x8a5a34}
        />
        <button ref="payBtn" look="green" y={-462} width={380} height={126} guard={1} onClick="onPayClick" />
      </node>

      <node ref="claims">
        {[1, 2, 3, 4, 5, 6, 7].map(day => (
          <Day day={day} />
        ))}
      </node>

      <label ref="tips" y={-596} width={560} height={40} size={26} color={0x8a5a34} />
      <sprite frame="ui/common/ribbon" y={height / 2 - 4} width={330} height={92}>
        <sprite ref="titleImg" y={2} fit={[240, 56]} />
      </sprite>
      <closeButton onClick="onCloseBtnClick" />
    </sprite>
  </node>
)
