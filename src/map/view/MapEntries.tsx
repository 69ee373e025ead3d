import { UserManager } from '../../data/UserManager'
import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { Edges } from '../../engine/widgets/Edges'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/ActionUtils'
import { AudioManager } from '../../framework/AudioManager'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { guideEnd } from '../../framework/LevelUtils'
import { LoaderManager } from '../../framework/LoaderManager'
import { type MapEntry, mapEntries } from '../entries'

/** A round button with its word below it. */
class MapEntryButton extends Component {
  icon!: Sprite
  word!: Label
  dot!: Node
  entry?: MapEntry

  show(entry: MapEntry): void {
    if (entry.picture !== this.entry?.picture) {
      LoaderManager.Instance.loadAsset('atlas', entry.picture, SpriteFrame, picture => {
        if (picture && this.icon.isValid) this.icon.frame = picture
      })
    }
    this.entry = entry
    this.word.text = entry.text
    if (this.dot.active === !!entry.isDue) return
    this.dot.active = !!entry.isDue
    if (entry.isDue) ActionUtils.redPointAction(this.dot)
    else stopTweens(this.dot)
  }
}

/** The column of buttons on a side of the map. Whoever offers something there says so by `defineMapEntries`. */
class MapEntryColumn extends Component {
  side: 'left' | 'right' = 'left'
  template!: Prefab
  private readonly buttons = new Map<string, MapEntryButton>()

  override onLoad(): void {
    this.schedule(() => this.refresh(), 1)
    EventMonitor.Instance.on(GameEvent.OnUpdateRed, () => this.refresh(), this)
  }

  override onEnable(): void {
    this.refresh()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  refresh(): void {
    // New players have the guide to follow first.
    const isFree = UserManager.Instance.getGuidStepID() >= guideEnd
    const entries = isFree ? mapEntries(this.side) : []
    const keys = entries.map(({ key }) => key)
    if (keys.join() !== [...this.buttons.keys()].join()) this.rebuild(keys)
    for (const entry of entries) this.buttons.get(entry.key)!.show(entry)
  }

  private rebuild(keys: string[]): void {
    this.node.destroyChildren()
    this.buttons.clear()
    for (const key of keys) {
      const node = this.template.create()
      this.node.addChild(node)
      this.buttons.set(key, node.getComponent(MapEntryButton)!)
    }
  }

  onEntryClick({ node }: Button): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    node.getComponent(MapEntryButton)?.entry?.open()
  }
}

const pitch = 104

export const MapEntries = ({ side }: { side: 'left' | 'right' }) => (
  <node component={Edges} with={{ [side]: 52, bottom: 262 }} width={0} height={0}>
    <layout component={MapEntryColumn} with={{ side }} type="column" anchorY={0}>
      <template ref="template">
        <tap component={MapEntryButton} width={96} height={pitch} onClick="onEntryClick">
          <sprite frame="atlas:entry/disc" y={10} />
          <sprite ref="icon" y={14} fit={82} />
          <label ref="word" y={-34} size={22} outline={0x4a2410} outlineWidth={3} />
          <sprite nodeRef="dot" frame="ui/common/badge" x={32} y={44} width={28} height={28} active={false} />
        </tap>
      </template>
    </layout>
  </node>
)
