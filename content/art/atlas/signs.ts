import { qualityTones } from '../../drawings/events/stage'
import { paper, plates } from '../../drawings/ui'
import { drawn, type Pictures, stack } from '../../kit/draw'
import { panel } from '../../kit/panel'
import { penned, white } from '../look'

/** How rare something is, from the most common to the rarest. */
const qualities = ['bai', 'lv', 'lan', 'zi', 'jin', 'hong']
const frames = qualityTones.map(([light, dark], quality) => {
  const look = { fill: ['#fffdf6', light] as [string, string], rim: dark, edge: dark, depth: 5 }
  return [`frame_${qualities[quality]}`, drawn(paper(24, { ...look, size: [110, 110] }))] as const
})

const film = stack(
  48,
  48,
  panel({ radius: 11, width: 46, height: 36, fill: ['#ffffff', '#fff3da'], edge: [3, '#d9a45d'] }),
  penned(48, '#f5673f', 'M4.3 3.7V6.3L6.3 5Z', 0.9),
)
const arrow = stack(
  48,
  48,
  penned(48, '#c9681a', 'M1.8 7.8C2 5 3.8 3.8 7.6 3.8M5.6 1.6 7.9 3.8 5.6 6', 2.2),
  penned(48, white, 'M1.8 7.8C2 5 3.8 3.8 7.6 3.8M5.6 1.6 7.9 3.8 5.6 6', 1.2),
)

export const pictures: Pictures = {
  ...Object.fromEntries(frames.map(([name, frame]) => [`qualityIcon/${name}`, frame])),
  ...Object.fromEntries(frames.map(([name, frame]) => [`ui/frame/${name}`, frame])),
  'ui/common/img_dengji': drawn(plates.experience).within(100),
  'common/adIcon': film,
  'main/adIcon': film,
  'common/share': arrow,
  'main/share': arrow,
}
