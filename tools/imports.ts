import { houses, strangersIn } from './imports/houses'
import { faultsIn, mapOf } from './imports/judge'
import { payingViews } from './imports/payers'
import { readImports, within } from './imports/read'

// Fails on imports against the order of the folders, and on windows that grant or charge something
// themselves. With the beginnings of paths, such as "src/merge" or "content/kit", it lists instead what these
// files import and what imports them.

const imports = readImports(houses)
const asked = process.argv.slice(2)
const lines =
  asked.length > 0
    ? mapOf(imports, asked)
    : [...strangersIn(imports), ...faultsIn(within('src', imports)), ...payingViews(imports)]
for (const line of lines) console.log(line)
if (asked.length === 0) {
  if (lines.length > 0) process.exit(1)
  console.log(`${imports.size} files know only what stands below them.`)
}
