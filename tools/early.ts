import { readdirSync, readFileSync } from 'node:fs'
import { type HtmlTagDescriptor, minify, type Plugin, transformWithOxc } from 'vite'
import type { Early } from '../src/engine/web/early'
import type { FirstFiles } from './first/make'
import { readLists } from './lists.ts'

const assets = 'public/assets'

const entry = 'src/main.ts'

/** The game's modules that are needed before the main screen. Their imports are included. */
const chunks = [
  { name: 'engine', from: [entry] },
  { name: 'game', from: ['src/game.ts'] },
]

/** As a first line, it makes browsers compile the whole script as it arrives, off the page's thread. */
const compileAll = '//# allFunctionsCalledOnLoad'

/** Makes the page request all of this at once, not one by one as scripts import it. */
export function early(): Plugin {
  const chunkOf = new Map<string, string>()
  return {
    name: 'early',
    apply: 'build',
    enforce: 'post',
    config: () => ({
      build: {
        rollupOptions: {
          output: {
            codeSplitting: {
              groups: [
                {
                  debugName: 'start',
                  name(id, graph) {
                    if (chunkOf.size === 0) gather(chunkOf, graph)
                    return chunkOf.get(id) ?? null
                  },
                },
              ],
            },
          },
        },
      },
    }),
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const one of Object.values(bundle)) {
          if (one.type === 'chunk' && isEarly(one)) one.code = `${compileAll}\n${one.code}`
        }
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler: async (_html, { path, bundle }) => {
        if (path !== '/index.html') return []
        const files = Object.values(bundle ?? {})
        const scripts = files.filter(one => one.type === 'chunk' && isEarly(one))
        const decoder = files.find(({ fileName }) => /\/decoder-/.test(fileName))!
        const first: FirstFiles = JSON.parse(readFileSync(`${assets}/first.json`, 'utf8'))
        return [
          ...fontTags(first),
          ...scripts.map(
            ({ fileName }): HtmlTagDescriptor => ({
              tag: 'link',
              attrs: { rel: 'modulepreload', crossorigin: true, href: `./${fileName}` },
              injectTo: 'head',
            }),
          ),
          // Placed after the title, so that a page that has to wait for this script has already painted the
          // title.
          { tag: 'script', children: await script(first, decoder.fileName), injectTo: 'body' },
        ]
      },
    },
  }
}

const isEarly = ({ name }: { name: string }) => chunks.some(chunk => chunk.name === name)

interface Graph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null
}

function gather(chunkOf: Map<string, string>, graph: Graph): void {
  const root = process.cwd()
  for (const { name, from } of chunks) {
    const queue = from.map(file => `${root}/${file}`)
    for (const id of queue) {
      if (chunkOf.has(id)) continue
      // The entry script waits for the others, so it must not be in a file that those wait for.
      if (!id.endsWith(entry)) chunkOf.set(id, name)
      queue.push(...(graph.getModuleInfo(id)?.importedIds ?? []))
    }
  }
}

/** Loads the game's fonts early, so that the page's own texts use them from the start. */
function fontTags({ font, letters }: FirstFiles): HtmlTagDescriptor[] {
  const latin = `fonts/${readdirSync(`${assets}/fonts`).find(name => name.startsWith('fredoka.'))}`
  const range = Array.from(letters, letter => `U+${letter.codePointAt(0)!.toString(16)}`).join()
  const faces = [
    ['Fredoka', latin, 'U+20-7e,U+d7'],
    ['ZCOOL KuaiLe', font, range],
  ].map(
    ([family, file, letters]) =>
      `@font-face{font-family:"${family}";src:url(assets/${file});unicode-range:${letters}}`,
  )
  return [
    ...[latin, font].map(
      (file): HtmlTagDescriptor => ({
        tag: 'link',
        attrs: { rel: 'preload', as: 'font', crossorigin: true, href: `assets/${file}` },
        injectTo: 'head',
      }),
    ),
    { tag: 'style', children: faces.join(''), injectTo: 'head' },
  ]
}

/** `askEarly` as a script of the page, which can't export anything. */
async function script({ data, pack }: FirstFiles, decoder: string): Promise<string> {
  const lists = readLists()
  const early: Early = { data: data.map(file => lists[file] ?? file), letters: letterFiles(), pack, decoder }
  const file = 'src/engine/web/early.ts'
  const { code } = await transformWithOxc(readFileSync(file, 'utf8'), file, { sourcemap: false })
  const call = `(${code.replace('export ', '')})(${JSON.stringify(early)})`
  return (await minify('early.js', call, { module: false })).code
}

/** The files of the game's fonts, and the list that names them. */
function letterFiles(): string[] {
  const list = readLists()['fonts.json']!
  const fonts: Record<string, string> = JSON.parse(readFileSync(`${assets}/${list}`, 'utf8'))
  return [list, ...Object.values(fonts)]
}
