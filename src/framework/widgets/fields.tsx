import { definePiece, type WidgetProps } from '../../engine/jsx/elements'
import type { EditBox } from '../../engine/widgets/EditBox'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { ink } from './look'

/** A field to type in. */
definePiece('editbox', props => (
  <textfield frame="ui/common/editbox" height={84} size={32} textColor={ink} {...props} />
))

/** A bar that fills from the left. */
definePiece('bar', ({ children, ...rest }) => (
  <progress frame="ui/common/bar_track" height={46} {...rest}>
    <sprite name="bar" frame="ui/common/bar_fill" />
    {children}
  </progress>
))

declare module '../../engine/jsx/elements' {
  interface Elements {
    editbox: WidgetProps<EditBox>
    bar: WidgetProps<ProgressBar>
  }
}
