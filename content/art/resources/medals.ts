import { qualityTones } from '../../drawings/events/stage'
import { medal } from '../../drawings/medal'
import { drawn, type Pictures } from '../../kit/draw'

/** The first one is for rewards without a quality. */
const tones = [['#fff3b0', '#ffc43a'] as const, ...qualityTones.slice(1)]

/** The medals below rewards, by quality. */
export const pictures: Pictures = Object.fromEntries(
  tones.map((colours, quality) => [`ui/award/medal_${quality}`, drawn(medal(colours))]),
)
