import { LoadingGate } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { taps } from '../../engine/input/taps'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { edges, ink } from '../../framework/widgets/look'
import { Heroine } from '../../looks/heroine/Heroine'
import { RoleSkinManager } from '../../looks/RoleSkinManager'
import { amountOf } from '../../rewards/kinds'
import { getName, showReward } from '../../rewards/pictures'

/** Seconds until it ends by itself. Three names and numbers take a while to read. */
const seconds = 6
const fadeSeconds = 0.08
/** Seconds in which a tap still counts as a second one on the button below. */
const openingSeconds = 0.4

/** Coins and the like have small pictures, and no names of their own. */
const walletScale = 1.7
const wallets: Partial<Record<DropTpye, string>> = {
  [DropTpye.Xp]: '经验',
  [DropTpye.Coin]: '金币',
  [DropTpye.Diamonds]: '钻石',
  [DropTpye.Strength]: '体力',
}

/** Celebrates a new level with the people of the town, and shows its rewards. */
export class LevelFeast extends Component {
  level!: Label
  helm!: Node
  title!: Node
  friends: Node[] = []
  /** The heroine, when she wears other clothes than at first. */
  dressed!: Node
  rewards!: Node
  reward!: Prefab
  onSeen: (() => void) | null = null
  /** Gets the pictures of the rewards. */
  onEnd: ((pictures: Node[]) => void) | null = null

  private readonly pictures: Node[] = []
  /** Delays the opening until all pictures have come. */
  private gate: LoadingGate | null = null
  private hasOpened = false

  celebrate(
    level: number,
    awards: AwardItemInfo[],
    onSeen: () => void,
    onEnd: (pictures: Node[]) => void,
  ): void {
    Object.assign(this, { onSeen, onEnd })
    this.level.text = String(level)
    for (const award of awards) this.add(award)
    // Three fit on the paper at their full size.
    this.rewards.scale = Math.min(1, 3 / awards.length)
    const { node, dressed, friends } = this
    if (RoleSkinManager.Instance.isDressedUp()) {
      friends[0]!.active = false
      dressed.active = true
      friends[0] = dressed
    }
    node.active = true
    node.opacity = 0
    this.gate = new LoadingGate(node)
  }

  override update(dt: number): void {
    if (!this.gate?.isOpen(dt)) return
    this.gate = null
    this.open()
  }

  private open(): void {
    const { node, title, helm, friends } = this
    tween(node).to(fadeSeconds, { opacity: 255 }).start()
    // The dialog below may show the next level only once the feast covers it.
    this.scheduleOnce(() => this.onSeen?.(), fadeSeconds)
    for (const [index, part] of [helm, title, ...friends].entries()) {
      const { y } = part
      part.y = y - 160
      part.scale = 0.4
      tween(part)
        .delay(0.08 * index)
        .to(0.4, { y, scale: 1 }, ease.backOut)
        .start()
    }
    this.scheduleOnce(() => {
      this.hasOpened = true
      taps.noteChange()
    }, openingSeconds)
    this.scheduleOnce(() => this.end(), seconds)
  }

  private add(award: AwardItemInfo): void {
    const card = this.reward.create()
    this.rewards.addChild(card)
    const picture = card.child('picture')!
    showReward(award, picture)
    if (award.itemType !== DropTpye.Prop) picture.scale = walletScale
    const count = amountOf(award)
    card.child('count')!.getComponent(Label)!.text = count > 1 ? `x${count}` : ''
    card.child('name')!.getComponent(Label)!.text =
      wallets[award.itemType] ?? getName(award.itemId ?? 0, award.itemType)
    this.pictures.push(picture)
  }

  onTap(): void {
    // Earlier taps were meant for the button below the feast.
    if (this.hasOpened && taps.areDeliberate) this.end()
  }

  end(): void {
    const { onEnd, pictures } = this
    this.onEnd = null
    onEnd?.(pictures)
  }
}

export const Feast = () => (
  <node component={LevelFeast} active={false}>
    <sprite frame="prefabs:feast/evening" width={760} />
    <tap width={900} height={1800} onClick="onTap" />
    <sprite frame="ui/award/rays" y={362} opacity={150} />
    <sprite nodeRef="helm" frame="prefabs:level/helm" y={352} width={420}>
      <sprite frame="prefabs:level/helm_light" width={420} />
      <label ref="level" y={4} width={190} height={200} size={170} shadow={0xa8301a} shadowDrop={6} />
    </sprite>
    <confetti width={750} height={1700} />
    <sprite nodeRef="friends" frame="prefabs:feast/heroine" x={-157} y={110} width={380} />
    <node ref="dressed" x={-170} y={9} active={false}>
      <Heroine scale={4.5} animation="model_nvzhu1_guzhang" />
    </node>
    <sprite nodeRef="friends" frame="prefabs:feast/sailor" x={190} y={134} width={440} />
    <sprite nodeRef="title" frame="prefabs:feast/title" y={654} />
    <sprite frame="ui/common/paper" y={-258} width={680} height={440}>
      <sprite frame="ui/common/ribbon" y={214} width={330} height={90}>
        <label text="升级奖励" size={40} shadow={edges.red} />
      </sprite>
      <layout nodeRef="rewards" type="row" spacing={20} y={24} height={254} />
    </sprite>
    <button look="green" text="收 下" y={-478} width={412} height={124} onClick="onTap" />
    <template ref="reward">
      <sprite frame="ui/common/card" width={190} height={254}>
        <sprite frame="ui/award/light_0" y={30} width={186} />
        <sprite name="picture" y={30} fit={128} />
        <label name="count" x={82} y={-30} anchorX={1} size={38} outline={ink} outlineWidth={4} />
        <label name="name" y={-86} width={176} height={40} size={27} color={ink} />
      </sprite>
    </template>
  </node>
)
