import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node, Point } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { MapManager } from '../../world/MapManager'

/** Shows the effect at a point of something on the map, above all else there. */
export function sparkle(parent: Node, { x, y }: Point, done?: () => void): void {
  MapManager.Instance.getMapPropEffectPrefab(prefab => {
    if (!parent.isValid) return
    const effect = prefab.create()
    effect.setPosition(x, y)
    parent.addChild(effect, Number.MAX_SAFE_INTEGER)
    effect.getComponent(MapPropEffect)!.showEnterEffect(done)
  })
}

const sparks = 12
const seconds = 0.9

/** Sparks and a puff of dust around something that has just been built. */
export class MapPropEffect extends Component {
  spark!: Prefab
  puff!: Prefab

  /** Plays once, and takes itself away. */
  showEnterEffect(done?: () => void): void {
    for (let n = 0; n < sparks; n++) this.fly(n)
    for (const side of [-1, 1]) this.blow(side)
    tween(this.node)
      .delay(seconds)
      .call(() => {
        this.node.destroy()
        done?.()
      })
      .start()
  }

  private fly(n: number): void {
    const spark = this.add(this.spark)
    const way = (Math.PI * (n + 0.5)) / sparks
    const far = 130 + 60 * (n % 3)
    const ends = { x: far * Math.cos(way), y: far * Math.sin(way), angle: 120 }
    const size = tween(spark)
      .to(0.2, { scale: n % 2 ? 2 : 1.3 })
      .to(0.5, { scale: 0 })
    spark.scale = 0
    tween(spark)
      .delay(0.05 * (n % 3))
      .together(tween(spark).to(0.7, ends, ease.quadOut), size)
      .start()
  }

  private blow(side: number): void {
    const puff = this.add(this.puff)
    Object.assign(puff, { x: side * 40, scale: 0.4, opacity: 220 })
    tween(puff)
      .to(0.7, { x: side * 150, y: 16, scale: 1.3, opacity: 0 }, ease.quadOut)
      .start()
  }

  private add(part: Prefab): Node {
    const node = part.create()
    this.node.addChild(node)
    return node
  }
}
