import { assets } from '../../src/engine/assets/assets'
import { engine } from '../../src/engine/Engine'
import { build } from '../../src/engine/jsx/build'
import { startPage } from '../../src/engine/web/page'
import { prepareGame } from '../../src/game'
import { browserHost } from '../../src/host/browser'
import { setHost } from '../../src/host/Host'
import { MapManager } from '../../src/world/MapManager'
import layout from './testMain.layout'

/** Looks at the maps of the game: /tools/editor/index.html while `npm run dev` runs. */
const host = browserHost()
host.sdk.initSDK = () => {}
setHost(host)
await startPage()
await prepareGame()
for (const bundle of ['prefabs', 'atlas']) await assets.loadBundle(bundle)
MapManager.Instance.init(null)
engine.root.addChild(build(layout()))
document.title = 'shown'
