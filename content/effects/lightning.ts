import type { Figure, SlotKeys } from '../../src/engine/skeleton/Figure'
import { foot } from './burst'

/** Bolts that strike at these angles, one after the other. */
export function lightning(animation: string, angles: number[], seconds: number): Figure {
  const names = angles.map((_, n) => `bolt${n}`)
  const strike = (n: number): SlotKeys => {
    const start = (n * seconds) / angles.length
    const end = start + 0.18
    return {
      opacity: [
        ...(n > 0 ? ([[0, 0]] as [number, number][]) : []),
        [start, 0, 'linear'],
        [start + 0.03, 255],
        [start + 0.09, 90],
        [start + 0.12, 255],
        [end, 0],
        [seconds, 0],
      ],
    }
  }
  return {
    bones: Object.fromEntries(names.map((name, n) => [name, { y: foot, turn: angles[n]! }])),
    slots: Object.fromEntries(
      names.map(name => [name, { bone: name, picture: 'bolt', y: foot, opacity: 0 }]),
    ),
    pictures: { bolt: 'atlas:merge/effect/lightning' },
    animations: {
      [animation]: { seconds, slots: Object.fromEntries(names.map((name, n) => [name, strike(n)])) },
    },
  }
}
