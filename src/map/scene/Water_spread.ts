import { defaultFilterVert, Filter, GlProgram, UniformGroup } from 'pixi.js'
import { Component } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import type { Touch } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'

/** A ring runs outwards and moves the picture away from its centre. All lengths are shares of the picture's width. */
const fragment = `
in vec2 vTextureCoord;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform vec4 uInputClamp;
uniform highp vec4 uOutputFrame;
uniform vec2 center;
uniform float wave_radius; // as far as it can be seen
uniform float waveLow; // from the top of the ring to still water
uniform float wave_offset; // where the top of the ring is
void main() {
  vec2 way = vTextureCoord * uInputSize.xy / uOutputFrame.zw - center;
  way.y *= uOutputFrame.w / uOutputFrame.z;
  float far = length(way);
  float height = (1.0 - smoothstep(0.0, waveLow, abs(far - wave_offset))) * (1.0 - smoothstep(0.0, wave_radius, far));
  vec2 shift = 0.02 * height * way / max(far, 0.001) * uOutputFrame.z * uInputSize.zw;
  gl_FragColor = texture(uTexture, clamp(vTextureCoord - shift, uInputClamp.xy, uInputClamp.zw));
}`

/** Ripples on a background, around the last tap. */
export class Water_spread extends Component {
  bg!: Node
  readonly material = new UniformGroup({
    center: { value: new Float32Array([0.5, 0.5]), type: 'vec2<f32>' },
    wave_radius: { value: 0.3, type: 'f32' },
    waveLow: { value: 0.13, type: 'f32' },
    wave_offset: { value: 0, type: 'f32' },
  })
  /** Seconds from one ring to the next. */
  frequency = 0.18
  stop = false
  waveOffset = 0

  override onLoad(): void {
    this.bg.on('touchend', this.onTap, this)
    if (!engine.drawer) return
    const glProgram = GlProgram.from({ vertex: defaultFilterVert, fragment })
    const ripple = new Filter({ glProgram, resources: { material: this.material }, clipToViewport: false })
    ripple.resolution = 'inherit'
    this.bg.view.filters = [ripple]
  }

  override onDestroy(): void {
    this.bg.off('touchend', this.onTap, this)
    this.bg.view.filters = []
  }

  override update(dt: number): void {
    if (this.stop) return
    if (this.waveOffset > this.frequency) this.waveOffset = 0
    this.waveOffset += dt
    this.material.uniforms.wave_offset = this.waveOffset
  }

  startWave(frequency = 0.18, low = 0.13, radius = 0.3): void {
    this.stop = false
    this.frequency = frequency
    Object.assign(this.material.uniforms, { wave_radius: radius, waveLow: low })
    this.waveOffset = 0
  }

  stopWave(): void {
    this.stop = true
  }

  private onTap({ x, y }: Touch): void {
    const { rect } = this.bg
    const point = this.bg.toLocal(x, y)
    const across = (point.x - rect.x) / rect.width
    this.material.uniforms.center.set([across, 1 - (point.y - rect.y) / rect.height])
    this.waveOffset = 0
  }
}
