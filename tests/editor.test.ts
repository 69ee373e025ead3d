import { readdirSync, readFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { engine } from '../src/engine/Engine'
import { build } from '../src/engine/jsx/build'
import type { MapElementData, MapLayoutData } from '../src/world/mapData'
import type { testMain } from '../tools/editor/testMain'
import layout from '../tools/editor/testMain.layout'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
let editor: testMain
const errors = vi.spyOn(console, 'error')

beforeEach(async () => {
  game = await wholeGame()
  await game.run(1)
  const node = build(layout())
  engine.root.addChild(node)
  editor = node.components.find(one => 'mapZOrder' in one) as testMain
  await game.run(0.1)
})

async function open(index: number): Promise<void> {
  const loading = editor.loadMapFiles(index)
  for (let frames = 0; frames < 120 && !editor.contentSize; frames++) await game.run(1 / 60)
  await loading
}

/** A file of the content as it was built. */
function fileOf(name: string): unknown {
  const folder = 'public/assets/prefabs'
  const file = readdirSync(folder, { recursive: true })
    .map(String)
    .find(path => path.includes(name))
  return JSON.parse(readFileSync(`${folder}/${file}`, 'utf8'))
}

const withoutOrder = ({ zOrder: _, children, ...rest }: MapElementData): unknown => ({
  ...rest,
  ...(children && { children: children.map(withoutOrder) }),
})

test.each([
  [0, 'vemo'],
  [1, 'tkd'],
])(
  'the editor writes map %i as the game reads it, and finds everything that the tables name',
  async (index, name) => {
    await open(index)
    errors.mockClear()
    const file = fileOf(`${name}MapData`) as MapLayoutData
    const first = editor.calcMapData()
    expect(withoutOrder(first.layer)).toEqual(withoutOrder(file.layer))
    expect([first.mapPath, first.cloud]).toEqual([file.mapPath, file.cloud])
    expect(editor.clacOriginData().sort()).toEqual((fileOf(`${name}OPList`) as string[]).sort())

    const last = first.layer.children!.at(-1)!.zOrder
    expect(editor.calcMapData().layer.children![0]!.zOrder).toBe(last + 10)
    editor.checkConfigBtnClick()
    editor.checkTask()
    expect(errors).not.toHaveBeenCalled()

    expect([editor.changeMapScale(1.5), editor.changeMapScale(-0.9), editor.mapNode!.scale]).toEqual([
      false,
      false,
      1,
    ])
    expect(editor.changeMapScale(0.5)).toBe(true)
  },
)
