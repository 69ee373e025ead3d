import { frame, sparkle, speech } from '../../drawings/board'
import { boardPlate, entry, entryDisc } from '../../drawings/entries'
import { dust, flash } from '../../drawings/site'
import { plates } from '../../drawings/ui'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'

/** A bubble that points down at the place it belongs to. */
const bubble = (width: number, look: Parameters<typeof speech>[3] = {}) =>
  svg(width, 84, drawn(speech(width, 84, width / 2, { ...look, radius: 36 })).svg).withOverflow(40)
const over = (ground: Drawing, ...signs: Drawing[]) => stack(ground.width, 84, ground, ...signs)

const around = ['book', 'album', 'decorate', 'worldMap', 'friends', 'club', 'mail', 'settings'] as const

/** What floats above a building site, and the two buttons that are there from the first level on. */
const mapStars: Pictures = {
  'ui/mergeItem/star': emoji('star', 80).shaded(2),
  'map/star_price': over(bubble(140), emoji('star', 62).at(-34, -3).shaded(2)),
  'map/star_build': over(
    bubble(104, { fill: ['#b5ee7e', '#6cc33f'], edge: '#3c8a1f' }),
    emoji('hammer', 58).at(0, -4).shaded(2),
  ),
  'map/star_decorate': over(
    bubble(104, { fill: ['#b5ee7e', '#6cc33f'], edge: '#3c8a1f' }),
    emoji('paintbrush', 58).at(0, -4).shaded(2),
  ),
  'map/star_locked': over(
    bubble(176, { fill: ['#f8f1e4', '#e2d3b8'], edge: '#a8926d' }),
    drawn(plates.lock).within(54).at(-54, -3),
  ),
  'map/boardPlate': drawn(boardPlate()),
  'entry/board': drawn(entry('board')),
  'entry/tasks': drawn(entry('tasks')),
}

/** The buttons around the map that levels unlock. */
const mapEntries: Pictures = {
  'entry/disc': drawn(entryDisc()),
  ...Object.fromEntries(around.map(name => [`entry/${name}`, drawn(entry(name))])),
}

/** Effects of building, and what a guide needs for showing a merge before the board has been loaded. */
const mapBuilding: Pictures = {
  'merge/board/partner': drawn(frame('partner')),
  'merge/effect/spark': drawn(sparkle()),
  'map/site/hammer': emoji('hammer', 130).mirrored().shaded(4),
  'map/site/dust0': drawn(dust(1)).detailed(1.2),
  'map/site/dust1': drawn(dust(2)).detailed(1.2),
  'map/site/flash': flash().detailed(0.6),
}

export const groups = { mapStars, mapEntries, mapBuilding }
