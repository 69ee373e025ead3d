import { existsSync, readFileSync } from 'node:fs'
import type { HtmlTagDescriptor, Plugin } from 'vite'
import type { TitleFiles } from './content/title'

const file = 'public/assets/title.json'

/** Gives the game's page its title: the picture is the first thing that it asks for, and a small copy is part of it. */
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
