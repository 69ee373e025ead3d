import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'

/** The modules below a folder of `content`, by their paths without the extension. */
export async function readModules<T>(folder: string): Promise<[path: string, module: T][]> {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  const modules = files
    .filter(file => file.endsWith('.ts'))
    .sort()
    .map(async (file): Promise<[string, T]> => {
      return [file.slice(0, -3), await import(pathToFileURL(resolve(folder, file)).href)]
    })
  return Promise.all(modules)
}

/** What these modules export under one name. */
export async function readAuthored<T>(folder: string, exported: string): Promise<[path: string, value: T][]> {
  const modules = await readModules<Record<string, T>>(folder)
  return modules.map(([path, module]) => [path, module[exported]!])
}
