let current = () => 1

/** The map file that the player is on. */
export function currentMapId(): number {
  return current()
}

/** Whoever knows the areas of the world tells where the player is. */
export function provideCurrentMap(source: () => number): void {
  current = source
}
