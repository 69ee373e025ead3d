import type { Chain } from './chain'

/** What the cleaning cart gives: everything to make an old house shine and hold together. */
export const cleaning: Chain[] = [
  {
    group: 11,
    name: '打扫',
    pictures: 'clean',
    isGoods: true,
    levels: [
      { name: '抹布', des: '擦一擦，窗户后面是大海。' },
      { name: '水桶', des: '打满水，干活更有劲。' },
      { name: '手套', des: '戴上它，再脏的角落也不怕。' },
      { name: '水管', des: '接上水龙头，地板自己就干净了。' },
      { name: '喷雾瓶', des: '柠檬味的，喷完满屋子清爽。' },
      { name: '扫帚', des: '沙沙沙，落叶排队回家。' },
      { name: '高压水枪', des: '滋——十年的青苔也站不住。' },
      { name: '吸尘器', des: '它最爱吃沙发底下的灰。' },
      { name: '扫地机器人', des: '转着圈干活，还会给猫让路。' },
      { name: '机器人管家', des: '“您好，今天也要闪闪发亮哦。”' },
    ],
  },
  {
    group: 12,
    name: '工具',
    pictures: 'tool',
    isGoods: true,
    levels: [
      { name: '小扳手', des: '个子小，拧起螺丝来可不含糊。' },
      { name: '螺丝刀', des: '向右拧紧，向左拧松。' },
      { name: '锤子', des: '叮叮当当，小镇醒过来了。' },
      { name: '手锯', des: '来来回回，木头就听话了。' },
      { name: '木工夹', des: '抓住了就不松手。' },
      { name: '电钻', des: '嗡的一声，画就能挂上墙。' },
      { name: '工具箱', des: '要什么有什么，合上还能当凳子。' },
      { name: '梯子', des: '站高一点，屋顶也修得到。' },
      { name: '木工台', des: '台面上的每道划痕都是一件好作品。' },
    ],
  },
]
