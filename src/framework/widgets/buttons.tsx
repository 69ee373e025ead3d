import type { SpriteFrame } from '../../engine/assets/types'
import { definePiece, defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { Button } from '../../engine/widgets/Button'
import { Edges } from '../../engine/widgets/Edges'
import { Label } from '../../engine/widgets/Label'
import type { Toggle } from '../../engine/widgets/Toggle'
import { edges, ink, white } from './look'

/** Between the icon and the text of a button. */
const gap = 8

/** Green pays, claims and confirms, orange leads on, red warns, grey steps back. */
type ButtonLook = keyof typeof edges

export const lettersOn = (look: ButtonLook) =>
  look === 'grey' ? { color: ink, shadow: null } : { color: white, shadow: edges[look] }

/** A button with a text as its first child and an icon as its second, which stand together in the middle. */
export class TextButton extends Button {
  get text(): string {
    return this.label.text
  }
  set text(value: string) {
    if (this.isValid) this.label.text = value
  }

  /** Changes the look of the button, and the colours of its text to match. */
  wear(look: ButtonLook): void {
    const { color, shadow } = lettersOn(look)
    this.frame = `ui/common/btn_${look}`
    this.label.node.color = color
    this.label.shadow = shadow
  }

  private get label(): Label {
    return this.node.children[0]!.getComponent(Label)!
  }

  override onChildrenChange(): void {
    const [label, icon] = this.node.children
    if (!label || !icon) return
    const iconWidth = icon.active ? icon.width + gap : 0
    const left = -(iconWidth + label.width) / 2
    icon.x = left + icon.width / 2
    label.x = left + iconWidth + label.width / 2
  }
}
defineWidget('textButton', TextButton)

interface ButtonProps extends Omit<WidgetProps<TextButton>, 'frame'> {
  look?: ButtonLook
  icon?: SpriteFrame | string
}

definePiece('button', ({ look = 'orange', text = '', icon, children, ...rest }) => {
  const { width = 260, height = 96 } = rest
  return (
    <textButton frame={`ui/common/btn_${look}`} width={width} height={height} {...rest}>
      <label
        text={text}
        size={height * 0.4}
        maxWidth={width - height * 0.6}
        height={height}
        {...lettersOn(look)}
      />
      <sprite name="icon" frame={icon ?? null} fit={height * 0.58} active={icon !== undefined} />
      {children}
    </textButton>
  )
})

/** Stays in the upper right corner of its parent. */
class CornerButton extends Button {
  override onLoad(): void {
    super.onLoad()
    const edges = this.getComponent(Edges) ?? this.node.addComponent(Edges)
    Object.assign(edges, { right: -12, top: -20 })
  }
}
defineWidget('cornerButton', CornerButton)

/** The cross of a dialog. A tap outside the dialog does the same, unless the cross is the only way out. */
export class CloseButton extends CornerButton {
  /** The player has to answer, or would lose what was typed. */
  isOnlyWay = false

  tap(): void {
    if (this.interactable) this.click()
  }
}
defineWidget('cornerCross', CloseButton)

definePiece('closeButton', props => <cornerCross frame="ui/common/btn_close" {...props} />)

definePiece('checkbox', ({ children, ...rest }) => (
  <toggle width={56} height={56} {...rest}>
    <sprite name="unchecked" frame="ui/common/checkbox_off" />
    <sprite name="checked" frame="ui/common/checkbox_on" />
    {children}
  </toggle>
))

declare module '../../engine/jsx/elements' {
  interface Elements {
    textButton: WidgetProps<TextButton>
    button: ButtonProps
    cornerButton: WidgetProps<Button>
    cornerCross: WidgetProps<CloseButton>
    closeButton: WidgetProps<CloseButton>
    checkbox: WidgetProps<Toggle>
  }
}
