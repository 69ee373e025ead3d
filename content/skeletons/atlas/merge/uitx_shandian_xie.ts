import type { Figure } from '../../../../src/engine/skeleton/Figure'
import { foot } from '../../../effects/burst'

const seconds = 1.6

/** The glow that breathes behind a running time machine. */
export const figure: Figure = {
  bones: { halo: { y: foot } },
  slots: { halo: { bone: 'halo', picture: 'halo', y: foot, opacity: 120 } },
  pictures: { halo: 'atlas:merge/effect/halo' },
  animations: {
    uitx_shandian_xie: {
      seconds,
      bones: {
        halo: {
          scaleX: [
            [0, 0.9],
            [seconds / 2, 1.15],
            [seconds, 0.9],
          ],
          scaleY: [
            [0, 0.9],
            [seconds / 2, 1.15],
            [seconds, 0.9],
          ],
        },
      },
    },
  },
}
