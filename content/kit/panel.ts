import { type Drawing, stack, svg } from './draw'
import { down } from './fills'

/** Colours from the top to the bottom. */
export type Gradient = [top: string, bottom: string]

export interface PanelLook {
  radius: number
  fill: Gradient
  /** Width and colour of the border. */
  rim?: [number, string]
  /** Height and colour of the edge below, as of a thick board. */
  edge?: [number, string]
  /** How far the soft shadow below it reaches. */
  shadow?: number
  /** The colour of a line along the upper edge: light for raised boards, dark for sunken ones. */
  light?: string
  /** The height at which it is mostly used. Without it, the board fits any height. */
  height?: number
  /** The width, if it is fixed. Without it, the board fits any width. */
  width?: number
}

/** A rounded board. It stretches to any size unless both width and height are given. */
export function panel(look: PanelLook): Drawing {
  const { radius, fill, rim, edge, shadow = 0, light } = look
  const { width = 2 * radius + 8, height = 3 * radius } = look
  // In a board for any height, the gradient lies between the corners, where it spreads evenly.
  const paint = look.height ? down(...fill) : down(fill[0], fill[0], fill[1], fill[1])
  const depth = edge?.[0] ?? 0
  const rimWidth = rim?.[0] ?? 0
  // The border overlaps the face by half a unit, so that nothing shines through between them.
  const inset = Math.max(rimWidth - 0.5, 0)

  const board = (look: string, margin = 0, top = margin) => {
    const size = `width="${width - 2 * margin}" height="${height - margin - top}" rx="${radius - margin}"`
    return svg(width, height, `<rect x="${margin}" y="${top}" ${size} ${look}/>`)
  }
  const layers: Drawing[] = []
  if (shadow) {
    const soft = board('fill="#6b3f1d"', 1)
      .blurred(shadow / 3)
      .faded(0.3)
    layers.push(soft.at(0, depth + shadow / 3))
  }
  if (edge) layers.push(board(`fill="${edge[1]}"`).at(0, depth))
  if (light) layers.push(board(`fill="${light}"`, inset))
  layers.push(board(`fill="${paint}"`, inset, light ? inset + 3 : inset))
  if (rim) layers.push(board(`fill="none" stroke="${rim[1]}" stroke-width="${rimWidth}"`, rimWidth / 2))
  const whole = stack(width, height, ...layers).withOverflow(depth + 2 * shadow)
  return look.width && look.height ? whole : whole.stretching(radius)
}
