import { beforeEach, expect, test } from 'vitest'
import { Component } from './Component'
import { engine } from './Engine'
import { taps } from './input/taps'
import { touches } from './input/touches'
import { build, type Prefab } from './jsx/build'
import { Node } from './Node'
import { NodePool } from './NodePool'
import { isTweening, stopTweens, type Tween, tween } from './Tween'

const log: string[] = []

class Recorder extends Component {
  override onLoad() {
    log.push(`${this.node.name} load`)
  }
  override onEnable() {
    log.push(`${this.node.name} enable`)
  }
  override start() {
    log.push(`${this.node.name} start`)
  }
  override update() {
    log.push(`${this.node.name} update`)
  }
  override onDisable() {
    log.push(`${this.node.name} disable`)
  }
  override onDestroy() {
    log.push(`${this.node.name} destroy`)
  }
}

class Early extends Recorder {
  static override order = -100
}

function nodeAt(name: string, x = 0, y = 0, size = 100, parent = engine.root): Node {
  const node = new Node(name)
  node.setPosition(x, y)
  node.setSize(size, size)
  parent.addChild(node)
  return node
}

beforeEach(() => {
  engine.reset()
  log.length = 0
})

test('component hooks run in order as a node is added, hidden, shown again and destroyed', () => {
  const parent = new Node('a')
  parent.addComponent(Recorder)
  const child = new Node('b')
  child.addComponent(Early)
  parent.addChild(child)
  expect(log).toEqual([])

  engine.root.addChild(parent)
  expect(log.splice(0)).toEqual(['b load', 'a load', 'b enable', 'a enable'])
  engine.step(0.1)
  expect(log.splice(0)).toEqual(['b start', 'a start', 'b update', 'a update'])
  parent.active = false
  engine.step(0.1)
  expect(log.splice(0)).toEqual(['a disable', 'b disable'])
  parent.active = true
  engine.step(0.1)
  expect(log.splice(0)).toEqual(['b enable', 'a enable', 'b update', 'a update'])
  parent.destroy()
  expect(log.splice(0).sort()).toEqual(['a destroy', 'a disable', 'b destroy', 'b disable'])
  expect(child.isValid).toBe(false)
  child.x = 5 // a late write does no harm
})

test('a component added in onLoad is enabled at once; one that is hidden in onLoad never is', () => {
  class Maker extends Component {
    override onLoad() {
      this.node.addComponent(Recorder)
      this.node.parent!.active = false
    }
    override onEnable() {
      log.push('maker enable')
    }
  }
  const parent = nodeAt('parent')
  const node = new Node('made')
  node.addComponent(Maker)
  parent.addChild(node)
  engine.step(0.1)
  expect(log).toEqual(['made load', 'made enable', 'made disable'])
})

test('children are drawn by zIndex, those with the same one in the order they were added', () => {
  const parent = nodeAt('parent')
  const names = () => parent.children.map(one => one.name).join('')
  const views = () => parent.children.every((one, i) => parent.view.children[i] === one.view)
  const [a, b, c] = ['a', 'b', 'c'].map(name => nodeAt(name, 0, 0, 0, parent)) as [Node, Node, Node]
  a.zIndex = 5
  expect(names()).toBe('bca')
  a.zIndex = 0
  expect(names()).toBe('abc')
  parent.insertChild(c, 0)
  expect(names()).toBe('cab')
  b.zIndex = -1
  expect(names()).toBe('bca')
  parent.insertChild(b, 2)
  parent.insertChild(a, 1)
  expect(names()).toBe('cab')
  expect(views()).toBe(true)
})

test('a node can change its parent without moving on the screen or restarting its components', () => {
  const [left, right] = [nodeAt('left', 100, 50), nodeAt('right', 400, 70)]
  right.scaleX = -2
  const node = nodeAt('walker', 10, 20, 10, left)
  node.addComponent(Recorder)
  engine.step(0.1)
  log.length = 0
  node.moveTo(right, 5)
  expect(node.toWorld()).toEqual({ x: expect.closeTo(110), y: expect.closeTo(70) })
  expect([left.children.length, right.children[0], node.zIndex, log]).toEqual([0, node, 5, []])
  right.active = false
  left.addChild(node)
  expect(log).toEqual(['walker disable', 'walker enable'])
})

test('a hook, a timer or a tween that fails holds up nothing else', () => {
  const fail = () => {
    throw new Error('broken')
  }
  class Broken extends Component {
    override onLoad = fail
    override start = fail
  }
  const node = new Node('node')
  node.addComponent(Broken)
  node.addComponent(Recorder)
  expect(() => engine.root.addChild(node)).toThrow('broken')
  node.getComponent(Recorder)!.scheduleOnce(fail)
  node.getComponent(Recorder)!.scheduleOnce(() => log.push('timer'))
  tween(node).call(fail).start()
  tween(node).to(0.1, { x: 10 }).start()
  expect(() => engine.step(0.1)).toThrow()
  expect([log, node.x]).toEqual([['node load', 'node enable', 'timer', 'node start', 'node update'], 10])
  engine.step(0.1)
})

