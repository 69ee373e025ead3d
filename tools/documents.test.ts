import { existsSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** The folders from which paths in the documents start. */
const homes = ['.', 'src', 'content/festivals']

test.each(['README.md', 'docs/adding.md'])('%s names only files that exist', document => {
  const text = readFileSync(document, 'utf8')
  const named = [...text.matchAll(/`\/?([\w./-]+\/[\w.-]+\.\w+)`/g)].map(([, path]) => path!)
  const extended = [...text.matchAll(/declare module '\.\.\/(.+)'/g)].map(([, path]) => `${path}.ts`)
  expect(named.length).toBeGreaterThan(5)
  const gone = [...named, ...extended].filter(path => !homes.some(home => existsSync(`${home}/${path}`)))
  expect(gone).toEqual([])
})
