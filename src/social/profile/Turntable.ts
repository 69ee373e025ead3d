import type { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'

/** All sides of the heroine, in the order in which she turns: from behind or not, and mirrored or not. */
const sides = [
  { isBehind: true, scaleX: -1 },
  { isBehind: false, scaleX: 1 },
  { isBehind: false, scaleX: -1 },
  { isBehind: true, scaleX: 1 },
]

/** Turns the heroine in a window, and lets her clap when she is tapped. */
export class Turntable {
  private side = 1
  private isClapping = false

  constructor(private readonly figure: NPCRoleSkin) {}

  turn(way: 1 | -1): void {
    if (this.isClapping) return
    this.side = (this.side + way + sides.length) % sides.length
    const { isBehind, scaleX } = sides[this.side]!
    this.figure.setDirectionSkin(isBehind)
    const { node } = this.figure
    node.scaleX = Math.abs(node.scaleX) * scaleX
    this.rest()
  }

  clap(): void {
    if (this.isClapping || sides[this.side]!.isBehind) return
    this.figure.setSpineAnimation('model_nvzhu1_guzhang')
    const { track } = this.figure.getCurrentBodySp()
    if (!track) return
    this.isClapping = true
    track.onComplete = () => {
      this.isClapping = false
      this.rest()
    }
  }

  private rest(): void {
    const key = sides[this.side]!.isBehind ? 'model_nvzhu2' : 'model_nvzhu1'
    this.figure.setSpineAnimation(`${key}_idle`, true)
  }
}
