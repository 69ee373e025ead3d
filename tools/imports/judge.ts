import type { Imports } from './read'

/** The folders of the game. Each may import from all that stand before it. */
const floors = [
  'host',
  'engine',
  'framework',
  'platform',
  'data',
  'rewards',
  'world',
  'looks',
  'guide',
  'social',
  'activity',
  'tasks',
  'shop',
  'merge',
  'map',
  'shell',
]
/** Files that put the game together rank above all folders. */
const roof = floors.length

const folderOf = (file: string) => file.slice(0, Math.max(file.indexOf('/'), 0))
const floorOf = (file: string) => (folderOf(file) ? floors.indexOf(folderOf(file)) : roof)

/** Files that hold rules or register a part, as opposed to those that players see. */
const isRule = (file: string) => /(Manager|\/part|\/rules\/\w+)\.ts$/.test(file) && floorOf(file) > 2
const isView = (file: string) =>
  /\.tsx$|\/(view|screen|settings)\/UI\w+\.ts$|\/UI[A-Z]\w+View\w*\.ts$/.test(file)

/** Says in words what is wrong with the imports. */
export function faultsIn(imports: Imports): string[] {
  const strange = new Set([...imports.keys()].filter(file => floorOf(file) < 0).map(folderOf))
  const faults = [...strange].map(
    folder => `${folder}/ is new: say in tools/imports/judge.ts between which folders it stands.`,
  )
  for (const [file, known] of imports) {
    if (strange.has(folderOf(file))) continue
    for (const [target, isLoaded] of known) {
      if (floorOf(target) > floorOf(file)) {
        faults.push(
          `${file} stands below ${target} and must not know it: let that one register, or tell a deed.`,
        )
      } else if (isLoaded && isRule(file) && isView(target)) {
        faults.push(
          `${file} holds rules and must not know the view ${target}: dispatch an event, or open a window by its id.`,
        )
      }
    }
  }
  return faults
}

/** Lists what the files with these beginnings import, and what imports them. */
export function mapOf(imports: Imports, beginnings: string[]): string[] {
  const isAsked = (file: string) => beginnings.some(beginning => file.startsWith(beginning))
  const all = [...imports].flatMap(([file, known]) =>
    [...known.keys()].map(target => [file, target] as const),
  )
  const outside = (files: string[]) => [...new Set(files)].filter(file => !isAsked(file)).sort()
  return [
    'They know:',
    ...outside(all.filter(([file]) => isAsked(file)).map(([, target]) => target)),
    '',
    'They are known by:',
    ...outside(all.filter(([, target]) => isAsked(target)).map(([file]) => file)),
  ]
}
