import { Layout } from '../../engine/widgets/Layout'
import { white } from '../../framework/widgets/look'
import { GroupPage } from '../panel/shelves'
import { UIScreenGiftBagView } from './UIScreenGiftBagView'

const [width, height] = [652, 1226]

const Row = () => (
  <node width={580} height={349}>
    <sprite frame="ui/common/card" width={580} height={349} />
    <node y={-21}>
      <GroupPage />
    </node>
    <sprite
      name="titleBg"
      frame="ui/common/label_red"
      x={-299}
      y={156}
      anchorX={0}
      height={62}
      component={Layout}
      with={{ padding: 26 }}
    >
      <label name="title" size={33} color={white} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIScreenGiftBagView}>
    <backdrop />
    <node name="uiNode">
      <sprite frame="ui/common/paper" width={width} height={height}>
        <blocker />
        <layout nodeRef="list" type="column" spacing={20} y={height / 2 - 93} anchorY={1} />
        <title text="限时礼包" y={height / 2 - 6} />
        <closeButton onClick="onCloseBtnClick" />
      </sprite>
    </node>
    <template ref="row">
      <Row />
    </template>
  </node>
)
