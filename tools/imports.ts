import { houses, strangersIn } from './imports/houses'
import { faultsIn, mapOf } from './imports/judge'
import { payingViews } from './imports/payers'
import { readImports, within } from './imports/read'

// Refuses imports that point up, and windows that pay. With the beginnings of paths, such as "src/merge" or "content/kit",
// it tells instead whom these files know and who knows them.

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
