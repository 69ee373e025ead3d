// All festivals, each from its folder. Only `all.ts` reads this.

export { christmas } from './christmas'
export { newYear } from './newYear'
export { roses } from './roses'
export { skewerStall } from './skewerStall'
export { springSong } from './springSong'
export { summer } from './summer'
export { sushiBar } from './sushiBar'
