import { definePiece, type NodeProps } from '../../engine/jsx/elements'
import { Layout } from '../../engine/widgets/Layout'
import { edges } from './look'

interface PanelProps extends NodeProps {
  width: number
  height: number
  title?: string
  /** Field that gets the title's label. */
  titleRef?: string
}

/** The paper of a dialog with its title on a ribbon. No touch on the screen reaches what is behind it. */
definePiece('panel', ({ title, titleRef, children, ...rest }) => (
  <sprite frame="ui/common/paper" {...rest}>
    <blocker />
    {title !== undefined && <title ref={titleRef} text={title} y={rest.height / 2 - 8} />}
    {children}
  </sprite>
))

interface TitleProps extends NodeProps {
  text: string
}

/** A title on a ribbon that grows with it. `ref` gets the label. */
definePiece('title', ({ text, ref, ...rest }) => (
  <sprite frame="ui/common/ribbon" height={98} component={Layout} with={{ padding: 72 }} {...rest}>
    <label ref={ref} text={text} size={48} maxWidth={420} height={78} shadow={edges.red} />
  </sprite>
))

declare module '../../engine/jsx/elements' {
  interface Elements {
    panel: PanelProps
    title: TitleProps
  }
}
