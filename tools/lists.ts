import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** The hashed names of the lists that name all other files. */
export function readLists(): Record<string, string> {
  return JSON.parse(readFileSync('public/assets/lists.json', 'utf8'))
}

/** Writes these names into each page. So only the page itself must not come from a cache after a release. */
export function lists(): Plugin {
  return {
    name: 'lists',
    transformIndexHtml: () => [
      { tag: 'script', children: `gameLists=${JSON.stringify(readLists())}`, injectTo: 'head' },
    ],
  }
}
