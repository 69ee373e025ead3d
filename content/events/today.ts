const now = new Date()

/** The year and the month in which the game is built: its events begin there. */
export const today: [year: number, month: number] = [now.getFullYear(), now.getMonth() + 1]
