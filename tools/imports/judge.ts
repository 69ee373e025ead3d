import type { Imports } from './read'

/** The folders of the game, each with what may know all that stands before it. Those of one line may know each other. */
const floors = [
  ['host'],
  ['engine'],
  ['framework'],
  ['platform'],
  ['data'],
  ['rewards'],
  ['world', 'looks', 'tasks', 'merge', 'map', 'guide', 'shop', 'activity', 'social'],
  ['shell'],
]
/** What puts the game together stands above all folders. */
const roof = floors.length

const floorOf = (file: string) => {
  const folder = file.includes('/') ? file.slice(0, file.indexOf('/')) : ''
  const floor = floors.findIndex(folders => folders.includes(folder))
  return floor < 0 ? roof : floor
}

/** What holds rules and what it tells the house, against what players see. */
const isRule = (file: string) => /(Manager|\/part|\/rules\/\w+)\.ts$/.test(file) && floorOf(file) > 2
const isView = (file: string) =>
  /\.tsx$|\/(view|screen|settings)\/UI\w+\.ts$|\/UI[A-Z]\w+View\w*\.ts$/.test(file)

/** Says in words what is wrong with the imports. */
export function faultsIn(imports: Imports): string[] {
  const faults: string[] = []
  for (const [file, known] of imports) {
    for (const [target, isLoaded] of known) {
      // The parts of the game may know what is sent to the windows around them.
      const counts = isLoaded || floorOf(file) < floorOf('merge/')
      if (floorOf(target) > floorOf(file) && counts) {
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

/** Whom the files with these beginnings know, and who knows them. */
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
