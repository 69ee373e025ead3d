import { edges, ink } from '../../framework/widgets/look'
import { TeamCard } from './TeamCard'
import { UIRankChooseGroupView } from './UIRankChooseGroupView'

/** Narrow enough that the front card doesn't cover the names on the others. */
const [cardWidth, cardHeight] = [194, 290]

const Card = ({ index }: { index: number }) => (
  <node ref="cards" component={TeamCard}>
    <tap width={cardWidth} height={cardHeight} data={index} onClick="onCardClick">
      <sprite ref="plate" frame="atlas:ui/rank/card" width={cardWidth} height={cardHeight}>
        <sprite ref="picture" y={34} fit={164} />
        <label ref="teamName" y={-92} width={124} height={50} size={36} color={ink} />
        <sprite nodeRef="dot" frame="ui/common/tick" x={82} y={128} width={56} height={56} />
      </sprite>
    </tap>
  </node>
)

export default () => (
  <node component={UIRankChooseGroupView}>
    <backdrop />
    <blocker />
    <node name="uiNode">
      <sprite frame="ui/common/ribbon" y={430} width={610} height={104}>
        <label text="你想加入哪个组进行排名？" size={38} maxWidth={450} shadow={edges.red} />
      </sprite>
      <label text="(选定后本次活动期间不可更改)" y={340} size={28} outline={ink} outlineWidth={4} />
      <label nodeRef="loading" text="正在召集队伍…" size={34} outline={ink} outlineWidth={4} />
      <node nodeRef="choice">
        <node nodeRef="cardGroup" y={50}>
          <Card index={0} />
          <Card index={1} />
          <Card index={2} />
        </node>
        <label
          text={'每个组奖励相同，人员不同\n选一个你喜欢的组吧'}
          y={-250}
          size={30}
          lineHeight={44}
          outline={ink}
          outlineWidth={4}
        />
        <button
          look="blue"
          text="换一批"
          x={-162}
          y={-390}
          width={280}
          height={100}
          onClick="onClickChangeButton"
        />
        <button
          look="orange"
          text="选好了"
          x={162}
          y={-390}
          width={280}
          height={100}
          onClick="onClickChooseButton"
        />
      </node>
      <tap frame="ui/common/btn_close" x={320} y={540} width={84} height={84} onClick="onCloseBtnClick" />
    </node>
  </node>
)
