import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

interface License {
  name: string
  text?: string
}

/** The file in which the bundler lists the licenses of all packages whose code it has taken. */
export const codeLicenses = 'licenses.json'

/** The licenses of what pictures and fonts are made from. Not all of these packages contain their license. */
const contentLicenses: Record<string, string> = {
  'Fluent Emoji': 'tools/licenses/fluent-emoji.txt',
  'ZCOOL KuaiLe': 'node_modules/@fontsource/zcool-kuaile/LICENSE',
}

/** Writes the notices for all third-party work beside the game, as its licenses ask. */
export function writeLicenses(folder: string): void {
  const file = join(folder, codeLicenses)
  const ofCode: License[] = JSON.parse(readFileSync(file, 'utf8'))
  const ofContent = Object.entries(contentLicenses).map(([name, path]) => {
    return { name, text: readFileSync(path, 'utf8') }
  })
  const notices = [...ofCode, ...ofContent].map(({ name, text }) => {
    if (!text) throw new Error(`The package "${name}" has no license that the game could bring along.`)
    return `${name}\n\n${text.trim()}\n`
  })
  writeFileSync(join(folder, 'licenses.txt'), notices.join(`\n${'-'.repeat(80)}\n\n`))
  rmSync(file)
}
