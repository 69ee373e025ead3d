import type { Person } from '../person'
import { landlordsSon } from './landlordsSon'
import { mechanic } from './mechanic'
import { sailor } from './sailor'

/** He flies between the town and the islands, in the overalls of his workshop. */
export const pilot: Person = {
  ...landlordsSon,
  name: '阿飞',
  clothes: mechanic.clothes,
  // Looks at the sky through a spyglass
  act: sailor.act,
}
