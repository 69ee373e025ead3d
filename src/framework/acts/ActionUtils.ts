import type { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Touch } from '../../engine/input/touches'
import { Node, type TouchType } from '../../engine/Node'
import { stopTweens, type Tween, tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { log } from '../log'
import { StringType } from '../tables/LevelUtils'
import { StringUtils } from '../text/StringUtils'

/**
 * A step of `runSeqAction`: a tween made for its node, a function that makes one for the node it is given, a
 * number of seconds after which the node is hidden, or nothing to hide it at once.
 */
export type SeqAction = Tween<Node> | ((node: Node) => Tween<Node>) | number | null | undefined

/** Tags the wobble of a red dot, to tell it from the dot's other tweens. */
const wobbleTag = 1
/** A finger that moves less than this, in design units, has tapped. */
const tapDistance = 10
const touchTypes: readonly TouchType[] = ['touchstart', 'touchmove', 'touchend', 'touchcancel']

/** The small movements that windows share. Those without an end run until the node's tweens are stopped. */
export class ActionUtils {
  /** Shows a hint that bobs up and down, or hides it. */
  static showMoveY(node: Node, on: boolean): void {
    stopTweens(node)
    node.active = on
    if (on) tween(node).by(1, { y: 10 }).by(1, { y: -10 }).delay(1).repeat().start()
  }

  /** Two quick beats, then a pause, to draw attention. */
  static setRepeatForever(node: Node): void {
    beat(node, 0.1, 0.2)
  }

  /** Two slow beats, then a pause. A mirrored node stays mirrored. */
  static breathingAction(node: Node): void {
    if (!node.active) return
    const { scaleX, scaleY } = node
    const larger = { scaleX: scaleX + 0.1 * Math.sign(scaleX), scaleY: scaleY + 0.1 * Math.sign(scaleY) }
    const breaths = tween(node).to(0.2, larger).to(0.2, { scaleX, scaleY }).repeat(2)
    tween(node).include(breaths).delay(0.8).repeat().start()
  }

  /** Wobbles a red dot in place of whatever moved it before, so that wobbles don't add up. */
  static redPointAction(node: Node): void {
    stopTweens(node)
    wobble(node).tag(wobbleTag).start()
  }

  /** Wobbles a red dot beside whatever else moves it. */
  static smallRedAnim(node: Node): void {
    wobble(node).start()
  }

  static rotationAction(node: Node): void {
    stopTweens(node)
    tween(node).by(3, { angle: 360 }).repeat().start()
  }

  /** Lets a badge, which rests at half its size, hop twice: it squashes on the ground and stretches in the air. */
  static redAnim(node: Node): void {
    const hop = (scaleX: number, scaleY: number, y: number, easing = ease.sineIn) =>
      tween(node).together(
        tween(node).to(0.3, { scaleX, scaleY }, easing),
        tween(node).by(0.3, { y }, easing),
      )
    tween(node)
      .to(0.1, { scaleX: 0.6, scaleY: 0.4 }, ease.sineOut)
      .include(hop(0.4, 0.6, 10))
      .include(hop(0.55, 0.45, -10, ease.sineOut))
      .delay(0.1)
      .include(hop(0.45, 0.55, 5))
      .include(hop(0.5, 0.5, -5, ease.sineOut))
      .delay(1.5)
      .repeat()
      .start()
  }

  // Texts

  /** Types a text letter by letter. `done` is called one interval after the last letter. */
  static labelTypingAnim(label: Label, text: string, interval = 0.2, done?: () => void): void {
    const letters = [...text]
    type(
      label,
      letters.map((_, index) => label.beginningOf(text, index + 1)),
      interval,
      done,
    )
  }

  /** Types a text that has colour marks, as in the tables. */
  static richTextTypingAnim(label: RichText, text: string, interval = 0.2, done?: () => void): void {
    const steps: string[] = []
    let finished = ''
    for (const { type, color, stringArr } of StringUtils.cutRickTextString(text)) {
      const dress = (letters: string) =>
        type === StringType.Special ? `<color=#${color}>${letters}</color>` : letters
      const letters = [...stringArr]
      for (let count = 1; count <= letters.length; count++) {
        steps.push(finished + dress(letters.slice(0, count).join('')))
      }
      finished += dress(stringArr)
    }
    type(label, steps, interval, done)
  }

  /** Stamps a text onto a node, letter by letter, in lines around the node's middle. */
  static typingScaleAnim(
    parent: Node,
    text: string | number,
    lineLength: number,
    size = 60,
    done?: () => void,
  ): void {
    const letters = [...String(text)]
    const columns = Math.max(Math.min(lineLength, letters.length), 1)
    const lines = Math.ceil(letters.length / columns)
    const stamp = (letter: string, index: number) => {
      const line = Math.floor(index / columns)
      const inLine = Math.min(letters.length - line * columns, columns)
      const node = new Node('letter')
      node.color = parent.color
      Object.assign(node.addComponent(Label), { size, lineHeight: size, text: letter })
      const x = (index % columns) * size - ((inLine - 1) * size) / 2
      node.setPosition(x, ((lines - 1) / 2 - line) * (size + 10))
      parent.addChild(node)
      node.scale = 1.5
      tween(node).to(0.2, { scale: 1 }).start()
    }
    const typing = tween(parent).delay(0.1)
    for (const [index, letter] of letters.entries()) typing.call(() => stamp(letter, index)).delay(0.2)
    typing
      .call(() => {
        stopTweens(parent)
        done?.()
      })
      .start()
  }

  // Dragging

  /**
   * Lets the player drag the node: anywhere, or within `bounds`, whose centre is the position 0, 0. A finger
   * that hardly moves is a click. `owner` is the context of the listeners.
   */
  static setDragEvent(node: Node, bounds: Node | null, onClick: (() => void) | null, owner: Component): void {
    let isDragging = false
    const isInside = (offset: number, room: number, size: number) => Math.abs(offset) < (room - size) / 2
    const move = (touch: Touch) => {
      if (!isDragging) return
      const x = node.x + touch.deltaX
      const y = node.y + touch.deltaY
      if (!bounds || isInside(x, bounds.width, node.width)) node.x = x
      if (!bounds || isInside(y, bounds.height, node.height)) node.y = y
    }
    const end = () => {
      isDragging = false
    }
    node.on('touchstart', () => (isDragging = true), owner)
    node.on('touchmove', move, owner)
    node.on(
      'touchend',
      touch => {
        end()
        if (touch.distance < tapDistance) onClick?.call(owner)
      },
      owner,
    )
    node.on('touchcancel', end, owner)
  }

  /** Removes all touch listeners of the node. */
  static cancelDragEvent(node: Node): void {
    for (const type of touchTypes) node.off(type)
  }

  // Sequences

  /**
   * Plays steps strictly one after another, each on the node with the same index, which it shows first. Steps
   * that were made for a node of their own need no list.
   */
  static runSeqAction(actions: Tween<Node> | readonly SeqAction[]): void
  static runSeqAction(nodes: Node | readonly Node[] | null, actions: SeqAction | readonly SeqAction[]): void
  static runSeqAction(...args: unknown[]): void {
    const actions = listOf(args.at(-1)) as SeqAction[]
    const nodes = (args.length > 1 && args[0] ? listOf(args[0]) : []) as Node[]
    const next = (index: number) => {
      if (index >= actions.length) return
      const movement = movementOf(actions[index], nodes[index])
      if (!movement) {
        log.warn('tween没有执行对象')
        next(index + 1)
        return
      }
      const node = nodes[index] ?? movement.target
      node.active = true
      tween(movement.target)
        .tag(movement.tagNumber)
        .include(movement)
        .call(() => next(index + 1))
        .start()
    }
    next(0)
  }
}

/** Swells twice, taking `seconds` to grow and as many to shrink, and rests. */
export function beat(node: Node, seconds: number, rest: number): void {
  const beats = tween(node).to(seconds, { scale: 1.1 }).to(seconds, { scale: 1 }).repeat(2)
  tween(node).include(beats).delay(rest).repeat().start()
}

/** Swings to and fro once in a while. */
export function wobble(node: Node): Tween<Node> {
  return tween(node)
    .delay(1.5)
    .to(0.1, { angle: 10 }, ease.sineOut)
    .to(0.3, { angle: -20 }, ease.sineInOut)
    .to(0.3, { angle: 10 }, ease.sineOut)
    .to(0.3, { angle: -20 }, ease.sineInOut)
    .to(0.2, { angle: 0 }, ease.sineIn)
    .repeat()
}

/** Shows texts one after another on a label, the first one now. */
function type(label: Label, texts: string[], interval: number, done?: () => void): void {
  const [first, ...others] = texts
  if (first === undefined) {
    done?.()
    return
  }
  label.text = first
  const typing = tween(label.node)
  for (const text of others) {
    typing.delay(interval).call(() => {
      label.text = text
    })
  }
  typing
    .delay(interval)
    .call(() => done?.())
    .start()
}

function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [value]
}

/** The tween of a step; null for one that needs a node and has none. */
function movementOf(action: SeqAction, node: Node | undefined): Tween<Node> | null {
  if (typeof action === 'object' && action) return action
  if (!node) return null
  if (typeof action === 'function') return action(node)
  return tween(node)
    .delay(action ?? 0)
    .call(() => {
      node.active = false
    })
}
