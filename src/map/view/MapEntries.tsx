import { UserManager } from '../../data/UserManager'
import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { type MapEntry, type MapSide, mapEntries } from '../../framework/registers/entries'
import { GameEvent } from '../../framework/registers/GameEvent'
import { guideEnd } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { AlterDirection, MapDialogAlter } from '../MapDialogAlter'

/** The distance between two buttons of a column, and the place of the lowest one. */
const [pitch, columnFrom] = [104, 262]
const [blinkGap, blinkSeconds] = [4.9, 0.1]
/** The height of the top bar, with the row below it. */
const topBarHeight = 240

/** A round button with its word below it. */
class MapEntryButton extends Component {
  icon!: Sprite
  sign!: Sprite
  word!: Label
  dot!: Node
  /** A quiet mark for what is new and costs something. */
  spot!: Node
  entry?: MapEntry
  private wanted = ''

  show(entry: MapEntry): void {
    if (entry.picture !== this.entry?.picture) this.showPicture(entry.picture)
    if (entry.blink && entry.blink !== this.entry?.blink) this.blink(entry.picture, entry.blink)
    this.entry = entry
    this.sign.frame = entry.sign ? `atlas:${entry.sign}` : null
    this.word.text = entry.text ?? ''
    this.spot.active = !!entry.isNew && !entry.isDue
    if (this.dot.active === !!entry.isDue) return
    this.dot.active = !!entry.isDue
    if (entry.isDue) ActionUtils.redPointAction(this.dot)
    else stopTweens(this.dot)
  }

  private showPicture(path: string): void {
    this.wanted = path
    LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, picture => {
      if (picture && this.icon.isValid && this.wanted === path) this.icon.frame = picture
    })
  }

  /** Shows another picture twice for a moment, every few seconds. */
  private blink(usual: string, other: string): void {
    const blinking = tween(this.icon.node).delay(blinkGap)
    for (const picture of [other, usual, other, usual])
      blinking.delay(blinkSeconds).call(() => this.showPicture(picture))
    blinking.repeat().start()
  }
}

/** The buttons on one side of the map. Parts add theirs by `defineMapEntries`. */
class MapEntryList extends Component {
  side: MapSide = 'left'
  template!: Prefab
  private readonly buttons = new Map<string, MapEntryButton>()

  override onLoad(): void {
    this.schedule(() => this.refresh(), 1)
    EventMonitor.Instance.on(GameEvent.OnUpdateRed, () => this.refresh(), this)
  }

  /** Waits a frame, since showing the map takes long enough. */
  override onEnable(): void {
    this.scheduleOnce(() => this.refresh())
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Whether the guide is over. Until then there are no buttons. */
  private get isFree(): boolean {
    return UserManager.Instance.getGuidStepID() >= guideEnd
  }

  refresh(): void {
    const entries = this.isFree ? mapEntries(this.side) : []
    const keys = entries.map(({ key }) => key)
    if (keys.join() !== [...this.buttons.keys()].join()) this.rebuild(keys)
    for (const entry of entries) this.buttons.get(entry.key)!.show(entry)
    // Shrinks a column that would reach the top bar.
    const isColumn = this.side === 'left' || this.side === 'right'
    const room = screen.height - columnFrom - topBarHeight
    if (isColumn) this.node.scale = Math.min(1, room / (pitch * keys.length || 1))
  }

  private rebuild(keys: string[]): void {
    for (const [key, { entry }] of this.buttons) {
      if (entry?.farewell && this.isFree && !keys.includes(key)) UIManager.Instance.ShowTips(entry.farewell)
    }
    this.node.destroyChildren()
    this.buttons.clear()
    for (const key of keys) {
      const node = this.template.create()
      node.name = key
      this.node.addChild(node)
      this.buttons.set(key, node.getComponent(MapEntryButton)!)
    }
  }

  onEntryClick({ node }: Button): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    node.getComponent(MapEntryButton)?.entry?.open()
  }
}

/** Where each side has its buttons, and where they go while people talk. */
const places = {
  left: {
    name: 'leftLayOut',
    at: { left: 4, bottom: columnFrom },
    size: [96, pitch],
    away: AlterDirection.Left,
  },
  right: {
    name: 'rightLayOut',
    at: { right: 4, bottom: columnFrom },
    size: [96, pitch],
    away: AlterDirection.Right,
  },
  top: { name: 'rightTopLayOut', at: { right: 12, top: 140 }, size: [78, 84], away: AlterDirection.Up },
  bottom: { name: 'atlasFrame', at: { left: 188, bottom: 60 }, size: [84, 104], away: AlterDirection.Down },
} as const

export const MapEntries = ({ side }: { side: MapSide }) => {
  const { name, at, size, away } = places[side]
  const [width, height] = size
  const isColumn = side === 'left' || side === 'right'
  const row = { x: side === 'top' ? width / 2 : -width / 2, anchorX: side === 'top' ? 1 : 0 }
  const line = isColumn
    ? { type: 'column' as const, y: -height / 2, anchorY: 0 }
    : { type: 'row' as const, ...row }
  return (
    <edges
      name={name}
      {...at}
      width={width}
      height={height}
      component={MapDialogAlter}
      with={{ direction: away }}
    >
      <layout component={MapEntryList} with={{ side }} {...line}>
        <template ref="template">
          <tap component={MapEntryButton} width={width} height={height} onClick="onEntryClick">
            {isColumn && <sprite frame="atlas:entry/disc" y={10} />}
            <sprite ref="icon" y={side === 'top' ? 0 : 14} fit={isColumn ? 82 : 72} />
            <sprite ref="sign" x={24} y={-4} fit={38} />
            <label
              ref="word"
              y={isColumn ? -34 : -31}
              width={width + 4}
              height={30}
              size={24}
              outline={0x4a2410}
              outlineWidth={3}
            />
            <sprite
              nodeRef="spot"
              frame="ui/common/label_blue"
              x={isColumn ? 32 : 27}
              y={isColumn ? 44 : height / 2 - 18}
              width={20}
              height={20}
              active={false}
            />
            <sprite
              nodeRef="dot"
              frame="ui/common/badge"
              x={isColumn ? 32 : 27}
              y={isColumn ? 44 : height / 2 - 18}
              width={28}
              height={28}
              active={false}
            />
          </tap>
        </template>
      </layout>
    </edges>
  )
}
