import { build } from './engine/jsx/build'
import type { NodeProps } from './engine/jsx/elements'
import type { Element } from './engine/jsx/runtime'
import { scenes } from './engine/scenes'
import { InitApp } from './shell/InitApp'

/** Fills the screen, whatever its size, with its origin in the middle. */
const Canvas = ({ children }: NodeProps) => (
  <edges name="Canvas" to="screen" left={0} right={0} top={0} bottom={0}>
    {children}
  </edges>
)

/** Has no picture of its own: the page shows one from its first moment until the loading screen covers it. */
const start = () => (
  <node>
    <Canvas>
      <node name="InitApp" component={InitApp} />
    </Canvas>
  </node>
)

/** Everything in the main scene is opened as a window. */
const main = () => (
  <node>
    <Canvas />
  </node>
)

export function addScenes(): void {
  addScene('start', start)
  addScene('main', main)
}

function addScene(name: string, layout: () => Element): void {
  scenes.register(name, {
    load: async progress => progress(1, 1),
    build: () => build(layout()),
  })
}
