import type { NodeProps } from '../../engine/jsx/elements'
import { ink } from '../../framework/widgets/look'

interface ReadingProps {
  title: string
  text: string
  /** Height of the part that can be read at once. */
  room: number
  /** What stands below the text, its middle at 0. */
  below: number
  children: NodeProps['children']
}

const margin = 36

/** A dialog with a text to read, which scrolls when it is long, and the buttons below. */
export const Reading = ({ title, text, room, below, children }: ReadingProps) => {
  const height = room + below + 3 * margin + 28
  const top = height / 2 - margin - 40
  return (
    <panel name="uiNode" width={660} height={height} title={title}>
      <sprite frame="ui/common/editbox" y={top - room / 2} width={588} height={room}>
        <scroll width={564} height={room - 32}>
          <label
            text={text}
            y={room / 2 - 16}
            anchorY={1}
            width={520}
            size={26}
            lineHeight={40}
            align="left"
            color={ink}
          />
        </scroll>
      </sprite>
      <node y={margin + below / 2 - height / 2}>{children}</node>
    </panel>
  )
}
