import type { Component } from '../../engine/Component'
import type { Node, Point } from '../../engine/Node'
import type { RowId } from '../tables/ConfigManager'
import type { GameEvent } from './GameEvent'

declare module '../windows/payloads' {
  interface EventPayloads {
    [GameEvent.OnShowEffect]: [ShowEffectParam]
  }
}

/** A flight of something to its landing. The player has already been granted it. */
export interface ShowEffectParam {
  /** The name of the landing. */
  effectName: string
  /** What flies, from where it stands. */
  node: Node
  /** The season pass that it is for. */
  MLAId?: RowId
}

/** Where rewards fly to. */
export interface Landing {
  /** A point of the screen. Nothing flies while there is none. */
  point(flight: ShowEffectParam): Point | null | undefined
  /** Along a line, over an arch, up into the top bar, down until it vanishes, or as a burst of coins. */
  way?: 'line' | 'arch' | 'up' | 'drop' | 'coins'
  /** Called for each thing that has landed. */
  arrive?(): void
  /** The point is looked up once and kept until the screen changes its size, even if the window moves. */
  isFixed?: boolean
}

interface Known {
  landing: Landing
  owner?: Component
}

const landings = new Map<string, Known[]>()

/**
 * Registers a landing for as long as its owner exists: the window that shows what arrives. A landing without
 * an owner is used while there is no such window.
 */
export function defineLanding(effectName: string, landing: Landing, owner?: Component): void {
  landings.set(effectName, [...alive(effectName), { landing, owner }])
}

/** If several windows have registered one, the first of them counts. */
export function landingOf(effectName: string): Landing | undefined {
  const known = alive(effectName)
  return (known.find(({ owner }) => owner) ?? known[0])?.landing
}

function alive(effectName: string): Known[] {
  return (landings.get(effectName) ?? []).filter(({ owner }) => owner?.isValid ?? true)
}
