import { beforeEach, expect, test, vi } from 'vitest'
import { Component, type ComponentType } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import type { Element } from '../../engine/jsx/runtime'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { ScrollView } from '../../engine/widgets/ScrollView'
import '../../engine/widgets'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { forgetInstances } from '../../host/instances'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { DCItemBase } from './DCItemBase'
import { DCList, DCTemplateType } from './DCList'
import { scrollViewIntegrate } from './scrollViewIntegrate'
import { scrollViewItemBase } from './scrollViewItemBase'

let host: HeadlessHost

beforeEach(() => {
  engine.reset()
  forgetInstances()
  host = new HeadlessHost()
  setHost(host)
})

function show<T extends Component>(layout: Element, type: ComponentType<T>): T {
  const node = build(layout)
  engine.root.addChild(node)
  engine.step(0.016)
  return node.getComponentInChildren(type)!
}

// Grouped rows

class Cell extends DCItemBase {
  label!: Label
  static listening = 0
  override init(text: string): void {
    this.label.text = text
  }
  override addEvent(): void {
    Cell.listening++
  }
  override removeEvent(): void {
    Cell.listening--
  }
}

class Book extends Component {
  list!: DCList
  rendered: string[] = []
  onRow(index: number, group: number, list: DCList): void {
    this.rendered.push(`${group}:${index}`)
    list.getItemRootComponet(Cell, index)?.init(`row ${index}`)
  }
  onTitle(group: number): void {
    this.rendered.push(`title ${group}`)
  }
  takeRendered(): string[] {
    return this.rendered.splice(0)
  }
}

/** Rows of 100 by 100 in a view of 200 by 250. */
function openBook(settings: Partial<DCList> = {}): Book {
  Cell.listening = 0
  const events = { itemRenderEvent: 'onRow', titleRenderEvent: 'onTitle' }
  return show(
    <node component={Book}>
      <scroll ref="list" width={200} height={250} component={DCList} with={{ ...events, ...settings }}>
        <node name="content" />
        <template ref="tmpPrefab">
          <node width={100} height={100} component={Cell}>
            <node name="back" x={5} />
            <label ref="label" y={-20} />
          </node>
        </template>
        <template ref="groupTitlePrefab">
          <node width={200} height={40}>
            <node name="ribbon" />
          </node>
        </template>
      </scroll>
    </node>,
    Book,
  )
}

const scrollOf = (component: Component) => component.getComponent(ScrollView)!
const namesIn = (list: DCList) => scrollOf(list).content.children.map(child => child.name)

test('groups are stacked with titles, rows stand in columns, and equal parts of rows share a layer', () => {
  const book = openBook({ isUsingGroupTitle: true, NumberOfCols: 2 })
  const { list } = book
  list.numItems = [3, 0, 2]
  const positionOf = ({ x, y }: Node) => [x, y]
  expect([0, 1, 2].map(index => positionOf(list.getItemChild('label', index)!))).toEqual([
    [-50, -110],
    [50, -110],
    [-50, -210],
  ])
  expect(positionOf(list.getTitleChild('ribbon', 1)!)).toEqual([0, -260])
  expect(list.getTitleChild('ribbon', 2)).toBeNull()
  expect(book.takeRendered()).toEqual(['0:0', '0:1', '0:2', 'title 0', 'title 1'])
  expect(namesIn(list).slice(0, 4)).toEqual(['back_item_0', 'back_item_1', 'back_item_2', 'label_item_0'])
  expect(scrollOf(list).content.height).toBe(470)

  scrollOf(list).scrollTo({ y: 1000 })
  expect(book.takeRendered()).toEqual(['2:3', '2:4', 'title 2'])
  expect(list.getItemRootComponet(Cell, 0)).toBeNull()
  expect(list.getItemRootComponet(Cell, 4)!.getItemChildByName('label')).toBe(list.getItemChild('label', 4))
  expect([0, 1, 2, 3, 4].map(index => list.getItemIndexInGroup(index))).toEqual([0, 1, 2, 0, 1])
})

