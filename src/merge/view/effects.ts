import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { NodePool } from '../../engine/NodePool'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { EffectType } from '../../framework/tables/LevelUtils'
import { centreOf } from './boardPoints'

/** The feet of an effect lie below the middle of its cell. */
const footBelow = 88
const splashBelow = 108

/** Effects that play once. */
const flashes: Partial<Record<EffectType, string>> = {
  [EffectType.Merge]: 'uitx_merge_hecheng',
  [EffectType.SuperProps]: 'uitx_merge_boom',
}

/** One kind of effect. Its nodes are used again and again. */
class Effects {
  private readonly pool = new NodePool()

  constructor(
    private readonly layer: Node,
    private readonly template: Prefab,
    private readonly below: number,
    private readonly zIndex = 0,
  ) {}

  show(cell: number): Node {
    const node = this.pool.get() ?? this.template.create()
    const { x, y } = centreOf(cell)
    node.active = true
    node.opacity = 255
    node.setPosition(x, y - this.below)
    this.layer.addChild(node, this.zIndex)
    return node
  }

  hide(node: Node): void {
    this.pool.put(node)
  }

  /** Plays an animation once and takes the effect away again. */
  flash(cell: number, animation: string): void {
    const node = this.show(cell)
    const skeleton = node.getComponent(Skeleton)!
    if (skeleton.setAnimation(animation)) skeleton.track!.onComplete = () => this.hide(node)
    else this.hide(node)
  }

  clear(): void {
    this.pool.clear()
  }
}

/** Effects above the items: some stay as long as something goes on there, others flash up once. */
export class TopEffectView extends Component {
  productionEffect!: Prefab
  selfDropEffect!: Prefab
  mergeEffect!: Prefab
  chargeEffect!: Prefab
  xieEffect!: Prefab
  zhiEffect!: Prefab
  shandianEffect!: Prefab

  /** What stays over each cell. */
  private readonly standing = new Map<number, { type: EffectType; parts: [Effects, Node][] }>()
  private kinds!: Partial<Record<EffectType, Effects[]>>

  override onLoad(): void {
    const of = (template: Prefab, zIndex?: number) => new Effects(this.node, template, footBelow, zIndex)
    this.kinds = {
      [EffectType.CanProduction]: [of(this.productionEffect)],
      [EffectType.CanSelpDrop]: [of(this.selfDropEffect)],
      [EffectType.Merge]: [of(this.mergeEffect)],
      [EffectType.SuperProps]: [of(this.chargeEffect)],
      [EffectType.ContinueAccelerate]: [
        of(this.xieEffect, 997),
        of(this.zhiEffect, 998),
        of(this.shandianEffect, 999),
      ],
    }
  }

  override onDestroy(): void {
    for (const effects of Object.values(this.kinds ?? {}).flat()) effects.clear()
  }

  showEffect(cell: number, type: EffectType): void {
    const kinds = this.kinds[type]
    if (!kinds) return
    const animation = flashes[type]
    if (animation) {
      kinds[0]!.flash(cell, animation)
      return
    }
    if (this.standing.get(cell)?.type === type) return
    this.hideEffect(cell)
    this.standing.set(cell, { type, parts: kinds.map(kind => [kind, kind.show(cell)]) })
  }

  /** Ends what stays over a cell. */
  hideEffect(cell: number): void {
    for (const [kind, node] of this.standing.get(cell)?.parts ?? []) kind.hide(node)
    this.standing.delete(cell)
  }

  ashEffect(cell: number): void {
    this.fade(cell, 100)
  }

  highEffect(cell: number): void {
    this.fade(cell, 255)
  }

  private fade(cell: number, opacity: number): void {
    for (const [, node] of this.standing.get(cell)?.parts ?? []) node.opacity = opacity
  }
}

/** Puffs of dust under items that land. */
export class BottomEffectView extends Component {
  dropEffect!: Prefab
  private drops!: Effects

  override onLoad(): void {
    this.drops = new Effects(this.node, this.dropEffect, splashBelow)
  }

  override onDestroy(): void {
    this.drops?.clear()
  }

  showEffect(cell: number, type: EffectType): void {
    if (type === EffectType.Drop) this.drops.flash(cell, 'uitx_merge_luodi')
  }
}
