import { contest, pennant, sealRing, teamCard } from '../../drawings/contest'
import { paper } from '../../drawings/ui'
import { drawn, emoji, letter, type Pictures, stack, svg } from '../../kit/draw'
import { down } from '../../kit/fills'

const ended = ['已', '结', '束'].map((char, index) => letter(char, 44).at((index - 1) * 46, 0))
const words = stack(190, 190, ...ended).svg

/** Leaderboards. Their rows in the table `rank` name the first ones. */
export const pictures: Pictures = {
  'ui/rank/top': drawn(contest()).detailed(1.5),
  'ui/rank/background': svg(
    60,
    900,
    `<rect width="60" height="900" fill="${down('#fffaf0', '#fdebcb')}"/><rect width="60" height="7" fill="#ffffff"/>`,
  ).detailed(1),
  'ui/rank/own': drawn(
    paper(34, { fill: ['#8fd6fa', '#58b2ee'], rim: '#ffd35a', edge: '#e09a2c', size: [724, 120] }),
  ),
  'ui/rank/card': drawn(paper(34, { fill: ['#e8f6ff', '#bfe3fb'], edge: '#7fb4dc', size: [230, 330] })),
  'ui/rank/card_chosen': drawn(
    paper(34, { fill: ['#fff6cf', '#ffe08a'], rim: '#ffb53a', edge: '#c9681a', size: [230, 330] }),
  ),
  'ui/rank/point': emoji('bubble-tea', 60),
  'ui/rank/seal': stack(190, 190, drawn(sealRing()), svg(190, 190, `<g fill="#e0402e">${words}</g>`)).turned(
    14,
  ),
  'ui/rank/group': drawn(teamCard()),
  'ui/rank/title': drawn(pennant(['#ff9a7c', '#ee5c3c'])),
  'ui/rank/team': drawn(pennant(['#b79af2', '#8263d6'])),
  'ui/rank/star': emoji('star', 56).shaded(2),
}
