import type { Component } from '../Component'
import { Node } from '../Node'
import { type Children, type NodeProps, pieces, type TemplateProps, widgets } from './elements'
import type { Element } from './runtime'

/** The components around a tag, the nearest first. */
interface Owners {
  component: Component
  outer: Owners | null
}

/** A layout that is ready to be used: makes as many copies of its nodes as wanted. */
export class Prefab {
  static readonly kind = 'layout'
  /** What it shows from the start. */
  pictures: readonly { isReady: boolean }[] = []

  constructor(
    readonly name: string,
    private readonly layout: () => Element,
    private readonly owners: Owners | null = null,
  ) {}

  /** Whether a copy would be whole from the start: pictures that nobody has seen for long leave the memory. */
  get isReady(): boolean {
    return this.pictures.every(picture => picture.isReady)
  }

  get content(): Element {
    return this.layout()
  }

  create(): Node {
    const node = build(this.content, this.owners)
    node.name = this.name
    return node
  }
}

/**
 * The strings that a layout gives to an attribute: those of "frame" are the pictures that it shows from the
 * start. With `tag` only those of that tag count.
 */
export function valuesIn(children: Children, attribute: string, tag?: string): string[] {
  if (Array.isArray(children)) return children.flatMap(one => valuesIn(one, attribute, tag))
  if (!children) return []
  const { type, props } = children
  const piece = typeof type === 'string' ? pieces.get(type) : type
  if (piece) return valuesIn(piece(props as never), attribute, tag)
  const inner = valuesIn(props.children as Children, attribute, tag)
  const value = type === (tag ?? type) && props[attribute]
  return typeof value === 'string' ? [value, ...inner] : inner
}

const ownProps = new Set(['name', 'ref', 'nodeRef', 'component', 'with', 'children'])

/** Makes the nodes that a layout describes. */
export function build(element: Element, owners: Owners | null = null): Node {
  const { type, props } = element
  const piece = typeof type === 'string' ? pieces.get(type) : type
  if (piece) return build(piece(props as never), owners)
  const widgetType = widgets.get(type as string)
  if (widgetType === undefined) throw new Error(`There is no tag <${type}>`)

  const { name, ref, nodeRef, component: gameType, with: values, children } = props as NodeProps
  const node = new Node(name ?? ref ?? nodeRef ?? (type as string))
  const settings = Object.keys(props).filter(key => !ownProps.has(key) && props[key] !== undefined)
  // The node's own come first: a widget looks at the size that its node was given.
  for (const key of settings) if (key in node) Reflect.set(node, key, props[key])
  const widget = widgetType && node.addComponent(widgetType)
  for (const key of settings) {
    if (key in node) continue
    if (!widget || !(key in widget)) throw new Error(`<${type}> takes no "${key}"`)
    Reflect.set(widget, key, key.startsWith('on') ? handler(props[key], owners) : props[key])
  }
  const component = gameType && node.addComponent(gameType)
  if (component) Object.assign(component, values)
  if (ref) fill(ref, component ?? widget ?? node, owners)
  if (nodeRef) fill(nodeRef, node, owners)
  const inner = component ? { component, outer: owners } : owners
  addChildren(node, children, inner)
  return node
}

function addChildren(node: Node, children: Children, owners: Owners | null): void {
  if (Array.isArray(children)) for (const one of children) addChildren(node, one, owners)
  else if (children && children.type === 'template')
    keepTemplate(children.props as unknown as TemplateProps, owners)
  else if (children) node.addChild(build(children, owners))
}

/** A <template> makes nothing by itself: its field gets a prefab of what stands in it. */
function keepTemplate({ ref, children }: TemplateProps, owners: Owners | null): void {
  fill(ref, new Prefab(ref, () => children, owners), owners)
}

function fill(field: string, value: unknown, owners: Owners | null): void {
  const owner = findOwner(field, owners) as unknown as Record<string, unknown>
  const list = owner[field]
  if (Array.isArray(list)) list.push(value)
  else owner[field] = value
}

/** A handler given by name is looked up when it is called, so that a subclass or a test may replace it. */
function handler(value: unknown, owners: Owners | null): unknown {
  if (typeof value !== 'string') return value
  const owner = findOwner(value, owners) as unknown as Record<string, (...args: unknown[]) => unknown>
  return (...args: unknown[]) => owner[value]!(...args)
}

function findOwner(member: string, owners: Owners | null): Component {
  for (let one = owners; one; one = one.outer) if (member in one.component) return one.component
  const nearest = owners?.component.constructor.name ?? 'no component'
  throw new Error(`A layout names "${member}", which ${nearest} around it does not have`)
}
