import { blossom } from '../../drawings/carnival'
import { type Drawing, drawn, emoji, item, type Pictures, stack, svg } from '../../kit/draw'
import { down } from '../../kit/fills'
import { panel } from '../../kit/panel'
import { penned, white } from '../look'

const coin = (size: number) => emoji('coin', size)
const gem = (size: number) => emoji('gem-stone', size)
const bolt = (size: number) => emoji('high-voltage', size)
const gold = '#ffcf4a'

/** An open chest of wood and brass, with what lies in it. */
function chest(...content: Drawing[]): Drawing {
  const wood = down('#b9733c', '#8a4d22')
  const brass = down('#ffe08a', '#e3a02e')
  const lid = `<path d="M14 46C14 18 26 12 50 12S86 18 86 46Z" fill="${down('#8a4d22', '#5d3012')}"/>`
  const arch = `<path d="M14 46C14 18 26 12 50 12S86 18 86 46" fill="none" stroke="${brass}" stroke-width="6"/>`
  const box = `<rect x="10" y="52" width="80" height="40" rx="7" fill="${wood}"/>`
  const bands = `<path d="M10 56h80v7H10ZM22 52h8v40h-8ZM70 52h8v40h-8Z" fill="${brass}"/>`
  const lock = `<rect x="42" y="52" width="16" height="19" rx="5" fill="${brass}" stroke="#b97a1c" stroke-width="1.5"/>`
  return stack(100, 100, svg(100, 100, lid, arch), ...content, svg(100, 100, box, bands, lock))
}

/** Pays for turning over a card in the draw of a season pass. */
const drawTicket = item(emoji('admission-tickets', 94))

/** A small badge in the corner of a picture that stands for "more". */
const more = (sign: string) =>
  stack(
    40,
    40,
    svg(
      40,
      40,
      `<circle cx="20" cy="20" r="17" fill="${down('#9ae65f', '#57b92f')}" stroke="${white}" stroke-width="4"/>`,
    ),
    penned(40, white, sign, 1.3),
  )
const upwards = 'M5 7.2V3M3.2 4.7 5 2.9 6.8 4.7'
const plus = 'M5 3V7M3 5H7'

const energyBox = item(emoji('package', 92), bolt(44).at(-14, 12).glowing(white, 3))

/** Coins, diamonds and energy, on the board and wherever they are paid. */
export const pictures: Pictures = {
  'merge/shop/item_jinbi1': item(coin(80)),
  'merge/shop/item_jinbi2': item(coin(62).at(-15, -12), coin(66).at(14, 12)),
  'merge/shop/item_jinbi3': item(coin(56).at(0, -20), coin(58).at(-20, 14), coin(60).at(20, 16)),
  'merge/newest/item_jinbi4': item(
    coin(48).at(-14, -26),
    coin(50).at(18, -18),
    coin(52).at(-25, 8),
    coin(54).at(25, 18),
    coin(58).at(-3, 21),
  ),
  'merge/shop/item_jinbi5': item(
    chest(
      coin(38).at(-20, -8),
      coin(38).at(20, -8),
      coin(42).at(0, -16),
      coin(40).at(-7, -2),
      coin(40).at(12, -1),
    ),
  ).glowing(gold),

  'merge/shop/item_zuanshi1': item(gem(78)),
  'merge/shop/item_zuanshi2': item(gem(56).at(-19, -14).turned(-12), gem(66).at(12, 11)),
  'merge/shop/item_zuanshi3': item(
    gem(50).at(-22, -16).turned(-14),
    gem(52).at(22, -12).turned(14),
    gem(66).at(0, 15),
  ),
  'merge/shop/item_zuanshi4': item(emoji('crown', 88).at(0, 12), gem(50).at(0, -24)),
  'merge/shop/item_zuanshi5': item(gem(94), bolt(58).at(0, 2).glowing(white, 4)).glowing(gold),

  'merge/heaps/diamonds_4': item(
    gem(46).at(-25, -18).turned(-16),
    gem(48).at(24, -16).turned(14),
    gem(50).at(-24, 16),
    gem(52).at(24, 18),
    gem(58).at(0, 0),
  ),
  'merge/heaps/diamonds_5': item(
    gem(42).at(0, -31),
    gem(44).at(-24, -12).turned(-16),
    gem(44).at(24, -12).turned(14),
    gem(48).at(-30, 18),
    gem(48).at(30, 18),
    gem(62).at(0, 10),
  ).glowing(gold),
  'merge/heaps/diamonds_6': item(
    chest(gem(38).at(-21, -8), gem(38).at(21, -8), gem(44).at(0, -17), gem(38).at(-9, -1), gem(38).at(12, 0)),
  ).glowing(gold),
  'merge/new/icon_zixuan': item(
    panel({ radius: 22, width: 84, height: 84, fill: ['#fff6da', '#ffdf9a'], rim: [5, '#ffb045'] }),
    penned(78, '#f08a2a', 'M5 2.6V7.4M2.6 5H7.4', 1.5),
  ),

  'merge/shop/item_tili1': item(bolt(82)),
  'merge/newest/item_tili2': item(bolt(66).at(-18, -8), bolt(78).at(14, 6)),
  'merge/shop/item_tili3': item(emoji('low-battery', 84).at(-8, 0), bolt(60).at(20, 10)),
  'merge/shop/item_tili4': item(emoji('battery', 88).at(-10, 0), bolt(70).at(19, 9)),
  'merge/shop/item_tili5': item(
    emoji('battery', 74).at(-22, -6),
    emoji('battery', 74).at(22, -6),
    bolt(86).at(0, 6),
  ).glowing(gold),

  'merge/item_tilibox': energyBox,
  'merge/shop/item_tilibox': energyBox,
  'merge/shop/icon_zuanshi': item(gem(90)),
  'merge/shop/icon_tilishangxian2': item(emoji('battery', 90), more(upwards).at(28, 28)),
  'merge/shop/icon_cangkushangxian1': item(emoji('basket', 92), more(plus).at(28, 28)),
  'merge/shop/hb_pifujiang': item(
    emoji('admission-tickets', 92).turned(-12),
    emoji('dress', 46).at(0, -2).glowing(white, 3),
  ),
  'merge/newest/img_hua': item(drawn(blossom()).within(94)),

  // The same ticket: pages and popups of the passes ask for it by these names.
  'merge/mla/hb_choujiang': drawTicket,
  'merge/mla/hb_choujiang2': drawTicket,
  'merge/mla/hb_choujiang3': drawTicket,
  'merge/mla/hb_naicha': item(emoji('bubble-tea', 94)),
}
