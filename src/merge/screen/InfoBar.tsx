import type { Children } from '../../engine/jsx/elements'
import { edges, ink, white } from '../../framework/widgets/look'
import { MergePropDes } from './MergePropDes'

/** The guides point at a button of this size and place. Others line up to its left. */
const place = { x: 296, width: 95, height: 70 }

interface ActionProps {
  field: string
  look?: 'green' | 'orange' | 'red' | 'grey'
  icon: string
  /** What the button does, written above the price. */
  caption?: string
  onClick: string
  children?: Children
}

/** Small text that stays readable on the gloss of a button. */
const on = (look: keyof typeof edges) => ({ color: white, outline: edges[look], outlineWidth: 2.5 })

/** A button that says below what it costs or brings. */
export const Action = ({ field, look = 'orange', icon, caption, onClick, children }: ActionProps) => {
  const letters = look === 'grey' ? { color: ink } : on(look)
  return (
    <textButton ref={field} frame={`ui/common/btn_${look}`} {...place} active={false} onClick={onClick}>
      <label y={-13} size={25} height={30} maxWidth={54} {...letters} />
      <sprite name="icon" frame={icon} y={-13} fit={25} />
      {caption !== undefined && <label y={15} size={22} text={caption} {...letters} />}
      {children}
    </textButton>
  )
}

export const Time = () => <label ref="bubbleTimes" name="time" y={15} size={22} {...on('green')} />

export const diamond = 'ui/common/icon_diamond'
export const coin = 'ui/common/icon_coin'
export const film = 'atlas:common/adIcon'

/** Tells about the selected item below the board. Guides rely on the positions of its parts. */
export const InfoBar = () => (
  <sprite ref="propDes" component={MergePropDes} frame="ui/common/card" width={722} height={84}>
    <sprite ref="icon" x={-288} fit={72} />
    <sprite nodeRef="chakan" frame="atlas:merge/board/info" x={-256} y={-24} width={28} />
    <richtext ref="dec" anchorX={0} y={2} height={72} size={25} color={ink} align="left" />
    {/* In the order of `Slot`. */}
    <node nodeRef="btnView">
      <node name="time" width={92} height={70}>
        <sprite frame="atlas:merge/board/clock" y={15} width={30} />
        <label ref="countdown" y={-15} size={24} color={ink} maxWidth={92} height={30} />
      </node>
      <layout nodeRef="inputPropTipView" type="row" spacing={4} height={78} />
      <button ref="unlockBtn" {...place} text="解锁" onClick="OnUnlockBtnClicked" />
      <Action
        field="accDiamondBtn"
        look="green"
        icon={diamond}
        caption="加速"
        onClick="OnAccDiamondBtnClicked"
      />
      <Action field="accVideoBtn" icon={film} caption="加速" onClick="OnAccVideoBtnClicked" />
      <Action field="bubbleVideoBtn" look="green" icon={film} onClick="OnBubbleVideoBtnClicked">
        <Time />
      </Action>
      <Action field="bubbleDiamondBtn" look="green" icon={diamond} onClick="OnBubbleDiamondBtnClicked">
        <Time />
      </Action>
      <Action field="sellBtn" look="red" icon={coin} caption="出售" onClick="OnSellBtnClicked" />
    </node>
    <Action field="cancelBtn" look="grey" icon={coin} caption="撤回" onClick="OnCancelBtnClicked" />
    <template ref="inputPropTipItem">
      <node width={74} height={78}>
        <sprite name="icon" fit={56} y={8} />
        <label name="num" y={-26} size={22} color={white} outline={ink} outlineWidth={4} />
        <sprite name="ready" frame="atlas:merge/board/ready" x={26} y={22} width={28} />
      </node>
    </template>
  </sprite>
)
