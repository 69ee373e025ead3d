/** Where the game writes its lines for engineers. Builds for players leave out those of `debug`. */
export const log: Pick<Console, 'debug' | 'info' | 'warn' | 'error'> = import.meta.env.PROD
  ? { ...console, debug: () => {} }
  : console
