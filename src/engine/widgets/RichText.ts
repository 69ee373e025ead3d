import { Color } from 'pixi.js'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { Label } from './Label'
import type { Run } from './text/lines'

const tag = /<color=([^<>]+)>|(<\/color>)|<br\s*\/?>/g
const entities = { '&lt;': '<', '&gt;': '>', '&amp;': '&' }

/**
 * A text with colours: `<color=#FF501B>3</color>` or `<color=red>…</color>`, and `<br/>` as well as "\n". Text
 * that comes from other players goes through `escapeRichText` first.
 */
export class RichText extends Label {
  protected override get runs(): Run[] {
    return readMarkup(this.text)
  }
}

/** Makes any text show as it stands inside a rich text. */
export function escapeRichText(text: string): string {
  return text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')
}

export function readMarkup(text: string): Run[] {
  const runs: Run[] = []
  const colors: (number | null)[] = [null]
  const add = (piece: string) => {
    if (piece) runs.push({ text: piece, color: colors.at(-1)! })
  }
  let end = 0
  for (const match of text.matchAll(tag)) {
    add(readEntities(text.slice(end, match.index)))
    end = match.index + match[0].length
    if (match[1]) colors.push(readColor(match[1]))
    else if (!match[2]) add('\n')
    else if (colors.length > 1) colors.pop()
  }
  add(readEntities(text.slice(end)))
  return runs
}

function readEntities(text: string): string {
  return text.replace(/&(lt|gt|amp);/g, entity => entities[entity as keyof typeof entities])
}

/** A colour that can't be read leaves the letters in the colour of the text. */
function readColor(name: string): number | null {
  try {
    return new Color(name).toNumber()
  } catch {
    return null
  }
}

defineWidget('richtext', RichText)
declare module '../jsx/elements' {
  interface Elements {
    richtext: WidgetProps<RichText>
  }
}
