import { beforeEach, expect, test, vi } from 'vitest'
import '../parts'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { StrengthManager } from './StrengthManager'

const second = 1000
let host: HeadlessHost
let energy: StrengthManager

beforeEach(() => {
  forgetInstances()
  host = new HeadlessHost()
  setHost(host)
  Object.assign(SettingUtils, {
    init_strength: 90,
    max_strength: 150,
    auto_strength: 100,
    auto_strength_time: 120,
    auto_strength_unit: 1,
  })
  vi.spyOn(UIManager.Instance, 'ShowTips').mockReturnValue()
  energy = StrengthManager.Instance
  energy.init(null)
})

function tick(seconds: number): void {
  for (let i = 0; i < seconds; i++) {
    host.advance(second)
    energy.checkStrength()
  }
}

function goAway(seconds: number): void {
  host.advance(seconds * second)
  EventMonitor.Instance.Dispach(GameEvent.AppEnterForeground)
}

test('energy comes back point by point, also while the game is away, up to exactly the cap', () => {
  expect(energy.getStrength()).toBe(90)
  tick(90)
  expect(energy.getStrengthAutoTime()).toBe(30)
  goAway(250)
  expect([energy.getStrength(), energy.getStrengthAutoTime()]).toEqual([92, 20])
  tick(20)
  expect(energy.getStrength()).toBe(93)
  goAway(86_400)
  expect([energy.getStrength(), energy.getStrengthAutoTime()]).toEqual([100, 0])
})

test('energy comes back for the time the device slept, even if the page was not told', () => {
  tick(60)
  host.advance(600 * second)
  tick(1)
  expect([energy.getStrength(), energy.getStrengthAutoTime()]).toEqual([95, 59])
  tick(59)
  expect(energy.getStrength()).toBe(96)
})

test('setting the clock back costs no energy', () => {
  tick(60)
  energy.getData().autoRestoreTimeStamp += 3_600 * second
  goAway(0)
  expect([energy.getStrength(), energy.getStrengthAutoTime()]).toEqual([90, 60])
})

test('energy starts to come back when it is spent from full, not earlier', () => {
  energy.addStrength(10)
  goAway(7_200)
  expect(energy.useStrength(1)).toBe(true)
  goAway(119)
  expect(energy.getStrength()).toBe(99)
  goAway(1)
  expect(energy.getStrength()).toBe(100)
})

test('after a cap increase energy comes back from then on, not from when it was full', () => {
  energy.addStrength(10)
  goAway(7_200)
  energy.addExtraAutoStrength(5)
  goAway(120)
  expect(energy.getStrength()).toBe(101)
})

test('a damaged record without energy gets that of a new player', () => {
  for (const damaged of [{}, { strength: null, autoRestoreTick: 7 }]) {
    energy.init(damaged as never)
    expect(energy.getStrength(), JSON.stringify(damaged)).toBe(90)
  }
})

test('rewards fill energy up to the maximum, cap increases add up, and missing energy is not spent', () => {
  const told: object[] = []
  EventMonitor.Instance.on(
    GameEvent.OnUpdateStrength,
    (_: string, payload: object) => told.push(payload),
    told,
  )
  energy.addStrength(80)
  expect(told).toMatchObject([{ oldValue: 90, value: 60, isAdd: 1 }])
  energy.addExtraAutoStrength(6)
  energy.addExtraAutoStrength(6)
  expect(energy.getAutoStrength()).toBe(112)

  const open = vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
  const done = vi.fn()
  expect(energy.useStrength(150, done)).toBe(true)
  expect(energy.useStrength(1, done)).toBe(false)
  expect(energy.getStrength()).toBe(0)
  expect(done).toHaveBeenCalledTimes(1)
  expect(open).toHaveBeenCalledWith(WindowID.UIStrengthInfoView, 'get')
})
