import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { RankRewardRow, UIRankRewardsView } from './UIRankRewardsView'

const explanation = [
  '总榜在活动结束后结算，结算后进入排行榜即可领取名次奖励。',
  '奖励在榜上保留3天，之后会寄到您的信箱。',
].join('\n')

export default () => (
  <node component={UIRankRewardsView}>
    <backdrop />
    <panel name="uiNode" width={670} height={1120} title="排行奖励">
      <label ref="listTitle" y={464} size={36} color={ink} />
      <scroll
        ref="list"
        y={56}
        width={620}
        height={760}
        component={scrollViewIntegrate}
        with={{ spacingY: 14 }}
      >
        <node name="content" />
        <template ref="item">
          <sprite frame="ui/common/card" width={596} height={146} component={RankRewardRow}>
            <label ref="place" x={-190} width={190} height={50} size={34} color={ink} />
            <Reward ref="rewards" size={80} x={232} onTile />
            <Reward ref="rewards" size={80} x={110} onTile />
            <Reward ref="rewards" size={80} x={-12} onTile />
          </sprite>
        </template>
      </scroll>
      <sprite frame="ui/common/inset" y={-438} width={610} height={172}>
        <label text="奖励说明" y={56} size={28} color={0xc9681a} />
        <label text={explanation} y={-20} width={560} height={110} size={24} lineHeight={34} color={ink} />
      </sprite>
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
