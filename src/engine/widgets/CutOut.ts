import { Mesh, MeshGeometry, Rectangle, Shader, UniformGroup } from 'pixi.js'
import { Component } from '../Component'
import { type Drawer, engine } from '../Engine'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import type { Rect } from '../Node'
import { addSettings } from './settings'

const vertex = `
in vec2 aPosition;
out vec2 vPoint;
uniform mat3 uProjectionMatrix;
uniform mat3 uWorldTransformMatrix;
uniform mat3 uTransformMatrix;
void main() {
  vPoint = aPosition;
  vec3 place = uProjectionMatrix * uWorldTransformMatrix * uTransformMatrix * vec3(aPosition, 1.0);
  gl_Position = vec4(place.xy, 0.0, 1.0);
}`

const fragment = `
in vec2 vPoint;
uniform vec4 uColor;
uniform vec4 uHole; // its middle and half its size
uniform vec2 uEdge; // radius of the corners, width of the soft edge
void main() {
  vec2 corner = abs(vPoint - uHole.xy) - uHole.zw + uEdge.x;
  float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - uEdge.x;
  gl_FragColor = uColor * smoothstep(-uEdge.y, 0.0, outside);
}`

const freshUniforms = () =>
  new UniformGroup({
    uHole: { value: new Float32Array(4), type: 'vec4<f32>' },
    uEdge: { value: new Float32Array(2), type: 'vec2<f32>' },
  })

function meshOf(uniforms: ReturnType<typeof freshUniforms>): Mesh<MeshGeometry, Shader> {
  const shader = Shader.from({ gl: { vertex, fragment }, resources: { uniforms } })
  return new Mesh({ geometry: new MeshGeometry({}), shader })
}

export function compileCutOutShader(drawer: Drawer): void {
  const mesh = meshOf(freshUniforms())
  drawer.snapshot(mesh, new Rectangle(0, 0, 4, 4), 1).destroy(true)
  mesh.geometry.destroy()
  mesh.destroy()
}

/** Fills its node with its colour but for a hole with round corners and a soft edge. */
export class CutOut extends Component {
  /** A rectangle of the node's own space; null for none. Set another one to move it. */
  declare hole: Rect | null
  /** Radius of the hole's corners; half its side makes a circle. */
  declare round: number
  /** Width of the soft edge, inside the hole. */
  declare feather: number

  private view: ReturnType<typeof meshOf> | null = null
  private readonly uniforms = freshUniforms()

  override onLoad(): void {
    if (!engine.drawer) return
    this.view = meshOf(this.uniforms)
    this.node.attachView(this.view)
    this.refresh()
  }

  override onDestroy(): void {
    if (!this.view) return
    this.node.detachView(this.view)
    this.view.geometry.destroy()
    this.view.shader?.destroy()
    this.view.destroy()
  }

  override onNodeChange(): void {
    this.refresh()
  }

  refresh(): void {
    if (!this.view) return
    const { x, y, width, height } = this.node.rect
    this.view.tint = this.node.color
    this.view.renderable = this.enabled
    const [right, bottom, top] = [x + width, -y, -y - height]
    this.view.geometry.positions = new Float32Array([x, top, right, top, right, bottom, x, bottom])
    const hole = this.hole ?? { x: 0, y: 0, width: 0, height: 0 }
    const { uHole, uEdge } = this.uniforms.uniforms
    uHole.set([hole.x + hole.width / 2, -hole.y - hole.height / 2, hole.width / 2, hole.height / 2])
    uEdge.set([Math.min(this.round, hole.width / 2, hole.height / 2), Math.max(this.feather, 0.5)])
    this.uniforms.update()
  }
}

addSettings(CutOut, { hole: null, round: 10, feather: 10 })

defineWidget('cutout', CutOut)
declare module '../jsx/elements' {
  interface Elements {
    cutout: WidgetProps<CutOut>
  }
}
