import { entry } from '../../drawings/entries'
import { heroineGreeting } from '../../drawings/heroine'
import { note } from '../../drawings/notes'
import { drawn, emoji, type Pictures } from '../../kit/draw'

/** What only the settings show. */
export const pictures: Pictures = {
  'settings/listener': drawn(heroineGreeting({ hat: 'headphones' })),
  'settings/note_red': drawn(note('pair', ['#ffb09a', '#f2604a'])),
  'settings/note_blue': drawn(note('single', ['#9adcff', '#3f95e0'])),
  'settings/note_violet': drawn(note('pair', ['#d8c4ff', '#9670e0'])),
  'settings/note_green': drawn(note('single', ['#c4f08a', '#6cb83a'])),
  'settings/note_orange': drawn(note('single', ['#ffdd8a', '#f79a2e'])),

  'dialogs/music': drawn(note('pair', ['#ffb09a', '#f2604a'])).within(76),
  'dialogs/sound': emoji('bell', 72).shaded(2),
  'dialogs/reset': emoji('broom', 84).shaded(2),
  'dialogs/redeem': drawn(entry('gift')).within(92),
  'dialogs/service': drawn(entry('club')).within(92),
  'dialogs/feedback': drawn(entry('mail')).within(92),
}
