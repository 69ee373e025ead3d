import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { edges, ink } from '../../framework/widgets/look'
import { MLAChoiceItem } from './MLAChoiceItem'
import { UIMLAChoiceStoreyView } from './UIMLAChoiceStoreyView'

const Storey = () => (
  <node component={MLAChoiceItem} width={580} height={134}>
    <sprite frame="ui/common/card" width={580} height={128}>
      <sprite ref="card" x={-226} width={86} height={91} />
      <sprite nodeRef="lock" frame="ui/common/lock" x={-196} y={-28} width={40} />
      <label ref="label" x={-160} y={24} anchorX={0} size={34} color={ink} />
      <bar ref="progress" x={-40} y={-24} width={240} height={36}>
        <label ref="count" size={24} outline={ink} outlineWidth={3} />
      </bar>
      <sprite nodeRef="complete" frame="ui/common/label_green" x={18} y={24} width={112} height={42}>
        <label text="已集齐" size={24} shadow={edges.green} />
      </sprite>
      <button ref="btn" text="前 往" x={196} width={154} height={80} onClick="onBtnClick" />
    </sprite>
  </node>
)

export default () => (
  <node component={UIMLAChoiceStoreyView}>
    <backdrop />
    <panel name="uiNode" width={670} height={980} title="选择层数">
      <scroll
        ref="list"
        y={-20}
        width={600}
        height={830}
        component={scrollViewIntegrate}
        with={{ spacingY: 8 }}
      >
        <node name="content" />
        <template ref="item">
          <Storey />
        </template>
      </scroll>
      <closeButton onClick="OnCloseBtnClicked" />
    </panel>
  </node>
)
