import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** The hashed names of the lists from which the game learns all others. */
export function readLists(): Record<string, string> {
  return JSON.parse(readFileSync('public/assets/lists.json', 'utf8'))
}

/** Names them in each page. So the page itself is the only file that must be new after a release. */
export function lists(): Plugin {
  return {
    name: 'lists',
    transformIndexHtml: () => [
      { tag: 'script', children: `gameLists=${JSON.stringify(readLists())}`, injectTo: 'head' },
    ],
  }
}