test('points are converted between rotated, scaled and shifted nodes', () => {
  const outer = nodeAt('outer', 100, 200)
  outer.angle = 90
  outer.scale = 2
  const inner = nodeAt('inner', 10, 0, 20, outer)
  expect(inner.toWorld(0, 0)).toEqual({ x: expect.closeTo(100), y: expect.closeTo(220) })
  const back = inner.toLocal(100, 220)
  expect([back.x, back.y]).toEqual([expect.closeTo(0), expect.closeTo(0)])
  inner.setAnchor(0, 0)
  expect(inner.worldRect).toMatchObject({
    x: expect.closeTo(60),
    y: expect.closeTo(220),
    width: expect.closeTo(40),
  })
})

test('timers run at most once a frame, stand still while hidden and end with their component', () => {
  const owner = nodeAt('owner').addComponent(Recorder)
  let fast = 0
  let once = 0
  owner.schedule(() => fast++, 0.01)
  owner.scheduleOnce(() => once++, 1)
  for (let i = 0; i < 5; i++) engine.step(0.5)
  expect([fast, once]).toEqual([5, 1])
  owner.node.active = false
  engine.step(1)
  owner.node.active = true
  expect(fast).toBe(5)
  owner.node.destroy()
  engine.step(1)
  expect(fast).toBe(5)
})

test('tweens carry leftover time into their next step, and a stopped one runs none of its callbacks', () => {
  const node = nodeAt('moved')
  const ends: string[] = []
  tween(node)
    .to(0.5, { x: 100 })
    .by(0.5, { x: 100 })
    .call(() => ends.push('there'))
    .to(1, { opacity: 0 })
    .start()
  engine.step(0.75)
  expect(node.x).toBe(150)
  engine.step(0.75)
  expect([node.x, ends, node.opacity]).toEqual([200, ['there'], 127.5])

  stopTweens(node)
  tween(node)
    .tag(7)
    .delay(1)
    .call(() => ends.push('never'))
    .start()
  stopTweens(node, 7)
  engine.step(2)
  expect(ends).toEqual(['there'])

  let rounds = 0
  const forever = tween(node)
    .delay(0.25)
    .call(() => rounds++)
    .repeat()
    .start()
  engine.step(1)
  expect(rounds).toBe(4)
  forever.stop()
  expect(isTweening(node)).toBe(false)

  const other = nodeAt('other')
  tween(node)
    .together(tween(node).to(0.2, { x: 0 }), tween(other).to(0.6, { y: 60 }))
    .call(() => ends.push('both'))
    .start()
  engine.step(0.5)
  expect([node.x, other.y, ends.length]).toEqual([0, 50, 1])
  engine.step(0.1)
  expect(ends).toEqual(['there', 'both'])
})

test('a tween may be stopped, started anew and followed by others from its own callbacks', () => {
  const node = nodeAt('moved')
  const calls: string[] = []
  const note = (name: string) => () => calls.push(name)
  const outer = tween(node)
    .together(
      tween(node)
        .call(() => outer.stop())
        .call(note('never')),
      tween(node).call(note('never')),
    )
    .start()
  engine.step(0.1)

  let starts = 0
  const again: Tween = tween(node)
    .call(() => starts++ === 0 && again.start())
    .delay(0.1)
    .call(note('end'))
    .start()
  engine.step(0.1)
  engine.step(0.1)
  expect([calls.splice(0), starts]).toEqual([['end'], 2])

  // What begins during a long frame isn't over when that ends.
  const first = node.addComponent(Recorder)
  first.scheduleOnce(() => tween(node).to(0.2, { x: 100 }).start())
  engine.step(3)
  expect(node.x).toBe(0)
  engine.step(0.1)
  expect(node.x).toBe(50)

  tween(node).call(note('round')).repeat().start()
  engine.step(0.1)
  engine.step(0.1)
  expect(calls).toEqual(['round', 'round'])
})

test('a node put into a pool is stored once, and its tweens have ended when it comes back', () => {
  const pool = new NodePool()
  const node = nodeAt('coin')
  tween(node).to(1, { x: 100 }).start()
  engine.step(0.5)
  pool.put(node)
  pool.put(node)
  expect([pool.size, pool.get(), pool.get()]).toEqual([1, node, null])
  engine.root.addChild(node)
  engine.step(0.5)
  expect([node.isLive, node.x]).toEqual([true, 50])
})

