import { beforeEach, expect, test, vi } from 'vitest'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { assets } from '../../engine/assets/assets'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { RoleSkinManager, type roleSlots } from '../RoleSkinManager'
import { Heroine } from './Heroine'
import { NPCRoleSkin } from './NPCRoleSkin'
import { picturesOf } from './outfit'

let player: Player
const wardrobe = () => RoleSkinManager.Instance

beforeEach(async () => {
  player = await rulesOnly()
  await assets.loadBundle('atlas')
})

/** The heroine on the screen, with what she wears by the places of her figure. */
async function show(isUserUpdateSkin: boolean) {
  const worn = vi.spyOn(Skeleton.prototype, 'wear')
  const node = build(<Heroine isUserUpdateSkin={isUserUpdateSkin} />)
  engine.root.addChild(node)
  const seen = async () => {
    await new Promise(setImmediate)
    const pictures = worn.mock.lastCall![0]
    return (name: string) => pictures[name] ?? null
  }
  return { skin: node.getComponent(NPCRoleSkin)!, seen, node }
}

const rows = (slot: (typeof roleSlots)[number]) => Object.values(ConfigManager.Instance.getDataList(slot)!)

test('there are pictures for every hairstyle with every hat and for all clothes, from front and back', () => {
  const missing: string[] = []
  const expectAll = (names: string[], outfit: Parameters<typeof picturesOf>[0], side: 'front' | 'back') => {
    const pictures = picturesOf(outfit, side)
    for (const name of names) if (!pictures[name]) missing.push(`${Object.values(outfit)} ${name}`)
  }
  for (const { spineName: hat, covers } of rows('roleHat')) {
    const isCovered = !!covers
    const on = hat === 'base' ? [] : ['hat']
    for (const { spineName: head } of rows('roleHead')) {
      const front = ['head', 'hairBefore', 'hairBehind', ...on].map(part => `nz1/${part}`)
      expectAll([...front, 'face'], { head, body: 'base', hat, isCovered }, 'front')
      expectAll(
        ['hairBehind', ...on].map(part => `nz2/${part}`),
        { head, body: 'base', hat, isCovered },
        'back',
      )
    }
  }
  const everywhere = ['body', 'legLeft', 'legRight', 'upperArm', 'lowerArm']
  for (const { spineName: body } of rows('roleBody')) {
    const outfit = { head: 'base', body, hat: 'base' }
    expectAll(
      [...everywhere, 'openArm'].map(part => `nz1/${part}`),
      outfit,
      'front',
    )
    expectAll(
      everywhere.map(part => `nz2/${part}`),
      outfit,
      'back',
    )
  }
  expect(missing).toEqual([])
})

test('the heroine wears what is chosen in the wardrobe, a copy only what it is given', async () => {
  const hers = await show(true)
  const plain = (await hers.seen())('nz1/body')
  expect(plain).not.toBeNull()
  wardrobe().unlockSkinById('roleBody', 3)
  wardrobe().setCurrentRoleSkinById('roleBody', 3)
  EventMonitor.Instance.Dispach(GameEvent.ChangeRoleSkin)
  const changed = (await hers.seen())('nz1/body')
  expect(changed).not.toBe(plain)

  // From behind her face is gone, and her hat stays.
  hers.skin.setHatSkinById(2)
  hers.skin.setDirectionSkin(true)
  const behind = await hers.seen()
  expect(['face', 'nz1/body', 'nz2/body', 'nz2/hat'].map(name => !!behind(name))).toEqual([
    false,
    false,
    true,
    true,
  ])
  hers.node.active = false
  hers.skin.setHatSkinById(1)
  hers.node.active = true
  expect((await hers.seen())('nz2/hat')).toBeNull()
  hers.node.destroy()

  const copy = await show(false)
  expect((await copy.seen())('nz1/body')).toBe(plain)
  copy.skin.setBodySkinById(3)
  EventMonitor.Instance.Dispach(GameEvent.ChangeRoleSkin)
  expect((await copy.seen())('nz1/body')).toBe(changed)
  // A look of a newer version.
  copy.skin.setHeadSkinById(99)
  expect((await copy.seen())('nz1/head')).not.toBeNull()
})

test('only an owned look can be worn, and each time it is received is reported', () => {
  const sent = vi.spyOn(AnalyticsManager.Instance, 'sendEvent')
  const dots = vi.fn()
  EventMonitor.Instance.on(GameEvent.RefreshHeadFrameRed, dots, dots)
  wardrobe().setCurrentRoleSkinById('roleHat', 4)
  wardrobe().unlockSkinById('roleHat', 4)
  wardrobe().unlockSkinById('roleHat', 4)
  wardrobe().setCurrentRoleSkinById('roleHat', 4)
  wardrobe().setCurrentRoleSkinById('roleHat', 4)
  const told = sent.mock.calls.filter(([name]) => name.startsWith('roleSkin'))
  expect(told).toEqual([
    ['roleSkinGet', { type: 'roleHat', id: 4, times: 1 }],
    ['roleSkinGet', { type: 'roleHat', id: 4, times: 2 }],
    ['roleSkinUse', { type: 'roleHat', id: 4 }],
  ])
  expect(dots).toHaveBeenCalledTimes(1)
  expect(wardrobe().isTypeHavePoint('roleHat')).toBe(true)
  wardrobe().clearRedPoint('roleHat', 4)
  expect(wardrobe().isHavePoint()).toBe(false)
})

test('the heroine wears the same clothes after a restart, and incomplete records are completed', async () => {
  wardrobe().unlockSkinById('roleHead', 5)
  wardrobe().setCurrentRoleSkinById('roleHead', 5)
  await rulesOnly(player.storage)
  expect(wardrobe().getRoleSkinData('roleHead').currentId).toBe(5)
  const hat = wardrobe().getRoleSkinData('roleHat')
  wardrobe().init({ roleHead: { currentId: 5, unlockId: [true, null, null, null, true] } } as never)
  expect(wardrobe().getRoleSkinData('roleHat')).toEqual(hat)
  expect(wardrobe().getRoleSkinData('roleHead')).toMatchObject({ currentId: 5, redPoint: [false] })
})
