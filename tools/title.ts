import { existsSync, readFileSync } from 'node:fs'
import type { HtmlTagDescriptor, Plugin } from 'vite'
import type { TitleFiles } from './content/title'

const file = 'public/assets/title.json'

/** Adds the title to the page: a small copy within it, and the picture, which it requests first. */
export function title(): Plugin {
  return {
    name: 'title',
    transformIndexHtml: (_html, { path }) => {
      if (path !== '/index.html' || !existsSync(file)) return []
      const { picture, preview, boat }: TitleFiles = JSON.parse(readFileSync(file, 'utf8'))
      const href = `assets/${picture}`
      const tags: HtmlTagDescriptor[] = [
        { tag: 'link', attrs: { rel: 'preload', as: 'image', fetchpriority: 'high', href } },
        {
          tag: 'style',
          children: `.title{--boat:url(${boat});background-image:url(${href}),url(${preview})!important}`,
        },
      ]
      return tags.map(tag => ({ ...tag, injectTo: 'head-prepend' }))
    },
  }
}
