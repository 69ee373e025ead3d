import { Texture } from 'pixi.js'
import { beforeEach, expect, test, vi } from 'vitest'
import { JsonAsset, SpriteFrame } from '../engine/assets/types'
import { Node } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { type Host, setHost } from '../host/Host'
import { forgetInstances } from '../host/instances'
import '../parts'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { returnDropArr } from './lists'
import { byQualitySetPic, setImg1, showTipWindiow } from './pictures'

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
  MainlineActivity: { 103: { enterIcon: 'pass7' } },
  activityInfo: { 102: { drawReward: 'hb_choujiang2' } },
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
  setHost({ storage: { get: () => null } } as unknown as Host)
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

test('a drop row is read as pairs of an id and a count', () => {
  expect(returnDropArr(1)).toEqual([
    [1101, 1],
    [2, 50],
    [17, 3],
  ])
  expect(returnDropArr(2, true)).toEqual([[2, 50, '2']])
  expect([returnDropArr(3), returnDropArr(4)]).toEqual([undefined, undefined])
})

test('an item picture is loaded only once, even if a callback throws', () => {
  const seen: string[] = []
  ConfigUtils.setImg(1101, () => {
    throw new Error('the window has closed')
  })
  expect(LoaderManager.Instance.preloadAsset).toHaveBeenCalledWith('atlas', 'merge/shop/sprout', SpriteFrame)
  arrive('merge/shop/seed')
  asked.clear()
  ConfigUtils.setImg(1101, frame => seen.push(frame.name))
  ConfigUtils.setImg(9999, frame => seen.push(frame.name))
  expect([seen, asked.size]).toEqual([['merge/shop/seed'], 0])
})

test('preloading a folder always calls back, with the pictures that have loaded', () => {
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
  ['11', 9, undefined, 'adorn/bench', 3],
  [DropTpye.Prop, 1101, undefined, 'merge/shop/seed', 0],
  [DropTpye.Coin, 52, undefined, 'merge/coin/bag', 0],
  [DropTpye.Coin, 0, undefined, 'merge/newest/item_jinbi4', 0],
  [DropTpye.Xp, undefined, undefined, 'ui/common/img_dengji', 0],
  [DropTpye.DepotMax, 1, undefined, 'merge/shop/icon_tilishangxian2', 0],
  [DropTpye.DepotMax, 2, undefined, 'merge/shop/icon_cangkushangxian1', 0],
  [DropTpye.MainLineActivityCoin, 0, 103, 'ui/MLA/xp/pass7', 0],
  [DropTpye.MainLineActivityCoin, 0, undefined, 'merge/mla/hb_naicha', 0],
  [DropTpye.LuckyDrawCoin, 0, 102, 'merge/mla/hb_choujiang2', 0],
  [DropTpye.StrengthMax, 0, undefined, 'merge/item_tilibox', 0],
])('a reward of type %s with id %s in the pass %s shows the picture %s', (kind, id, MLAid, path, quality) => {
  const { node, shown } = iconNode()
  expect(setImg1(kind, id, node, { MLAid })).toBe(quality)
  arrive(path)
  expect(shown()).toBe(path)
})

test('an icon shows the picture requested last, even if an older one arrives later', () => {
  const { node, shown } = iconNode()
  const done = vi.fn()
  setImg1(DropTpye.Prop, 1101, node, undefined, done)
  setImg1(DropTpye.Coin, 0, node)
  setImg1(DropTpye.Diamonds, 0, node, undefined, done)
  arrive('merge/shop/item_zuanshi1')
  arrive('merge/newest/item_jinbi4')
  arrive('merge/shop/seed')
  expect([shown(), done.mock.calls.length]).toEqual(['merge/shop/item_zuanshi1', 1])
  byQualitySetPic(1, node)
  node.destroy()
  expect(() => arrive('qualityIcon/frame_lv')).not.toThrow()
})

test('a preview shows new clothes together with what the heroine wears, and new furniture by itself', () => {
  const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation(() => {})
  showTipWindiow('17', 3, 2)
  showTipWindiow(DropTpye.Skin, 9, 3)
  showTipWindiow(DropTpye.Skin, 10, 3)
  showTipWindiow(DropTpye.Coin, 0)
  expect(show.mock.calls).toEqual([
    [
      WindowID.UIPlayerHeaderView,
      {
        fitting: true,
        skinData: {
          roleBodyId: 1,
          roleHeadId: 1,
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
