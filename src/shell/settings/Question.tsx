import type { NodeProps } from '../../engine/jsx/elements'
import { ink } from '../../framework/widgets/look'

interface QuestionProps {
  title?: string
  text?: string
  /** Field that gets the text's label. */
  textRef?: string
  picture?: string
  /** The method that the button in the corner calls. Without one the player has to answer. */
  onClose?: string
  /** The answers, in a row at the bottom. */
  children: NodeProps['children']
}

/** A small dialog: a picture, a few words and the answers to them. */
export const Question = ({
  title = '温馨提示',
  text = '',
  textRef,
  picture,
  onClose,
  children,
}: QuestionProps) => {
  const height = picture ? 600 : 420
  return (
    <panel name="uiNode" width={620} height={height} title={title}>
      {picture ? <sprite frame={picture} y={124} /> : null}
      <label
        ref={textRef}
        text={text}
        y={picture ? -50 : 40}
        width={530}
        height={150}
        size={32}
        lineHeight={46}
        color={ink}
      />
      <node y={106 - height / 2}>{children}</node>
      {onClose !== undefined && <closeButton name="closeBtn" onClick={onClose} />}
    </panel>
  )
}
