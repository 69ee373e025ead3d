import type { NodeProps } from '../../engine/jsx/elements'
import { ink, white } from '../../framework/widgets/look'
import { Price } from '../panel/PriceButton'
import { Part } from '../panel/shelves'
import { OfferCard } from './OfferCard'

/** Where things stand in the box, the first one in front of the others. */
const inBox = [
  { x: -10, y: 196, scale: 1.9 },
  { x: -118, y: 168, scale: 1.5 },
  { x: 96, y: 168, scale: 1.5 },
]

interface CardProps extends NodeProps {
  onClose: string
}

/** A gift by itself. Its close button belongs to the window around it. */
export const Card = ({ onClose, children, ...rest }: CardProps) => (
  <node component={OfferCard} {...rest}>
    <sprite frame="ui/award/rays" y={190} width={1100} opacity={150} />
    <sway byY={20} seconds={4}>
      <sprite frame="prefabs:offer/box_behind" y={140} />
      {inBox.map(place => <sprite nodeRef="things" fit={100} {...place} />).reverse()}
      <sprite frame="prefabs:offer/box_before" y={140} />
    </sway>
    <blocker y={-114} width={640} height={888} />
    <sprite frame="ui/common/paper" y={-259} width={640} height={598} />
    <title ref="title" text="" y={36} height={96} />
    <tap name="btnClose" frame="ui/common/btn_close" x={302} y={35} width={86} onClick={onClose} />
    <sprite frame="ui/common/inset" y={-172} width={580} height={224} />
    <sprite nodeRef="timePlate" frame="ui/common/tile" y={-60} width={300} height={56}>
      <sprite frame="prefabs:shop/clock" x={-112} width={36} />
      <richtext ref="time" x={18} size={28} color={ink} />
    </sprite>
    <layout nodeRef="cells" type="row" spacing={12} y={-184} />
    <template ref="cell">
      <Part width={130} />
    </template>
    <label ref="line" y={-322} width={540} height={40} size={28} color={0x8a5a30} />
    <layout nodeRef="steps" type="row" spacing={6} y={-494}>
      {[0, 1, 2, 3, 4].map(() => (
        <sprite frame="prefabs:shop/step" />
      ))}
    </layout>
    <Price ref="btnBuy" y={-408} width={400} height={112} guard={0.3} onClick="onBuyClick" />
    <sprite nodeRef="slip" frame="prefabs:shop/slip" x={212} y={-352} width={140} height={66} angle={-6}>
      <label ref="discount" width={124} height={40} size={26} color={white} />
    </sprite>
    <label ref="limit" y={-522} size={25} color={0x9a6a3c} />
    {children}
  </node>
)
