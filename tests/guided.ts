import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import { guideEnd } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { findStep } from '../src/guide/script'
import type { Drawing } from '../src/guide/shape'
import type { UINewGuideView } from '../src/guide/UINewGuideView'
import type { UIMapView } from '../src/map/view/UIMapView'
import type { Game } from './kit/wholeGame'

const maxTurns = 60

export const overlay = () => UIManager.Instance.FindWindow<UINewGuideView>(WindowID.UINewGuideView)

/** What the guide shows now. */
function shown(view: UINewGuideView): Drawing {
  const { curGuideState, step: number } = GuideManager.Instance
  const { step } = findStep(curGuideState, number)!
  return step.draw(step.target(view.node, {})!, view.node)
}

/** Whether the guide waits for the player. */
export const isPointing = () => {
  const view = overlay()
  return !!view?.isOpen && view.node.scale > 0 && (view.content.active || view.finger.node.active)
}

/** Does what the finger shows, and nothing else. */
export async function follow(game: Game): Promise<void> {
  const { node, finger: hand } = overlay()!
  const { finger, touch } = shown(overlay()!)
  // In a drag the hand moves, so its place is not where the drag begins.
  const from = hand.node.active && !finger?.end ? hand.node.toWorld() : node.toWorld(touch?.x, touch?.y)
  touches.start(1, from.x, from.y)
  if (finger?.end) {
    const [right, up] = [finger.end.x - finger.at.x, finger.end.y - finger.at.y]
    for (const share of [0.3, 0.6, 1]) {
      touches.move(1, from.x + share * right, from.y + share * up)
      await game.run(1 / 60)
    }
    touches.end(1, from.x + right, from.y + up)
  } else {
    await game.run(0.05)
    touches.end(1, from.x, from.y)
  }
  await game.run(0.3)
}

/**
 * Plays a new game as the guide's finger says, to the end of the guide. When a step of `leaveAt` first
 * appears, the player leaves the game and starts it again. Returns the game, the steps that were shown, and
 * the step of each touch.
 */
export async function playGuide(game: Game, leaveAt: number[] = []) {
  const isOver = () => UserManager.Instance.getGuidStepID() >= guideEnd
  await game.until(() => game.isOpen(WindowID.UIMapView))
  await game.run(1)
  UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!.onMergeBtnClick()
  const seen = new Set<number>()
  const touched: number[] = []
  for (let turn = 0; turn < maxTurns; turn++) {
    await game.until(() => isPointing() || isOver())
    if (isOver() || !isPointing()) break
    const { step } = GuideManager.Instance
    const leaves = leaveAt.includes(step) && !seen.has(step)
    seen.add(step)
    if (leaves) game = await game.restart(5000)
    else {
      touched.push(step)
      await follow(game)
    }
  }
  return { game, seen: [...seen].sort((a, b) => a - b), touched }
}
