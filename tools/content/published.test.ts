import { expect, test } from 'vitest'
import type { AllTables } from '../../content/kit/rows'
import { checkPublished } from './published'

const published = { 2001: 'floor', 2002: 'pump', 10801: 'the wheels are loose' }
const tables = (task: object, taskTicket: object): AllTables =>
  ({ task, taskTicket }) as Record<string, Record<string, Record<string, unknown>>>
const messages = (...content: Parameters<typeof tables>) =>
  checkPublished(tables(...content), published).map(({ message }) => message.split('. ')[0])

test('a published task must keep its number, but tasks may be added and texts may change', () => {
  const order = { des: 'the wheels are loose' }
  expect(messages({ 2001: { icon: 'floor' }, 2002: { icon: 'pump' } }, { 10801: order })).toEqual([])
  const more = { 2001: { icon: 'floor' }, 2002: { icon: 'pump' }, 2003: { icon: 'door' } }
  expect(messages(more, { 10801: { des: 'tighten the wheels' } })).toEqual([])

  const moved = { 2001: { icon: 'door' }, 2002: { icon: 'floor' }, 2003: { icon: 'pump' } }
  expect(messages(moved, {})).toEqual([
    '"floor" is 2001 in players\' saves, and would be 2002 from now on',
    '"pump" is 2002 in players\' saves, and would be 2003 from now on',
    '"the wheels are loose" is 10801 in players\' saves, and would be gone',
  ])
})
