import type { Component, ComponentType } from '../Component'
import type { Node } from '../Node'
import type { Element } from './runtime'

export type Children = Element | null | false | undefined | Children[]

type Placement =
  | 'x'
  | 'y'
  | 'width'
  | 'height'
  | 'anchorX'
  | 'anchorY'
  | 'scale'
  | 'scaleX'
  | 'scaleY'
  | 'angle'
  | 'opacity'
  | 'color'
  | 'zIndex'
  | 'active'

/** What every tag takes. */
export interface NodeProps extends Partial<Pick<Node, Placement>> {
  name?: string
  /**
   * Puts the tag's component, or its node when it has none, into the field of this name: that of the nearest
   * component around it that has such a field. A field that holds a list gets one more entry.
   */
  ref?: string
  /** The same for the node itself. */
  nodeRef?: string
  /** A component of the game on this node. */
  component?: ComponentType
  /** Values for the fields of `component`. */
  with?: Record<string, unknown>
  children?: Children
}

// biome-ignore lint/suspicious/noExplicitAny: any function is a method or a handler
type AnyFunction = (...args: any[]) => unknown

type Settings<T> = {
  [K in keyof T as K extends keyof Component
    ? never
    : K extends `on${string}`
      ? K
      : T[K] extends AnyFunction
        ? never
        : K]?: K extends `on${string}` ? T[K] | string : T[K]
}

/** What the tag of a widget takes: a node's properties and the widget's own; handlers also by method name. */
export type WidgetProps<T extends Component> = NodeProps & Settings<T>

/** One piece of layout that the code copies as often as it needs: the field `ref` gets its prefab. */
export interface TemplateProps {
  ref: string
  children: Element
}

/** All tags. Each widget adds its own where it is defined. */
export interface Elements {
  node: NodeProps
  template: TemplateProps
}

/** The component behind each tag. */
export const widgets = new Map<string, ComponentType | null>([['node', null]])
/** Tags that stand for a piece of layout. */
export const pieces = new Map<string, (props: never) => Element>()

/** Makes a tag that is a node with this component. */
export function defineWidget(tag: keyof Elements, type: ComponentType): void {
  widgets.set(tag, type)
}

/** Makes a tag that stands for a piece of layout made of other tags. */
export function definePiece<T extends keyof Elements>(tag: T, piece: (props: Elements[T]) => Element): void {
  pieces.set(tag, piece as (props: never) => Element)
}
