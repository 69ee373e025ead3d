import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node, Rect } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { host } from '../../host/Host'

/** How large the balls of dust are drawn, and how much of a place one of them hides. */
const [dustSize, hiddenShare] = [190, 0.56]
const [minClouds, maxClouds] = [5, 18]
const [sparks, hammers] = [16, 2]
const blowSeconds = 0.25
/** The reward comes after a moment to see what was built. */
const payDelay = 0.5
/** How many pieces of experience fly to the level. */
const pieces = 5

/** Dust and hammers hide a place while something is built there. Then the dust bursts in a flash of light. */
export class BuildingSite extends Component {
  dust!: Prefab
  hammer!: Prefab
  flash!: Prefab
  spark!: Prefab
  experience!: Prefab
  private area!: Rect
  private readonly clouds: Node[] = []
  private readonly tools: Node[] = []

  /** Begins at once: the first dust rises where the first stroke falls. */
  begin(area: Rect, isMain: boolean): void {
    this.area = area
    this.node.setPosition(area.x + area.width / 2, area.y + area.height / 2)
    this.blowUp()
    if (isMain) for (let n = 0; n < hammers; n++) this.strike(n)
  }

  private add(part: Prefab, x = 0, y = 0): Node {
    const node = part.create()
    node.setPosition(x, y)
    this.node.addChild(node)
    return node
  }

  private blowUp(): void {
    const { width, height } = this.area
    const wanted = Math.sqrt((width * height) / 9)
    const size = Math.max(80, Math.min(wanted, 180))
    const [across, up] = [width, height].map(side => Math.max(1, Math.round(side / size))) as [number, number]
    const thinning = Math.max(1, Math.sqrt((across * up) / maxClouds))
    const [columns, rows] = [Math.ceil(across / thinning), Math.ceil(up / thinning)]
    const count = columns * rows
    for (let n = 0; n < Math.max(count, minClouds); n++) {
      const [column, row] = [n % columns, Math.floor(n / columns) % rows]
      const scatter = () => (host.random() - 0.5) * 0.5
      const x = ((column + 0.5 + scatter()) / columns - 0.5) * width
      const y = ((row + 0.5 + scatter()) / rows - 0.5) * height
      const scale = Math.max(width / columns, height / rows) / (dustSize * hiddenShare)
      this.puff(x, y, scale * (0.9 + 0.45 * host.random()), row / rows)
    }
  }

  private puff(x: number, y: number, scale: number, late: number): void {
    const cloud = this.add(this.dust, x, y * 0.6)
    cloud.children[Math.floor(host.random() * 2)]!.active = false
    cloud.scale = 0.25 * scale
    cloud.opacity = 120
    this.clouds.push(cloud)
    const pace = 0.22 + 0.1 * host.random()
    tween(cloud)
      .delay(0.16 * late)
      .to(blowSeconds, { scale, y, opacity: 255 }, ease.backOut)
      .call(() => {
        tween(cloud)
          .to(pace, { scale: 1.1 * scale, angle: 6 }, ease.sineInOut)
          .to(pace, { scale: 0.94 * scale, angle: -6 }, ease.sineInOut)
          .repeat()
          .start()
      })
      .start()
  }

  /** One hammer after the other, from both sides. */
  private strike(side: number): void {
    const sign = side ? -1 : 1
    const size = Math.max(1, Math.min(this.area.width, this.area.height) / 270)
    const tool = this.add(this.hammer, sign * 54 * size, 20 * side)
    tool.zIndex = 1
    Object.assign(tool, { scaleX: sign * size, scaleY: size, angle: sign * 40 })
    this.tools.push(tool)
    tween(tool)
      .delay(0.13 * side)
      .include(
        tween(tool)
          .to(0.08, { angle: -sign * 35 }, ease.quadIn)
          .call(() => this.chip(tool.x - sign * 50, tool.y - 30))
          .to(0.18, { angle: sign * 40 }, ease.quadOut)
          .repeat(),
      )
      .start()
  }

  private chip(x: number, y: number): void {
    for (let n = 0; n < 3; n++) this.fly(x, y, 0.4 + 0.9 * n, 90, 1.1)
  }

  private fly(x: number, y: number, way: number, far: number, scale: number): void {
    const spark = this.add(this.spark, x, y)
    spark.zIndex = 2
    spark.scale = scale
    tween(spark)
      .to(
        0.45,
        { x: x + far * Math.cos(way), y: y + far * Math.sin(way), angle: 140, scale: 0 },
        ease.quadOut,
      )
      .call(() => spark.destroy())
      .start()
  }

  /** Lets the experience for the building jump out of the dust, and fly to the level. */
  private pay(n: number): void {
    const piece = this.add(this.experience)
    piece.zIndex = 3
    piece.scale = 0
    const x = 62 * (n - (pieces - 1) / 2)
    tween(piece)
      .delay(payDelay + 0.05 * n)
      .to(0.3, { x, y: 90 - Math.abs(x) / 4, scale: 0.8 }, ease.backOut)
      .delay(0.1)
      .call(() => {
        EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'exp', node: piece })
        piece.destroy()
      })
      .start()
  }

  /** Lets the dust burst, and removes the site. */
  finish(isMain: boolean): void {
    const { width, height } = this.area
    for (const tool of this.tools) {
      stopTweens(tool)
      tween(tool).by(0.25, { y: 90, opacity: -255 }, ease.quadOut).start()
    }
    for (const cloud of this.clouds) {
      stopTweens(cloud)
      const { x, y, scale } = cloud
      const ends = { x: 1.5 * x + 40 * Math.sign(x), y: 1.3 * y - 20, scale: 1.25 * scale, opacity: 0 }
      tween(cloud).to(0.45, ends, ease.quadOut).start()
    }
    if (isMain) {
      const light = this.add(this.flash)
      light.scale = 0.3
      const scale = Math.max(1, Math.max(width, height) / 260)
      tween(light).to(0.16, { scale }, ease.quadOut).to(0.5, { opacity: 0 }).start()
      for (let n = 0; n < sparks; n++) {
        const way = (2 * Math.PI * n) / sparks
        const [x, y] = [0.3 * width * Math.cos(way), 0.3 * height * Math.sin(way)]
        this.fly(x, y, way, (0.3 + 0.2 * (n % 3)) * Math.max(width, height), n % 2 ? 2 : 1.4)
      }
    }
    if (isMain) for (let n = 0; n < pieces; n++) this.pay(n)
    tween(this.node)
      .delay(1.5 + payDelay)
      .call(() => this.node.destroy())
      .start()
  }
}

export const Site = () => (
  <node component={BuildingSite}>
    <template ref="dust">
      <node>
        <sprite frame="atlas:map/site/dust0" />
        <sprite frame="atlas:map/site/dust1" />
      </node>
    </template>
    <template ref="hammer">
      <node>
        <sprite frame="atlas:map/site/hammer" x={-30} y={40} />
      </node>
    </template>
    <template ref="flash">
      <sprite frame="atlas:map/site/flash" />
    </template>
    <template ref="experience">
      <sprite frame="atlas:ui/common/img_dengji" />
    </template>
    <template ref="spark">
      <sprite frame="atlas:merge/effect/spark" />
    </template>
  </node>
)
