import { md5 } from 'js-md5'
import { Texture } from 'pixi.js'
import { beforeEach, expect, test, vi } from 'vitest'
import { JsonAsset, SpriteFrame } from '../engine/assets/types'
import { Node } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { type Host, useHost } from '../host/Host'
import { forgetInstances } from '../host/instances'
import { ConfigManager } from './ConfigManager'
import { ConfigUtils } from './ConfigUtils'
import { DropTpye } from './LevelUtils'
import { LoaderManager } from './LoaderManager'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

const tables = {
  prop: {
    1101: { name: 'seed', imgPath: 'shop/seed' },
    1102: { name: 'sprout', imgPath: 'shop/sprout' },
    1201: { name: 'egg', imgPath: 'farm/egg' },
  },
  drop: {
    1: { type: '5,2,17,23', propId: '1101,0,3,0', num: '1,50,1,9' },
    2: { type: 2, propId: '', num: 50, weight: '0', extra: 4 },
    3: { type: '5,5', propId: '1101,1102', num: '1' },
  },
  roleHat: { 3: { name: 'straw hat', text: 'for the sun', icon: 'hat3', quality: '2' } },
  skin: { 9: { name: 'bench', text: 'oak', icon: 'bench', quality: 3 } },
  CoinPic: { 52: { spriteName: 'coin/bag' } },
}

const picture = (name: string) => new SpriteFrame(name, Texture.EMPTY, 1, 1)
/** The pictures that were asked for and have not come yet. */
let asked: Map<string, (picture: SpriteFrame | null) => void>
const arrive = (path: string) => asked.get(path)!(picture(path))

function iconNode(): { node: Node; shown: () => string | undefined } {
  const node = new Node()
  new Node().addChild(node)
  const sprite = node.addComponent(Sprite)
  return { node, shown: () => sprite.spriteFrame?.name }
}

beforeEach(() => {
  vi.restoreAllMocks()
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {})
  forgetInstances()
  useHost({ storage: { get: () => null } } as unknown as Host)
  asked = new Map()
  const loader = LoaderManager.Instance
  const load = vi.spyOn(loader, 'loadAsset')
  load.mockImplementation((_bundle, _path, _type, done) =>
    done(new JsonAsset('', structuredClone(tables)) as never),
  )
  ConfigManager.Instance.preload(() => {})
  load.mockImplementation((_bundle, path, _type, done) => asked.set(path, done as never))
  vi.spyOn(loader, 'preloadAsset').mockImplementation(() => {})
})

test.each([
  ['1,,a', [1, 0, 'a']],
  ['', []],
  [7, [7]],
  [undefined, []],
])('the list %j reads as %j', (text, parts) => {
  expect(ConfigUtils.splitStr2n(text, ',')).toEqual(parts)
})

test('drop rows become rewards, in full and in pairs', () => {
  const rowOf = (id: number) => ConfigManager.Instance.getDataByID('drop', id)
  expect(ConfigUtils.calcDropList(rowOf(1))).toEqual([
    [5, 1101, 1, 10000, 0],
    [2, 0, 50, 10000, 0],
    [17, 3, 1, 10000, 0],
    [23, 0, 9, 10000, 0],
  ])
  expect(ConfigUtils.calcDropList(rowOf(2))).toEqual([[2, undefined, 50, 0, 4]])
  expect(ConfigUtils.calcDropList(undefined)).toEqual([])
  expect(ConfigUtils.returnDropArr(1)).toEqual([
    [1101, 1],
    [2, 50],
    [17, 3],
  ])
  expect(ConfigUtils.returnDropArr(2, true)).toEqual([[2, 50, '2']])
  expect([ConfigUtils.returnDropArr(3), ConfigUtils.returnDropArr(4)]).toEqual([undefined, undefined])
  expect(ConfigUtils.calcTaskItemList('1104|1,1105|1')).toEqual([
    [1104, 1],
    [1105, 1],
  ])
})

test('an item picture is loaded once, and a callback that throws harms nobody', () => {
  const seen: string[] = []
  ConfigUtils.setImg(1101, () => {
    throw new Error('the window has closed')
  })
  expect(LoaderManager.Instance.preloadAsset).toHaveBeenCalledWith('atlas', 'merge/shop/sprout', SpriteFrame)
  arrive('merge/shop/seed')
  asked.clear()
  ConfigUtils.setImg('1101', frame => seen.push(frame.name))
  ConfigUtils.setImg(9999, frame => seen.push(frame.name))
  expect([seen, asked.size]).toEqual([['merge/shop/seed'], 0])
})

