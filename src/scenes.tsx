import { Component } from './engine/Component'
import { build } from './engine/jsx/build'
import type { Element } from './engine/jsx/runtime'
import { scenes } from './engine/scenes'
import { screen } from './engine/screen'
import { InitApp } from './framework/InitApp'

/** Keeps the canvas as large as the screen, with its middle in the middle. */
class Canvas extends Component {
  private readonly fit = () => {
    this.node.setSize(screen.width, screen.height)
    this.node.setPosition(screen.width / 2, screen.height / 2)
  }

  override onLoad(): void {
    this.fit()
    screen.onChange(this.fit)
  }

  override onDestroy(): void {
    screen.offChange(this.fit)
  }
}

/** Has no picture of its own: the page shows one from its first moment until the loading screen covers it. */
const start = () => (
  <node>
    <node name="Canvas" component={Canvas}>
      <node name="InitApp" component={InitApp} />
    </node>
  </node>
)

/** Everything in the main scene is opened as a window. */
const main = () => (
  <node>
    <node name="Canvas" component={Canvas} />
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
