import { Paints } from '../kit/paints'
import { stroke } from '../kit/shapes'
import { type Plate, plate } from './ui'

/** The warehouse: a cabinet that grows with its shelves. */

const radius = 34

/** Its frame and back wall. Shelves are laid over it. */
export function cabinet(): Plate {
  const paints = new Paints()
  const [width, height] = [2 * radius + 20, 3 * radius]
  const box = (inset: number, round: number) => {
    const [wide, high] = [width - 2 * inset, height - 2 * inset]
    return `<rect x="${inset}" y="${inset}" width="${wide}" height="${high}" rx="${round}"`
  }
  const wall = paints.down('#8f5a2c', ['#a66d39', 1 / 3], ['#a66d39', 2 / 3], '#b57b44')
  const wood = paints.down('#f2c78a', ['#e0a765', 1 / 3], ['#d79a56', 2 / 3], '#c98745')
  const body = [
    `${box(2, radius)} fill="#4a2410" opacity=".35" transform="translate(0 8)" filter="${paints.blur(5)}"/>`,
    `${box(0, radius)} fill="#9c5f2a" transform="translate(0 8)"/>`,
    `${box(0, radius)} fill="${wood}"/>`,
    `${box(13, radius - 10)} fill="${wall}"/>`,
    `${box(14, radius - 11)} fill="none" stroke="#5a3010" stroke-width="6" opacity=".45" filter="${paints.blur(2.5)}"/>`,
    `${box(2.5, radius - 2)} fill="none" stroke="#ffe6b8" stroke-width="3" opacity=".8"/>`,
  ]
  return plate(paints, width, height, body, 20, [radius, radius, radius, radius])
}

/** A shelf of the cabinet. It stretches sideways. */
export function shelf(width = 60): Plate {
  const paints = new Paints()
  const height = 20
  const board = `<rect width="${width}" height="${height}" rx="9"`
  const body = [
    `${board} fill="#3a1d0a" opacity=".45" transform="translate(0 8)" filter="${paints.blur(4)}"/>`,
    `${board} fill="#a9662f" transform="translate(0 4)"/>`,
    `${board} fill="${paints.down('#f9d59c', '#e3a965', '#cf9150')}"/>`,
    stroke(`M9 5H${width - 9}`, '#fff0cf', 3, 0.75),
  ]
  return plate(paints, width, height, body, 14, [20, 0, 20, 0])
}
