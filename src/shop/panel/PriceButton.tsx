import { Component } from '../../engine/Component'
import type { WidgetProps } from '../../engine/jsx/elements'
import type { Node } from '../../engine/Node'
import { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { withCommas } from '../../framework/text/withCommas'
import type { DeliberateButton } from '../../framework/widgets/DeliberateButton'
import { edges, white } from '../../framework/widgets/look'
import { beingPaidText } from '../../rewards/purchase'
import type { Deal } from '../model/deals'
import { BuyState } from '../model/types'

/** How a price button looks. */
export interface ButtonFace {
  /** The colour of the button; none when nothing can be bought. */
  look?: 'green' | 'orange' | 'blue'
  text: string
  sign?: keyof typeof signs
  /** Something that costs nothing waits to be taken. */
  isHot?: boolean
}

const signs = {
  coin: 'ui/common/icon_coin',
  diamond: 'ui/common/icon_diamond',
  ticket: 'atlas:merge/shop/hb_pifujiang',
  video: 'atlas:common/adIcon',
}
const faded = 0xa58a62
const gap = 6

/** What the button says for something that the player can have now. */
export function buttonFaceOf({ kind, price, videos, watched, isBeingPaid }: Deal): ButtonFace {
  const amount = withCommas(price)
  if (kind === BuyState.GetFree || (videos > 1 && watched >= videos)) {
    return { look: 'green', text: '免费', isHot: true }
  }
  if (kind === BuyState.GetByAd) {
    const text = videos > 1 ? `视频${watched}/${videos}` : '免费'
    return { look: 'green', text, sign: 'video', isHot: true }
  }
  if (kind === BuyState.RMB) return { look: 'green', text: isBeingPaid ? beingPaidText : `${price}元` }
  if (kind === BuyState.SkinTicket) return { look: 'orange', text: amount, sign: 'ticket' }
  const isDiamonds = kind === BuyState.DiamondType || kind === BuyState.Diamond
  return isDiamonds
    ? { look: 'blue', text: amount, sign: 'diamond' }
    : { look: 'orange', text: amount, sign: 'coin' }
}

/** Lets a button say what something costs. */
export class PriceButton extends Component {
  words!: Label
  sign!: Sprite
  disc!: Node
  hot!: Node

  paint({ look, text, sign, isHot = false }: ButtonFace): void {
    const { words, disc, hot, node } = this
    this.getComponent(Button)!.frame = look ? `ui/common/btn_${look}` : 'ui/common/inset_small'
    this.sign.node.active = !!sign
    if (sign) this.sign.frame = signs[sign]
    const isCurrency = !!sign && sign !== 'video'
    disc.active = isCurrency
    words.node.color = look ? white : faded
    words.shadow = look ? edges[look] : null
    const signWidth = isCurrency ? node.height * 0.86 : sign ? node.height * 0.6 : 0
    const margins = isCurrency ? node.height * 0.4 : node.height * 0.5 + gap
    words.maxWidth = node.width - margins - signWidth
    words.text = text
    this.place(isCurrency, signWidth)
    if (hot.active !== isHot) {
      hot.active = isHot
      if (isHot) ActionUtils.redPointAction(hot)
    }
  }

  /** A currency stays at the left end, so that numbers one below the other line up. */
  private place(isCurrency: boolean, signWidth: number): void {
    const { words, sign, disc, node } = this
    if (isCurrency) {
      const x = (node.height - node.width) / 2 + 1
      disc.x = x
      sign.node.x = x
      words.node.x = signWidth / 2 - 4
      return
    }
    const width = words.textWidth + (signWidth && signWidth + gap)
    sign.node.x = (signWidth - width) / 2
    words.node.x = (width - words.textWidth) / 2
  }
}

interface PriceProps extends WidgetProps<DeliberateButton> {
  width: number
  height: number
}

export const Price = ({ children, ...rest }: PriceProps) => {
  const { width, height } = rest
  return (
    <deliberateTap component={PriceButton} {...rest}>
      <sprite nodeRef="disc" frame="prefabs:shop/disc" width={height * 0.84} />
      <sprite ref="sign" fit={height * 0.64} />
      <label ref="words" size={height * 0.5} height={height * 0.75} />
      <sprite
        nodeRef="hot"
        frame="ui/common/badge"
        x={width / 2 - 8}
        y={height / 2 - 4}
        width={30}
        height={30}
        active={false}
      />
      {children}
    </deliberateTap>
  )
}
