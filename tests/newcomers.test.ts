import { expect, test } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import { screen } from '../src/engine/screen'
import { guideEnd } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { HeadlessHost } from '../src/host/headless'
import type { UIMapView } from '../src/map/view/UIMapView'
import { MergeManager } from '../src/merge/MergeManager'
import { follow, isPointing, overlay } from './guided'
import { type Game, wholeGame } from './kit/wholeGame'

const maxTurns = 150
/** Chests, energy, an hourglass and cards: what the shop sells to new players. */
const goods = [4801, 4803, 4901, 4904, 5802, 20902, 21101, 21202]

/** Drags from where the guide points, or from anywhere, and lets go anywhere. */
async function fumble(game: Game, dice: () => number): Promise<void> {
  const anywhere = () => ({ x: dice() * screen.width, y: dice() * screen.height })
  const from = dice() < 0.5 ? overlay()!.clickView.toWorld() : anywhere()
  const to = anywhere()
  touches.start(1, from.x, from.y)
  touches.move(1, to.x, to.y)
  await game.run(0.05)
  touches.end(1, to.x, to.y)
  await game.run(0.5)
}

test.each([1, 2, 3, 4, 5])(
  'a new player who buys, fumbles and restarts still finishes the guide: seed %i',
  async seed => {
    const host = new HeadlessHost(undefined, undefined, seed)
    const dice = () => host.random()
    const step = () => UserManager.Instance.getGuidStepID()
    let game = await wholeGame(host)
    await game.until(() => game.isOpen(WindowID.UIMapView))
    for (let n = 0; n < 4 * seed; n++) {
      MergeManager.Instance.createItemToCache(goods[Math.floor(dice() * goods.length)]!, true)
    }
    await game.run(1)
    UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!.onMergeBtnClick()
    for (let turn = 0; turn < maxTurns && step() < guideEnd; turn++) {
      await game.until(() => isPointing() || step() >= guideEnd)
      if (!isPointing()) break
      const chance = dice()
      if (chance < 0.05) game = await game.restart(5000)
      else if (chance < 0.3) await fumble(game, dice)
      else await follow(game)
    }
    expect(step()).toBe(guideEnd)
  },
)
