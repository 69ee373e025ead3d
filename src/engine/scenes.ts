import type { Node } from './Node'

/** A scene of the game: `load` fetches what it is made of, `build` makes its tree. */
export interface SceneSource {
  load(progress: (finished: number, total: number) => void): Promise<void>
  build(): Node
}

/** Shows one scene at a time, and keeps the nodes that outlive them. */
class Scenes {
  /** The running scene. */
  current: Node | null = null
  /** Holds the running scene below the nodes that outlive it. */
  root: Node | null = null
  private readonly sources = new Map<string, SceneSource>()

  register(name: string, source: SceneSource): void {
    this.sources.set(name, source)
  }

  /** Fetches a scene so that `load` can show it at once. */
  async preload(name: string, progress: (finished: number, total: number) => void = () => {}): Promise<void> {
    await this.source(name).load(progress)
  }

  /** Destroys the running scene and shows another; `launched` is called once that is in place. */
  async load(name: string, launched: () => void = () => {}): Promise<void> {
    const source = this.source(name)
    await source.load(() => {})
    this.current?.destroy()
    const scene = source.build()
    scene.name = name
    this.current = scene
    this.root?.addChild(scene, -1)
    launched()
  }

  /** Keeps a node through every change of scene. */
  keep(node: Node): void {
    if (this.root && node.parent !== this.root) this.root.addChild(node)
  }

  private source(name: string): SceneSource {
    const source = this.sources.get(name)
    if (!source) throw new Error(`There is no scene "${name}"`)
    return source
  }

  clear(): void {
    this.current = null
    this.sources.clear()
  }
}

export const scenes = new Scenes()
