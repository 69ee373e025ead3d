import { expect, test } from 'vitest'
import { assets } from '../../engine/assets/assets'
import { isFullyLoaded } from '../../engine/assets/loading'
import { SkeletonData } from '../../engine/assets/types'
import { engine } from '../../engine/Engine'
import { diskFiles } from '../../engine/headless/files'
import { build } from '../../engine/jsx/build'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { Walker } from './Walker'
import { NpcId } from './who'

test('the town waits only for the pictures of people in sight', async () => {
  setHost(new HeadlessHost())
  const files = diskFiles()
  const isNeverThere = { isReady: false, load: () => new Promise(() => {}) }
  assets.setFiles({ ...files, sheet: (...entry) => Object.assign(files.sheet(...entry), isNeverThere) })
  await assets.loadBundle('atlas')
  await (await assets.loadBundle('resources')).load('people/mechanic', SkeletonData)

  const mechanic = build(<Walker id={NpcId.Mechanic} />)
  mechanic.setPosition(5000, 600)
  engine.root.addChild(mechanic)
  engine.step(1)
  expect(isFullyLoaded(engine.root)).toBe(true)
  mechanic.setPosition(375, 600)
  engine.step(1)
  expect(isFullyLoaded(engine.root)).toBe(false)
})
