import { Brush, type Buildable, type Footed, type MovingPart, stand } from '../../kit/brush'
import { dot, ellipse, shape, stroke } from '../../kit/shapes'
import { drawFurniture, footLine, furniture, type GroupName, type LookName } from '../furniture'
import { stages } from './stages'
import { things } from './things'
import { yard } from './yard'

// Furniture with several looks, scaled to its place in the town.

/** How far furniture stands behind the front edge of a room's floor. */
const behindEdge = 24

interface Site {
  scale: number
  isInside?: boolean
  /** What players find there before they build. */
  before: () => Footed
}

/** Furniture under a dust sheet. */
const covered = (width: number, height: number) => (): Footed => {
  const brush = new Brush(true)
  const [half, top] = [width / 2, -height]
  const sheet = `M${-half} 0Q${-half + 6} ${top * 0.6} ${-half + 14} ${top + 12}Q${-half * 0.3} ${top - 8} ${half * 0.2} ${top + 6}T${half - 12} ${top + 14}Q${half - 4} ${top * 0.5} ${half} 0Q${half * 0.7} -9 ${half * 0.5} 0T0 0T${-half * 0.5} 0T${-half} 0Z`
  const folds = [-0.5, -0.1, 0.34].map(x =>
    stroke(`M${half * x} ${top + 22}Q${half * x - 7} ${top / 2} ${half * (x - 0.06)} -8`, '#8a7a6a', 3, 0.4),
  )
  const body =
    ellipse(0, 0, half * 1.06, 7, '#4a3426', 0.34) + brush.soft(shape(sheet, '#d8ccb8')) + folds.join('')
  return brush.finish(
    [half + 8, height + 12 + behindEdge, half + 8, 0],
    `<g transform="translate(0 ${-behindEdge})">${body}</g>`,
  )
}

/** A post in the water, with the end of a rope. */
const mooring = (): Footed => {
  const brush = new Brush(true)
  const post = shape('M-11 0V-74Q0 -84 11 -74V0Z', brush.across('#c98e5c', '#8a5a34'))
  const rope = stroke('M-12 -56Q0 -48 12 -56M-12 -48Q0 -40 12 -48M10 -46Q30 -30 24 -4', '#d8c49a', 5)
  return brush.finish([50, 96, 50, 14], ellipse(0, 0, 34, 8, '#ffffff', 0.5) + post + rope)
}

const sites: Record<GroupName, Site> = {
  bed: { scale: 0.5, isInside: true, before: () => stages.guestBed().before },
  wardrobe: { scale: 0.5, isInside: true, before: covered(92, 124) },
  desk: { scale: 0.5, isInside: true, before: covered(126, 72) },
  sofa: { scale: 0.52, isInside: true, before: () => stages.couch().before },
  bookshelf: { scale: 0.5, isInside: true, before: () => stages.bookWall().before },
  stove: { scale: 0.5, isInside: true, before: () => stages.kitchen().before },
  counter: { scale: 0.48, isInside: true, before: () => stages.reception().before },
  display: { scale: 0.6, before: () => things.flowerStand().before },
  piano: { scale: 0.5, isInside: true, before: () => stages.piano().before },
  bath: { scale: 0.46, isInside: true, before: covered(130, 62) },
  fountain: { scale: 1, before: () => things.fountain().before },
  bench: { scale: 0.6, before: () => yard.catBench().before },
  gate: { scale: 0.55, before: () => things.gate().before },
  boat: { scale: 0.7, before: mooring },
}

function placed<Name extends GroupName>(group: Name, look: LookName<Name>): Footed {
  const { width, height } = furniture[group]
  const { scale, isInside } = sites[group]
  const [half, up, lift] = [(width / 2) * scale, (height - footLine) * scale, isInside ? behindEdge : 0]
  const whole = {
    width,
    height,
    foot: [width / 2, height - footLine] as [number, number],
    svg: drawFurniture(group, look),
  }
  const down = Math.max(0, footLine * scale - lift)
  return new Brush().finish([half, up + lift, half, down], stand(whole, 0, -lift, scale))
}

/** Drops that leap over the basin. They fit all looks of the fountain. */
function drops(): MovingPart {
  const brush = new Brush()
  const leap = [-66, -48, -26, 26, 48, 66].map((x, index) => {
    const y = -64 + Math.abs(x) * 0.7
    return dot(x, y, 5 + (index % 3), '#ffffff', 0.9) + dot(x * 0.8, y - 18, 4, '#d6f6ff', 0.9)
  })
  return { how: 'flows', drawing: brush.finish([80, 90, 80, 10], leap.join('')), at: [0, -70] }
}

/** The looks of a piece. The first one is the default that players build. */
export const looksOf = (group: GroupName): string[] => Object.keys(furniture[group].looks)

/** "bed" is the default bed, "bed_shell" another look of it. */
export const furnishings: Record<string, () => Buildable> = Object.fromEntries(
  (Object.keys(furniture) as GroupName[]).flatMap(group =>
    looksOf(group).map((look, index) => [
      index === 0 ? group : `${group}_${look}`,
      () => ({
        before: sites[group].before(),
        after: placed(group, look as LookName<typeof group>),
        ...(group === 'fountain' && { moving: [drops()] }),
      }),
    ]),
  ),
)
