import type { Imports } from './read'

/** The types and constants of tables, maps and figures, which the game, its content and its server share. */
const shared = [
  'src/framework/tables/Tables.ts',
  'src/framework/tables/LevelUtils.ts',
  'src/engine/skeleton/Figure.ts',
  'src/world/GameConstant.ts',
  'src/world/mapData.ts',
  'src/world/mapMargins.ts',
  'src/map/people/rows.ts',
  'src/map/people/who.ts',
]

/** The folders of the repository, each with the beginnings of the outside paths that it may import. */
const known: Record<string, string[]> = {
  src: [],
  content: shared,
  server: [...shared, 'src/data/contract/', 'src/framework/isRecord.ts', 'content/social/'],
  tools: ['src/', 'content/', 'server/', 'tests/kit/'],
  tests: ['src/', 'content/', 'server/', 'tools/'],
}
export const houses = Object.keys(known)

const houseOf = (file: string) => file.slice(0, file.indexOf('/'))

/** Finds files that import more from another folder than they may, even if only types. */
export function strangersIn(imports: Imports): string[] {
  return [...imports].flatMap(([file, targets]) => {
    const house = houseOf(file)
    return [...targets.keys()]
      .filter(target => houseOf(target) !== house && !known[house].some(each => target.startsWith(each)))
      .map(
        target => `${file} must not know ${target}: see what "${house}" may know in tools/imports/houses.ts.`,
      )
  })
}
