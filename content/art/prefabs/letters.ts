import { entry } from '../../drawings/entries'
import { envelope, letterPaper, postmark, stamp } from '../../drawings/post'
import { drawn, type Pictures } from '../../kit/draw'

/** A letter that is open, and the present that came with it. */
export const pictures: Pictures = {
  'letters/paper': drawn(letterPaper()).detailed(1.2),
  'letters/envelope': drawn(envelope()).detailed(1.2),
  'letters/stamp': drawn(stamp()).turned(5).withOverflow(8),
  'letters/postmark': drawn(postmark()),
  'letters/present': drawn(entry('gift')).within(230),
}
