import type { Imports } from './read'

/** Says which files wait for each other: none of them could be loaded first. */
export const circlesIn = (imports: Imports): string[] =>
  knotsIn(imports).map(circle => `These files wait for each other: ${[...circle, circle[0]].join(' → ')}.`)

/** The shortest circle through the first file of each knot of files that load each other. */
function knotsIn(imports: Imports): string[][] {
  const circles: string[][] = []
  const done = new Set<string>()
  for (const file of imports.keys()) {
    if (done.has(file)) continue
    const circle = wayBack(imports, file)
    if (!circle) continue
    circles.push(circle)
    for (const each of circle) done.add(each)
  }
  return circles
}

function wayBack(imports: Imports, start: string): string[] | undefined {
  const cameFrom = new Map<string, string>()
  const waiting = [start]
  for (const file of waiting) {
    for (const [target, isLoaded] of imports.get(file) ?? []) {
      if (!isLoaded || cameFrom.has(target)) continue
      cameFrom.set(target, file)
      if (target !== start) {
        waiting.push(target)
        continue
      }
      const way: string[] = []
      for (let step = file; step !== start; step = cameFrom.get(step)!) way.unshift(step)
      return [start, ...way]
    }
  }
  return undefined
}
