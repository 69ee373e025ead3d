import { beforeEach, expect, test, vi } from 'vitest'
import './Channal_Web'
import '../data/part'
import { UserManager } from '../data/UserManager'
import type { Sprite } from '../engine/widgets/Sprite'
import { AppUtils } from '../framework/AppUtils'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { CommerceType } from '../framework/channels'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { AdapterUtils } from './AdapterUtils'
import { PlatAdaptorManager } from './PlatAdaptorManager'

const { None, Share, AdVideo } = CommerceType
const host = new HeadlessHost()
const icon = { node: { active: true }, isValid: true } as Sprite
let path: string | null

beforeEach(() => {
  vi.restoreAllMocks()
  forgetInstances()
  AppUtils.resetSwitches()
  setHost(host)
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  path = null
  vi.spyOn(LoaderManager.Instance, 'loadAsset').mockImplementation((_bundle, asked) => {
    path = asked
  })
})

test.each([
  ['0,1', 0.001, 0, AdVideo],
  ['1,0', 0.999, 0, Share],
  ['1,3', 0.25, 0, Share],
  ['1,3', 0.26, 0, AdVideo],
  ['1,0', 0.5, 3, Share],
  ['1,0', 0.5, 4, AdVideo],
  ['0,0', 0.5, 0, None],
  ['1,1,1', 0.5, 0, None],
  ['', 0.5, 0, None],
])('weights "%s", draw %f and %i shares today give commerce type %i', (Web, draw, shares, type) => {
  SettingUtils.share_max = 3
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockReturnValue({ Web } as never)
  vi.spyOn(host, 'random').mockReturnValue(draw)
  vi.spyOn(UserManager.Instance, 'getDayShareCnt').mockReturnValue(shares)
  expect(AdapterUtils.getCommerceTypeById(1, icon)).toBe(type)
  expect(icon.node.active).toBe(type !== None)
  expect(path).toBe({ [None]: null, [Share]: 'common/share', [AdVideo]: 'common/adIcon' }[type])
})

test('the adaptor allows five shares whatever the setting says, and has icons of its own', () => {
  SettingUtils.share_max = 3
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockReturnValue({ Web: '1,0' } as never)
  const shares = vi.spyOn(UserManager.Instance, 'getDayShareCnt')
  const ask = (count: number) => {
    shares.mockReturnValue(count)
    return [PlatAdaptorManager.Instance.getCommerceTypeById(1, icon), path]
  }
  expect(ask(5)).toEqual([Share, 'main/share'])
  expect(ask(6)).toEqual([AdVideo, 'main/adIcon'])
})
