import type { NodeProps } from '../../engine/jsx/elements'
import { UIComTipsView } from './UIComTipsView'

interface ComTipsProps {
  height: number
  /** How OK looks, and what it says unless the question has another word for it. */
  look: 'green' | 'orange'
  ok: string
  /** Pictures of the diamonds and the coins that may be missing. */
  spriteFrames?: string[]
  /** The message and its picture. */
  children: NodeProps['children']
}

/** The dialog of all questions and notices, around its message. */
export const ComTips = ({ height, look, ok, spriteFrames = [], children }: ComTipsProps) => {
  const pictures = { m_videoIcon: 'atlas:common/adIcon', m_shareIcon: 'atlas:common/share', spriteFrames }
  const place = { y: 83 - height / 2, height: 94 }
  return (
    <node component={UIComTipsView} with={pictures}>
      <backdrop />
      <panel name="uiNode" width={630} height={height} title="温馨提示">
        {children}
        <button ref="m_btnCancel" look="grey" text="取 消" x={-142} {...place} onClick="onCancelClick" />
        <button ref="m_btnOk" look={look} text={ok} x={142} {...place} onClick="onOkClick" />
      </panel>
    </node>
  )
}
