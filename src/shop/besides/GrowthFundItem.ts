import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { DCItemBase } from '../../framework/list/DCItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIManager } from '../../framework/windows/UIManager'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { GrowthfundManager } from '../GrowthfundManager'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.RefreshScrollList]: [{ msg: string }]
  }
}

const [reachedColour, aheadColour, takenColour] = [0x4f9a2c, 0x9a835f, 0xa5763f]

/** A rung of the growth fund: its level, what it pays, and the path to the next one. */
export class GrowthFundItem extends DCItemBase {
  card!: Sprite
  disc!: Sprite
  level!: Label
  /** The path down to the next rung, and the part of it that the player has covered. */
  way!: Node
  gone!: Node
  rewards: RewardIcon[] = []
  sign!: Sprite
  word!: Label
  claim!: Button
  dot!: Node
  private rung!: RowOf<'growthfund'>

  override init(rung: RowOf<'growthfund'>): void {
    this.rung = rung
    const isReached = rung.level <= UserManager.Instance.getLevel()
    this.level.text = `${rung.level}级`
    const look = isReached ? (rung.tag ? 'reachedSpecial' : 'reached') : 'ahead'
    this.disc.frame = `prefabs:growthFund/${look}`
    this.card.frame = `ui/common/card${isReached ? (rung.tag ? '_ready' : '') : '_locked'}`
    const awards = ConfigUtils.getItemInfoByDropId(rung.fundaward, 'drop')
    for (const [index, reward] of this.rewards.entries()) reward.show(awards[index], false)
    this.showWay()
    this.showState()
  }

  private showWay(): void {
    const { rungs } = GrowthfundManager.Instance
    const next = rungs[rungs.findIndex(({ id }) => id === this.rung.id) + 1]
    this.way.active = !!next
    if (!next) return
    const reachedAt = (level: number) =>
      ConfigManager.Instance.getDataByID('level', level - 1)?.experience ?? 0
    const [from, to] = [reachedAt(this.rung.level), reachedAt(next.level)]
    const { experience } = UserManager.Instance.getData()
    const share = Math.min(Math.max((experience - from) / (to - from), 0), 1)
    this.gone.height = this.way.height * share
  }

  private showState(): void {
    const fund = GrowthfundManager.Instance
    const isReached = this.rung.level <= UserManager.Instance.getLevel()
    const isTaken = fund.judgeIfReceive(this.rung.id)
    const isDue = fund.isDue(this.rung)
    this.claim.node.active = isDue
    if (isDue) ActionUtils.redPointAction(this.dot)
    this.sign.node.active = !isDue
    this.sign.frame = `prefabs:offers/${isTaken ? 'tick' : isReached ? 'lockOpen' : 'lock'}`
    this.word.text = isDue ? '' : isTaken ? '已领取' : isReached ? '已解锁' : '未解锁'
    this.word.node.color = isTaken ? takenColour : isReached ? reachedColour : aheadColour
  }

  onClaimClick(): void {
    const collected = () => EventMonitor.Instance.Dispach(GameEvent.RefreshScrollList, { msg: 'growthFund' })
    if (!GrowthfundManager.Instance.claimRung(this.rung, collected)) UIManager.Instance.ShowTips('奖励已领取')
    this.showState()
  }
}
