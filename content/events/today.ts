/** When the game is built. All that comes with a date counts from here. */
export const buildDate = new Date()

/** The year and the month of the build: its events begin there. */
export const today: [year: number, month: number] = [buildDate.getFullYear(), buildDate.getMonth() + 1]
