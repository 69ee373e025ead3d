/** The value of a command line option such as `--channel WX` or `--channel=WX`. */
export function option(name: string, fallback: string): string {
  const words = process.argv.slice(2)
  const joined = words.find(word => word.startsWith(`--${name}=`))
  if (joined) return joined.slice(name.length + 3)
  const index = words.indexOf(`--${name}`)
  return (index >= 0 && words[index + 1]) || fallback
}
