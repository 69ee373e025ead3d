import { ink } from '../framework/widgets/look'
import { UILoadingDialogCtrl } from './UILoadingDialogCtrl'

const bubble = { frame: 'ui/common/card', width: 500, height: 130 }
const text = { size: 32, color: ink, width: 430, height: 100, align: 'left' } as const

export default () => (
  <node width={700} height={520} component={UILoadingDialogCtrl}>
    <sprite frame="prefabs:dialogs/speaker1" x={-250} y={-40} />
    <sprite frame="prefabs:dialogs/speaker2" x={250} y={-170} />
    <sprite nodeRef="dialog1" x={-60} y={140} {...bubble}>
      <label {...text} />
      <sprite frame="prefabs:dialogs/tail_left" x={-150} y={-82} />
    </sprite>
    <sprite nodeRef="dialog2" x={60} y={10} {...bubble}>
      <label {...text} />
      <sprite frame="prefabs:dialogs/tail_right" x={150} y={-82} />
    </sprite>
  </node>
)
