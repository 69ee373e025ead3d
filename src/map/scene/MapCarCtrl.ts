import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { clone } from '../../engine/clone'
import { ease } from '../../engine/ease'
import { Node, type Point } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { host } from '../../host/Host'

/** A car seen from the front and from behind. */
interface Car {
  front: Node
  back: Node
}

const restSeconds = 2
/** After the segment with this number, a car stops for a while. */
const stopAfter = 1

/** Cars that drive along the road of a map. */
export class MapCarCtrl extends Component {
  assetPath = 'mapCar/'
  carArr = ['car_green', 'car_red', 'car_yellow']
  carAsset: Car[] = []
  /** Units of the map a second. */
  speed = 400
  carPath: Point[] = []

  setPath(points: Point[]): void {
    this.carPath = points
  }

  /** Loads the cars, and lets them drive once all are there. */
  init(): void {
    for (const name of this.carArr) {
      LoaderManager.Instance.loadResDir('atlas', this.assetPath + name, SpriteFrame, (error, frames) => {
        if (error || !frames || !this.isValid) return
        const view = (picture: string, index: number) => {
          const node = new Node(String(index))
          const body = new Node(`s_${index}`)
          body.anchorY = 0.25
          body.addComponent(Sprite).frame = frames.find(frame => frame.name === picture) ?? null
          node.addChild(body)
          return node
        }
        this.carAsset.push({ front: view('1', 0), back: view('2', 1) })
        if (this.carAsset.length === this.carArr.length) this.startSchedule()
      })
    }
  }

  startSchedule(): void {
    this.mSchedule()
    this.schedule(this.mSchedule, 40 - Math.floor(10 * host.random()))
  }

  readonly mSchedule = () => {
    const car = this.carAsset[Math.floor(host.random() * this.carAsset.length)]
    if (car) this.carBegin(car)
  }

  carBegin(car: Car): void {
    const [first] = this.carPath
    if (!first) return
    const [front, back] = [clone(car.front), clone(car.back)]
    for (const view of [front, back]) {
      view.setPosition(first.x, first.y)
      this.node.addChild(view)
    }
    this.drive(0, front, back)
  }

  private drive(index: number, front: Node, back: Node): void {
    const [from, to] = [this.carPath[index]!, this.carPath[index + 1]]
    if (!to) {
      front.destroy()
      back.destroy()
      return
    }
    const view = this.setCarDir(from, to, front, back)
    for (const one of [front, back]) one.active = one === view
    stopTweens(view)
    Object.assign(view, { x: from.x, y: from.y, scale: 1 })
    this.rock(view)
    tween(view)
      .to(Math.hypot(to.x - from.x, to.y - from.y) / this.speed, to)
      .delay(index === stopAfter ? restSeconds : 0)
      .call(() => this.drive(index + 1, front, back))
      .start()
  }

  private rock(car: Node): void {
    const bounce = tween(car)
      .to(0.1, { scaleX: 0.98, scaleY: 1.02 }, ease.sineOut)
      .to(0.2, { scaleX: 1.02, scaleY: 0.98 }, ease.sineInOut)
      .to(0.1, { scaleX: 1, scaleY: 1 }, ease.sineOut)
    tween(car).delay(0.5).include(bounce.repeat(3)).repeat().start()
  }

  /** The view that shows the car on its way: from the front as it comes down the screen. */
  setCarDir(from: Point, to: Point, front: Node, back: Node): Node {
    const view = to.y < from.y ? front : back
    // The pictures show the car coming to the left, and going to the right.
    view.children[0]!.scaleX = (to.x - from.x) * (to.y - from.y) < 0 ? -1 : 1
    return view
  }
}
