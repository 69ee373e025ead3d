import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { cutOf } from './Cut'
import { cutPiece, dashesOf, gridOf } from './jigsaw'

/** The side length of the picture, before windows scale it. */
export const photoSide = 352
const covers = [0xffdfb4, 0xffd5a2]
const [coverEdge, nextPaper, nextEdge] = [0xe5a460, 0xfff5d4, 0xf59a3a]
const revealSeconds = 0.4

/** A photo of the album. Paper covers the pieces that are still missing. */
export class PhotoPicture extends Component {
  /** The whole photo, which shows where nothing lies on it. */
  pic!: Sprite
  /** The missing pieces, in their order. */
  cover!: Node
  /** The cuts below pieces, and those on their right. */
  hLine!: Node
  vLine!: Node
  waiting!: Node
  mark!: Prefab
  /** Lies on the next piece, where the picture is large enough for it. */
  next: Node | null = null

  private photoId: RowId = 0
  private count = 0

  /** Shows a photo of `count` pieces, of which the player has the first `unlocked`. */
  show(photoId: RowId, count: number, unlocked: number): void {
    if (photoId !== this.photoId) {
      this.photoId = photoId
      this.count = count
      this.cut()
      this.load()
    }
    this.showPieces(unlocked)
  }

  /** Takes the paper off one more piece. */
  reveal(unlocked: number): void {
    const cover = this.cover.children[unlocked - 1]
    this.showPieces(unlocked)
    if (!cover) return
    cover.active = true
    tween(cover)
      .to(revealSeconds, { scale: 1.25, opacity: 0, angle: 8 })
      .call(() => (cover.active = false))
      .start()
  }

  private load(): void {
    const { photoId } = this
    this.pic.frame = null
    this.waiting.active = true
    LoaderManager.Instance.loadAsset('prefabs', `prefabs/photo/photo${photoId}`, SpriteFrame, frame => {
      if (!this.isValid || this.photoId !== photoId) return
      this.pic.frame = frame
      this.waiting.active = false
    })
  }

  private cut(): void {
    const grid = gridOf(this.count)
    for (const part of [this.cover, this.hLine, this.vLine]) part.destroyChildren()
    for (let index = 0; index < this.count; index++) {
      const piece = cutPiece(grid, index, photoSide)
      const { outline, lower, next } = piece
      const cover = cutOf('piece', this.cover, piece)
      cover.fill(outline, covers[index % covers.length]!).line([...outline, outline[0]!], 1.5, coverEdge)
      cover.node.addChild(this.mark.create())
      for (const [parent, line] of [
        [this.hLine, lower],
        [this.vLine, next],
      ] as const) {
        const cut = cutOf('cut', parent, piece)
        if (line) cut.line(line, 2.4, 0xffffff, 0.45).line(line, 1.1, 0x4a3a5c, 0.7)
      }
    }
  }

  private showPieces(unlocked: number): void {
    const isWhole = unlocked >= this.count
    for (const part of [this.cover, this.hLine, this.vLine]) {
      part.active = !isWhole
      for (const [index, child] of part.children.entries()) {
        stopTweens(child)
        child.active = part === this.cover ? index >= unlocked : index < unlocked
      }
    }
    this.showNext(isWhole ? -1 : unlocked)
  }

  private showNext(index: number): void {
    if (!this.next) return
    this.next.active = index >= 0
    if (index < 0) return
    const piece = cutPiece(gridOf(this.count), index, photoSide)
    this.next.setPosition(piece.x, piece.y)
    this.next.child('paper')?.destroy()
    const paper = cutOf('paper', this.next, { x: 0, y: 0 })
    paper.node.zIndex = -1
    paper.fill(piece.outline, nextPaper)
    for (const dash of dashesOf([...piece.outline, piece.outline[0]!], 7)) paper.line(dash, 3, nextEdge)
  }
}
