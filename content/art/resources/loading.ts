import { logo } from '../../drawings/title'
import { titleScene } from '../../drawings/title-scene'
import { drawn, type Pictures } from '../../kit/draw'

/** Morning at the harbour: the first that players see. */
export const pictures: Pictures = {
  'loading/scene': drawn(titleScene()).detailed(1),
  'loading/title': drawn(logo()).detailed(1),
}
