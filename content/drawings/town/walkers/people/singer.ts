import { oval } from '../../../../kit/outlines'
import { dot, shape, stroke } from '../../../../kit/shapes'
import { afro, curls, heads } from '../heads'
import { amber, both, curly, skins, solid } from '../materials'
import type { Person } from '../person'
import { notes, rising, ukulele } from '../things'

export const singer: Person = {
  name: '阿乐',
  skin: skins.brown,
  head: {
    outline: heads.square,
    eyes: { colours: ['#160d10', '#8a4a26'], y: 252, size: 1.06 },
    brow: '#2e1a18',
    nose: 15,
    front: brush =>
      shape('M226 334Q240 328 254 334Q252 352 240 356Q228 352 226 334Z', '#3d2522') +
      curls(brush, curly, [
        [116, 206, 26],
        [364, 206, 26],
        [126, 160, 36],
        [354, 160, 36],
        [172, 126, 40],
        [308, 126, 40],
        [240, 112, 46],
        [210, 152, 24],
        [272, 152, 24],
      ]),
    side: brush =>
      shape('M304 346Q322 336 340 338Q336 358 322 362Q308 360 304 346Z', '#3d2522') +
      shape(oval(190, 150, 90, 100), '#3d2324') +
      curls(brush, curly, [
        [272, 104, 40],
        [196, 66, 52],
        [264, 60, 48],
        [324, 84, 44],
        [134, 102, 52],
        [96, 166, 52],
        [90, 232, 46],
        [120, 290, 42],
        [172, 300, 34],
        [342, 134, 36],
        [300, 142, 36],
        [252, 150, 44],
        [188, 150, 54],
        [214, 204, 36],
        [160, 230, 50],
        [196, 262, 28],
      ]),
    back: brush =>
      shape(oval(240, 200, 130, 130), '#3d2324') +
      curls(brush, curly, [
        ...afro,
        [150, 320, 36],
        [330, 320, 36],
        [200, 330, 36],
        [282, 330, 36],
        [180, 130, 56],
        [300, 130, 56],
        [240, 190, 60],
        [240, 126, 40],
        [150, 210, 56],
        [330, 210, 56],
        [190, 270, 52],
        [290, 270, 52],
      ]),
    hanging: { front: brush => shape(oval(240, 200, 146, 136), '#3d2324') + curls(brush, curly, afro) },
  },
  clothes: {
    cut: 'coat',
    cloth: { colours: ['#9a62d8', '#7a45be', '#6434a4'], dark: '#250a4e' },
    chest: () =>
      both(stroke('M262 400Q280 460 270 600', '#b57cf0', 7)) +
      stroke('M196 480V452L212 448V474', '#ffc94a', 7) +
      dot(190, 480, 8, '#ffc94a') +
      dot(206, 475, 8, '#ffc94a'),
    neck: (brush, view) => {
      const stripes = stroke('M176 350V500M214 350V500M252 350V500M290 350V500', '#e8503f', 14)
      const end =
        view === 'back'
          ? ''
          : solid(brush, 'M262 400H312L306 520H258Z', amber, {
              on: stroke('M240 470H330M240 500H330', '#e8503f', 12),
              depth: 7,
            })
      const ring = 'M168 366Q240 344 312 366C330 386 326 418 304 426Q240 442 176 426C154 418 150 386 168 366Z'
      return end + solid(brush, ring, amber, { on: stripes, depth: 9 })
    },
    sleeves: { colour: '#8650c8', length: 'long' },
    legs: { trousers: '#4a4468', shoes: '#c9704a' },
  },
  // Plays and hums
  act: {
    near: { front: [292, 486], side: [300, 478], sway: [0, 12, 0], beats: 4 },
    far: { front: [158, 446], side: [374, 428], thing: ukulele },
    bow: 5,
    loose: { front: [448, 280], side: [440, 330], draw: notes, move: rising },
  },
}