test('a touch belongs to the topmost listener under it, until it ends', () => {
  const below = nodeAt('below', 100, 100, 200)
  const above = nodeAt('above', 100, 100, 100)
  const heard: string[] = []
  for (const node of [below, above]) {
    for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) {
      node.on(type, () => heard.push(`${node.name} ${type}`))
    }
  }
  touches.start(1, 100, 100)
  above.setSize(0, 0) // keeps its touch
  touches.move(1, 400, 400)
  above.setSize(100, 100)
  touches.end(1, 110, 110)
  expect(heard.splice(0)).toEqual(['above touchstart', 'above touchmove', 'above touchend'])

  touches.start(1, 30, 30)
  touches.end(1, 500, 500)
  expect(heard.splice(0)).toEqual(['below touchstart', 'below touchcancel'])

  above.active = false
  touches.start(1, 100, 100)
  above.active = true
  touches.claim(touches.all[0]!, above)
  touches.end(1, 100, 100)
  expect(heard).toEqual(['below touchstart', 'below touchcancel', 'above touchend'])
})

test('a node that is not rendered yet swallows touches: neither it nor what lies below reacts', () => {
  const below = nodeAt('below', 0, 0, 100)
  const panel = nodeAt('panel', 0, 0, 100)
  const button = nodeAt('button', 0, 0, 100, panel)
  const tapped: string[] = []
  for (const node of [below, button]) node.on('touchend', () => tapped.push(node.name))
  for (const isSeen of [false, true]) {
    panel.view.renderable = isSeen
    touches.start(1, 0, 0)
    touches.end(1, 0, 0)
    expect(tapped).toEqual(isSeen ? ['button'] : [])
  }
})

test('the parents of a touched node hear the end of the touch, even if the node is removed or hidden', () => {
  const list = nodeAt('list', 0, 0, 500)
  const heard: string[] = []
  for (const type of ['touchmove', 'touchend', 'touchcancel'] as const) list.on(type, () => heard.push(type))
  const changes = [
    (row: Node) => row.removeFromParent(),
    (row: Node) => row.destroy(),
    (row: Node) => (row.active = false),
    (row: Node) => engine.root.addChild(row),
  ]
  for (const change of changes) {
    const row = nodeAt('row', 0, 0, 50, list)
    row.on('touchstart', () => change(row))
    row.on('touchend', () => heard.push('row'))
    touches.start(1, 0, 0)
    touches.start(2, 100, 0)
    expect(touches.on(list).map(touch => touch.id)).toEqual([1, 2])
    touches.cancel(2)
    touches.move(1, 5, 0)
    touches.end(1, 5, 0)
    row.destroy()
  }
  const gone = ['touchcancel', 'touchmove', 'touchcancel']
  expect(heard).toEqual([...gone, ...gone, ...gone, 'touchcancel', 'touchmove', 'row', 'touchend'])
})

test('a touch reaches capturing parents first, then bubbles up, and can be stopped', () => {
  const parent = nodeAt('parent', 0, 0, 500)
  const child = nodeAt('child', 0, 0, 50, parent)
  const heard: string[] = []
  parent.on('touchstart', () => heard.push('capture'), null, true)
  parent.on('touchstart', () => heard.push('parent'))
  child.on('touchstart', touch => {
    heard.push('child')
    if (touch.x > 0) touch.stop()
  })
  touches.start(1, 0, 0)
  touches.start(2, 10, 0)
  expect(heard).toEqual(['capture', 'child', 'parent', 'capture', 'child'])
})

test('a tap after a pause of the game is not taken for a quick one', () => {
  const tap = () => {
    touches.start(1, 0, 0)
    touches.end(1, 0, 0)
  }
  tap()
  taps.noteChange()
  tap()
  expect(taps.areDeliberate).toBe(false)
  engine.isPaused = true
  engine.step(1)
  engine.isPaused = false
  tap()
  expect(taps.areDeliberate).toBe(true)
})

test('a layout fills the fields of the nearest component that has them', () => {
  class Row extends Component {
    title!: Node
  }
  class Window extends Component {
    panel!: Node
    rows: Row[] = []
    row!: Prefab
    title = 'untouched'
  }
  const node = build(
    <node component={Window}>
      <node ref="panel" x={5}>
        <node ref="rows" component={Row}>
          <node ref="title" />
        </node>
        <node ref="rows" component={Row} />
      </node>
      <template ref="row">
        <node component={Row} width={40} />
      </template>
    </node>,
  )
  const window = node.getComponent(Window)!
  expect(window.panel.x).toBe(5)
  expect(window.rows.map(row => row.title?.name)).toEqual(['title', undefined])
  expect(window.title).toBe('untouched')
  expect([window.row.create().width, node.children.length]).toEqual([40, 1])
  expect(() => build(<node component={Row}>{[<node ref="missing" />]}</node>)).toThrow(/"missing".*Row/)
})
