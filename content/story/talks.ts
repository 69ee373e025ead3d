import type { TalkRow } from '../../src/framework/tables/Tables'
import { busts } from '../drawings/busts/all'
import { type Mood, moods, type Person } from '../drawings/people'
import { drawingByName, isSeenFromOutside } from '../kit/map/props'
import type { Building } from '../kit/map/scene'
import { scene as sky } from '../maps/sky'
import { scene as town } from '../maps/town'
import { type Conversation, conversations, type Line, type Sight } from './conversations'

/** How a line is shown: with a portrait, in a chat, or as a scene on the map. */
const [portrait, message, scene] = [1, 2, 3]

export const people: Record<string, Person> = busts

/** The ids of some people on the map. The colours of chat bubbles go by them, too. */
const walkers: Record<string, number> = {
  heroine: 1,
  grandma: 2,
  teacher: 3,
  cook: 4,
  sailor: 5,
  landlordsSon: 6,
  girl: 7,
}
/** The chat bubble of everybody else. */
const otherBubble = 6

/** The free space above the heads of those who talk: its height, and its middle above that of the screen. */
const [roomHeight, roomAbove] = [380, 500]
/** The map can't zoom in further than `nearest`. Below `farthest`, roofs hide the rooms, and all is tiny. */
const nearest = 1.1
const farthest = { house: 0.8, other: 0.5 }
/** At a closer zoom, the rooms show instead of the closed front. */
const frontNearness = 0.78

const buildings = new Map([town, sky].flatMap(scene => scene.buildings.map(one => [one.name, one])))

/** The camera for a building, or for `sight`: as close as possible, with all of it in view if it fits. */
function viewOf(building: Building, sight?: Sight): Pick<TalkRow, 'centerPos' | 'sceneScale'> {
  const made = drawingByName(building.drawing)
  const isHouse = 'front' in made
  const [, up] = (isHouse ? made.front.after : made.after).foot
  const { at, height } = sight ?? { at: building.at, height: up * (building.scale ?? 1) }
  const [x, y] = at
  const isOutside = isSeenFromOutside(building)
  const minNearness = isHouse && !isOutside ? farthest.house : farthest.other
  const maxNearness = isOutside ? frontNearness : nearest
  const nearness = Math.round(100 * Math.max(minNearness, Math.min(roomHeight / height, maxNearness))) / 100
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

/** Parses a line such as "< heroine glad: Hello!". */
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
    // In a chat, 1 is the heroine's side.
    direction: isLeft !== !!isChat ? 1 : 2,
    dialogName: people[who]!.name,
    content: text,
    headImg: `${who}_${mood}`,
    npcTalkId: walkers[who] ?? (isChat ? otherBubble : 0),
  }
}

/** The table rows of a conversation, with consecutive ids. */
function rowsOf(conversation: Conversation): Row[] {
  const { id, lines, level, after, scene: played, goesOnAt } = conversation
  const rows: Row[] = []
  const nextId = () => id + rows.length
  /** The id that follows the last line. If a scene is played, it goes first. */
  const end = played ? 0 : (goesOnAt ?? 0)
  // Players who skip the conversation still see the scene.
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

/** The id of the conversation that a building starts. */
export const storyOf = (building: string) => conversations.find(({ after }) => after === building)?.id

/** All combinations of person and mood in the conversations. */
export const faces = [...new Set(Object.values(talkRows).flatMap(({ headImg }) => headImg ?? []))].map(
  name => {
    const [who, mood] = name.split('_') as [string, Mood]
    return { name, person: people[who]!, mood }
  },
)
