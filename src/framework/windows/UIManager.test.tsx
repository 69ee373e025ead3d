import { type Container, DOMAdapter, Texture } from 'pixi.js'
import { beforeEach, expect, test, vi } from 'vitest'
import '../../platform/Channal_Web'
import { assets, type LayoutLoader } from '../../engine/assets/assets'
import { drawnEmpty, trackLoading } from '../../engine/assets/loading'
import { Sheet } from '../../engine/assets/Sheet'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import type { Element } from '../../engine/jsx/runtime'
import { scenes } from '../../engine/scenes'
import { Label } from '../../engine/widgets/Label'
import '../../engine/widgets'
import { host, setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { forgetInstances } from '../../host/instances'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { showForemost } from './showForemost'
import { AdType, UIBase, UIType } from './UIBase'
import { UIManager } from './UIManager'
import { UITipView } from './UITipView'
import { WindowID } from './WindowID'

const log: string[] = []

class Recorder extends UIBase<string> {
  steps = 0
  override Init(data?: string) {
    log.push(`${WindowID[this.WindowID]} ${data ?? ''}`.trim())
  }
  override OnUpdate() {
    this.steps++
  }
}
class Dialog extends Recorder {
  override onLoad() {
    this.UIType = UIType.Dialog
  }
}
class HigherDialog extends Recorder {
  override onLoad() {
    this.UIType = UIType.Dialog + 100
  }
}
class Page extends Recorder {
  override onLoad() {
    this.UIType = UIType.Window
    this.AdType = AdType.Banner
  }
}
const { UIMailView, UIBanView, UINewDialogPanel, UIRankView, UIWorldMapView } = WindowID

const layout =
  (element: () => Element): LayoutLoader =>
  async () => ({ default: element })

async function load(bundle: string): Promise<void> {
  assets.setFiles({
    json: async file => ({ name: file, sheets: [], frames: {}, json: {}, clips: {}, skeletons: {}, ids: {} }),
    data: async () => new ArrayBuffer(0),
    sheet: () => new Sheet(),
  })
  await assets.loadBundle(bundle)
}

/** Lets what has been loaded arrive, and the screen move on. */
async function pass(seconds = 0): Promise<void> {
  for (let left = seconds; left >= 0; left -= 0.05) {
    await new Promise(resolve => setImmediate(resolve))
    engine.step(0.05)
  }
}

let ui: UIManager
const windowOf = (id: WindowID) => ui.FindWindow<Recorder>(id)!
const zIndexOf = (id: WindowID) => windowOf(id).node.zIndex

beforeEach(async () => {
  setHost(new HeadlessHost())
  engine.reset()
  forgetInstances()
  assets.clear()
  log.length = 0
  assets.addLayouts('resources', {
    'prefabs/ui/UIWaiting': layout(() => <blocker>{[<node active={false} />]}</blocker>),
    'prefabs/items/nativeIconAd': layout(() => <node />),
    'prefabs/ui/UITipView': layout(() => (
      <node component={UITipView}>{[<sprite nodeRef="bgImage" />, <label ref="msgLabel" />]}</node>
    )),
  })
  assets.addLayouts('prefabs', {
    'prefabs/ui/UIMailView': layout(() => <node component={Dialog} />),
    'prefabs/ui/UIBanView': layout(() => <node component={Dialog} />),
    'prefabs/ui/UINewDialogPanel': layout(() => <node component={HigherDialog} />),
    'prefabs/ui/UIRankView': layout(() => <node component={Page} />),
    'prefabs/ui/UIWorldMapView': layout(() => <node component={Page} />),
  })
  await load('resources')
  await load('prefabs')
  scenes.register('test', {
    load: async () => {},
    build: () => build(<node>{[<node name="Canvas" />]}</node>),
  })
  await scenes.load('test')
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  ui = UIManager.Instance
})

test('windows stack by layer, and one that is shown again comes to the top of its layer', async () => {
  for (const id of [UIMailView, UIBanView, UINewDialogPanel]) ui.ShowWindow(id)
  await pass()
  expect([zIndexOf(UIMailView), zIndexOf(UIBanView), zIndexOf(UINewDialogPanel)]).toEqual([4000, 4001, 4100])
  ui.ShowWindow(UIMailView)
  expect(zIndexOf(UIMailView)).toBe(4002)
  ui.HideWindow(UIMailView)
  await pass(0.5)
  expect(windowOf(UIMailView).node.active).toBe(false)
  ui.ShowWindow(UIBanView)
  expect(zIndexOf(UIBanView)).toBe(4002)
})

test('a second request for a window that still loads is dropped; a loaded window opens at once', async () => {
  const shown: string[] = []
  ui.ShowWindow(UIMailView, 'first' as never, () => shown.push('first'))
  ui.ShowWindow(UIMailView, 'second' as never, () => shown.push('second'))
  ui.DestroyWindow(UIMailView) // too early to stop it
  await pass()
  expect([log.splice(0), shown.splice(0)]).toEqual([['UIMailView first'], ['first']])

  ui.DestroyWindow(UIMailView)
  await pass(0.5)
  expect(ui.FindWindow(UIMailView)).toBeNull()
  ui.ShowWindow(UIMailView, 'third' as never, () => shown.push('third'))
  expect([log, shown]).toEqual([['UIMailView third'], ['third']])
})

test('an urgent notice replaces the same window while it loads, and later requests are dropped', async () => {
  const ask = () => ui.ShowWindow(UIMailView, 'question' as never)
  ask()
  showForemost(UIMailView, 'notice' as never)
  ask()
  await pass()
  ask()
  expect([log, ui.NetRootNode!.children.length]).toEqual([['UIMailView notice'], 0])
})

test('with all layouts preloaded, every window opens at once, whichever bundle it comes from', async () => {
  ui.loadAllLayouts()
  await pass()
  const ids = [UINewDialogPanel, UIMailView, UIBanView, UIRankView, UIWorldMapView]
  for (const id of ids) ui.ShowWindow(id)
  expect(log).toEqual(ids.map(id => WindowID[id]))
})

test('WindowID.None, WindowID.Max and a scene without a canvas open no window and report a failure', () => {
  let failures = 0
  const fail = () => failures++
  ui.ShowWindow(WindowID.None, undefined, undefined, fail)
  ui.ShowWindow(WindowID.Max, undefined, undefined, fail)
  scenes.current!.destroyChildren()
  ui.ShowWindow(UIMailView, undefined, undefined, fail)
  expect(failures).toBe(3)
})

test('dialogs spring open and shrink away; their events come in order', async () => {
  const events: string[] = []
  const note = (name: string, window: UIBase) => events.push(`${name} ${window.node.isValid}`)
  EventMonitor.Instance.on(GameEvent.ShowUI, note, log)
  EventMonitor.Instance.on(GameEvent.HideUI, note, log)
  EventMonitor.Instance.on(GameEvent.CloseUI, note, log)
  ui.ShowWindow(UIMailView)
  await pass()
  const window = windowOf(UIMailView)
  window.OnShow = () => events.push('OnShow')
  window.OnClose = () => events.push('OnClose')
  expect(window.node.scale).toBeLessThan(1)
  await pass(0.5)
  expect(window.node.scale).toBe(1)
  ui.DestroyWindow(UIMailView)
  expect(window.node.isValid).toBe(true)
  await pass(0.4)
  expect(window.node.isValid).toBe(false)
  expect(events).toEqual(['ShowUI true', 'OnShow', 'OnClose', 'CloseUI true'])
})

test('a dialog waits for its pictures, but not for long', async () => {
  assets.addLayouts('prefabs', {
    'prefabs/ui/UIMailView': layout(() => <node component={Dialog}>{[<node name="uiNode" />]}</node>),
  })
  let arrive = () => {}
  const open = async () => {
    ui.ShowWindow<Recorder>(UIMailView, undefined, window => {
      arrive = trackLoading(window)
    })
    await pass(0.6)
  }
  const panel = () => windowOf(UIMailView).m_playAnimNode!
  const seen = () => [panel().view.renderable, ui.NetRootNode!.children.length]
  await open()
  // What it does to the scene behind it is seen at once.
  expect([seen(), panel().parent!.view.renderable]).toEqual([[false, 1], true])
  arrive()
  await pass()
  expect([seen(), panel().scale < 1]).toEqual([[true, 0], true])
  await pass(0.5)
  expect(panel().scale).toBe(1)

  ui.DestroyWindow(UIMailView)
  await pass(0.5)
  await open()
  expect(seen()).toEqual([false, 1])
  await pass(0.8)
  expect(seen()).toEqual([true, 0])
})

/** Has dialogs blur the scene, and hears of each picture that they take of it. */
function drawScenes(taken: () => void) {
  assets.addLayouts('prefabs', {
    'prefabs/ui/UIBanView': layout(() => <node component={Dialog}>{[<backdrop />]}</node>),
  })
  // PixiJS asks the page what its graphics card can do.
  vi.spyOn(DOMAdapter.get(), 'createCanvas').mockReturnValue({ getContext: () => null } as never)
  const snapshot = (view: Container) => {
    if (view === engine.root.view) taken()
    return new Texture()
  }
  const drawer = { snapshot, draw: () => {}, drawCalls: 0, isLost: false, restoreCount: 0 }
  engine.drawer = drawer
  return drawer
}

test('the blurred scene behind a dialog does not show a previous dialog that is closing', async () => {
  const seen: boolean[] = []
  drawScenes(() => seen.push(windowOf(UIMailView).node.view.visible))
  const follow = async (leave: () => void) => {
    ui.ShowWindow(UIMailView)
    await pass(0.5)
    leave()
    ui.ShowWindow(UIBanView)
    await pass()
    await pass()
    ui.DestroyWindow(UIBanView)
    await pass(0.5)
  }
  await follow(() => {})
  await follow(() => ui.HideWindow(UIMailView))
  await follow(() => {})
  engine.drawer = null
  expect(seen).toEqual([true, false, true])
})

test('the blurred scene is drawn again after the graphics card was lost or pictures came late', async () => {
  let pictures = 0
  const drawer = drawScenes(() => pictures++)
  const sheet = new Sheet()
  // The dialog opens on a town that is still being drawn.
  drawnEmpty.add(sheet)
  ui.ShowWindow(UIBanView)
  await pass(0.5)
  expect(pictures).toBe(1)
  drawnEmpty.delete(sheet)
  await pass(0.5)
  expect(pictures).toBe(2)
  pictures = 1
  drawnEmpty.add(sheet)
  drawer.restoreCount++
  await pass(0.5)
  expect(pictures).toBe(2)
  drawnEmpty.delete(sheet)
  await pass(0.5)
  expect(pictures).toBe(3)
  ui.HideWindow(UIBanView)
  // Or on one whose pictures are on their way; the dialog's own are no part of the scene.
  ui.ShowWindow(UIMailView)
  await pass(0.5)
  const [arrive, arriveHere] = [UIMailView, UIBanView].map(id => trackLoading(windowOf(id)))
  ui.ShowWindow(UIBanView)
  await pass(0.5)
  arriveHere!()
  await pass(0.5)
  expect(pictures).toBe(4)
  arrive!()
  await pass(0.5)
  engine.drawer = null
  expect(pictures).toBe(5)
})

test('a dialog does not wait for pictures that it no longer needs', async () => {
  let isWanted = true
  ui.ShowWindow<Recorder>(UIMailView, undefined, window => void trackLoading(window, () => isWanted))
  await pass(0.2)
  expect(windowOf(UIMailView).isHeldBack).toBe(true)
  isWanted = false
  await pass()
  expect(windowOf(UIMailView).isHeldBack).toBe(false)
  // Nor does it go out of sight when it is asked for again, with more that has to come.
  ui.ShowWindow<Recorder>(UIMailView, undefined, window => void trackLoading(window))
  expect([windowOf(UIMailView).isHeldBack, ui.NetRootNode!.children.length]).toEqual([false, 0])
})

test('a hidden dialog, or one whose scene is left, closes without an animation', async () => {
  ui.ShowWindow(UIMailView)
  ui.ShowWindow(UIBanView)
  await pass()
  ui.HideWindow(UIMailView)
  await pass(0.5)
  const { node } = windowOf(UIMailView)
  ui.DestroyWindow(UIMailView)
  expect(node.isValid).toBe(false)

  const closing = windowOf(UIBanView)
  closing.onDestroy = () => ui.DestroyWindow(UIBanView)
  await scenes.load('test')
  expect([closing.isOpen, ui.FindAllWindow().size]).toEqual([false, 0])
})

test('a window whose layout does not load blocks the game only briefly, and opens once it does', async () => {
  let isGone = true
  const mail = layout(() => <node component={Dialog} />)
  assets.addLayouts('prefabs', {
    'prefabs/ui/UIMailView': () => (isGone ? Promise.reject(new Error('404')) : mail()),
  })
  ui.ShowWindow(UIMailView)
  await pass(4)
  expect([ui.isOpening, ui.isCovered]).toEqual([true, true])
  ;(host as HeadlessHost).advance(10_000)
  expect([ui.isOpening, ui.isCovered]).toEqual([false, false])
  isGone = false
  await pass(4)
  expect(windowOf(UIMailView).isOpen).toBe(true)
})

test('a window that was destroyed with its scene can be opened again', async () => {
  ui.ShowWindow(UIMailView)
  await pass()
  await scenes.load('test')
  ui.ShowWindow(UIMailView)
  expect(windowOf(UIMailView).isOpen).toBe(true)
})

test('windows are not updated in frames longer than 0.1 s', async () => {
  ui.ShowWindow(UIMailView)
  await pass()
  const { steps } = windowOf(UIMailView)
  engine.step(0.1)
  engine.step(0.11)
  expect(windowOf(UIMailView).steps).toBe(steps + 1)
})

test('the waiting overlay shows its spinner after a second and leaves after five', async () => {
  const spinner = () => ui.NetRootNode!.children[0]?.children[0]?.active
  ui.HideLoading()
  ui.ShowLoading()
  await pass()
  expect(spinner()).toBe(false)
  await pass(1)
  expect(spinner()).toBe(true)
  await pass(4)
  expect(spinner()).toBeUndefined()
  ui.ShowLoading()
  ui.ShowLoading()
  await pass()
  expect(spinner()).toBe(true)
  ui.HideLoading()
  expect(spinner()).toBeUndefined()
})

test('only the last toast is seen, and it leaves by itself', async () => {
  ui.ShowTips('first')
  ui.ShowTips('second')
  await pass()
  const texts = () => ui.TipsRootNode!.children.map(node => node.getComponentInChildren(Label)!.text)
  expect(texts()).toEqual(['second'])
  ui.ShowTips('third', 0.5)
  await pass()
  expect(texts()).toEqual(['third'])
  await pass(1)
  expect(texts()).toEqual([])
})

test('the ad slot belongs to the top window', async () => {
  const ads: string[] = []
  const platform = PlatAdaptorManager.Instance
  Object.assign(platform, {
    showBannerAd: (id: WindowID) => ads.push(`show ${WindowID[id]}`),
    hideBannerAd: (id: WindowID) => ads.push(`hide ${WindowID[id]}`),
  })
  ui.ShowWindow(UIRankView)
  await pass()
  ui.ShowWindow(UIWorldMapView)
  await pass()
  expect(ads.splice(0)).toEqual(['show UIRankView', 'hide UIRankView', 'show UIWorldMapView'])
  ui.ShowWindow(UIMailView) // has no slot: the one below keeps its ad
  await pass()
  ui.DestroyWindow(UIMailView)
  ui.DestroyWindow(UIWorldMapView)
  expect(ads).toEqual(['hide UIWorldMapView', 'show UIRankView'])
})

test('a native ad comes back each time its window does', async () => {
  const ads = () => ui.CanvasNode!.children.filter(node => node.name === 'nativeIconAd').length
  ui.ShowWindow<Page>(UIRankView, undefined, window => {
    window.AdType = AdType.NativeIconAd
  })
  await pass()
  const seen = [ads()]
  ui.HideWindow(UIRankView)
  seen.push(ads())
  ui.ShowWindow(UIRankView)
  seen.push(ads())
  expect(seen).toEqual([1, 0, 1])
})
