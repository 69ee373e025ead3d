import type { Elements } from './elements'

/** One tag of a layout, before it has become a node. */
export interface Element {
  type: string | ((props: never) => Element)
  props: Record<string, unknown>
}

export function jsx(type: Element['type'], props: Record<string, unknown>): Element {
  return { type, props }
}
export { jsx as jsxDEV, jsx as jsxs }

/** What TypeScript needs to know of the tags. */
export namespace JSX {
  export type Element = import('./runtime').Element
  export interface ElementChildrenAttribute {
    children: unknown
  }
  export interface IntrinsicElements extends Elements {}
}
