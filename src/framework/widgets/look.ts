/** Colours that windows share. */
export const ink = 0x6b3f1d
export const white = 0xffffff

/** The colour of the hard shadow below a button's letters, by the look of the button. */
export const edges = { green: 0x3c8a1f, orange: 0xc9681a, blue: 0x2a74b4, red: 0xc4431f, grey: 0x8a744f }
