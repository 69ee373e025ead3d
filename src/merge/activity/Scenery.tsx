import { Component } from '../../engine/Component'
import { screen } from '../../engine/screen'
import type { Button } from '../../engine/widgets/Button'
import type { Sprite } from '../../engine/widgets/Sprite'
import { roomAboveBoard, trayBottom, trayTop } from '../screen/BoardRows'

const [sceneHeight, footHeight] = [430, 250]
/** How far the decoration reaches over the upper edge of the tray. */
const overlap = 24

/** The world around the board of an activity. It fills every screen, and the board keeps its place in it. */
export class Scenery extends Component {
  scene!: Sprite
  foot!: Sprite
  ground!: Sprite

  show(activity: number): void {
    this.scene.frame = `atlas:festival/${activity}/scene`
    this.foot.frame = `atlas:festival/${activity}/foot`
    this.ground.frame = `atlas:festival/${activity}/ground`
  }

  override onEnable(): void {
    screen.onChange(this.place)
    this.place()
  }

  override onDisable(): void {
    screen.offChange(this.place)
  }

  private readonly place = () => {
    const half = screen.height / 2
    this.scene.node.scale = Math.max((half - trayTop) / sceneHeight, 1)
    this.foot.node.scale = Math.max((half + trayBottom) / footHeight, 1)
  }
}

export const SceneryPart = () => (
  <node ref="scenery" component={Scenery}>
    <sprite ref="ground" y={(trayTop + trayBottom) / 2} width={750} height={trayTop - trayBottom + 40} />
    <sprite ref="scene" y={trayTop} anchorY={0} width={750} height={sceneHeight} />
    <sprite ref="foot" y={trayBottom} anchorY={1} width={750} height={footHeight} />
  </node>
)

/** What grows over the upper edge of the board. */
export const TrimmingPart = () => <sprite ref="trimming" y={trayTop} width={750} height={2 * overlap} />

const wide = { width: 560, height: 124 }
const narrow = { width: 180, height: 168 }

/** The activity's name, over a level panel or at the left above the points. A tap shows the rules. */
export class TitleSign extends Component {
  sign!: Button
  isWide = false

  show(activity: number): void {
    this.sign.frame = `atlas:festival/${activity}/sign`
  }

  override onEnable(): void {
    screen.onChange(this.place)
    this.place()
  }

  override onDisable(): void {
    screen.offChange(this.place)
  }

  private readonly place = () => {
    const room = roomAboveBoard()
    const { node } = this.sign
    if (this.isWide) {
      node.y = room - 28
      return
    }
    // On short screens it makes room for the points below.
    const scale = Math.min((room - 103) / narrow.height, 1)
    this.node.scale = scale
    node.y = (room + 15) / scale - narrow.height / 2
  }
}

export const TitlePart = (props: { isWide?: boolean; onClick: string }) => (
  <node ref="title" component={TitleSign} with={{ isWide: !!props.isWide }} x={props.isWide ? 0 : -287}>
    <tap ref="sign" {...(props.isWide ? wide : narrow)} onClick={props.onClick}>
      <sprite
        frame="atlas:merge/board/info"
        x={props.isWide ? 246 : 72}
        y={props.isWide ? 34 : 32}
        width={32}
      />
    </tap>
  </node>
)
