import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { DCItemBase } from '../../framework/list/DCItemBase'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { MergeManager } from '../../merge/MergeManager'
import { setImg1 } from '../../rewards/pictures'
import type { BookGroup } from './pages'

/** The colours of the titles, which take turns. */
const looks = ['orange', 'blue', 'red']
const gap = 8

/** Stands above each chain of the collection book. */
export class BookTitle extends DCItemBase {
  plate!: Sprite
  sign!: Sprite
  title!: Label

  override init({ typeName, listId }: BookGroup, group: number): void {
    this.plate.frame = `ui/common/label_${looks[group % looks.length]}`
    this.title.text = typeName
    // The best item of the chain that the player has had.
    const best = listId.findLast(id => MergeManager.Instance.getCartographyState(id))
    const [sign, title] = [this.sign.node, this.title.node]
    this.sign.frame = null
    sign.active = best !== undefined
    title.x = sign.active ? (sign.width + gap) / 2 : 0
    sign.x = -(title.width + gap) / 2
    if (best) setImg1(DropTpye.Prop, best, sign)
  }
}
