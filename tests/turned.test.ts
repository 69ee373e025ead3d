import { afterEach, expect, test } from 'vitest'
import type { Node } from '../src/engine/Node'
import { screen } from '../src/engine/screen'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { wholeGame } from './kit/wholeGame'

const upright = [375, 812] as const
const lying = [812, 375] as const
/** On the map people walk and talk, clouds drift, a helicopter hovers, and a dot beats. */
const moving = ['layer', 'frame_duihua', 'cloud', 'star', 'hot', 'helicopter']

afterEach(() => screen.fit(750, 1624))

/** The places of everything that a window shows. */
function placesIn(id: WindowID): string[] {
  const places: string[] = []
  const note = (node: Node) => {
    if (!node.active || moving.includes(node.name)) return
    const { x, y, width, height } = node.worldRect
    places.push([node.name, ...[x, y, width, height].map(Math.round)].join(' '))
    node.children.forEach(note)
  }
  note(UIManager.Instance.FindWindow(id)!.node)
  return places.sort()
}

const windows = [
  'UITopView',
  'UIMapView',
  'UINewShopPanelView',
  'UIMergeView',
  'UIAtlasView',
  'UIRankView',
  'UISevenDayHappyView',
  'UIWorldMapView',
  'UINewDialogPanel',
] as const
/** What some windows need to be opened with. */
const said: Partial<Record<(typeof windows)[number], number>> = {
  UINewDialogPanel: 4101,
  UINewShopPanelView: 3,
}

test.each(windows)(
  '%s has the same layout after the phone was turned and turned back as after a fresh start',
  async name => {
    const id = WindowID[name]
    const open = async (...sizes: (readonly [number, number])[]) => {
      screen.fit(...sizes[0]!)
      const game = await wholeGame()
      await game.until(() => game.isOpen(WindowID.UITopView))
      await game.run(1)
      UIManager.Instance.ShowWindow(id, said[name])
      await game.run(1)
      for (const size of sizes) {
        screen.fit(...size)
        await game.run(0.5)
      }
      return placesIn(id)
    }
    const fresh = await open(upright)
    expect(await open(upright, lying, upright)).toEqual(fresh)
    expect(await open(lying, upright)).toEqual(fresh)
  },
)
