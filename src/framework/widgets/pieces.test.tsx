import { expect, test } from 'vitest'
import { Component } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import { touches } from '../../engine/input/touches'
import { build } from '../../engine/jsx/build'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import '../../engine/widgets'
import '.'
import type { TextButton } from './buttons'

class Window extends Component {
  heading!: Label
  ok!: TextButton
  closeBtn!: Button
  heard: string[] = []
  onOk() {
    this.heard.push('ok')
  }
  onClose() {
    this.heard.push('close')
  }
}

test('the parts of a window fill its fields, call its methods and are laid out', () => {
  const node = build(
    <node component={Window}>
      <panel width={600} height={400} title="设 置" titleRef="heading">
        <button ref="ok" y={-100} text="确 认" icon="town/tulip" onClick="onOk" />
        <closeButton ref="closeBtn" onClick="onClose" />
      </panel>
    </node>,
  )
  engine.root.addChild(node)
  engine.step(0.016)
  const window = node.getComponent(Window)!
  const tap = (x: number, y: number) => {
    touches.start(1, x, y)
    touches.end(1, x, y)
  }
  tap(0, -100)
  tap(290, 200)
  tap(0, 700)
  expect(window.heard).toEqual(['ok', 'close'])

  const ribbon = window.heading.node.parent!
  const width = ribbon.width
  window.heading.text = '一个长得多的标题'
  engine.step(0.016)
  expect(ribbon.width).toBeGreaterThan(width + 100)

  // Text and icon stand in the middle together, the text alone once the icon is gone.
  const [label, icon] = window.ok.node.children
  icon!.setSize(50, 50)
  const together = [icon!.x - 25, label!.x + label!.width / 2]
  expect(together[0]! + together[1]!).toBeCloseTo(0)
  icon!.active = false
  expect(label!.x).toBeCloseTo(0)
})
