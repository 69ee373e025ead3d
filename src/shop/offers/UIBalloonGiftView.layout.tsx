import { ink, white } from '../../framework/widgets/look'
import { UIBalloonGiftView } from './UIBalloonGiftView'

export default () => (
  <node component={UIBalloonGiftView}>
    <node nodeRef="flyNodeRoot">
      <node nodeRef="flyNodeX">
        <node nodeRef="flyNodeX2">
          <sprite nodeRef="balloon" frame="prefabs:offer/balloon" />
          <node nodeRef="touchNode" width={200} height={250} />
          <label ref="timeLabel" y={-128} size={26} color={white} outline={ink} outlineWidth={3} />
          <tap frame="ui/common/btn_close" x={104} y={104} width={48} onClick="closeBtnClick" />
        </node>
      </node>
    </node>
  </node>
)
