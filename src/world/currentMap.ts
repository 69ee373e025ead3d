let current = () => 1

/** The map file that the player is on. */
export function currentMapId(): number {
  return current()
}

/** Lets the part that knows the areas of the world tell where the player is. */
export function provideCurrentMap(source: () => number): void {
  current = source
}
