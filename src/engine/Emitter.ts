type Listener = { callback: (...args: never[]) => void; context: unknown; capture: boolean; removed: boolean }

/** Named events of one object, such as the touches of a node. Listeners run in the order they were added. */
export class Emitter {
  private listeners = new Map<string, Listener[]>()

  on(name: string, callback: (...args: never[]) => void, context?: unknown, capture = false): void {
    const list = this.listeners.get(name) ?? []
    list.push({ callback, context, capture, removed: false })
    this.listeners.set(name, list)
  }

  /** Removes one listener, or all of an event when no callback is named. */
  off(name: string, callback?: (...args: never[]) => void, context?: unknown): void {
    const list = this.listeners.get(name)
    if (!list) return
    const kept = list.filter(one => {
      const match = !callback || (one.callback === callback && one.context === context)
      if (match) one.removed = true
      return !match
    })
    if (kept.length > 0) this.listeners.set(name, kept)
    else this.listeners.delete(name)
  }

  emit(name: string, args: unknown[], capture = false): void {
    const list = this.listeners.get(name)
    if (!list) return
    for (const one of [...list]) {
      if (!one.removed && one.capture === capture) one.callback.apply(one.context, args as never[])
    }
  }

  has(name: string): boolean {
    return this.listeners.has(name)
  }
}
