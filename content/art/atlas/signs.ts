import { emoji, type Gradient, type Pictures, panel, stack } from '../../../tools/content/draw'
import { penned, white } from '../look'

/** How rare something is, from the most common to the rarest. */
const qualities: Record<string, Gradient> = {
  frame_bai: ['#fffdf8', '#efe3cf'],
  frame_lv: ['#d8f7b8', '#9ddc6c'],
  frame_lan: ['#c9ecff', '#7cc4f2'],
  frame_zi: ['#ecd6ff', '#bb8cf0'],
  frame_jin: ['#fff0a8', '#f9bf3c'],
  frame_hong: ['#ffd0c2', '#f57a5f'],
}
const frames = Object.entries(qualities).map(([name, fill]) => {
  const frame = panel({ radius: 24, width: 110, height: 110, fill, rim: [5, white], shadow: 6 })
  return [name, frame.stretching(24)] as const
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
  'ui/common/img_dengji': emoji('glowing-star', 100).shaded(),
  'common/adIcon': film,
  'main/adIcon': film,
  'common/share': arrow,
  'main/share': arrow,
}
