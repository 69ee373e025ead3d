import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { ink, white } from '../../framework/widgets/look'
import { cell, choiceItem, UIChoiceItemView } from './UIChoiceItemView'

const width = 560

export default () => (
  <node component={UIChoiceItemView}>
    <tap width={750} height={1720} onClick="OnAddBtnClicked">
      <sprite frame="ui/common/white" width={760} height={1720} color={0x2e1a3c} opacity={120} />
    </tap>
    <sprite nodeRef="arrowNode" frame="prefabs:shop/arrow" />
    <sprite nodeRef="frameNode" frame="ui/common/card" width={width} component={TouchBlocker}>
      <scroll ref="scrollView" width={width - 20}>
        <node name="content" width={width - 20} />
      </scroll>
    </sprite>
    <tap nodeRef="addIcon" frame="atlas:merge/new/icon_zixuan" width={96} onClick="OnAddBtnClicked" />
    <label nodeRef="tip" text="选中道具后自动关闭弹窗~" size={26} color={white} outline={ink} />
    <template ref="item">
      <node component={choiceItem}>
        <tap width={cell.width} height={cell.height} onClick="OnClicked">
          <sprite frame="ui/common/tile" y={14} width={112} height={106} />
          <sprite nodeRef="icon" y={16} fit={88} />
          <label
            ref="count"
            x={50}
            y={-22}
            anchorX={1}
            size={26}
            color={white}
            outline={ink}
            outlineWidth={3}
          />
          <label ref="propName" y={-56} width={124} height={28} size={22} color={ink} />
        </tap>
      </node>
    </template>
  </node>
)
