import { expect, it } from 'vitest'
import { busts } from '../drawings/busts/all'
import { heroine } from '../drawings/heroine'
import { bust } from '../drawings/people'
import { bakery } from '../drawings/town/houses'
import { button } from '../drawings/ui'
import { drawn } from './draw'

it('reads size, reach and border from every kind of drawing', () => {
  const plate = drawn(button('green', 72))
  expect(plate).toMatchObject({ width: 84, height: 72, reach: 26, border: [36, 0, 36, 0] })
  expect(plate.within(42)).toMatchObject({ width: 42, height: 36, reach: 13, border: [18, 0, 18, 0] })
  expect(drawn(bust(busts.sailor))).toMatchObject({ width: 480, height: 560, reach: 0 })
})

it('gives a drawing the same text whatever was drawn before it, so that the cache finds it', () => {
  const draw = () => [button('red').svg, bust(busts.sailor, 'sad'), heroine(), bakery().front.after.svg]
  expect(draw()).toEqual(draw())
})
