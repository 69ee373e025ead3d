import { ActivityManager, ActivityState } from '../../src/activity/ActivityManager'
import { claimActivity } from '../../src/activity/calendar/claim'
import { IntegralManager } from '../../src/activity/IntegralManager'
import { boards } from '../../src/data/boards'
import { ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { ActiveShopManager } from '../../src/shop/ActiveShopManager'
import { type Deed, doing } from './Deed'
import type { Dice } from './Dice'
import { type Goods, goodsOf, sum } from './goods'

const itemsOf = (items: readonly (readonly [id: number, count: number, ...unknown[]])[]): Goods =>
  goodsOf(items.map(([itemId, Num]) => ({ itemType: DropTpye.Prop, itemId, Num })))

/** What festivals bring: levels or points, goods for these, and at their end all that is left of them. */
export function festivals(dice: Dice): Deed[] {
  return Object.entries(ActivityManager.Instance.getData()).flatMap(([id, { state }]) => {
    if (state === ActivityState.Opening) return [...levels(Number(id)), ...points(Number(id), dice)]
    if (state !== ActivityState.Award) return []
    const gives = itemsOf(boards().owed(Number(id)) ?? [])
    const isOver = () => ActivityManager.Instance.getData()[id]?.state !== ActivityState.Award
    return [
      doing(`claims the end of festival ${id}`, gives, () => {
        claimActivity(Number(id))
        return isOver()
      }),
    ]
  })
}

function levels(id: number): Deed[] {
  const manager = ActivityMergeManager.Instance
  manager.enter(id)
  const [exp, total] = manager.getActExp()
  const gives = itemsOf(manager.getRewardItems())
  manager.quit()
  if (Object.keys(gives).length === 0) return []
  return [
    doing(`completes a level of festival ${id}`, gives, () => {
      manager.enter(id)
      manager.getData()!.actExp! += Math.max(0, total - exp)
      const isRisen = manager.addActLevel()
      manager.quit()
      return !!isRisen
    }),
  ]
}

function points(id: number, dice: Dice): Deed[] {
  const shop = ActiveShopManager.Instance
  const tiers = [...shop.getShopDropIdList(id).values()]
  if (tiers.length === 0) return []
  const earned = 10 + dice.below(100)
  const orders = doing(`hands in orders of festival ${id}`, { [`points of ${id}`]: earned }, () => {
    IntegralManager.Instance.addIntegral(id, earned)
    return true
  })
  const goods = tiers.flat().map(({ dropId, scalePrice }) => {
    const gives = sum(goodsOf(ConfigUtils.getItemInfoByDropId(dropId)), { [`points of ${id}`]: -scalePrice })
    return doing(`goods ${dropId} for points of ${id}`, gives, () => shop.buy(id, dropId) === 'paid')
  })
  return [orders, dice.pick(goods)!]
}
