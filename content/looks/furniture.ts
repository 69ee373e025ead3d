import type { GroupName, LookName } from '../drawings/furniture'

/** A short text for each look. */
export const lookTexts: { [Group in GroupName]: Record<LookName<Group>, string> } = {
  bed: {
    plain: '床头刻着一圈浪花，睡得像在船上。',
    sweet: '三层奶油，梦里也在吃。',
    shell: '合上贝壳，就是一颗睡着的珍珠。',
    moon: '今晚的航线：从枕头到月亮。',
  },
  wardrobe: {
    plain: '拉开门，有太阳晒过的味道。',
    ship: '找不到袜子的时候，它会亮灯。',
    garden: '下雨天，门口会多一双小雨靴。',
    festival: '一年的好衣服，都等着过年。',
  },
  desk: {
    plain: '第二格抽屉里，有一封没写完的信。',
    garden: '铃兰一低头，灯就亮了。',
    ship: '宝藏在红叉那儿，作业在左边。',
    moon: '写到第三行，流星来借了一笔。',
  },
  sofa: {
    plain: '中间那块凹下去的，是猫的位置。',
    sweet: '掉下来的糖针，都算你的。',
    garden: '坐下的时候，花瓣会轻轻合拢。',
    moon: '请脱鞋，小心踩到星星。',
  },
  bookshelf: {
    plain: '最上面一排，留给长高以后。',
    ship: '船停了，故事还在航行。',
    garden: '樱桃熟了，书也读完了。',
    moon: '每天少一点，月底又满了。',
  },
  stove: {
    plain: '水开的时候，它会哼歌。',
    sweet: '烤什么都带一点奶油味。',
    shell: '把耳朵贴上去，能听见汤在说话。',
    festival: '它一张嘴，包子就熟了。',
  },
  counter: {
    plain: '铃铛请按一下，按两下也行。',
    sweet: '最后一勺，总是留给客人。',
    ship: '靠岸啦！今天的鱼刚下船。',
    festival: '灯一亮，整条街都来排队。',
  },
  display: {
    plain: '一层给花，一层给面包，一层给眼睛。',
    shell: '珊瑚说，它也是第一次开店。',
    garden: '推到哪里，春天就到哪里。',
    sweet: '转一圈，多看一眼；转两圈，多买一块。',
  },
  piano: {
    plain: '有个键总是慢半拍，大家都习惯了。',
    sweet: '弹快了会化，请用行板。',
    shell: '高音像浪花，低音像海底。',
    moon: '最后一个音，会在天上亮很久。',
  },
  bath: {
    plain: '鸭子先泡，你排第二。',
    sweet: '加两块马卡龙，泡到微甜。',
    ship: '船长，水温正好，可以出发。',
    shell: '有人说看见了尾巴，别问是谁的。',
  },
  fountain: {
    plain: '投一枚硬币，听一声谢谢。',
    garden: '青蛙住下了，说不收门票。',
    shell: '它跳起来的时候，广场都是海。',
    moon: '兔子每晚来打一桶月光。',
  },
  bench: {
    plain: '灯亮了，就该回家吃饭了。',
    sweet: '蚂蚁也想坐，请让一让。',
    garden: '荡一下，花就落一片。',
    festival: '坐在灯下，谁都像在画里。',
  },
  gate: {
    plain: '从来不锁，推一下就好。',
    garden: '进门先闻一闻，这是规矩。',
    ship: '转一下舵，就算到家了。',
    festival: '圆圆的门，接圆圆的人。',
  },
  boat: {
    plain: '风往哪边吹，今天就去哪边。',
    shell: '海浪认得它，总是让路。',
    garden: '它比真天鹅更爱照镜子。',
    festival: '鼓声一响，整条河都站起来。',
  },
}
