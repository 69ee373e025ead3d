import { scrollViewIntegrate } from '../../../../framework/list/scrollViewIntegrate'
import { ink } from '../../../../framework/widgets/look'
import { Reward } from '../../../../rewards/RewardIcon'
import { headingHeight, MLATask } from '../../MLATask'
import { MLATaskItem } from '../../MLATaskItem'

const Task = () => (
  <node component={MLATaskItem} width={690} height={140}>
    <sprite ref="card" frame="ui/common/card" width={690} height={132}>
      <Reward ref="rewards" size={70} onTile x={-278} countSize={26} />
      <label ref="titla" x={-214} y={24} anchorX={0} size={29} maxWidth={360} color={ink} />
      <bar ref="progressBar" x={-74} y={-26} width={280} height={36}>
        <label ref="bar" size={24} outline={ink} outlineWidth={3} />
      </bar>
      <button ref="btn" text="前往" x={248} width={164} height={82} onClick="onBtnClicked" />
      <label ref="done" text="已领取" x={248} size={30} color={0x8d7c64} />
    </sprite>
  </node>
)

export default () => (
  <node component={MLATask} width={734} height={1000}>
    <edges top={20} height={64}>
      <label text="每日凌晨4点刷新任务" size={29} color={0x8d6a44} />
    </edges>
    <edges top={headingHeight} height={0}>
      <scroll
        ref="scrollView"
        anchorY={1}
        width={720}
        height={880}
        component={scrollViewIntegrate}
        with={{ spacingY: 8 }}
      >
        <node name="content" />
        <template ref="item">
          <Task />
        </template>
      </scroll>
    </edges>
  </node>
)
