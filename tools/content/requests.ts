import ts from 'typescript-api'

export type Kind = 'picture' | 'sound' | 'data file' | 'skeleton' | 'layout' | 'row' | 'asset'

/** Which arguments name an asset or a row: a number is an argument's index, a string the value itself. */
interface Form {
  kind: Kind | number
  /** The bundle that holds it, or the table of a row. */
  home: string | number
  name: number
}

/** The calls by which code asks for things. */
const calls: Record<string, Form> = {
  playSoundEffectByName: { kind: 'sound', home: 'audio', name: 0 },
  loadAsset: { kind: 2, home: 0, name: 1 },
  preloadAsset: { kind: 2, home: 0, name: 1 },
  loadPrefab: { kind: 'layout', home: '*', name: 0 },
  getDataByID: { kind: 'row', home: 0, name: 1 },
}
/** Attributes of layouts, and fields of widgets, that take the path of a picture. */
const pictureFields = ['frame', 'icon']
/** The tag that shows a skeleton, and its attribute that takes the path. */
const skeleton = { tag: 'skeleton', field: 'data' }
/** Any other text that begins like this is the path of an asset, too. */
const assetFolders = /^(entry|map|merge|ui|qualityIcon)\/./
/** The classes that stand for kinds of assets. */
const kinds: Record<string, Kind> = {
  SpriteFrame: 'picture',
  AudioClip: 'sound',
  JsonAsset: 'data file',
  SkeletonData: 'skeleton',
  Prefab: 'layout',
}

/** Something that code asks for. A "*" in a name stands for what is only known when the game runs. */
export interface Request {
  kind: Kind
  home: string
  name: string
  line: number
}

/** What a source file asks for by name. */
export function requestsIn(path: string, text: string): Request[] {
  const source = ts.createSourceFile(path, text, ts.ScriptTarget.Latest, true)
  const requests: Request[] = []
  const visit = (node: ts.Node): void => {
    const line = source.getLineAndCharacterOfPosition(node.getStart()).line + 1
    for (const [kind, home, name] of wantsOf(node)) {
      const isKnown = requests.some(request => request.line === line && request.name === name)
      const isNamed = kind === 'row' ? !`${home}${name}`.includes('*') : /[^*]/.test(name)
      if (isNamed && !isKnown) requests.push({ kind, home, name, line })
    }
    ts.forEachChild(node, visit)
  }
  visit(source)
  return requests
}

type Want = [kind: Kind, home: string, name: string]

function wantsOf(node: ts.Node): Want[] {
  if (ts.isCallExpression(node)) {
    const { expression } = node
    const called = ts.isPropertyAccessExpression(expression) ? expression.name : expression
    const form = calls[called.getText()]
    return form ? calledFor(form, node.arguments) : []
  }
  if (ts.isJsxAttribute(node)) {
    const name = node.name.getText()
    if (pictureFields.includes(name)) return addressesIn(node.initializer, 'picture')
    const tag = node.parent.parent.tagName.getText()
    if (tag === skeleton.tag && name === skeleton.field) return addressesIn(node.initializer, 'skeleton')
  }
  if (ts.isBinaryExpression(node) && node.operatorToken.kind === ts.SyntaxKind.EqualsToken) {
    const { left, right } = node
    const isPicture = ts.isPropertyAccessExpression(left) && left.name.text === pictureFields[0]
    return isPicture ? addressesIn(right, 'picture') : []
  }
  const isText = ts.isStringLiteralLike(node) || ts.isTemplateExpression(node) || isSum(node)
  if (!isText || isSum(node.parent)) return []
  return textsOf(node)
    .filter(text => assetFolders.test(text))
    .map(text => ['asset', '*', text])
}

function calledFor(form: Form, values: readonly ts.Expression[]): Want[] {
  const kind = typeof form.kind === 'number' ? kinds[values[form.kind]?.getText()] : form.kind
  const homes = typeof form.home === 'number' ? textsOf(values[form.home]) : [form.home]
  if (!kind) return []
  return homes.flatMap(home => textsOf(values[form.name]).map((name): Want => [kind, home, name]))
}

/** In layouts, paths begin with their bundle unless that is `resources`. */
function addressesIn(value: ts.Node | undefined, kind: Kind): Want[] {
  return textsOf(value).map(text => {
    const [, home = 'resources', name] = /^(?:([\w*]+):)?(.*)$/.exec(text)!
    return [kind, home, name]
  })
}

/** All strings that an expression may result in, as far as they are written in it. */
function textsOf(value?: ts.Node): string[] {
  if (!value) return []
  if (ts.isStringLiteralLike(value) || ts.isNumericLiteral(value)) return [value.text]
  if (ts.isTemplateExpression(value)) {
    return [value.head.text + value.templateSpans.map(span => `*${span.literal.text}`).join('')]
  }
  if (ts.isParenthesizedExpression(value) || ts.isJsxExpression(value)) return textsOf(value.expression)
  if (ts.isConditionalExpression(value)) return [...textsOf(value.whenTrue), ...textsOf(value.whenFalse)]
  if (ts.isBinaryExpression(value)) {
    const [left, right] = [textsOf(value.left), textsOf(value.right)]
    return isSum(value) ? left.flatMap(start => right.map(end => start + end)) : [...left, ...right]
  }
  return ['*']
}

function isSum(node: ts.Node): node is ts.BinaryExpression {
  return ts.isBinaryExpression(node) && node.operatorToken.kind === ts.SyntaxKind.PlusToken
}
