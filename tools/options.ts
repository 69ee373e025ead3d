import { parseArgs } from 'node:util'

/** The value of a command line option such as `--channel WX` or `--channel=WX`. */
export function option(name: string, fallback: string): string {
  const { values } = parseArgs({ options: { [name]: { type: 'string' } }, strict: false })
  return typeof values[name] === 'string' ? values[name] : fallback
}
