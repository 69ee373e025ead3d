export interface Building {
  /** What it is called on the map, and in the folder of task pictures. */
  name: string
  /** An emoji that shows it. */
  icon: string
  title: string
  des: string
  /** What lies there until then. */
  clears?: string
}

/**
 * The places of the town, and what is built there: a list for each level, in the order in which it is offered. New
 * ones go to the end of their level, since saves know the others by their places.
 */
export const places: { area: number; levels: Building[][] }[] = [
  // The sailing inn
  {
    area: 1,
    levels: [
      [
        {
          name: 'floor',
          icon: 'broom',
          title: '擦亮旅店的地板',
          des: '灰尘底下的木头，还记得从前的热闹。',
          clears: 'dust',
        },
        {
          name: 'pump',
          icon: 'potable-water',
          title: '接好院子的水管',
          des: '水来了！老旅店终于可以好好洗把脸。',
          clears: 'puddle',
        },
      ],
      [
        {
          name: 'door',
          icon: 'door',
          title: '换上新的大门',
          des: '门一开，海风先进来打了个招呼。',
          clears: 'planks',
        },
        { name: 'window', icon: 'window', title: '装好看海的窗', des: '从这里望出去，每天都是新的一幅画。' },
      ],
      [
        {
          name: 'steps',
          icon: 'ladder',
          title: '修好码头的台阶',
          des: '船靠岸的时候，客人不用再跳着上来。',
          clears: 'rubble',
        },
        { name: 'daisies', icon: 'blossom', title: '门前种一排雏菊', des: '客人还没进门，就先笑了。' },
        { name: 'sail', icon: 'sailboat', title: '升起旅店的船帆', des: '远远看见它，就知道快到家了。' },
      ],
      [
        {
          name: 'lantern',
          icon: 'red-paper-lantern',
          title: '点亮港口的灯笼',
          des: '晚归的渔船，跟着光回来。',
        },
        { name: 'bed', icon: 'bed', title: '铺好第一张客床', des: '被子晒了一整天，里面全是太阳。' },
        { name: 'bell', icon: 'bellhop-bell', title: '摆上迎客铃', des: '叮！帆船旅店，重新开张。' },
      ],
    ],
  },
  // The cherry pavilion
  {
    area: 2,
    levels: [
      [
        {
          name: 'path',
          icon: 'rock',
          title: '铺一条石子路',
          des: '弯弯的小路，专门给慢慢走的人。',
          clears: 'weeds',
        },
        { name: 'cherry', icon: 'cherry-blossom', title: '种下第一棵樱花', des: '明年春天，我们在树下见。' },
        { name: 'bench', icon: 'chair', title: '树下放一张长椅', des: '左边留给你，右边留给风。' },
      ],
      [
        {
          name: 'patch',
          icon: 'leafy-green',
          title: '翻出一块小菜园',
          des: '泥土松松软软，种什么都会高兴。',
        },
        { name: 'bakehouse', icon: 'bread', title: '砌一座面包窑', des: '天没亮，整座山坡已经香了。' },
        { name: 'bridge', icon: 'wood', title: '架一座小木桥', des: '走到中间，记得看看自己的倒影。' },
      ],
      [
        {
          name: 'pond',
          icon: 'lotus',
          title: '引来池塘的水',
          des: '水刚满，青蛙就搬来了。',
          clears: 'mud',
        },
        { name: 'beehive', icon: 'honeybee', title: '请蜜蜂住下', des: '房租很公道：每月一勺蜂蜜。' },
        { name: 'pavilion', icon: 'hut', title: '盖好樱花亭', des: '下雨也不怕，花瓣和人都有地方躲。' },
      ],
      [
        {
          name: 'teatable',
          icon: 'teacup-without-handle',
          title: '摆好赏花的茶桌',
          des: '一杯茶，够聊一个下午。',
        },
        { name: 'koi', icon: 'carp-streamer', title: '挂起鲤鱼旗', des: '风一来，它们就往天上游。' },
        { name: 'telescope', icon: 'telescope', title: '架好看星星的镜子', des: '今晚没有云，谁先许愿？' },
      ],
    ],
  },
  // The flower shop and its street
  {
    area: 3,
    levels: [
      [
        {
          name: 'shopfloor',
          icon: 'brick',
          title: '清走花店的碎砖',
          des: '砖缝里，居然还开着一朵小花。',
          clears: 'bricks',
        },
        {
          name: 'awning',
          icon: 'beach-with-umbrella',
          title: '撑开花店的遮阳伞',
          des: '玫瑰怕晒，客人也怕。',
        },
        { name: 'canoe', icon: 'canoe', title: '修好送花的小船', des: '河对岸的人，也该收到花。' },
      ],
      [
        {
          name: 'flowerstand',
          icon: 'potted-plant',
          title: '摆满门口的花架',
          des: '路过的人，脚步都慢了下来。',
        },
        { name: 'postbox', icon: 'postbox', title: '立一个红邮筒', des: '有些话，配上花才说得出口。' },
        { name: 'fishstall', icon: 'fish', title: '搭起鱼市小摊', des: '最新鲜的鱼，最响亮的嗓门。' },
      ],
      [
        {
          name: 'fountain',
          icon: 'fountain',
          title: '让喷泉再唱歌',
          des: '鸽子们等了好多年，终于能洗澡了。',
          clears: 'dryfountain',
        },
        { name: 'greenhouse', icon: 'tulip', title: '盖一间玻璃花房', des: '外面下雪，里面春天。' },
        {
          name: 'streetlight',
          icon: 'light-bulb',
          title: '点亮街角的路灯',
          des: '从今天起，回家的路不再黑。',
        },
      ],
      [
        { name: 'shopsign', icon: 'bouquet', title: '挂上花店的招牌', des: '名字想了很久，最后就叫“花店”。' },
        {
          name: 'lifebuoy',
          icon: 'ring-buoy',
          title: '备好岸边的救生圈',
          des: '希望永远用不上，但一定要有。',
        },
        {
          name: 'lighthouse',
          icon: 'flashlight',
          title: '点亮老灯塔',
          des: '再黑的夜，海上也有人知道家在哪。',
        },
      ],
    ],
  },
  // A home of one's own
  {
    area: 4,
    levels: [
      [
        {
          name: 'foundation',
          icon: 'building-construction',
          title: '打好新家的地基',
          des: '第一块石头下面，埋了一枚幸运币。',
          clears: 'ruin',
        },
        {
          name: 'walls',
          icon: 'derelict-house',
          title: '砌起四面墙',
          des: '给画、给照片、给回忆都留了位置。',
        },
        { name: 'roof', icon: 'house', title: '盖上红屋顶', des: '小猫验收过了，很满意。' },
      ],
      [
        { name: 'hearth', icon: 'fire', title: '砌一座暖壁炉', des: '火光一跳，故事就开始了。' },
        { name: 'stove', icon: 'cooking', title: '装好小厨房', des: '第一顿饭，糊了也算好吃。' },
        { name: 'bookcase', icon: 'books', title: '立起满墙的书架', des: '下雨天，去很远的地方旅行。' },
      ],
      [
        { name: 'couch', icon: 'couch-and-lamp', title: '搬进软软的沙发', des: '搬进来容易，站起来难。' },
        { name: 'doghouse', icon: 'dog-face', title: '给小狗盖间屋', des: '它坚持睡门口，说要看家。' },
        { name: 'treehouse', icon: 'deciduous-tree', title: '搭一座树屋', des: '大人进门，也要说暗号。' },
      ],
      [
        {
          name: 'piano',
          icon: 'musical-keyboard',
          title: '抬来一架旧钢琴',
          des: '有个键不响，正好留给沉默。',
        },
        { name: 'roses', icon: 'rose', title: '种满玫瑰的篱笆', des: '邻居说，这是他最喜欢的墙。' },
        { name: 'yard', icon: 'house-with-garden', title: '挂上家的门牌', des: '从今天起，你有地址了。' },
      ],
    ],
  },
  // The dessert house and the square behind it
  {
    area: 5,
    levels: [
      [
        {
          name: 'oldstove',
          icon: 'bucket',
          title: '清出甜品屋的旧灶',
          des: '灶台底下，找到一本奶奶的食谱。',
          clears: 'soot',
        },
        { name: 'paint', icon: 'paintbrush', title: '刷上奶油色的墙', des: '有位小朋友忍不住舔了一口。' },
        { name: 'counter', icon: 'shortcake', title: '摆好玻璃蛋糕柜', des: '鼻子印，每天要擦三遍。' },
      ],
      [
        { name: 'icebox', icon: 'ice-cream', title: '装好冰淇淋柜', des: '夏天在这里排队。' },
        {
          name: 'terrace',
          icon: 'umbrella-on-ground',
          title: '支起露天的座位',
          des: '最后一口蛋糕，要看着海吃。',
        },
        { name: 'chocolate', icon: 'chocolate-bar', title: '接通巧克力喷泉', des: '请排队，也请别跳进去。' },
      ],
      [
        {
          name: 'carousel',
          icon: 'carousel-horse',
          title: '装好旋转木马',
          des: '白色那匹跑得最快，大家都这么说。',
        },
        { name: 'stage', icon: 'circus-tent', title: '搭起广场的舞台', des: '周末晚上，谁都可以当明星。' },
        {
          name: 'bigcake',
          icon: 'birthday-cake',
          title: '甜品屋开张',
          des: '蛋糕切成一百份，刚好一人一块。',
        },
      ],
      [
        {
          name: 'helipad',
          icon: 'chequered-flag',
          title: '铺平山顶的停机坪',
          des: '站在这里，云好像伸手就够得着。',
        },
        { name: 'wind', icon: 'wind-chime', title: '竖起看风的铃', des: '叮叮当当：今天适合飞。' },
        {
          name: 'helicopter',
          icon: 'helicopter',
          title: '建造直升机',
          des: '听说云上面，还有一座小岛在等我们。',
        },
      ],
    ],
  },
]
