import type { Texture } from 'pixi.js'
import { assets } from '../assets/assets'
import { loadForComponent } from '../assets/loadForComponent'
import { SkeletonData, SpriteFrame } from '../assets/types'
import { Component } from '../Component'
import { engine } from '../Engine'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { addSettings } from '../widgets/settings'
import type { Figure } from './Figure'
import { Puppet } from './Puppet'
import { Track } from './Track'

/**
 * A figure whose parts move, tinted by its node's colour. The middle of the figure stands where the node stands.
 * Figures that begin an animation in the same frame stay in step.
 */
export class Skeleton extends Component {
  static override copied = ['loop', 'data', 'animation', 'timeScale', 'paused']

  /** The name of its clothes; without one, or with one that it doesn't have, it wears what it was drawn in. */
  declare skin: string
  /** How fast time passes for it: 1 is as drawn. */
  timeScale = 1
  /** Freezes the figure in its current pose. */
  paused = false
  private isDrawn = true

  private wantedData: SkeletonData | string | null = null
  private shownData: SkeletonData | null = null
  private wantedAnimation = ''
  private isLooping = false
  private puppet: Puppet | null = null
  private playing: Track | null = null
  private readonly textures = new Map<string, Texture | null>()
  private worn: Readonly<Record<string, SpriteFrame | null>> = {}

  /** The figure: loaded data, or its path, which begins with its bundle unless that is `resources`. */
  get data(): SkeletonData | string | null {
    return this.wantedData
  }
  set data(value: SkeletonData | string | null) {
    if (value === this.wantedData) return
    this.wantedData = value
    if (typeof value !== 'string') {
      this.show(value)
      return
    }
    const loaded = assets.loaded(value, SkeletonData)
    this.show(loaded)
    const isWanted = () => this.wantedData === value
    if (!loaded) loadForComponent(this, value, SkeletonData, data => this.show(data), isWanted)
  }

  /** False while nobody can see it: time passes as always, and nothing is drawn. */
  get isSeen(): boolean {
    return this.isDrawn
  }
  set isSeen(value: boolean) {
    if (value === this.isDrawn) return
    this.isDrawn = value
    this.refresh()
  }

  /** The data that is shown now. */
  get skeletonData(): SkeletonData | null {
    return this.shownData
  }

  /** The name of the animation, or "" at rest. One that is set before the data has come begins with it. */
  get animation(): string {
    return this.wantedAnimation
  }
  set animation(name: string) {
    if (!this.figure) this.wantedAnimation = name
    else if (!this.setAnimation(name, this.isLooping)) this.clearTracks()
  }

  /** Whether the animation begins anew each time it ends. */
  get loop(): boolean {
    return this.isLooping
  }
  set loop(value: boolean) {
    this.isLooping = value
    if (this.playing) this.playing.loop = value
  }

  /** The animation that is being played, or has been played to its end. */
  get track(): Track | null {
    return this.playing
  }

  /** The names of all animations, as the file orders them. */
  get animations(): string[] {
    return Object.keys(this.figure?.animations ?? {})
  }

  /** Plays an animation from its beginning. Returns false, and changes nothing, when the figure doesn't have it. */
  setAnimation(name: string, loop = false): boolean {
    if (!this.hasAnimation(name)) return false
    this.wantedAnimation = name
    this.isLooping = loop
    this.playing = new Track(name, this.figure!.animations[name]!, loop)
    this.refresh()
    return true
  }

  hasAnimation(name: string): boolean {
    return Object.hasOwn(this.figure?.animations ?? {}, name)
  }

  /** The length of an animation in seconds; 0 when the figure doesn't have it. */
  durationOf(name: string): number {
    return this.hasAnimation(name) ? this.figure!.animations[name]!.seconds : 0
  }

  /** Shows these pictures in place of the figure's own ones of the same names; null hides one. */
  wear(pictures: Readonly<Record<string, SpriteFrame | null>>): void {
    this.worn = pictures
    this.refresh()
  }

  /** Ends the animation and lets the figure rest. */
  clearTracks(): void {
    this.wantedAnimation = ''
    this.playing = null
    this.refresh()
  }

  override update(dt: number): void {
    const { playing } = this
    if (!playing || this.paused) return
    playing.step(dt * this.timeScale, () => this.isValid && this.playing === playing)
    if (this.isValid && !engine.isCovered) this.refresh()
  }

  override onNodeChange(): void {
    if (!this.puppet) return
    this.puppet.renderable = this.enabled && this.isDrawn
    this.puppet.tint = this.node.color
  }

  override onDestroy(): void {
    this.playing = null
    this.removePuppet()
  }

  /** Brings the looks in line with the animation, the skin and the node. */
  refresh(): void {
    this.onNodeChange()
    if (this.isDrawn) this.puppet?.pose(this.playing?.movement ?? null, this.playing?.time ?? 0)
  }

  private get figure(): Figure | null {
    return (this.shownData?.json as Figure | undefined) ?? null
  }

  private show(data: SkeletonData | null): void {
    this.removePuppet()
    this.shownData = data
    this.playing = null
    if (!this.figure) return
    this.puppet = new Puppet(this.figure, this.textureOf)
    this.node.attachView(this.puppet)
    if (!this.setAnimation(this.wantedAnimation, this.isLooping)) this.clearTracks()
  }

  /** The picture that the skin has for a name; none until it has come. */
  private readonly textureOf = (name: string): Texture | null => {
    const worn = this.worn[name]
    if (worn !== undefined) return worn?.texture ?? null
    const { skins, pictures } = this.figure!
    const path = skins?.[this.skin]?.[name] ?? pictures[name]
    if (!path) return null
    const known = this.textures.get(path)
    if (known !== undefined) return known
    const loaded = assets.loaded(path, SpriteFrame)?.texture ?? null
    this.textures.set(path, loaded)
    if (!loaded) {
      loadForComponent(this, path, SpriteFrame, ({ texture }) => {
        this.textures.set(path, texture)
        this.refresh()
      })
    }
    return loaded
  }

  private removePuppet(): void {
    if (!this.puppet) return
    this.node.detachView(this.puppet)
    this.puppet.destroy({ children: true })
    this.puppet = null
  }
}

addSettings(Skeleton, { skin: '' })

defineWidget('skeleton', Skeleton)
declare module '../jsx/elements' {
  interface Elements {
    skeleton: WidgetProps<Skeleton>
  }
}
