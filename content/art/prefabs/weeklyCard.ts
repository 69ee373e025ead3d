import { airmail, beams, claimMark, postage } from '../../drawings/offers'
import { drawn, emoji, type Pictures, stack } from '../../kit/draw'

/** The colours of the sea on the stamps, from the first day to the last. */
const tones = [
  ['#dff2fd', '#bfe3f6', '#9fd2ee'],
  ['#fff0cf', '#ffe0a0', '#fbcd7c'],
  ['#ecf8d8', '#cfeaae', '#b2db8a'],
  ['#ffe4d2', '#ffc4a0', '#ff9f73'],
  ['#dbf6f1', '#a9e4da', '#7ed2c8'],
  ['#f1e6ff', '#d8c2fb', '#bf9ff0'],
  ['#dcecfd', '#aacef4', '#84b4ec'],
]
const visitors = ['', '', '', '', 'spouting-whale', 'cherry-blossom', '']

/** The weekly card looks like a letter with seven stamps. */
export const pictures: Pictures = {
  'weeklyCard/letter': drawn(airmail()).detailed(1),
  'weeklyCard/glow': drawn(beams()).detailed(1),
  'weeklyCard/claimed': drawn(claimMark()).within(84),
  ...Object.fromEntries(
    tones.map((tone, index) => {
      const last = index === tones.length - 1
      const stamp = drawn(postage(last ? 558 : 178, 250, tone))
      const visitor = visitors[index]
      const [more, size] = [
        last
          ? [emoji('desert-island', 96).at(-166, -14), emoji('dolphin', 80).at(170, -20)]
          : visitor
            ? [emoji(visitor, 40).at(52, -86)]
            : [],
        [stamp.width, stamp.height] as const,
      ]
      return [`weeklyCard/stamp${index + 1}`, stack(...size, stamp, ...more)]
    }),
  ),
  'weeklyCard/stampToday': drawn(postage(190, 262, tones[3]!, true)),
}
