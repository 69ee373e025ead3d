import { JsonAsset } from '../../src/engine/assets/types'
import { LoaderManager } from '../../src/framework/assets/LoaderManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { setHost } from '../../src/host/Host'
import { HeadlessHost } from '../../src/host/headless'
import { MergeManager } from '../../src/merge/MergeManager'
import { tapProducer } from '../../src/merge/rules/tapProducer'

const tables = import.meta.glob<{ rows: object }>('../../content/tables/*.ts', { eager: true })
const [producer, cell] = [1004, 31]
const seconds = 2

/** How many taps a second the rules can take with the real tables, without saving and with each saved. */
export function tapsASecond(): { unsaved: number; saved: number } {
  const host = new HeadlessHost()
  setHost(host)
  for (const method of ['debug', 'info'] as const) console[method] = () => {}
  const rows = Object.entries(tables).map(([path, table]) => [path.replace(/.*\/|\.ts/g, ''), table.rows])
  LoaderManager.Instance.loadAsset = (_bundle, name, _type, done) =>
    done(new JsonAsset(name, Object.fromEntries(rows)) as never)
  ConfigManager.Instance.preload(() => {})
  const merge = MergeManager.Instance
  merge.init()

  const measure = (run: (taps: () => number) => number) => {
    let taps = 0
    let time = 0
    while (time < seconds * 1000) {
      merge.removeMultipleItemInMain([...merge.board.data.mergeMain.keys()])
      merge.pushItemToMain(producer, cell)
      merge.updateUseItemData(cell, undefined, 1000, true)
      host.advance(0)
      const start = performance.now()
      taps += run(fillBoard)
      time += performance.now() - start
    }
    return taps / (time / 1000)
  }
  return { unsaved: measure(taps => merge.inOneSave(taps)), saved: measure(taps => taps()) }
}

function fillBoard(): number {
  let taps = 0
  while (tapProducer(MergeManager.Instance, cell, () => true).kind === 'produced') taps++
  return taps
}
