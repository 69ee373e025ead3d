import { existsSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { codeLicenses, writeLicenses } from './licenses'

test('licenses of code, pictures and fonts go into one file; a package without one stops the build', () => {
  const folder = mkdtempSync(join(tmpdir(), 'licenses-'))
  const write = (...packages: object[]) => {
    writeFileSync(join(folder, codeLicenses), JSON.stringify(packages))
    writeLicenses(folder)
  }
  write({ name: 'small-parts', text: 'Copyright the makers of small parts' })
  const text = readFileSync(join(folder, 'licenses.txt'), 'utf8')
  for (const owner of ['makers of small parts', 'Microsoft Corporation', 'ZCOOL KuaiLe Project Authors']) {
    expect(text, `owner ${owner}`).toContain(owner)
  }
  expect(existsSync(join(folder, codeLicenses))).toBe(false)
  expect(() => write({ name: 'lost-parts' })).toThrow('lost-parts')
})
