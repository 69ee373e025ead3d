import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'

/** What the files below a folder of `content` export under one name, by their paths without the ending. */
export async function readAuthored<T>(folder: string, exported: string): Promise<[path: string, value: T][]> {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  const modules = files
    .filter(file => file.endsWith('.ts'))
    .sort()
    .map(async file => {
      const module = await import(pathToFileURL(resolve(folder, file)).href)
      return [file.slice(0, -3), module[exported]] as [string, T]
    })
  return Promise.all(modules)
}
