import { readdirSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'

/** The imports of each file: `true` if they are loaded before it, `false` if it needs only types. */
export type Imports = Map<string, Map<string, boolean>>

// Matches imports and exports: between the keyword and the path there is only a list of names.
const statement = /^(?:import|export)\s+(type\s)?([\w\s{},*$]*?)\s*from\s+'(\.[^']+)'|^import\s+'(\.[^']+)'/gm
const endings = ['.ts', '.tsx', '/index.ts']
const isOfTests = (file: string) => /\.(test|d)\.tsx?$/.test(file)

/** Reads the imports of all files in these folders, except for test files and mere declarations. */
export function readImports(folders: string[]): Imports {
  const names = folders.flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(name =>
      posix.join(folder, name.replaceAll('\\', '/')),
    ),
  )
  const files = new Set(names.filter(name => /\.tsx?$/.test(name) && !isOfTests(name)).sort())
  return new Map([...files].map(file => [file, importsOf(file, readFileSync(file, 'utf8'), files)]))
}

/** The imports between files of one folder, with paths that start there. */
export function within(folder: string, imports: Imports): Imports {
  const inside = (file: string) => file.startsWith(`${folder}/`)
  const short = (file: string) => file.slice(folder.length + 1)
  return new Map(
    [...imports]
      .filter(([file]) => inside(file))
      .map(([file, known]) => [
        short(file),
        new Map(
          [...known].filter(([target]) => inside(target)).map(([target, kind]) => [short(target), kind]),
        ),
      ]),
  )
}

function importsOf(file: string, code: string, files: ReadonlySet<string>): Map<string, boolean> {
  const known = new Map<string, boolean>()
  for (const [, type, names, from, alone] of code.matchAll(statement)) {
    const path = posix.join(posix.dirname(file), from ?? alone!)
    const target = endings.map(ending => path + ending).find(each => files.has(each))
    if (target) known.set(target, known.get(target) || !(type || areTypes(names)))
  }
  return known
}

/** Whether an import such as "{ type A, type B }" names nothing but types. */
function areTypes(names = ''): boolean {
  const list = /^\{([^}]*)\}$/
    .exec(names.trim())?.[1]
    ?.split(',')
    .filter(name => name.trim())
  return !!list?.length && list.every(name => name.trim().startsWith('type '))
}
