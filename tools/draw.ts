import { buildContent } from './content/build'

// Keeps the pictures as they are drawn now in `content/drawn`, so that a fresh clone needn't draw them.
await buildContent({ keep: true })
