import { buildings } from '../story'

/** What lies about at first, until somebody clears it away. */
export const data = buildings.flatMap(({ clears }) => clears ?? [])
