import { shelf } from '../../drawings/cabinet'
import { entry } from '../../drawings/entries'
import { paper } from '../../drawings/ui'
import { drawn, emoji, type Pictures } from '../../kit/draw'
import type { Gradient } from '../../kit/panel'

/** Cards of orders that belong to a season pass or an activity. */
const cards: Record<string, [fill: Gradient, edge: string]> = {
  merge_kuang_hd1: [['#ffeef6', '#ffd3e6'], '#d98ab0'],
  merge_kuang_hd2: [['#eaf4ff', '#cfe4ff'], '#84a9d8'],
  merge_kuang_hd_yx: [['#f1ecff', '#dcd0ff'], '#a08fd8'],
  merge_renwu: [['#fff3d9', '#ffe2ad'], '#d8a654'],
  merge_kuang_hd_sd: [['#ffffff', '#eef4ff'], '#8fb2e2'],
  merge_kuang_hd_xn: [['#fffdf6', '#ffeccb'], '#dd9a3c'],
  merge_kuang_hd_ssqy: [['#fffdf6', '#f6eedd'], '#b98a5a'],
}
const card = ([fill, edge]: [Gradient, string]) => drawn(paper(28, { depth: 6, fill, edge }))

/** The icons of what season passes pay with. */
const coins: Record<string, string> = {
  'MLA/102': 'cherry-blossom',
  'MLA/103': 'tropical-fish',
  'MLA/107': 'crystal-ball',
  'MLA/108': 'rose',
  'MLA/110': 'maple-leaf',
}

/** A slot of the warehouse, which stands on a shelf of dark wood. */
const slot = (fill: Gradient, edge = '#8a5426') =>
  drawn(paper(20, { depth: 4, size: [110, 110], fill, edge }))

export const pictures: Pictures = {
  ...Object.fromEntries(
    Object.entries(cards).map(([name, look]) => [`ui/mergeItem/taskItem/${name}`, card(look)]),
  ),
  ...Object.fromEntries(
    Object.entries(coins).map(([path, icon]) => [`ui/mergeItem/${path}`, emoji(icon, 60).shaded(2)]),
  ),
  'ui/common/img_ck_gezi': slot(['#fffbf2', '#fdebcb']),
  'ui/common/img_ck_gezi_gift': slot(['#f4ffd9', '#c9efa0'], '#5f8f36'),
  'ui/common/img_ck_gezi_time_up': slot(['#f3ece0', '#dccfb9'], '#8a7454'),
  'merge/board/plank': drawn(shelf(560)),
  'showLB/icon/gift': drawn(entry('gift')).within(88),
}
