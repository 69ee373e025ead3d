import type { Guide } from '../shape'
import { main } from './main'

/** All guides. A new step is one more row in the file of its guide. */
export const guides: readonly Guide[] = [main]
