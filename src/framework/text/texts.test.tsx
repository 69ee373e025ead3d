import { beforeEach, expect, test, vi } from 'vitest'
import { JsonAsset } from '../../engine/assets/types'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import { Label } from '../../engine/widgets/Label'
import { type Host, setHost } from '../../host/Host'
import { forgetInstances } from '../../host/instances'
import { LoaderManager } from '../assets/LoaderManager'
import { ConfigManager } from '../tables/ConfigManager'
import { UILabel } from '../windows/UILabel'
import { loadPhrases, phrase } from './phrases'

beforeEach(() => {
  setHost({ storage: { get: () => null } } as unknown as Host)
  engine.reset()
  forgetInstances()
})

test('a phrase missing in the chosen language is taken from another; an unknown one is an empty text', () => {
  const texts = {
    'language/zh': { common: { close: '关闭' } },
    'language/en': { common: { close: 'Close', minute: 'min' } },
  }
  const found = new Map(Object.entries(texts).map(([path, json]) => [path, new JsonAsset(path, json)]))
  vi.spyOn(LoaderManager.Instance, 'loadAssets').mockImplementation((_bundle, _paths, _type, done) =>
    done(found as never),
  )
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const done = vi.fn()
  loadPhrases('zh', done)
  expect(done).toHaveBeenCalledOnce()
  expect([phrase('common.close'), phrase('common.minute')]).toEqual(['关闭', 'min'])
  expect(error).not.toHaveBeenCalled()
  expect([phrase('common.none'), phrase('none.close'), phrase('close')]).toEqual(['', '', ''])
  expect(error).toHaveBeenCalledTimes(3)
})

test('a label takes its text from the tables, or keeps that of the layout', () => {
  vi.spyOn(ConfigManager.Instance, 'getWord').mockImplementation(id => (id === 7 ? 'one/ntwo' : ''))
  const textOf = (cfgId: number) => {
    const node = build(<label text="layout" component={UILabel} with={{ cfgId }} />)
    engine.root.addChild(node)
    engine.step(0.1)
    return node.getComponent(Label)!.text
  }
  expect([textOf(7), textOf(8), textOf(0)]).toEqual(['one\ntwo', 'layout', 'layout'])
})
