import { edges, ink } from '../../framework/widgets/look'
import { UIMLALuckNoMoneyView } from './UIMLALuckNoMoneyView'

export default () => (
  <node component={UIMLALuckNoMoneyView}>
    <backdrop />
    <panel name="uiNode" width={600} height={560} title="抽 奖">
      <sprite ref="coin" y={140} fit={130} />
      <label ref="text" y={14} width={520} height={110} size={32} lineHeight={46} color={ink} />
      <sprite frame="ui/common/counter" y={-74} width={330} height={50}>
        <sprite frame="prefabs:pass/clock" x={-136} width={38} height={38} />
        <label ref="downTime" x={18} size={26} maxWidth={250} />
      </sprite>
      <button look="green" text="" y={-178} width={330} height={108} onClick="onDrawClick">
        <label text="抽 奖" x={-66} y={2} size={40} shadow={edges.green} />
        <layout type="row" spacing={4} x={76}>
          <sprite frame="ui/common/icon_diamond" width={42} height={42} />
          <label ref="cost" size={34} outline={edges.green} outlineWidth={3} />
        </layout>
      </button>
      <closeButton onClick="OnCloseBtnClicked" />
    </panel>
  </node>
)
