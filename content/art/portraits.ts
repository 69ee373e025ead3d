import { busts } from '../drawings/busts/all'
import { headshot, type Mood, portrait } from '../drawings/people'
import { type Drawing, drawn, svg } from '../kit/draw'
import { down } from '../kit/fills'

/** Everybody in the town, by the names that stories and orders use. */
export const people = busts
export type PersonName = keyof typeof people

/** Somebody's head and shoulders, as they look over a card. */
export const headOf = (name: PersonName, mood: Mood = 'calm', size = 126): Drawing =>
  drawn(headshot(people[name], mood, size))

/** A round picture before the sky, for frames. */
export function portraitOf(name: PersonName, mood: Mood = 'calm', size = 100): Drawing {
  const round = `<clipPath id="round-${size}"><circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}"/></clipPath>`
  const sky = `<rect width="${size}" height="${size}" fill="${down('#8fd8f8', '#dff5ee')}"/>`
  const face = drawn(portrait(people[name], mood, size))
  return svg(size, size, round, `<g clip-path="url(#round-${size})">${sky}${face.svg}</g>`)
}
