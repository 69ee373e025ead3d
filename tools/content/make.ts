import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { idsOf, mapFileOf, startListOf } from '../../content/kit/map/files'
import type { Scene } from '../../content/kit/map/scene'
import { hiddenStars } from '../../content/kit/map/stars'
import type { BundleManifest } from '../../src/engine/assets/manifest'
import { layoutPath } from '../../src/layoutPath'
import type { FirstFiles } from '../first/make'
import { readAuthored } from './authored'
import { buildCards } from './cards'
import { DrawnPictures } from './drawn'
import { buildFonts } from './fonts'
import { hiddenOn } from './hidden'
import { Output, type Problem } from './output'
import { type Art, buildPictures, loadArt } from './pictures'
import { checkPublished, publish } from './published'
import { checkReferences } from './references'
import { checkSkeletons, loadSkeletons } from './skeletons'
import { buildSounds } from './sounds'
import { checkTables, loadTables, pictureRequests } from './tables'
import { buildTitle } from './title'

const bundleNames = ['resources', 'configs', 'prefabs', 'audio', 'atlas']

/** This many pictures are drawn within a second, which nobody notices. */
const few = 50

/** Keeps the finished pictures in the repository, too. */
const keeping = process.argv.includes('--keep')
/** The build goes to players. */
const publishing = process.argv.includes('--publish')

await build()

async function build(): Promise<void> {
  const start = performance.now()
  const output = new Output()
  const problems: Problem[] = []
  const kept = new DrawnPictures()
  const [tables, art, skeletons] = await Promise.all([loadTables(), loadArt(), loadSkeletons()])
  const [pictures, clips] = await Promise.all([
    buildPictures(art, output, problems, { keeping, kept }),
    buildSounds(output),
    buildFonts(output),
    buildCards(),
  ])

  const bundles = Object.fromEntries(bundleNames.map(name => [name, emptyBundle(name)]))
  for (const [name, entries] of Object.entries(pictures)) Object.assign(bundles[name], entries)
  bundles.audio.clips = clips
  bundles.configs.json.GameJsonCfg = output.write('configs/GameJsonCfg.json', JSON.stringify(tables))
  for (const [language, phrases] of Object.entries(await loadPhrases())) {
    const path = `language/${language}`
    bundles.resources.json[path] = output.write(`resources/${path}.json`, JSON.stringify(phrases))
  }

  for (const [place, scene] of await readAuthored<Scene>('content/maps', 'scene')) {
    const { points, people } = await hiddenOn(scene, output)
    const hidden = [...hiddenStars(scene), ...people.map(one => `something hides the ${one}`)]
    problems.push(...hidden.map(message => ({ place, message })))
    const files = {
      [`${scene.file}MapData`]: mapFileOf(scene, points),
      [`${scene.file}OPList`]: startListOf(scene),
    }
    for (const [name, data] of Object.entries(files)) {
      bundles.prefabs.json[`map/${name}`] = output.write(`prefabs/map/${name}.json`, JSON.stringify(data))
    }
  }
  for (const { bundle, path, figure } of skeletons) {
    bundles[bundle].skeletons[path] = output.write(`${bundle}/${path}.json`, JSON.stringify(figure))
  }
  const { frames, skeletons: figures } = bundles.atlas
  Object.assign(bundles.atlas.ids, idsOf(Object.keys({ ...frames, ...figures })))
  Object.assign(bundles.prefabs.ids, idsOf(listLayouts()))

  problems.push(...checkTables(tables), ...checkPublished(tables))
  problems.push(...checkSkeletons(skeletons, bundles))
  problems.push(...missingPictures(pictureRequests(tables), bundles.atlas))
  problems.push(...(await checkReferences({ bundles, tables, layouts: listLayouts() }, output)))
  if (problems.length) {
    const lines = problems.map(({ place, message }) => `\n  ${place}: ${message}`)
    console.error(`The content does not hold together:${lines.join('')}`)
    process.exitCode = 1
    return
  }

  await buildTitle(output, bundles.resources)
  for (const [name, manifest] of Object.entries(bundles)) {
    output.writeList(`${name}.json`, JSON.stringify(manifest))
  }
  output.writeNamed('lists.json', JSON.stringify(output.lists))
  output.removeLeftovers(filesOfFirstView(output))
  if (publishing) publish(tables)
  report(output, performance.now() - start)
  const changed = countPictures(art, kept.outdated)
  if (changed > few)
    console.log(
      `A fresh clone draws ${changed} pictures itself, which are newer than what is kept: npm run draw`,
    )
}

function countPictures(art: Art, groups: ReadonlySet<string>): number {
  const paths = Object.entries(art).flatMap(([bundle, all]) =>
    Object.entries(all).flatMap(([name, pictures]) =>
      groups.has(`${bundle}/${name}`) ? Object.keys(pictures) : [],
    ),
  )
  return paths.length
}

/** The files of the last first view: another build in this folder may still need them. */
function filesOfFirstView({ folder }: Output): string[] {
  const list = join(folder, 'first.json')
  if (!existsSync(list)) return []
  const { pack, font }: FirstFiles = JSON.parse(readFileSync(list, 'utf8'))
  return ['first.json', pack.file, font]
}

function emptyBundle(name: string): BundleManifest {
  return { name, sheets: [], frames: {}, json: {}, clips: {}, skeletons: {}, ids: {} }
}

/** The phrases of each language: a file of `content/texts` exports those of the language that it is named after. */
async function loadPhrases(): Promise<Record<string, unknown>> {
  return Object.fromEntries(await readAuthored('content/texts', 'phrases'))
}

/** The pictures that tables name, and that nobody has drawn. */
function missingPictures(requests: { path: string; place: string }[], { frames }: BundleManifest): Problem[] {
  return requests
    .filter(({ path }) => !frames[path])
    .map(({ path, place }) => ({ place, message: `there is no picture "${path}"` }))
}

function listLayouts(): string[] {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  return files.filter(file => file.endsWith('.layout.tsx')).map(layoutPath)
}

function report(output: Output, time: number): void {
  const bytes = new Map<string, number>()
  for (const file of output.written) {
    const folder = file.includes('/') ? file.slice(0, file.indexOf('/')) : 'manifests'
    bytes.set(folder, (bytes.get(folder) ?? 0) + statSync(join(output.folder, file)).size)
  }
  const sizes = [...bytes].map(([folder, size]) => `${folder} ${Math.round(size / 1024)} KB`)
  console.log(`Content built in ${(time / 1000).toFixed(1)} s: ${sizes.join(', ')}`)
}