test('of a thousand rows only the visible ones exist, wherever the list is scrolled to', () => {
  const book = openBook()
  const { list } = book
  const create = vi.spyOn(list.tmpPrefab as { create: () => Node }, 'create')
  list.numItems = [1000]
  for (const [offset, rows] of [
    [0, [0, 1, 2]],
    [50, [0, 1, 2, 3]],
    [100, [0, 1, 2, 3]],
    [40_000, [399, 400, 401, 402]],
    [10, [0, 1, 2]],
  ] as const) {
    scrollOf(list).scrollTo({ y: offset })
    const shown = rows.map(row => list.getItemRootComponet(Cell, row)?.label.text)
    expect(shown, `${offset}`).toEqual(rows.map(row => `row ${row}`))
    expect(
      namesIn(list).filter(name => name.startsWith('label')),
      `${offset}`,
    ).toHaveLength(rows.length)
    expect(Cell.listening, `${offset}`).toBe(rows.length)
  }
  expect(create.mock.calls.length).toBeLessThan(10)

  list.node.destroy()
  expect(Cell.listening).toBe(0)
})

test('rows are rendered again on request, and when they move to another group', () => {
  const book = openBook({ isUsingGroupTitle: true })
  const { list } = book
  list.numItems = [1, 2]
  book.takeRendered()
  list.numItems = [1, 2]
  expect(book.takeRendered()).toEqual([])
  list.refreshList()
  expect(book.takeRendered()).toEqual(['0:0', '1:1', 'title 1'])
  list.numItems = [2, 1]
  expect(book.takeRendered()).toEqual(['0:1', 'title 1'])
  expect(list.getItemChild('label', 1)!.y).toBe(-210)

  // A list that has become shorter shows its end.
  list.numItems = [100]
  scrollOf(list).scrollTo({ y: 5000 })
  list.numItems = [4]
  expect(list.getItemRootComponet(Cell, 3)).not.toBeNull()
  list.numItems = []
  expect(namesIn(list).filter(name => name !== 'scrollBar')).toEqual([])
})

test('a row with a destroyed part is removed completely, and is whole when it comes back', () => {
  const error = vi.spyOn(log, 'error').mockImplementation(() => {})
  const { list } = openBook({ tempItemType: DCTemplateType.PREFAB })
  list.numItems = [100]
  list.getItemChild('back', 0)!.destroy()
  scrollOf(list).scrollTo({ y: 5000 })
  expect(error).toHaveBeenCalledWith(expect.any(String), 'back', 0)
  expect(namesIn(list).filter(name => name.endsWith('_0'))).toEqual([])
  scrollOf(list).scrollTo({ y: 0 })
  expect(list.getItemChild('back', 0)).not.toBeNull()
  error.mockRestore()
})

test('the list scrolls to a row or a title, and StopAutoScroll stops it on the way', () => {
  const { list } = openBook({ isUsingGroupTitle: true })
  list.numItems = [10, 10]
  const offset = () => Math.round(scrollOf(list).offset.y)
  list.scrollToItem(4, 0)
  expect(offset()).toBe(440)
  list.scrollToItem(4, 0, 0.5)
  expect(offset()).toBe(440 - 125)
  const end = scrollOf(list).maxOffset.y
  list.scrollToTitle(1, 0)
  expect(offset()).toBe(Math.round((1060 / 2130) * end))
  list.scrollToItem(20, 0)
  expect(offset()).toBe(end)
  list.scrollToItem(-1, 0)
  expect(offset()).toBe(0)

  list.scrollToItem(9, 1)
  engine.step(0.5)
  const half = offset()
  EventMonitor.Instance.Dispach(GameEvent.StopAutoScroll)
  engine.step(0.5)
  expect([half, offset()]).toEqual([470, 470])
})

// Recycled rows

class Line extends scrollViewItemBase {
  data = ''
  /** How long it takes to create a row, in ms. */
  static costMs = 0
  override init(data: string, index: number): void {
    this.data = `${data}${index}`
    host.advance(Line.costMs)
  }
}

/** Rows of 200 by 200 in a view 1000 high. */
function openLines(width: number): scrollViewIntegrate {
  Line.costMs = 0
  return show(
    <scroll width={width} height={1000} component={scrollViewIntegrate}>
      <node name="content" />
      <template ref="item">
        <node width={200} height={200} component={Line} />
      </template>
    </scroll>,
    scrollViewIntegrate,
  )
}

