// PixiJS adds these features to a renderer only if they are imported before it starts.
import 'pixi.js/filters'
import 'pixi.js/graphics'
import 'pixi.js/mesh'
import 'pixi.js/sprite-nine-slice'
import {
  AlphaMask,
  BufferImageSource,
  CanvasSource,
  ColorMask,
  type Container,
  DOMAdapter,
  extensions,
  ImageSource,
  type Rectangle,
  StencilMask,
  type Texture,
  WebGLRenderer,
} from 'pixi.js'
import { assets } from '../assets/assets'
import { type Drawer, engine } from '../Engine'
import { touches } from '../input/touches'
import { screen } from '../screen'
import { ScrollView } from '../widgets/ScrollView'
import { webFiles } from './files'
import { loadFonts } from './fonts'
import { setSheetRenderer } from './sheets'
import { soundOnTouch } from './speaker'
import { PageTitle } from './title'

/** More device pixels than this for one page pixel cost a lot and can hardly be seen. */
const maxPixelRatio = 2

/** The more textures a single draw call may use, the more each pixel costs. */
const maxSheetsPerDrawCall = 4

/** Time between two frames while the title hides the game. */
const coveredMs = 4

/** How full the title's bar is once the scripts are loaded, as a share of 1. */
const scriptsShare = 0.25

/** When the latest frame began, as the page tells the time. */
let lastFrameMs = 0

/** Gives the engine a page to draw on, take touches from and play sounds in, and starts its frames. */
export async function startPage(): Promise<void> {
  const title = document.querySelector<HTMLElement>('.title')
  if (title) engine.title = new PageTitle(title)
  engine.title?.fill(scriptsShare)
  assets.setFiles(webFiles)
  soundOnTouch()
  const [renderer] = await Promise.all([createRenderer(), loadFonts()])
  setSheetRenderer(renderer)
  engine.drawer = new PageDrawer(renderer)
  const { canvas } = renderer
  document.body.append(canvas)
  keepFitted(renderer)
  hearTouches(canvas)
  runFrames()
}

/** Creates a renderer with only the features that the game uses. */
async function createRenderer(): Promise<WebGLRenderer> {
  extensions.add(AlphaMask, ColorMask, StencilMask, ImageSource, CanvasSource, BufferImageSource)
  const renderer = new WebGLRenderer()
  const size = fitScreen()
  const canvas = canvasOf(size)
  // Otherwise PixiJS would create a second WebGL context as it starts, to find out what the device can do.
  const adapter = DOMAdapter.get()
  DOMAdapter.set({ ...adapter, createCanvas: () => canvas })
  await renderer.init({
    ...size,
    canvas,
    backgroundAlpha: 0,
    autoDensity: true,
    skipExtensionImports: true,
  })
  DOMAdapter.set(adapter)
  const limitSheets = () => {
    renderer.limits.maxBatchableTextures = maxSheetsPerDrawCall
  }
  limitSheets()
  // When the context is restored, PixiJS reads the device's limit again, but its shaders are made for ours.
  canvas.addEventListener('webglcontextrestored', limitSheets)
  return renderer
}

/** Already as large as the game's area: resizing would allocate it twice. All requests share one context. */
function canvasOf({ width, height, resolution }: Size): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(width * resolution)
  canvas.height = Math.round(height * resolution)
  // Rounded masks have smooth edges only with `antialias`.
  const wishes = { antialias: true, stencil: true }
  const context = canvas.getContext('webgl2', wishes) ?? canvas.getContext('webgl', wishes)
  canvas.getContext = (() => context) as typeof canvas.getContext
  return canvas
}

class PageDrawer implements Drawer {
  drawCalls = 0
  restoreCount = 0

  constructor(private readonly renderer: WebGLRenderer) {
    this.countDrawCalls()
    renderer.canvas.addEventListener('webglcontextrestored', () => this.restoreCount++)
  }

  get isLost(): boolean {
    return this.renderer.context.isLost
  }

  draw(stage: Container): void {
    if (this.isLost) return
    this.drawCalls = 0
    this.renderer.render(stage)
  }

  snapshot(view: Container, area: Rectangle, resolution: number): Texture {
    return this.renderer.generateTexture({ target: view, frame: area, resolution })
  }

  private countDrawCalls(): void {
    const { geometry } = this.renderer
    const draw = geometry.draw
    geometry.draw = (...args) => {
      this.drawCalls++
      return draw.apply(geometry, args)
    }
  }
}

/** The size of the canvas in page pixels, with `resolution` device pixels for each. */
interface Size {
  width: number
  height: number
  resolution: number
}

/** Fits the game's area into the page, and says how large the canvas has to be. */
function fitScreen(): Size {
  const resolution = Math.min(window.devicePixelRatio, maxPixelRatio)
  screen.fit(window.innerWidth, window.innerHeight, resolution)
  return { width: screen.width * screen.scale, height: screen.height * screen.scale, resolution }
}

/** The canvas is the game's area: upright, in the middle of the page. */
function keepFitted(renderer: WebGLRenderer): void {
  const fitPage = () => {
    const { width, height, resolution } = fitScreen()
    renderer.resize(width, height, resolution)
    Object.assign(renderer.canvas.style, { left: `${screen.left}px`, top: `${screen.top}px` })
  }
  window.addEventListener('resize', fitPage)
  fitPage()
}

function hearTouches(canvas: HTMLCanvasElement): void {
  const at = (event: MouseEvent) => screen.toWorld(event.clientX, event.clientY)
  const lateness = (event: MouseEvent) => (event.timeStamp - lastFrameMs) / 1000
  const on = <K extends keyof HTMLElementEventMap>(
    type: K,
    tell: (event: HTMLElementEventMap[K]) => void,
  ): void => canvas.addEventListener(type, tell, { passive: true })

  on('pointerdown', event => {
    // Only the main button of a mouse is a finger.
    if (event.button !== 0) return
    // The canvas keeps receiving the events of a finger that leaves it.
    canvas.setPointerCapture(event.pointerId)
    const { x, y } = at(event)
    touches.start(event.pointerId, x, y, lateness(event))
  })
  on('pointermove', event => {
    const { x, y } = at(event)
    touches.move(event.pointerId, x, y)
  })
  on('pointerup', event => {
    const { x, y } = at(event)
    touches.end(event.pointerId, x, y, lateness(event))
  })
  on('pointercancel', event => touches.cancel(event.pointerId))
  on('wheel', event => {
    const { x, y } = at(event)
    ScrollView.wheelAt(x, y, event.deltaX / screen.scale, event.deltaY / screen.scale)
  })
  canvas.addEventListener('contextmenu', event => event.preventDefault())
}

/** Each frame gets the time that has really passed, however long that was. */
function runFrames(): void {
  lastFrameMs = performance.now()
  const frame = (now = performance.now()) => {
    const passed = Math.max(now - lastFrameMs, 0) / 1000
    lastFrameMs = now
    try {
      engine.step(passed)
    } finally {
      runNext()
    }
  }
  // While the title hides the game, a timer spares the page the work of preparing each frame.
  const runNext = () => {
    if (engine.isCovered) setTimeout(frame, coveredMs)
    else requestAnimationFrame(frame)
  }
  runNext()
}
