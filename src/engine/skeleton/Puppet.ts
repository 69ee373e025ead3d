import { Container, Matrix, Sprite as Picture, Texture } from 'pixi.js'
import type { Figure, Movement } from './Figure'
import { pictureAt, valueAt } from './keys'

/** The pictures of a figure, moved by its bones. */
export class Puppet extends Container {
  private readonly bones = new Map<string, Matrix>()
  private readonly pictures = new Map<string, Picture>()

  constructor(
    private readonly figure: Figure,
    /** Finds the picture that is worn under a name. */
    private readonly textureOf: (name: string) => Texture | null,
  ) {
    super()
    for (const bone of Object.keys(figure.bones)) this.bones.set(bone, new Matrix())
    for (const slot of Object.keys(figure.slots)) {
      this.pictures.set(slot, this.addChild(new Picture({ texture: Texture.EMPTY, anchor: 0.5 })))
    }
  }

  /** Takes the pose that a movement has reached; without one, that of rest. */
  pose(movement: Movement | null, seconds: number): void {
    for (const [name, matrix] of this.bones) {
      const { parent, x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1 } = this.figure.bones[name]!
      const keys = movement?.bones?.[name]
      matrix.setTransform(
        x + valueAt(keys?.x, seconds, 0),
        -y - valueAt(keys?.y, seconds, 0),
        x,
        -y,
        scaleX * valueAt(keys?.scaleX, seconds, 1),
        scaleY * valueAt(keys?.scaleY, seconds, 1),
        (-(turn + valueAt(keys?.turn, seconds, 0)) * Math.PI) / 180,
        0,
        0,
      )
      if (parent) matrix.prepend(this.bones.get(parent)!)
    }
    for (const [name, picture] of this.pictures) {
      const { bone, x = 0, y = 0, opacity = 255, picture: rest = null } = this.figure.slots[name]!
      const keys = movement?.slots?.[name]
      const shown = pictureAt(keys?.picture, seconds, rest)
      const texture = (shown && this.textureOf(shown)) || Texture.EMPTY
      picture.texture = texture
      picture.visible = texture !== Texture.EMPTY
      if (!picture.visible) continue
      picture.alpha = valueAt(keys?.opacity, seconds, opacity) / 255
      const matrix = this.bones.get(bone)!
      const middle = matrix.apply({ x, y: -y })
      picture.setFromMatrix(matrix)
      picture.position.copyFrom(middle)
    }
  }
}
