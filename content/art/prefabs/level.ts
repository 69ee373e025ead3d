import { helm, helmLight } from '../../drawings/helm'
import { drawn, type Pictures } from '../../kit/draw'

/** The level stands on a ship's wheel, whose lamps light up on the way to the next. */
export const pictures: Pictures = {
  'level/helm': drawn(helm()),
  'level/helm_light': drawn(helmLight()),
}
