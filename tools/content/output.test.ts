import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, it } from 'vitest'
import { Output } from './output'

const folder = mkdtempSync(join(tmpdir(), 'output-'))
afterAll(() => rmSync(folder, { recursive: true }))

it('keeps what this run has written and deletes what an earlier one has left', () => {
  const earlier = new Output(folder)
  const same = earlier.write('ui/same.json', '1')
  earlier.write('ui/changed.json', '2')
  earlier.writeNamed('bundle.json', 'old')

  const output = new Output(folder)
  expect(output.write('ui/same.json', '1')).toBe(same)
  const changed = output.write('ui/changed.json', '3')
  output.writeNamed('bundle.json', 'new')
  output.removeLeftovers()
  expect(readdirSync(folder, { recursive: true }).sort()).toEqual(['bundle.json', 'ui', changed, same])
  expect(readFileSync(join(folder, 'bundle.json'), 'utf8')).toBe('new')
})
