/** The time of the build. Everything with a date is computed from it. */
export const buildDate = new Date()

/** The year and the month of the build: its events begin there. */
export const today: [year: number, month: number] = [buildDate.getFullYear(), buildDate.getMonth() + 1]
