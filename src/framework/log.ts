/** Where the game writes its lines for engineers. */
export const log: Pick<Console, 'info' | 'warn' | 'error'> = console
