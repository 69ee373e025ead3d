/** Effects by number. There are none: effects are played by the path of their clip. */
export enum EnumAudio {
  None = 0,
  Max = 1,
}

/** Background music. A member's name is that of its clip, whose folder must have been preloaded. */
export enum EnumAudioBG {
  None = 0,
  bgm_game = 1,
  Max = 2,
}
