import { invitationHeader } from '../../drawings/events/headers'
import { heroine, moves } from '../../drawings/heroine'
import { drawn, type Pictures } from '../../kit/draw'

/** The list of invited friends. */
export const pictures: Pictures = {
  'invite/bay': drawn(invitationHeader()),
  'invite/girl': drawn(heroine({ clothes: 'sailor', mood: 'laugh', openHand: true }, moves.greet(0))).scaled(
    0.48,
  ),
}
