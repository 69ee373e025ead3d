import { readdirSync } from 'node:fs'
import type { HtmlTagDescriptor, Plugin } from 'vite'

const assets = 'public/assets'

/** What every start needs, in this order. Names with a hash are given without it. */
const files = [
  'fonts.json',
  'resources.json',
  'fonts/fredoka',
  'fonts/zcool-kuaile',
  'resources/language/zh',
  'resources/ui',
  'configs.json',
  'atlas.json',
  'prefabs.json',
  'audio.json',
  'configs/GameJsonCfg',
  'prefabs/map/vemoOPList',
  'prefabs/map/vemoMapData',
]

const entry = 'src/main.ts'

/** The game's own modules that it needs until the main screen stands. Whatever they import comes along. */
const chunks = [
  { name: 'engine', from: [entry] },
  { name: 'game', from: ['src/game.ts'] },
  {
    name: 'main',
    from: [
      'src/shell/UILoading.layout.tsx',
      'src/shell/UIMainView.layout.tsx',
      'src/shell/UITopView.layout.tsx',
      'src/shell/UIEffectView.layout.tsx',
      'src/shell/UICrossingView.layout.tsx',
      'src/framework/windows/UIMaskView.layout.tsx',
      'src/framework/windows/UIWaiting.layout.tsx',
      'src/map/view/UIMapView.layout.tsx',
    ],
  },
]

/** Has the page ask for all of this at once, and not for one thing after the other as the scripts come to it. */
export function early(): Plugin {
  const chunkOf = new Map<string, string>()
  return {
    name: 'early',
    apply: 'build',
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
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle }) => {
        const scripts = Object.values(bundle ?? {}).filter(
          one => one.type === 'chunk' && chunks.some(({ name }) => name === one.name),
        )
        return [
          ...scripts.map(
            ({ fileName }): HtmlTagDescriptor => ({
              tag: 'link',
              attrs: { rel: 'modulepreload', crossorigin: true, href: `./${fileName}` },
              injectTo: 'head',
            }),
          ),
          { tag: 'script', children: requests(), injectTo: 'head' },
        ]
      },
    },
  }
}

interface Graph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null
}

function gather(chunkOf: Map<string, string>, graph: Graph): void {
  const root = process.cwd()
  for (const { name, from } of chunks) {
    const queue = from.map(file => `${root}/${file}`)
    for (const id of queue) {
      if (chunkOf.has(id)) continue
      // The first script waits for the others, so nothing may wait for a file that holds it.
      if (!id.endsWith(entry)) chunkOf.set(id, name)
      queue.push(...(graph.getModuleInfo(id)?.importedIds ?? []))
    }
  }
}

/** The answers wait in `earlyFiles`, where the game looks first. */
function requests(): string {
  const found = files.flatMap(file => {
    if (file.endsWith('.json')) return file
    const [, folder, name] = /^(.*)\/(.*)$/.exec(file)!
    return readdirSync(`${assets}/${folder}`)
      .filter(one => one.startsWith(`${name}.`))
      .map(one => `${folder}/${one}`)
  })
  return `earlyFiles={};for(const file of ${JSON.stringify(found)}){const cache=/\\.\\w{10}\\./.test(file)?'default':'no-cache';(earlyFiles[file]=fetch('assets/'+file,{cache})).catch(()=>{})}`
}
