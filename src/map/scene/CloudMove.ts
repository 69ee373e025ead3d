import { Component } from '../../engine/Component'

/** The speed of the clouds in this layer, and the area in which they drift. */
export class cloudSetting extends Component {
  speed = { x: 0, y: 0 }
  mapSize = { width: 0, height: 0 }
}

/** A cloud that drifts at the speed of its layer. What has left on one side comes back on the other. */
export class CloudMove extends Component {
  cloudSetting: cloudSetting | null = null
  speed = { x: 0, y: 0 }
  mapSize = { width: 0, height: 0 }

  override onLoad(): void {
    this.cloudSetting = this.node.parent?.getComponent(cloudSetting) ?? null
    if (!this.cloudSetting) return
    this.speed = this.cloudSetting.speed
    this.mapSize = this.cloudSetting.mapSize
  }

  get realSize(): { width: number; height: number } {
    const { width, height, scaleX, scaleY } = this.node
    return { width: width * Math.abs(scaleX), height: height * Math.abs(scaleY) }
  }

  override update(dt: number): void {
    if (!this.cloudSetting) return
    const { node, speed, mapSize, realSize } = this
    node.x = drift(node.x + speed.x * dt, speed.x, realSize.width / 2, mapSize.width / 2)
    node.y = drift(node.y + speed.y * dt, speed.y, realSize.height / 2, mapSize.height / 2)
  }
}

function drift(position: number, speed: number, half: number, edge: number): number {
  const hasLeft = (speed > 0 && position - half > edge) || (speed < 0 && position + half < -edge)
  return hasLeft ? -position : position
}
