import type { TalkRow } from '../../src/framework/tables/Tables'
import { busts } from '../drawings/busts/all'
import { type Mood, moods, type Person } from '../drawings/people'
import { drawingByName, isSeenFromOutside } from '../kit/map/props'
import type { Building } from '../kit/map/scene'
import { scene as sky } from '../maps/sky'
import { scene as town } from '../maps/town'
import { type Conversation, conversations, type Line, type Sight } from './conversations'

/** How a line is shown. */
const [portrait, message, scene] = [1, 2, 3]

export const people: Record<string, Person> = busts

/** Those who walk about in the town, by their numbers there. Pages of messages colour their bubbles by these, too. */
const walkers: Record<string, number> = {
  heroine: 1,
  grandma: 2,
  teacher: 3,
  cook: 4,
  sailor: 5,
  landlordsSon: 6,
  girl: 7,
}
/** The bubbles of all others. */
const otherBubble = 6

/** Above the heads of those who talk there is room for what they talk about: this high, this far above the middle. */
const [roomHeight, roomAbove] = [380, 500]
/** Nearer than this the town can't be shown; from farther away, roofs hide the rooms, and all is small. */
const nearest = 1.1
const farthest = { house: 0.8, other: 0.5 }
/** From nearer, fronts give way to the rooms behind. */
const frontNearness = 0.78

const buildings = new Map([town, sky].flatMap(scene => scene.buildings.map(one => [one.name, one])))

/** Shows a building whole, with all that `sight` tells of it, if that isn't too large, and as near as possible. */
function viewOf(building: Building, sight?: Sight): Pick<TalkRow, 'centerPos' | 'sceneScale'> {
  const made = drawingByName(building.drawing)
  const isHouse = 'front' in made
  const [, up] = (isHouse ? made.front.after : made.after).foot
  const { at, height } = sight ?? { at: building.at, height: up * (building.scale ?? 1) }
  const [x, y] = at
  const isOutside = isSeenFromOutside(building)
  const least = isHouse && !isOutside ? farthest.house : farthest.other
  const most = isOutside ? frontNearness : nearest
  const nearness = Math.round(100 * Math.max(least, Math.min(roomHeight / height, most))) / 100
  const middle = y + Math.min(height, roomHeight / nearness) / 2
  return {
    centerPos: [x, middle - roomAbove / nearness].map(Math.round).join('|'),
    sceneScale: nearness,
  }
}

interface Spoken {
  isLeft: boolean
  who: string
  mood: Mood
  text: string
}

/** Takes "< heroine glad: Hello!" to pieces. */
function read(line: string): Spoken {
  const [, side, who = '', mood, text = ''] = line.match(/^([<>]) (\w+) (\w+): (.+)$/s) ?? []
  if (!people[who] || !moods.includes(mood as Mood)) throw new Error(`Nobody can say this: ${line}`)
  return { isLeft: side === '<', who, mood: mood as Mood, text }
}

type Row = [id: number, row: TalkRow]

function spoken({ isChat }: Conversation, line: string): TalkRow {
  const { isLeft, who, mood, text } = read(line)
  return {
    jqtype: isChat ? message : portrait,
    // In a page of messages, 1 is the side of the heroine.
    direction: isLeft !== !!isChat ? 1 : 2,
    dialogName: people[who]!.name,
    content: text,
    headImg: `${who}_${mood}`,
    npcTalkId: walkers[who] ?? (isChat ? otherBubble : 0),
  }
}

/** A conversation as rows that follow each other by their numbers. */
function rowsOf(conversation: Conversation): Row[] {
  const { id, lines, level, after, scene: played, goesOnAt } = conversation
  const rows: Row[] = []
  const nextId = () => id + rows.length
  /** What follows the last line; a scene comes before it. */
  const end = played ? 0 : (goesOnAt ?? 0)
  // Whoever skips the rest still sees what happens then.
  const sceneId = played && id + 90
  const add = (row: TalkRow) => rows.push([nextId(), { ...row, ...(sceneId ? { tiggerId: sceneId } : {}) }])
  const isSaid = (line?: Line): line is string => typeof line === 'string'

  for (const [n, line] of lines.entries()) {
    const isLast = n === lines.length - 1
    if (isSaid(line)) {
      const answers = lines[n + 1]
      add({ ...spoken(conversation, line), nextId: isLast ? end : nextId() + 1 })
      if (!answers || isSaid(answers)) continue
      const question = rows.at(-1)![1]
      question.nextId = answers.map((_, index) => nextId() + index).join('|')
      question.option = answers.map(([answer]) => answer).join()
      continue
    }
    const next = isLast ? end : nextId() + line.length
    for (const [, reply] of line) add({ ...spoken(conversation, reply), nextId: next })
  }
  const building = buildings.get(after ?? '')
  if (building) Object.assign(rows[0]![1], viewOf(building, conversation.sight))
  if (level) rows[0]![1].lv = level
  if (sceneId) rows.push([sceneId, { jqtype: scene, tiggerId: played, nextId: goesOnAt ?? '' }])
  return rows
}

export const talkRows: Record<string, TalkRow> = Object.fromEntries(conversations.flatMap(rowsOf))

/** The conversation that a building brings. */
export const storyOf = (building: string) => conversations.find(({ after }) => after === building)?.id

/** Everybody in all moods that the conversations ask for. */
export const faces = [...new Set(Object.values(talkRows).flatMap(({ headImg }) => headImg ?? []))].map(
  name => {
    const [who, mood] = name.split('_') as [string, Mood]
    return { name, person: people[who]!, mood }
  },
)
