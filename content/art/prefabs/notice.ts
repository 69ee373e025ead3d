import { type EntryName, entry } from '../../drawings/entries'
import { drawn, emoji, type Pictures, stack } from '../../kit/draw'

const sized = (name: EntryName) => drawn(entry(name)).scaled(2.4)

/** The pictures that announce a new part of the game. */
export const pictures: Pictures = {
  'notice/shop': sized('shop'),
  'notice/depot': stack(264, 264, emoji('package', 220).shaded(8)),
  'notice/club': sized('club'),
  'notice/book': sized('book'),
}
