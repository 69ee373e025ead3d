import type { Component, ComponentType } from '../Component'

/**
 * Gives a class of widgets its settings, with the values they begin with. They read like fields, call
 * `refresh` when they change, and a copy of the widget takes them over. The class declares their types. Late
 * changes to a destroyed widget do no harm.
 */
export function addSettings<T extends Component & { refresh(): void }>(
  type: ComponentType<T>,
  first: Partial<T>,
): void {
  for (const [name, value] of Object.entries(first)) {
    const field = Symbol(name)
    Object.defineProperty(type.prototype, field, { value, writable: true })
    Object.defineProperty(type.prototype, name, {
      get(this: Record<symbol, unknown>) {
        return this[field]
      },
      set(this: T & Record<symbol, unknown>, next: unknown) {
        if (next === this[field]) return
        Reflect.set(this, field, next)
        if (this.isValid) this.refresh()
      },
    })
  }
  type.copied = [...type.copied, ...Object.keys(first)]
}
