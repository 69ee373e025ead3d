import { white } from '../../framework/widgets/look'
import { UIBalloonGiftView } from './UIBalloonGiftView'

export default () => (
  <node component={UIBalloonGiftView}>
    <node nodeRef="flyNodeRoot">
      <node nodeRef="flyNodeX">
        <node nodeRef="flyNodeX2">
          <sprite nodeRef="balloon" frame="prefabs:offer/balloon" />
          <node nodeRef="touchNode" width={200} height={250} />
          {/* Has a background of its own, since speech bubbles may be behind it. */}
          <sprite frame="ui/common/counter" y={-130} width={170} height={42}>
            <label ref="timeLabel" width={156} height={36} size={26} color={white} />
          </sprite>
          {/* Beside the basket: at the upper edge of the screen the rest of it lies below the top bar. */}
          <tap frame="ui/common/btn_close" x={76} y={-66} width={48} onClick="closeBtnClick" />
        </node>
      </node>
    </node>
  </node>
)
