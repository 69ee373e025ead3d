/**
 * The one registry of the game's singletons. A class reaches its own with
 * `static get Instance() { return instanceOf(ThisClass) }`; a restart or a test forgets them all at once.
 */
const instances = new Map<new () => unknown, unknown>()

export function instanceOf<T>(type: new () => T): T {
  let instance = instances.get(type) as T | undefined
  if (!instance) {
    instance = new type()
    instances.set(type, instance)
  }
  return instance
}

export function forgetInstances(): void {
  instances.clear()
}
