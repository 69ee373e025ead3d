import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { BundleManifest } from '../../src/engine/assets/manifest'
import type { Output, Problem } from './output'
import type { Request } from './requests'

/** All that code can ask for. */
export interface Stock {
  bundles: Record<string, Partial<BundleManifest>>
  layouts: string[]
  tables: Record<string, Record<string, unknown>>
}

const reader = new URL('requests.ts', import.meta.url)

/** Finds what the code below `folder` asks for by name and can't get. */
export async function checkReferences(stock: Stock, output: Output, folder = 'src'): Promise<Problem[]> {
  const version = readFileSync(reader, 'utf8')
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  const sources = files.filter(file => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
  const problems = sources.map(async file => {
    const path = join(folder, file)
    const text = readFileSync(path, 'utf8')
    const requests = await output.cachedValue('requests', version + path + text, async () => {
      // Reading code takes a compiler, which is loaded only when some file has changed.
      const { requestsIn } = await import('./requests')
      return requestsIn(path, text)
    })
    return requests
      .filter(request => !isThere(request, stock))
      .map(request => ({ place: `${path}:${request.line}`, message: describe(request) }))
  })
  return (await Promise.all(problems)).flat()
}

function isThere({ kind, home, name }: Request, { bundles, layouts, tables }: Stock): boolean {
  const fits = matcher(name)
  if (kind === 'layout') return layouts.some(fits)
  if (kind === 'row') return name in (tables[home] ?? {})
  return Object.keys(bundles)
    .filter(matcher(home))
    .some(bundle => {
      const { frames, clips, json, skeletons } = bundles[bundle]
      const lists = { picture: frames, sound: clips, 'data file': json, skeleton: skeletons }
      const entries = kind === 'asset' ? { ...frames, ...clips } : lists[kind]
      return Object.keys(entries ?? {}).some(fits)
    })
}

function matcher(pattern: string): (name: string) => boolean {
  const parts = pattern.split('*').map(part => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'))
  const expression = new RegExp(`^${parts.join('.*')}$`)
  return name => expression.test(name)
}

function describe({ kind, home, name }: Request): string {
  const where = kind === 'row' ? ` in the table "${home}"` : home === '*' ? '' : ` in the bundle "${home}"`
  return `there is no ${kind} "${name}"${where}`
}
