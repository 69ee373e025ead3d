import { expect, test } from 'vitest'
import { engine } from '../engine/Engine'
import { touches } from '../engine/input/touches'
import { build } from '../engine/jsx/build'
import { Label } from '../engine/widgets/Label'
import '../engine/widgets'
import { UILoadingDialogCtrl } from './UILoadingDialogCtrl'

test('two speakers take turns, and a tap hurries them along', () => {
  const node = build(
    <node width={100} height={100} component={UILoadingDialogCtrl}>
      <node ref="dialog1">
        <label />
      </node>
      <node ref="dialog2">
        <label />
      </node>
    </node>,
  )
  engine.root.addChild(node)
  const { dialog1, dialog2 } = node.getComponent(UILoadingDialogCtrl)!
  const shown = () => [dialog1, dialog2].map(one => one.active && one.getComponentInChildren(Label)!.text)
  const run = (seconds: number) => {
    for (let frames = Math.round(seconds * 50); frames > 0; frames--) engine.step(0.02 + 1e-9)
  }
  const tap = () => {
    touches.start(1, 0, 0)
    touches.end(1, 0, 0)
  }
  run(0.3)
  expect(shown()).toEqual(['从大城市', false])
  tap()
  expect(shown()).toEqual(['从大城市回老家，你觉得怎么样啊？', false])
  tap()
  run(0.04)
  expect(shown()).toEqual([false, '你呆不'])
  run(2)
  expect(shown()[0]).toMatch(/^是/)
  // The rest, with its two pauses, and the beginning again.
  run(2 * 3)
  expect(shown()).toEqual([false, false])
  run(2 * 2)
  expect(shown()[0]).toMatch(/^从/)
})
