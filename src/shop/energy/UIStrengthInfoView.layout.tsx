import type { NodeProps } from '../../engine/jsx/elements'
import { SettingUtils } from '../../framework/SettingUtils'
import { ink } from '../../framework/widgets/look'
import { UIStrengthInfoView } from './UIStrengthInfoView'

interface OfferProps extends NodeProps {
  picture: string
  /** Fields that get the labels for the energy and for how often it can still be had. */
  energy: string
  left: string
}

const Offer = ({ picture, energy, left, children, ...place }: OfferProps) => (
  <sprite frame="ui/common/card" width={264} height={372} {...place}>
    <sprite frame={picture} y={94} width={160} />
    <label ref={energy} y={-4} size={44} color={ink} />
    <richtext ref={left} y={-48} size={26} color={ink} />
    {children}
  </sprite>
)

export default () => {
  const { auto_strength_time = 120, auto_strength = 100 } = SettingUtils
  const minutes = auto_strength_time / 60
  return (
    <node component={UIStrengthInfoView}>
      <backdrop />
      <panel name="uiNode" width={640} height={680} title="体力说明" titleRef="title">
        <sprite frame="ui/common/inset" y={206} width={560} height={116}>
          <sprite nodeRef="strengthIcon" frame="atlas:merge/shop/item_tili1" x={-222} width={84} />
          <label
            text={`每${minutes}分钟恢复1点体力，\n最多自动恢复到${auto_strength}点。`}
            x={-160}
            anchorX={0}
            size={28}
            lineHeight={40}
            align="left"
            color={ink}
          />
        </sprite>
        <layout type="row" spacing={28} y={-80} height={372}>
          <Offer picture="atlas:merge/shop/item_tili4" energy="addStrengthNum" left="leftNum1">
            <button
              ref="diamondBtn"
              look="orange"
              icon="atlas:merge/shop/item_zuanshi1"
              y={-120}
              width={225}
              height={90}
              onClick="onDiamondClick"
            />
          </Offer>
          <Offer
            nodeRef="videoOffer"
            picture="atlas:merge/shop/item_tili3"
            energy="addStrengthNum1"
            left="leftNum2"
          >
            <button
              ref="videoBtn"
              look="green"
              text="免费"
              icon="atlas:common/adIcon"
              y={-120}
              width={225}
              height={90}
              onClick="onVideoClick"
            />
          </Offer>
        </layout>
        <closeButton onClick="onCloseBtnClick" />
      </panel>
    </node>
  )
}
