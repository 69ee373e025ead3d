import { Edges } from '../../src/engine/widgets/Edges'
import { ink } from '../../src/framework/widgets/look'
import { testMain } from './testMain'

const all = { left: 0, right: 0, top: 0, bottom: 0 }
const buttons = [
  ['导出地图', 'exportBtnClick'],
  ['导出初始', 'exportOriginBtnClick'],
  ['检查地图', 'checkConfigBtnClick'],
  ['检查任务', 'checkTask'],
  ['保存', 'saveBtnClick'],
  ['清除', 'clearBtnClick'],
] as const

export default () => (
  <edges to="screen" {...all} component={testMain}>
    <scroll horizontal hasBar={false} component={Edges} with={all}>
      <node nodeRef="content" />
    </scroll>
    <edges left={0} right={0} bottom={20} height={80}>
      <layout type="row" spacing={6}>
        {buttons.map(([text, handler]) => (
          <tap frame="ui/common/card" width={116} height={74} onClick={handler}>
            <label text={text} width={104} height={40} size={24} color={ink} />
          </tap>
        ))}
      </layout>
    </edges>
    <node nodeRef="selectNode">
      {['澜屿小镇', '天空岛'].map((name, index) => (
        <tap
          name={String(index)}
          frame="ui/common/card"
          y={60 - 120 * index}
          width={320}
          height={104}
          onClick="onClickMapFileBtn"
        >
          <label text={name} size={40} color={ink} />
        </tap>
      ))}
    </node>
    <template ref="pointPrefab">
      <node>
        <sprite frame="ui/common/badge" width={22} height={22} />
        <label text="0" y={22} size={20} outline={ink} outlineWidth={3} />
      </node>
    </template>
  </edges>
)
