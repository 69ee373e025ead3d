import { Container, Sprite as Picture, Texture, WebGLRenderer } from 'pixi.js'
import { assets } from '../../src/engine/assets/assets'
import { plainFrame } from '../../src/engine/assets/types'
import { engine } from '../../src/engine/Engine'
import { Node } from '../../src/engine/Node'
import { screen } from '../../src/engine/screen'
import { Skeleton } from '../../src/engine/skeleton/Skeleton'
import { webFiles } from '../../src/engine/web/files'
import { setSheetRenderer } from '../../src/engine/web/sheets'
import { Sprite } from '../../src/engine/widgets/Sprite'
import { browserHost } from '../../src/host/browser'
import { setHost } from '../../src/host/Host'
import { picturesOf } from '../../src/looks/heroine/outfit'
import { tapsASecond } from './taps'

const count = 500
const framesARound = 30
const rounds = 20

export interface Measured {
  /** The main thread's time for a frame, in ms. */
  bare: number
  ours: number
  walkers: number
  things: number
  /** How many taps a second the rules can take. */
  taps: { unsaved: number; saved: number }
}

interface Subject {
  move(time: number): void
  draw(): void
}

setHost(browserHost())
const renderer = new WebGLRenderer()
// Few pixels, as only the main thread's time is measured: without a graphics card they would take minutes.
await renderer.init({ width: 375, height: 812, resolution: 0.25, backgroundAlpha: 0 })
document.body.append(renderer.canvas)
setSheetRenderer(renderer)
screen.fit(375, 812)

const xOf = (index: number, time: number) => 375 + 300 * Math.sin(time + index)
const yOf = (index: number, time: number) => 800 + 700 * Math.cos(time * 0.7 + index * 3)

/** PixiJS alone. */
function bare(): Subject {
  const stage = new Container()
  const pictures = Array.from({ length: count }, () => {
    const picture = new Picture({ texture: Texture.WHITE, width: 60, height: 60, anchor: 0.5 })
    stage.addChild(picture)
    return picture
  })
  return {
    move: time => {
      for (let i = 0; i < count; i++) {
        const picture = pictures[i]!
        picture.position.set(xOf(i, time), yOf(i, time))
        picture.rotation = time + i
      }
    },
    draw: () => renderer.render(stage),
  }
}

/** The same pictures as nodes of the game's engine, which does all that it does in every frame. */
function ours(): Subject {
  engine.drawer = {
    draw: stage => renderer.render(stage),
    snapshot: () => Texture.EMPTY,
    drawCalls: 0,
    isLost: false,
    restoreCount: 0,
  }
  const nodes = Array.from({ length: count }, () => {
    const node = new Node()
    node.setSize(60, 60)
    node.addComponent(Sprite).spriteFrame = plainFrame
    engine.root.addChild(node)
    return node
  })
  return {
    move: time => {
      for (let i = 0; i < count; i++) {
        const node = nodes[i]!
        node.setPosition(xOf(i, time), yOf(i, time))
        node.angle = ((time + i) * 180) / Math.PI
      }
    },
    draw: () => engine.step(1 / 60),
  }
}

/** People of the town. */
async function walkers(): Promise<Subject> {
  assets.setFiles(webFiles)
  await Promise.all(['resources', 'atlas'].map(bundle => assets.loadBundle(bundle)))
  await assets.loadFigure('town/heroine')
  const outfit = picturesOf({ head: 'base', body: 'base', hat: 'base' }, 'front', true)
  await Promise.all(Object.values(outfit).map(picture => picture?.load()))
  for (let i = 0; i < 20; i++) {
    const node = new Node()
    node.setPosition(375, 80 * i)
    const figure = node.addComponent(Skeleton)
    figure.data = 'town/heroine'
    figure.wear(outfit)
    figure.setAnimation('model_nvzhu1_guzhang', true)
    engine.root.addChild(node)
  }
  return { move: () => {}, draw: () => engine.step(1 / 60) }
}

/** A map of many things that moves as a whole. */
function things(): Subject {
  const map = new Node()
  map.view.isRenderGroup = true
  engine.root.addChild(map)
  for (let i = 0; i < 4000; i++) {
    const node = new Node()
    node.setSize(30, 30)
    node.setPosition((i * 7919) % 4250, (i * 104729) % 4250)
    node.addComponent(Sprite).spriteFrame = plainFrame
    map.addChild(node)
  }
  return { move: time => map.setPosition(-500 * time, -500 * time), draw: () => engine.step(1 / 60) }
}

const nextFrame = () => new Promise(requestAnimationFrame)

/** The time for which a frame keeps the main thread busy, in ms. The clock is coarse, so a round is added up. */
async function measure(subject: Subject): Promise<number> {
  let time = 0
  for (let frame = 0; frame < framesARound; frame++) {
    await nextFrame()
    const start = performance.now()
    subject.move(frame / 60)
    subject.draw()
    time += performance.now() - start
  }
  return time / framesARound
}

function median(values: number[]): number {
  return values.sort((a, b) => a - b)[values.length >> 1]!
}

const subjects = { bare: bare(), ours: ours() }
await measure(subjects.bare)
await measure(subjects.ours)
const results = { bare: [] as number[], ours: [] as number[] }
// In turn, so that whatever else the machine does affects both.
for (let round = 0; round < rounds; round++) {
  results.bare.push(await measure(subjects.bare))
  results.ours.push(await measure(subjects.ours))
}
async function measureAlone(make: () => Subject | Promise<Subject>): Promise<number> {
  engine.reset()
  const subject = await make()
  await measure(subject)
  return measure(subject)
}
const measured: Measured = {
  bare: median(results.bare),
  ours: median(results.ours),
  walkers: await measureAlone(walkers),
  things: await measureAlone(things),
  taps: tapsASecond(),
}
Object.assign(globalThis, { measured })
