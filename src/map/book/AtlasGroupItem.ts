import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Label } from '../../engine/widgets/Label'
import type { Layout } from '../../engine/widgets/Layout'
import { AtlasItem } from './AtlasItem'
import type { BookGroup } from './pages'

/** A chain of the collection book as one row, which grows with its items. */
export class AtlasGroupItem extends Component {
  title!: Label
  altasItem!: Prefab
  /** Holds the items. */
  content!: Layout
  /** Holds these and the title. */
  content1!: Layout

  SetData({ typeName, listId }: BookGroup): void {
    this.title.text = typeName
    const { node } = this.content
    while (node.children.length < listId.length) node.addChild(this.altasItem.create())
    for (const [index, item] of node.children.entries()) {
      const id = listId[index]
      item.active = id !== undefined
      if (id !== undefined) item.getComponent(AtlasItem)!.SetData(id)
    }
    this.content.arrange()
    this.content1.arrange()
  }
}
