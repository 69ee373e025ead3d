import { expect, test } from 'vitest'
import { checkName, verification } from './realName'

test.each([
  ['', false],
  ['张三', true],
  ['Li_4', true],
  ['张san', false],
  ['张 三', false],
])('the name %j passes: %s', (name, passes) => {
  expect(checkName(name)).toBe(passes)
})

test.each([
  ['11010519491231002X', true],
  ['11010519491231002x', true],
  ['440524188001010014', true],
  ['440524188001010013', false],
  ['1101051949123100 2X', false],
  ['1101051949123100', false],
  ['11010519491231002X1', false],
  ['1101051949123l002X', false],
])('the identity number %j passes: %s', (code, passes) => {
  expect(verification(code)).toBe(passes)
})
