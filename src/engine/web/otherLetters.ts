import slices from '@fontsource/noto-sans-sc/unicode.json'

const ranges: Record<string, string> = slices

const files = import.meta.glob<string>(
  '/node_modules/@fontsource/noto-sans-sc/files/noto-sans-sc-*-400-normal.woff2',
  { query: '?url', import: 'default', eager: true },
)

/** Names players give themselves may hold any letter. The browser fetches only the slices that it needs. */
export function addOtherLetters(): void {
  for (const [path, url] of Object.entries(files)) {
    const slice = /noto-sans-sc-(.+)-400-normal/.exec(path)![1]!
    const unicodeRange = ranges[`[${slice}]`] ?? ranges[slice]
    // The one file without a range holds all letters at once.
    if (unicodeRange) document.fonts.add(new FontFace('Noto Sans SC', `url(${url})`, { unicodeRange }))
  }
}
