import type { Tables } from '../../src/framework/config/Tables'

const frame = (name: string, text: string, access: string, quality: number, picture: string) => {
  return { name, text, access, quality, icon: picture, headFramePic: picture }
}

/** Frames around the player's picture. The first one is everybody's. */
export const rows: Tables['headFrame'] = {
  1: frame('木框', '镇上木匠做的第一个相框。', '初始拥有', 0, 'frame_mu'),
  2: frame('藤叶框', '藤蔓自己绕上来的，就让它留着吧。', '活动获得', 1, 'frame_ye'),
  3: frame('海风框', '贴着耳朵，能听见浪声。', '活动获得', 2, 'frame_hai'),
  4: frame('金穗框', '丰收那天，大家一起编的。', '活动获得', 4, 'frame_jin'),
}