const rowsOf = (count: number) => Array.from({ length: count }, () => 'row ')
const shownIn = (list: scrollViewIntegrate) =>
  list.allItemArr.filter(node => node.active).map(node => node.getComponent(Line)!.data)

test('a grid creates only the items the view needs, a few per frame, and appears when all are there', () => {
  const list = openLines(640)
  Line.costMs = 1.6
  const done = vi.fn()
  list.framingLoad(rowsOf(100), null, done)
  const counts: number[] = []
  const isSeen: boolean[] = []
  while (!done.mock.calls.length && counts.length < 20) {
    engine.step(0.016)
    counts.push(list.allItemArr.length)
    isSeen.push(list.node.view.renderable)
  }
  expect(counts).toEqual([3, 6, 9, 12, 15, 18])
  expect(isSeen).toEqual([false, false, false, false, false, true])
  const { lineHeight, visitedItemCount, oneLineNum, content } = list
  expect([lineHeight, visitedItemCount, oneLineNum, content!.height]).toEqual([220, 4, 3, 7480])
  expect(list.allItemArr.slice(0, 4).map(({ x, y }) => [x, y])).toEqual([
    [-220, -100],
    [0, -100],
    [220, -100],
    [-220, -320],
  ])
})

test('rows are reused while scrolling: hidden at the end of the list, filled again on the way back', () => {
  const list = openLines(640)
  list.framingLoad(rowsOf(19))
  engine.step(0.016)
  const nodes = new Set(list.allItemArr)
  scrollOf(list).scrollTo({ y: 5000 })
  expect(shownIn(list)).toEqual(Array.from({ length: 16 }, (_, index) => `row ${index + 3}`))
  expect([list.activeHeadIndex, list.activeTailIndex]).toEqual([3, 18])
  scrollOf(list).scrollTo({ y: 0 })
  expect(shownIn(list)).toEqual(Array.from({ length: 18 }, (_, index) => `row ${index}`))
  expect(new Set(list.allItemArr)).toEqual(nodes)
})

test('wherever a list of a thousand rows is scrolled to, rows fill the view', () => {
  const list = openLines(200)
  list.framingLoad(rowsOf(1000))
  engine.step(0.016)
  for (const offset of [300, 900, 100_000, 99_500, 218_990, 0]) {
    scrollOf(list).scrollTo({ y: offset })
    const top = scrollOf(list).offset.y
    const tops = list.allItemArr.map(node => 100 - node.y - 200)
    expect(Math.min(...tops), `offset ${offset}`).toBeLessThanOrEqual(top)
    expect(Math.max(...tops) + 220, `offset ${offset}`).toBeGreaterThanOrEqual(Math.min(top + 1000, 220_000))
    expect(shownIn(list)[0], `offset ${offset}`).toBe(`row ${list.activeHeadIndex}`)
  }
  expect(list.allItemArr).toHaveLength(6)
})

test('new data replaces a load that is still going on, and an empty list works too', () => {
  const list = openLines(200)
  Line.costMs = 1
  const first = vi.fn()
  const second = vi.fn()
  list.framingLoad(rowsOf(100), null, first)
  engine.step(0.016)
  scrollOf(list).scrollTo({ y: 500 })
  list.framingLoad(['new '], null, second)
  for (let frame = 0; frame < 10; frame++) engine.step(0.016)
  expect(shownIn(list)).toEqual(['new 0'])
  expect([first, second].map(done => done.mock.calls.length)).toEqual([0, 1])
  list.framingLoad([], null, second)
  engine.step(0.016)
  expect(second).toHaveBeenCalledTimes(2)
  expect([list.content!.height, list.activeTailIndex]).toEqual([0, -1])
})

test('while a list scrolls by itself, further scroll commands are ignored for a second', () => {
  const list = openLines(200)
  list.framingLoad(rowsOf(100))
  engine.step(0.016)
  list.scrollToBottom(20)
  list.scrollToBottom(1)
  for (let frame = 0; frame < 11; frame++) engine.step(0.1)
  expect(scrollOf(list).offset.y).toBeCloseTo(220 * 19)
  list.scrollToBottom(1)
  for (let frame = 0; frame < 11; frame++) engine.step(0.1)
  expect(scrollOf(list).offset.y).toBeCloseTo(0)
})
