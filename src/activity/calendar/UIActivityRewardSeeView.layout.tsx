import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { LevelRewardRow, UIActivityRewardSeeView } from './UIActivityRewardSeeView'

const places = [-70, 24, 118, 212]

export default () => (
  <node component={UIActivityRewardSeeView}>
    <backdrop />
    <panel name="uiNode" width={640} height={980} title="奖 励 预 览">
      <label text="集满进度条，升级领取奖励" y={398} size={28} color={ink} />
      <sprite frame="ui/common/inset" y={-40} width={592} height={810}>
        <scroll width={572} height={782} component={scrollViewIntegrate} with={{ spacingY: 8 }} ref="list">
          <node name="content" />
          <template ref="item">
            <node component={LevelRewardRow} width={560} height={128}>
              <sprite ref="card" frame="ui/common/card" width={556} height={124} />
              <label ref="title" x={-200} size={34} maxWidth={130} color={ink} />
              {places.map(x => (
                <Reward ref="icons" size={66} onTile x={x} />
              ))}
            </node>
          </template>
        </scroll>
      </sprite>
      <closeButton onClick="onCloseBtnClicked" />
    </panel>
  </node>
)
