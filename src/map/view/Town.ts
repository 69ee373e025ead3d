import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/AudioManager'
import { ConfigManager } from '../../framework/ConfigManager'
import { LoaderManager } from '../../framework/LoaderManager'
import { MapManager } from '../MapManager'

const popSeconds = 0.6
const fadeSeconds = 0.4
const sparks = 12

/** All things that can be built in the town. Those that stand now are shown. */
export class Town extends Component {
  /** One of the sparks around something new. */
  spark!: Prefab
  /** Every thing by its id, built or not. */
  readonly propCache = new Map<number, Node>()

  override onLoad(): void {
    const standing = MapManager.Instance.getPropList()
    for (const row of ConfigManager.Instance.getDataByLimit('mapVemo', () => true)) {
      const node = new Node(row.itemId)
      node.setAnchor(0.5, 0)
      node.setPosition(Number(row.x), Number(row.y))
      node.active = false
      node.addComponent(Sprite)
      this.node.addChild(node, Number(row.order))
      this.propCache.set(Number(row.id), node)
      if (standing.includes(Number(row.id))) this.show(node)
    }
  }

  /** Pictures of things that nobody has built yet are not loaded. */
  private show(node: Node): void {
    node.getComponent(Sprite)!.frame = `atlas:map/${node.name}`
    node.active = true
  }

  /** Has the picture of something ready that may soon be built. */
  preload(id: number): void {
    const name = this.propCache.get(id)?.name
    if (name) LoaderManager.Instance.preloadAsset('atlas', `map/${name}`, SpriteFrame)
  }

  /** Lets new things pop up among sparks. */
  enter(ids: number[]): void {
    for (const node of this.nodesOf(ids)) {
      this.show(node)
      stopTweens(node)
      Object.assign(node, { opacity: 255, scaleX: 0.3, scaleY: 0.1 })
      tween(node)
        .to(popSeconds * 0.4, { scaleX: 0.9, scaleY: 1.15 }, ease.quadOut)
        .to(popSeconds * 0.2, { scaleX: 1.06, scaleY: 0.92 }, ease.sineInOut)
        .to(popSeconds * 0.4, { scaleX: 1, scaleY: 1 }, ease.backOut)
        .start()
      this.sparkle(node)
    }
    if (ids.length) AudioManager.Instance.playSoundEffectByName('other/yx_wancheng')
  }

  /** Lets what has been cleared away fade. */
  exit(ids: number[]): void {
    for (const node of this.nodesOf(ids)) {
      tween(node)
        .to(fadeSeconds, { opacity: 0 })
        .call(() => {
          node.active = false
        })
        .start()
    }
  }

  private nodesOf(ids: number[]): Node[] {
    return ids.flatMap(id => this.propCache.get(id) ?? [])
  }

  private sparkle({ x, y, width, height }: Node): void {
    for (let n = 0; n < sparks; n++) {
      const spark = this.spark.create()
      const angle = (2 * Math.PI * n) / sparks
      const [right, up] = [Math.cos(angle), Math.sin(angle)]
      const middle = y + height / 2
      spark.setPosition(x + (right * width) / 4, middle + (up * height) / 4)
      this.node.addChild(spark, Number.MAX_SAFE_INTEGER)
      const end = { x: x + right * (width / 2 + 60), y: middle + up * (height / 2 + 60) }
      const grow = tween(spark)
        .to(0.3, { scale: n % 2 ? 2.2 : 1.4 })
        .to(0.5, { scale: 0 })
      spark.scale = 0
      tween(spark)
        .delay(0.15 + 0.03 * (n % 3))
        .together(tween(spark).to(0.8, { ...end, angle: 120 }, ease.quadOut), grow)
        .call(() => spark.destroy())
        .start()
    }
  }
}
