import { expect, test } from 'vitest'
import { clone } from '../clone'
import { engine } from '../Engine'
import { build } from '../jsx/build'
import { Label } from './Label'
import { escapeRichText, readMarkup } from './RichText'
import { fonts } from './text/fonts'
import { breakLines } from './text/lines'

const linesOf = (text: string, room: number, isEven = false) =>
  breakLines([{ text, color: null }], room, { cutWords: true, isEven }).map(line =>
    line.runs.map(run => run.text).join(''),
  )

test.each([
  ['欢迎来到澜屿小镇', 4, ['欢迎来到', '澜屿小镇']],
  ['海边的小镇醒了', 4, ['海边的', '小镇醒了']],
  ['你好，小镇！', 2, ['你', '好，', '小', '镇！']],
  ['一\n\n二', 9, ['一', '', '二']],
  ['merge two items', 4.5, ['merge', 'two', 'items']],
  ['12345678', 2.4, ['1234', '5678']],
  // A break at a pause is better than a full line, and a whole word is better than a single letter.
  ['听说广场上的圣诞树亮了', 9, ['听说广场上的', '圣诞树亮了']],
  ['哎哟，这路会弹人！老头子，快来！', 14, ['哎哟，这路会弹人！', '老头子，快来！']],
  ['从前有个小镇——澜屿', 7, ['从前有个', '小镇——澜屿']],
  // The line is too narrow for that.
  ['摆上果汁零食', 3, ['摆上果', '汁零食']],
])('%j breaks where a reader expects it', (text, room, lines) => {
  expect(linesOf(text, room)).toEqual(lines)
})

test('even when lines should be equally long, a text breaks between sentences', () => {
  const lines = linesOf('有小推车了，轻松不少！拖给蛛网里的推车', 14, true)
  expect(lines).toEqual(['有小推车了，轻松不少！', '拖给蛛网里的推车'])
})

test('no letter jumps to another line while a text is being typed', () => {
  const text = '听说广场上的圣诞树亮了'
  const node = build(<label width={180} size={20} align="left" />)
  const label = node.getComponent(Label)!
  for (let count = 1; count <= text.length; count++) {
    label.text = label.beginningOf(text, count)
    const typed = text.slice(0, count)
    expect(label.text).toBe(count > 6 ? `${typed.slice(0, 6)}\n${typed.slice(6)}` : typed)
    expect(node.height).toBe(count > 6 ? 50 : 25)
  }
})

test('a text never leaves its box, and its size is known at once', () => {
  const texts = [
    '确认',
    '这是一段很长的文字，会换行，也会变小。'.repeat(5),
    '3,420,000,000,000',
    'a\nb\nc\nd\ne',
  ]
  for (const text of texts) {
    const label = build(<label text={text} width={200} height={60} size={40} outline={0} />).getComponent(
      Label,
    )!
    expect([label.node.width, label.node.height], text).toEqual([200, 60])
    expect(label.textWidth, text).toBeLessThanOrEqual(200.5)
    expect(label.textWidth, text).toBeGreaterThan(10)
  }
  const bubble = build(<label text="你好，小镇" width={80} size={20} lineHeight={30} />)
  // Two lines of about the same length, none with a single letter.
  expect([bubble.height, bubble.getComponent(Label)!.textWidth]).toEqual([60, 60])
  const free = build(<label text="一二三" size={20} />)
  free.getComponent(Label)!.text = '一二三四五'
  expect([free.width, free.height]).toEqual([100, 25])
  // A node that is as large as its text stays so when it is copied.
  const copy = clone(free)
  copy.getComponent(Label)!.text = '一'
  expect(copy.width).toBe(20)

  engine.root.addChild(copy)
  const late = copy.getComponent(Label)!
  copy.destroy()
  late.text = 'too late, but harmless'
})

test('texts are measured again when their font arrives late', () => {
  const node = build(<label text="一二" size={20} />)
  const widthOf = fonts.widthOf
  fonts.widthOf = () => 2
  try {
    fonts.refresh()
    expect(node.width).toBe(40)
  } finally {
    fonts.widthOf = widthOf
  }
})

test('colours continue after line breaks, and colour tags in escaped text are shown as they are', () => {
  const text = `剩余<color=#FF501B>十二天零三</color>次${escapeRichText('<color=red>&</color>')}<color=blue>完<br/>了</color>`
  const runs = readMarkup(text)
  const lines = breakLines(runs, 4)
  expect(lines.slice(0, 2).map(line => line.runs)).toEqual([
    [
      { text: '剩余', color: null },
      { text: '十二', color: 0xff501b },
    ],
    [
      { text: '天零三', color: 0xff501b },
      { text: '次', color: null },
    ],
  ])
  const shown = runs.map(run => run.text).join('')
  expect(shown).toBe('剩余十二天零三次<color=red>&</color>完\n了')
  expect(runs.at(-1)).toEqual({ text: '了', color: 0x0000ff })
})
