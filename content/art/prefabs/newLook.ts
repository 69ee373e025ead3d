import { pedestal, qualityTones, stage } from '../../drawings/events/stage'
import { drawn, type Pictures } from '../../kit/draw'
import { headline } from '../headline'

/** The stage on which new looks are shown. */
export const pictures: Pictures = {
  'newLook/stage': drawn(stage()).detailed(1.3),
  'newLook/title': headline('新装扮来啦!', 92),
  ...Object.fromEntries(
    qualityTones.map((_, quality) => [`newLook/pedestal_${quality}`, drawn(pedestal(quality))]),
  ),
}
