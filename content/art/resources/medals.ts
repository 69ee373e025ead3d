import { qualityTones } from '../../drawings/events/stage'
import { medal } from '../../drawings/medal'
import { drawn, type Pictures } from '../../kit/draw'

/** The first is for what has no quality. */
const tones = [['#fff3b0', '#ffc43a'] as const, ...qualityTones.slice(1)]

/** What rewards lie on, by how rare they are. */
export const pictures: Pictures = Object.fromEntries(
  tones.map((colours, quality) => [`ui/award/medal_${quality}`, drawn(medal(colours))]),
)
