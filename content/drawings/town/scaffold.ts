import { Brush, type Buildable, type Footed, stand } from '../../kit/brush'
import { many } from '../../kit/repeat'
import { at, box, stroke } from '../../kit/shapes'

const timber = ['#f0c98e', '#c98f4e'] as const
/** The share that is finished. */
const done = 0.56
const pole = 9

/** The first of two building steps: the lower part is finished, the rest stands in a scaffold. */
export function halfBuilt({ after }: Buildable): Footed {
  const [left, up] = after.foot
  const [right, down] = [after.width - left, after.height - up]
  const brush = new Brush()
  const wood = brush.down(...timber)
  const edge = -up + after.height * (1 - done)
  const [from, to, top, base] = [-left + 8, right - 8, -up + 6, down - 8]
  const poles = Math.max(2, Math.round((to - from) / 110))
  const span = (to - from - pole) / (poles - 1)
  const upright = many(poles, n => box(from + n * span, top, pole, base - top, wood, 4))
  const floors = Math.max(1, Math.round((edge - top) / 80))
  const planks = many(floors, n =>
    box(from - 8, edge - n * ((edge - top) / floors) - 8, to - from + 16, 11, wood, 4),
  )
  const brace = stroke(`M${from + pole} ${edge - 4}L${from + span} ${top + 14}`, timber[1], 5, 0.9)
  const built = brush.cut(`M${-left} ${edge}H${right}V${down}H${-left}Z`, stand(after, 0, 0))
  const body = built + brush.soft(upright + brace + planks, 3)
  return brush.finish([left + 10, up + 4, right + 10, down], at(0, 0, body))
}

/** The same for what lies on the ground or hangs in the air: one half is finished, without a scaffold. */
export function halfLaid({ before, after }: Buildable): Footed {
  const reach = ({ foot: [x, y], width, height }: Footed) => [x, y, width - x, height - y] as const
  const sides = reach(before).map((side, index) => Math.max(side, reach(after)[index]!))
  const [left, up, right, down] = sides as [number, number, number, number]
  const brush = new Brush()
  const half = (path: string, drawing: Footed) => brush.cut(path, stand(drawing, 0, 0))
  const [middle, line] = [(right - left) / 2, (down - up) / 2]
  const isTall = up + down > left + right
  const [done, rest] = isTall
    ? [`M${-left} ${line}H${right}V${down}H${-left}Z`, `M${-left} ${-up}H${right}V${line}H${-left}Z`]
    : [`M${-left} ${-up}H${middle}V${down}H${-left}Z`, `M${middle} ${-up}H${right}V${down}H${middle}Z`]
  return brush.finish([left, up, right, down], half(done, after) + half(rest, before))
}
