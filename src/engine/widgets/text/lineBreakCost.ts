const cannotBegin = /[,.!?:;%)\]}~…—，。！？：；％）】》」』”’、·～]/
const cannotEnd = /[([{（【《「『“‘#$￥]/
const wordLetter = /[^\s\u2e80-\udfff\uf900-\uffef]/
const sentenceEnd = /[!?…。！？]/
const pause = /[\s,:;~—，：；、～]/

// Chinese has no spaces between words, and not every host has a dictionary. But these common characters
// usually have the same place in a word.
const first = /[一两三我你他她它这那哪谁都就也还又再很太更和跟在被给请从往每说等（【《「『“‘]/
const last = /[的是了着过要会能么们己子人颗个句张条朵吗呢吧啊啦）】》」』”’]/
const notFirst = /[的了着过们子吗呢吧啊么啦得里来去到意西巴求议朵事地开节以具]/
const notLast = /[\d一第每不没自什怎已也都就还给被很最太更正意声老]/

/** How much a reader minds a line that ends between these letters; null where none may. */
export function lineBreakCost(before: string, after: string): number | null {
  if (after === ' ' || cannotBegin.test(after) || cannotEnd.test(before)) return null
  if (wordLetter.test(before) && wordLetter.test(after)) return null
  if (sentenceEnd.test(before)) return 0
  if (pause.test(before)) return 0.25
  if (notFirst.test(after) || notLast.test(before)) return 2
  return first.test(after) || last.test(before) ? 0.5 : 1
}
