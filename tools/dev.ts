import { createServer } from 'vite'
import { buildContent } from './content/build'
import { option } from './options'

process.env.VITE_CHANNEL ??= option('channel', 'Web')
await buildContent({ watch: true })
const server = await createServer({ server: { port: Number(option('port', '5173')) } })
await server.listen()
// New content has new file names, so the page has to reload to find them.
server.watcher.add('public/assets')
server.watcher.on('change', file => {
  if (file.includes('public/assets')) server.ws.send({ type: 'full-reload' })
})
server.printUrls()
