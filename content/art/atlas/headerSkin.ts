import { drawn, type Pictures } from '../../../tools/content/draw'
import { headFrames } from '../../drawings/frames'

/** Rings around the player's picture. */
export const pictures: Pictures = {
  'headerSkin/frame_mu': drawn(headFrames.wood.svg()),
  'headerSkin/frame_ye': drawn(headFrames.daisies.svg()),
  'headerSkin/frame_hai': drawn(headFrames.waves.svg()),
  'headerSkin/frame_jin': drawn(headFrames.crown.svg()),
}
