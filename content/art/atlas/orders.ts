import { emoji, type Gradient, type Pictures, panel, stack } from '../../../tools/content/draw'
import { white } from '../look'

/** Cards of orders that belong to a season pass or an activity. */
const cards: Record<string, [fill: Gradient, edge: string]> = {
  merge_kuang_hd1: [['#ffeef6', '#ffd3e6'], '#d98ab0'],
  merge_kuang_hd2: [['#eaf4ff', '#cfe4ff'], '#84a9d8'],
  merge_kuang_hd_yx: [['#f1ecff', '#dcd0ff'], '#a08fd8'],
  merge_renwu: [['#fff3d9', '#ffe2ad'], '#d8a654'],
  merge_kuang_hd_sd: [['#ffe9e2', '#ffc9bb'], '#d9806a'],
  merge_kuang_hd_xn: [['#ffe6e0', '#ffbfb2'], '#d06a58'],
  merge_kuang_hd_ssqy: [['#e8fbf1', '#c5f0da'], '#6fba97'],
}
const card = ([fill, edge]: [Gradient, string]) =>
  panel({ radius: 26, fill, rim: [5, white], edge: [6, edge], shadow: 8 })

/** What passes and activities pay with. */
const coins: Record<string, string> = {
  'MLA/102': 'cherry-blossom',
  'MLA/103': 'tropical-fish',
  'MLA/107': 'crystal-ball',
  'MLA/108': 'rose',
  'MLA/110': 'maple-leaf',
  'IntegralXp/201': 'bell',
  'IntegralXp/202': 'firecracker',
  'IntegralXp/206': 'sushi',
}

const slot = (fill: Gradient) => panel({ width: 110, height: 110, radius: 22, fill, light: '#e0bf86' })

export const pictures: Pictures = {
  ...Object.fromEntries(
    Object.entries(cards).map(([name, look]) => [`ui/mergeItem/taskItem/${name}`, card(look)]),
  ),
  ...Object.fromEntries(
    Object.entries(coins).map(([path, icon]) => [`ui/mergeItem/${path}`, emoji(icon, 60).shaded(2)]),
  ),
  'ui/common/img_ck_gezi': slot(['#fff8e6', '#fdebc8']),
  'ui/common/img_ck_gezi_gift': slot(['#effbdc', '#d5f0ae']),
  'ui/common/img_ck_gezi_time_up': slot(['#efe9df', '#d9cdbb']),
  'merge/board/plank': panel({
    width: 560,
    height: 24,
    radius: 10,
    fill: ['#e9b87a', '#cf9450'],
    edge: [4, '#a96f34'],
    shadow: 5,
  }),
  'showLB/icon/gift': stack(80, 80, emoji('wrapped-gift', 72)).shaded(2),
}