test('preloading a folder always answers, with what has come', () => {
  const load = vi.spyOn(LoaderManager.Instance, 'loadResDir')
  const done = vi.fn()
  const egg = picture('egg')
  load.mockImplementationOnce((_bundle, _folder, _type, answer) =>
    answer(new Error('offline'), [egg as never]),
  )
  ConfigUtils.preloadImgAtlas('/activityItem101', done)
  load.mockImplementationOnce((_bundle, _folder, _type, answer) => answer(true, null))
  ConfigUtils.preloadImgAtlas('shop', done)
  expect(done.mock.calls).toEqual([[[egg]], [[]]])
  const shown = vi.fn()
  ConfigUtils.setImg(1201, shown)
  expect(shown).toHaveBeenCalledWith(egg)
})

test.each([
  [DropTpye.Hat, 3, undefined, 'roleSkin/hat3', 2],
  ['11', '9', undefined, 'adorn/bench', 3],
  [DropTpye.Prop, 1101, undefined, 'merge/shop/seed', 0],
  [DropTpye.Coin, 52, undefined, 'merge/coin/bag', 0],
  [DropTpye.Coin, 0, undefined, 'merge/newest/item_jinbi4', 0],
  [DropTpye.Xp, undefined, undefined, 'ui/common/img_dengji', 0],
  [DropTpye.DepotMax, 1, undefined, 'merge/shop/icon_tilishangxian2', 0],
  [DropTpye.DepotMax, 2, undefined, 'merge/shop/icon_cangkushangxian1', 0],
  [DropTpye.MainLineActivityCoin, 0, '103', 'merge/mla/103', 0],
  [DropTpye.LuckyDrawCoin, 0, 102, 'merge/mla/hb_choujiang2', 0],
  [DropTpye.StrengthMax, 0, undefined, 'merge/item_tilibox', 0],
])('the reward %s %s of the pass %s shows %s', (kind, id, MLAid, path, quality) => {
  const { node, shown } = iconNode()
  expect(ConfigUtils.setImg1(kind, id, node, { MLAid })).toBe(quality)
  arrive(path)
  expect(shown()).toBe(path)
})

test('an icon shows what it was last promised, whatever comes last', () => {
  const { node, shown } = iconNode()
  const done = vi.fn()
  ConfigUtils.setImg1(DropTpye.Prop, 1101, node, undefined, done)
  ConfigUtils.setImg1(DropTpye.Coin, 0, node)
  ConfigUtils.setImg1(DropTpye.Diamonds, 0, node, undefined, done)
  arrive('merge/shop/item_zuanshi1')
  arrive('merge/newest/item_jinbi4')
  arrive('merge/shop/seed')
  expect([shown(), done.mock.calls.length]).toEqual(['merge/shop/item_zuanshi1', 1])
  ConfigUtils.byQualitySetPic(1, node)
  node.destroy()
  expect(() => arrive('qualityIcon/frame_lv')).not.toThrow()
})

test('a preview shows the heroine as she is, with the new part on', () => {
  const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation(() => {})
  ConfigUtils.showTipWindiow('17', '3', 2)
  ConfigUtils.showTipWindiow(DropTpye.Skin, 9, 3)
  ConfigUtils.showTipWindiow(DropTpye.Skin, 10, 3)
  ConfigUtils.showTipWindiow(DropTpye.Coin, 0)
  expect(show.mock.calls).toEqual([
    [
      WindowID.UIPlayerHeaderView,
      {
        fitting: true,
        skinData: {
          roleBodyId: '1',
          roleHeadId: '1',
          roleHatId: 3,
          skinName: 'straw hat',
          skinText: 'for the sun',
          skinQuality: 2,
        },
      },
    ],
    [
      WindowID.UIFittingView,
      { fittingType: 0, skinData: { skinName: 'bench', skinText: 'oak', skinQuality: 3, furnitureId: 9 } },
    ],
  ])
})

test('dates of the tables are local time', () => {
  const start = new Date(2024, 0, 20, 10)
  expect(ConfigUtils.calcConfigTime('2024|1|20|10')).toEqual(start)
  expect(ConfigUtils.calcConfigTime('2024|1|20|10|30').getMinutes()).toBe(30)
  for (const text of ['2024/01/20_10:00:00', '2024_1_20_10', '2024|1|20|10']) {
    expect(ConfigUtils.getTimeWithFormatString(text)).toBe(start.getTime())
  }
  expect(ConfigUtils.getTimeWithFormatString('')).toBeNaN()
})

test.each([
  [{ ts: 5, platform: 'WX', openid: 'abc' }, 'openid=abcplatform=WXts=5'],
  [
    { b: '00', B: false, '1.5': 1, 10: 'x', 9: [1, 'a'], ver: 3, zero: 0, text: '0', empty: '' },
    '9=[1,"a"]10=xB=falseb=001.5=1',
  ],
  [null, ''],
])('the request %j is signed as %s', (fields, text) => {
  expect(ConfigUtils.createSign(fields, 'key')).toBe(md5(`${text}key`))
})
