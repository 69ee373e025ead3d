import { UserManager } from '../../src/data/UserManager'
import { assets } from '../../src/engine/assets/assets'
import { scenes } from '../../src/engine/scenes'
import { startPage } from '../../src/engine/web/page'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { loadPhrases } from '../../src/framework/text/phrases'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { prepareGame } from '../../src/game'
import { browserHost } from '../../src/host/browser'
import { setHost } from '../../src/host/Host'
import { PlatAdaptorManager } from '../../src/platform/PlatAdaptorManager'
import { festivalBoards } from './activities'
import { samples } from './samples'

/** Shows one window, named in the address, over the main screen: "?UITipView". */
const name = location.search.slice(1)
const host = browserHost()
// Otherwise the loading screen would go on to the game.
host.sdk.initSDK = () => {}
setHost(host)
await startPage()
await prepareGame()
for (const bundle of ['configs', 'prefabs', 'audio', 'atlas']) await assets.loadBundle(bundle)
PlatAdaptorManager.Instance.setAppPlatAdaptor()
await new Promise<void>(done => loadPhrases('zh', done))
await new Promise(done => ConfigManager.Instance.preload(done))
await new Promise<void>(done => UIManager.Instance.PreloadMain(done))
await scenes.load('main')
await new Promise(shown => UIManager.Instance.ShowWindow(WindowID.UIMainView, undefined, shown))
await new Promise(shown => UIManager.Instance.ShowWindow(WindowID.UIMapView, undefined, shown))
// Otherwise the story of the first level would open over it.
UserManager.Instance.getData().extra.dialogByLv = 99
const all = { ...samples, ...festivalBoards() }
if (all[name]) all[name]()
else if (name) UIManager.Instance.ShowWindow(WindowID[name as keyof typeof WindowID])
Object.assign(globalThis, { gallery: Object.keys(all) })
await settled(name)
document.title = 'shown'

/** Gives a window its time to open, in frames that were drawn, however long they take. */
async function settled(name: string): Promise<void> {
  const id = WindowID[name as keyof typeof WindowID]
  const deadline = performance.now() + 30_000
  let played = 0
  for (let last = performance.now(); played < 1500 && last < deadline; ) {
    const now = await new Promise<number>(requestAnimationFrame)
    if (!id || UIManager.Instance.FindWindow(id)?.isOpen) played += Math.min(now - last, 100)
    last = now
  }
}
