/** The bundle and the path of an asset as layouts name it: paths in `resources` don't name their bundle. */
export function splitAddress(address: string): [bundle: string, path: string] {
  const colon = address.indexOf(':')
  return colon < 0 ? ['resources', address] : [address.slice(0, colon), address.slice(colon + 1)]
}
