import { build } from '../../src/engine/jsx/build'
import type { Children } from '../../src/engine/jsx/elements'
import type { Label } from '../../src/engine/widgets/Label'
import type { ProgressBar } from '../../src/engine/widgets/ProgressBar'
import { DCItemBase } from '../../src/framework/list/DCItemBase'
import { DCList } from '../../src/framework/list/DCList'
import { scrollViewIntegrate } from '../../src/framework/list/scrollViewIntegrate'
import { scrollViewItemBase } from '../../src/framework/list/scrollViewItemBase'
import { ink } from '../../src/framework/widgets/look'
import { UIManager } from '../../src/framework/windows/UIManager'

const count = 1000
const width = 620
const rowHeight = 150

class GroupedRow extends DCItemBase {
  label!: Label
  bar!: ProgressBar
}
class RecycledRow extends scrollViewItemBase {
  label!: Label
  bar!: ProgressBar
  override init(_data: never, index: number): void {
    fill(this, index)
  }
}

function fill({ label, bar }: GroupedRow | RecycledRow, index: number): void {
  label.text = `合成第 ${index + 1} 件道具`
  bar.ratio = (index % 10) / 10
}

/** About as much as the rows of the game hold. */
const parts = () => [
  <sprite name="back" frame="ui/common/card" width={width - 20} height={rowHeight - 12} />,
  <sprite name="icon" frame="atlas:merge/shop/item_tili5" x={-230} width={100} />,
  <label ref="label" x={-30} y={26} size={30} color={ink} width={270} height={40} align="left" />,
  <bar ref="bar" x={-30} y={-26} width={270} height={34} />,
  <button name="go" text="前往" x={205} width={150} height={76} />,
]

const openOn = (list: Children) => {
  const node = build(
    <panel width={680} height={1040} title="一千行">
      {list}
    </panel>,
  )
  UIManager.Instance.CanvasNode!.addChild(node, 4000)
  return node
}

/** A thousand rows in each kind of list. */
export const lists = {
  DCList: () => {
    const itemRenderEvent = (index: number, _group: number, list: DCList) =>
      fill(list.getItemRootComponet(GroupedRow, index)!, index)
    const node = openOn(
      <scroll width={width} height={900} y={-20} component={DCList} with={{ itemRenderEvent }}>
        <node name="content" />
        <template ref="tmpPrefab">
          <node width={width} height={rowHeight} component={GroupedRow}>
            {parts()}
          </node>
        </template>
      </scroll>,
    )
    node.getComponentInChildren(DCList)!.numItems = [count]
  },
  scrollViewIntegrate: () => {
    const node = openOn(
      <scroll width={width} height={900} y={-20} component={scrollViewIntegrate} with={{ spacingY: 0 }}>
        <node name="content" />
        <template ref="item">
          <node width={width} height={rowHeight} component={RecycledRow}>
            {parts()}
          </node>
        </template>
      </scroll>,
    )
    node.getComponentInChildren(scrollViewIntegrate)!.framingLoad(Array(count).fill(null))
  },
}
