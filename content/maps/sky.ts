import { type Scene, splitIntoSteps } from '../kit/map/scene'

/** The islands above the clouds. */
// biome-ignore format: one thing a line
export const scene: Scene = {
  id: 2,
  file: 'tkd',
  size: 4250,
  areas: [
    { id: 6, name: '停机坪', middle: [-700, -1600] },
    {
      id: 7,
      name: '云朵小屋',
      middle: [-1060, 60],
      cloud: { liftedBy: 'cloudpath', pieces: [[-1480, 60, 1.15], [-1130, 130, 1.35], [-790, 40, 1.1], [-1330, 380, 1.2], [-960, 450, 1.25], [-1270, -210, 1.1], [-930, -240, 1.2], [-640, -150, 0.95], [-1060, -450, 0.8], [-620, 170, 1]] },
    },
    {
      id: 8,
      name: '星星礼品店',
      middle: [960, -80],
      cloud: { liftedBy: 'stardust', pieces: [[640, 30, 1.1], [980, 110, 1.3], [1340, 60, 1.2], [1590, 190, 0.95], [780, -190, 1.15], [1130, -180, 1.3], [1440, -180, 1], [500, -330, 0.9], [880, -440, 1.05], [1190, -420, 0.9], [420, 130, 0.85]] },
    },
    {
      id: 9,
      name: '观星殿堂',
      middle: [-60, 480],
      cloud: { liftedBy: 'hallsteps', pieces: [[-480, 440, 1.1], [-90, 560, 1.2], [330, 450, 1.1], [720, 470, 1], [-340, 720, 1.15], [120, 740, 1.3], [560, 720, 1.2], [930, 680, 0.85], [-600, 760, 0.8]] },
    },
    {
      id: 10,
      name: '传送门',
      middle: [1050, 1560],
      cloud: { liftedBy: 'starbridge', pieces: [[560, 1330, 1.05], [900, 1360, 1.25], [1280, 1350, 1.25], [1560, 1350, 0.95], [720, 1540, 1], [1330, 1560, 1.05], [1060, 1230, 1.05], [-620, 1480, 1]] },
    },
  ],
  houses: [
    ['cloudwalls', 'cloudroof'],
    ['starcounter', 'starroof'],
  ],
  buildings: splitIntoSteps([
    // Level 21, but there is something to do as soon as one lands
    { task: 4001, name: 'skylamps', area: 6, after: 'helicopter', from: 20, at: [-1090, -1800], line: -1560, drawing: 'skythings.skylamps', icon: 'diya-lamp', closeUp: [65, 175, 275, 105], title: '点亮云上的降落灯', des: '下次回来，闭着眼睛也找得到。' },
    { task: 4002, name: 'skyrope', area: 6, at: [-1215, -1650], drawing: 'skythings.skyrope', revives: ['padgarden'], icon: 'knot', title: '系好停机坪的缆绳', des: '风想带它去远方，它说改天。' },
    // Level 22
    { task: 4101, name: 'skystairs', area: 6, at: [-430, -1290], lies: 'flat', drawing: 'skythings.skystairs', revives: ['stairlights'], icon: 'rock', closeUp: [140, 288, 140, -14], title: '铺好会飘的石阶', des: '每一级都轻轻晃，像踩着棉花。', first: { title: '捡回飘走的石阶', des: '有两级跑到邻居家的云上去了。', isLaid: true } },
    // Level 23
    { task: 4201, name: 'airtower', area: 6, at: [-1800, -1190], drawing: 'skythings.airtower', revives: ['ropebridge'], icon: 'satellite-antenna', title: '修好云上的小塔台', des: '请降落。不急，茶刚泡上。' },
    { task: 4202, name: 'windsock', area: 6, at: [-985, -1850], drawing: 'skythings.windsock', icon: 'wind-face', title: '升起橙色的风向袋', des: '它鼓起肚子，说今天风很好。' },
    // Level 24
    { task: 4301, name: 'hangar', area: 6, at: [-1000, -1500], drawing: 'skythings.hangar', revives: ['toolcart'], icon: 'wrench', title: '盖好直升机的家', des: '飞了那么远，它也想有个屋顶。', first: { title: '搭好机库的骨架', des: '先立四根柱子，云才知道往哪儿让。' } },
    // Level 25
    { task: 4401, name: 'skymail', area: 6, at: [-1560, -1250], drawing: 'skythings.skymail', icon: 'postbox', title: '立起云上的邮筒', des: '信寄到家，会带着一点云的味道。' },
    { task: 4402, name: 'waitroom', area: 6, at: [-250, -1730], drawing: 'skythings.waitroom', revives: ['skyflags'], icon: 'hourglass-not-done', title: '搭一间候机小亭', des: '等的人不着急，来的人也不。' },
    // Level 26
    { task: 4501, name: 'cloudbus', area: 6, at: [170, -1690], drawing: 'skythings.cloudbus', revives: ['busbridge'], icon: 'bus', title: '修好云朵巴士', des: '终点站写着：你想去的地方。' },
    { task: 4502, name: 'noodles', area: 6, at: [450, -1790], drawing: 'skythings.noodles', revives: ['noodletables'], icon: 'steaming-bowl', title: '支起飞行员的面摊', des: '面汤一响，再高的云也降下来。' },
    // Level 27
    { task: 4601, name: 'balloonport', area: 6, at: [640, -1650], drawing: 'skythings.balloonport', revives: ['lowgreen'], icon: 'balloon', title: '系好热气球的码头', des: '升空之前，先把心事放下。', first: { title: '编好热气球的大篮子', des: '要装得下所有人，还有一篮三明治。' } },
    // Level 28
    { task: 4701, name: 'whalebell', area: 6, at: [1440, -1570], drawing: 'skythings.whalebell', revives: ['whale'], icon: 'bell', title: '敲响呼唤云鲸的钟', des: '它来得慢，路上每朵云都要打招呼。' },
    { task: 4702, name: 'skybeacon', area: 6, at: [1240, -1500], drawing: 'skythings.skybeacon', revives: ['gulls'], icon: 'flashlight', title: '点亮云海的灯塔', des: '它眨一下眼，家里的灯塔也眨一下。' },
    // Level 29
    { task: 4801, name: 'cloudpath', area: 7, at: [-520, -590], lies: 'flat', drawing: 'skythings.cloudpath', revives: ['pinktrees'], icon: 'footprints', title: '铺一条棉花小路', des: '走快了，会弹起来一点点。' },
    { task: 4802, name: 'cloudwell', area: 7, at: [-830, -520], drawing: 'skythings.cloudwell', icon: 'droplet', title: '打一口云水井', des: '水是甜的。云说，不用谢。' },
    // Level 30
    { task: 4901, name: 'cloudwalls', area: 7, at: [-1080, 40], drawing: 'skythings.cloudwalls', revives: ['cloudfence'], icon: 'cloud', title: '砌起云朵小屋的墙', des: '墙是软的，撞上去会被抱一下。', first: { title: '铺好云朵小屋的地基', des: '踩一踩，弹一弹，合格。' } },
    // Level 31
    { task: 5001, name: 'cloudroof', area: 7, at: [-1080, 270], line: 40, drawing: 'skythings.cloudroof', icon: 'sleeping-face', title: '盖上打瞌睡的屋顶', des: '它一翻身，院子里就下一场小雨。' },
    { task: 5002, name: 'cloudbed', area: 7, at: [-1210, 40], drawing: 'skythings.cloudbed', icon: 'bed', title: '拍松云朵做的床', des: '躺下去，梦自己会找上门。' },
    // Level 32
    { task: 5101, name: 'cloudsheep', area: 7, at: [-900, 560], drawing: 'skythings.cloudsheep', revives: ['sheepbarn'], icon: 'ewe', title: '给云绵羊围一片草地', des: '它们一打喷嚏，天上就多一朵云。', first: { title: '竖起草地的小栅栏', des: '矮一点，绵羊要能跳得过去。', isLaid: true } },
    // Level 33
    { task: 5201, name: 'cloudswing', area: 7, at: [-1500, -130], drawing: 'skythings.cloudswing', revives: ['westwood'], icon: 'crescent-moon', title: '挂起云边的秋千', des: '荡得再高一点，脚尖就碰到月亮。' },
    { task: 5202, name: 'candyfloss', area: 7, at: [-610, -190], drawing: 'skythings.candyfloss', icon: 'lollipop', title: '推出棉花糖小车', des: '糖不够了，就伸手摘一朵。' },
    // Level 34
    { task: 5301, name: 'cloudwash', area: 7, at: [-1440, 250], drawing: 'skythings.cloudwash', icon: 'cloud-with-rain', title: '晾起洗干净的云', des: '晒干了，再一朵一朵放回天上。' },
    { task: 5302, name: 'umbrellas', area: 7, at: [-1140, -390], drawing: 'skythings.umbrellas', revives: ['raingarden'], icon: 'umbrella', title: '种一片会开的伞花', des: '下雨天，它们开得最好。' },
    // Level 35
    { task: 5401, name: 'rainbow', area: 7, at: [-1610, 420], drawing: 'skythings.rainbow', revives: ['moonisle'], icon: 'rainbow', title: '架一座彩虹桥', des: '走过去的人，鞋底都会变甜。', first: { title: '先架好红橙黄三道', des: '剩下的颜色还在路上，堵云了。', isLaid: true } },
    // Level 36
    { task: 5501, name: 'cloudbath', area: 7, at: [-640, 160], drawing: 'skythings.cloudbath', icon: 'bathtub', title: '放满泡泡云池', des: '泡一会儿，心事就浮起来飘走了。' },
    { task: 5502, name: 'cloudlamp', area: 7, at: [-800, 20], drawing: 'skythings.cloudlamp', revives: ['westgreen'], icon: 'light-bulb', title: '点亮小屋门前的灯', des: '有人等你的地方，就不算远方。' },
    // Level 37
    { task: 5601, name: 'stardust', area: 8, at: [330, -620], lies: 'flat', drawing: 'skythings.stardust', revives: ['southgarden'], icon: 'broom', title: '扫开店门前的星尘', des: '扫着扫着，袖子也亮了。' },
    { task: 5602, name: 'starflowers', area: 8, at: [-40, -560], drawing: 'skythings.starflowers', icon: 'glowing-star', title: '种一圈星星花', des: '白天睡觉，晚上开花。' },
    // Level 38
    { task: 5701, name: 'starcounter', area: 8, at: [1000, -20], drawing: 'skythings.starcounter', icon: 'wrapped-gift', title: '摆好礼品店的柜台', des: '每样东西，都在等一个名字。', first: { title: '锯好柜台的木板', des: '留了一道小缝，给星星递纸条。' } },
    // Level 39
    { task: 5801, name: 'starroof', area: 8, at: [1000, 330], line: -20, drawing: 'skythings.starroof', icon: 'star', title: '装上屋顶的大星星', des: '它有点晃，但一直朝着你亮。' },
    { task: 5802, name: 'giftwrap', area: 8, at: [560, -150], drawing: 'skythings.giftwrap', revives: ['parcels'], icon: 'ribbon', title: '开一间包装小屋', des: '系蝴蝶结的时候，要想着那个人。' },
    // Level 40
    { task: 5901, name: 'musicbox', area: 8, at: [1420, -130], drawing: 'skythings.musicbox', revives: ['toymakerhouse'], icon: 'musical-notes', title: '拧紧大音乐盒的发条', des: '它忘了后半首，我们帮它哼完。', first: { title: '擦亮音乐盒的齿轮', des: '一百零八颗牙，颗颗都要刷。' } },
    // Level 41
    { task: 6001, name: 'propeller', area: 8, at: [1690, 40], drawing: 'skythings.propeller', revives: ['eastwood'], icon: 'leaf-fluttering-in-wind', title: '装好浮岛的螺旋桨', des: '岛有点重，得有人帮它扇扇风。' },
    { task: 6002, name: 'wishjar', area: 8, at: [790, -430], drawing: 'skythings.wishjar', icon: 'jar', title: '擦亮装愿望的瓶子', des: '愿望很轻，所以都浮在最上面。' },
    // Level 42
    { task: 6101, name: 'toytrain', area: 8, at: [1130, -420], drawing: 'skythings.toytrain', revives: ['station'], icon: 'locomotive', title: '接好星星小火车', des: '它只运惊喜，从来不晚点。' },
    { task: 6102, name: 'snowglobe', area: 8, at: [420, 120], drawing: 'skythings.snowglobe', icon: 'crystal-ball', title: '摇醒水晶球里的小镇', des: '里面下雪了，小小的我们正好抬头。' },
    // Level 43
    { task: 6201, name: 'kites', area: 8, at: [250, -450], drawing: 'skythings.kites', icon: 'kite', title: '放起送礼物的风筝', des: '线的那一头，是收到的人。', first: { title: '糊好风筝的骨架', des: '竹子削得薄，心意才飞得高。' } },
    // Level 44
    { task: 6301, name: 'startree', area: 8, at: [700, 190], drawing: 'skythings.startree', revives: ['eastgreen'], icon: 'sparkles', title: '挂满一树小星灯', des: '一盏给等的人，一盏给来的人。' },
    { task: 6302, name: 'starshop', area: 8, at: [1170, -60], drawing: 'skythings.starshop', revives: ['eastfall'], icon: 'shopping-bags', title: '星星礼品店开张', des: '第一份礼物，送给一路走来的你。' },
    // Level 45
    { task: 6401, name: 'hallsteps', area: 9, at: [-60, 190], lies: 'flat', drawing: 'skythings.hallsteps', icon: 'ladder', title: '擦净殿堂前的石阶', des: '一共九十九级，最后一级留给月亮。' },
    { task: 6402, name: 'dome', area: 9, at: [-60, 780], line: 520, drawing: 'skythings.dome', icon: 'milky-way', title: '补好殿堂的圆顶', des: '圆顶一开，整片天都住进来了。' },
    // Level 46
    { task: 6501, name: 'starclock', area: 9, at: [440, 490], drawing: 'skythings.starclock', icon: 'hourglass-done', title: '修好星星钟', des: '它不报时，只提醒你抬头。', first: { title: '装上星星钟的大齿轮', des: '转起来咯吱咯吱，像在嗑瓜子。' } },
    // Level 47
    { task: 6601, name: 'starmap', area: 9, at: [-60, 350], lies: 'flat', drawing: 'skythings.starmap', revives: ['hallgarden'], icon: 'world-map', title: '铺开地上的星图', des: '踩到哪一颗，哪一颗就亮。' },
    { task: 6602, name: 'moontea', area: 9, at: [-500, 330], drawing: 'skythings.moontea', icon: 'teapot', title: '开张月牙茶屋', des: '喝一口，影子就轻一点。' },
    // Level 48
    { task: 6701, name: 'moonboat', area: 9, at: [720, 535], drawing: 'skythings.moonboat', revives: ['reeds'], icon: 'first-quarter-moon', title: '放下池里的月亮船', des: '月亮弯下来，正好坐两个人。', first: { title: '补好月亮船的船底', des: '漏光可以，漏水不行。', isLaid: true } },
    // Level 49
    { task: 6801, name: 'cometslide', area: 9, at: [1010, 690], drawing: 'skythings.cometslide', icon: 'comet', title: '接好彗星滑梯', des: '尾巴很长，排队也要一会儿。' },
    { task: 6802, name: 'owltower', area: 9, at: [-560, 780], drawing: 'skythings.owltower', revives: ['nightwood'], icon: 'owl', title: '请猫头鹰来守夜', des: '放心睡吧，今晚它醒着。' },
    // Level 50
    { task: 6901, name: 'planets', area: 9, at: [330, 800], drawing: 'skythings.planets', icon: 'ringed-planet', title: '挂起会转的行星', des: '它们绕着灯转，我们绕着锅转。' },
    { task: 6902, name: 'twelvelamps', area: 9, at: [-330, 270], drawing: 'skythings.twelvelamps', revives: ['northgreen'], icon: 'candle', title: '点亮十二座星座灯', des: '每一盏，都记得一群人的生日。' },
    // Level 51
    { task: 7001, name: 'starbooks', area: 9, at: [620, 740], drawing: 'skythings.starbooks', icon: 'books', title: '打开星星图书阁', des: '书里夹着的，是一小片夜。', first: { title: '立起图书阁的书架', des: '最高那一层，要踩着流星去拿。' } },
    // Level 52
    { task: 7101, name: 'greatlens', area: 9, at: [80, 1010], line: 521, drawing: 'skythings.greatlens', icon: 'telescope', title: '擦亮最大的望远镜', des: '往下看，能看见家里晾着的衣服。' },
    { task: 7102, name: 'meteors', area: 9, at: [-400, 900], drawing: 'skythings.meteors', revives: ['starrain'], icon: 'shooting-star', title: '铺好看流星的毯子', des: '来得及许愿，来不及说话。' },
    // Level 53
    { task: 7201, name: 'starbridge', area: 10, at: [1330, 800], lies: 'flat', drawing: 'skythings.starbridge', icon: 'bridge-at-night', title: '搭起通往星门的桥', des: '走慢一点，脚下就是银河。' },
    { task: 7202, name: 'gatevines', area: 10, at: [900, 1270], drawing: 'skythings.gatevines', icon: 'herb', title: '拨开星门上的藤', des: '藤蔓说，它只是怕门着凉。' },
    // Level 54
    { task: 7301, name: 'gatebase', area: 10, at: [1050, 1340], drawing: 'skythings.gatebase', revives: ['gatemoss'], icon: 'brick', title: '砌好星门的底座', des: '每块石头，都来自走过的一站。', first: { title: '挖好星门的地基', des: '挖到第三铲，挖出了一颗熟睡的星星。' } },
    // Level 55
    { task: 7401, name: 'crystals', area: 10, at: [600, 1300], drawing: 'skythings.crystals', revives: ['gatewood'], icon: 'gem-stone', title: '种下会发光的水晶', des: '不用浇水，讲故事给它听就好。' },
    { task: 7402, name: 'halfring', area: 10, at: [790, 1630], line: 1341, drawing: 'skythings.halfring', icon: 'waxing-crescent-moon', title: '接上星门的半个环', des: '它弯弯的，像刚学会笑。' },
    // Level 56
    { task: 7501, name: 'compass', area: 10, at: [760, 1220], lies: 'flat', drawing: 'skythings.compass', icon: 'compass', title: '拨准回家的罗盘', des: '不管怎么转，针总指着等你的人。', first: { title: '刻好罗盘的方向', des: '东南西北之外，多刻了一个“家”。', isLaid: true } },
    // Level 57
    { task: 7601, name: 'wholering', area: 10, at: [1310, 1630], line: 1341, drawing: 'skythings.wholering', icon: 'ring', title: '合拢整个星环', des: '两头碰在一起，轻轻响了一声。' },
    { task: 7602, name: 'memories', area: 10, at: [1390, 1240], drawing: 'skythings.memories', revives: ['gateflowers'], icon: 'framed-picture', title: '挂起一路的照片', des: '原来这一路，我们笑了这么多次。' },
    // Level 58
    { task: 7701, name: 'starforge', area: 10, at: [-620, 1480], drawing: 'skythings.starforge', revives: ['forgeisle'], icon: 'fire', title: '生起修星星的炉子', des: '掉下来的星星，补一补还能亮。' },
    { task: 7702, name: 'ringstars', area: 10, at: [1050, 1980], line: 1341, drawing: 'skythings.ringstars', icon: 'dizzy', title: '嵌上十二颗星', des: '最后一颗，留给你来放。' },
    // Level 59
    { task: 7801, name: 'tideshell', area: 10, at: [1560, 1310], drawing: 'skythings.tideshell', icon: 'spiral-shell', title: '安好听海的大贝壳', des: '耳朵贴上去，家就在里面响。', first: { title: '清掉贝壳里的沙', des: '倒出一片沙滩，还有一只不好意思的寄居蟹。' } },
    // Level 60
    { task: 7901, name: 'homelamp', area: 10, at: [900, 1165], drawing: 'skythings.homelamp', icon: 'red-paper-lantern', title: '挂上回家的灯笼', des: '是旅店门前那一盏，它也想来看看。' },
    { task: 7902, name: 'portal', area: 10, at: [1050, 1610], line: 1341.5, drawing: 'skythings.portal', revives: ['gatelight'], icon: 'water-wave', title: '打开传送门', des: '门那边，是家乡的海，和留着的那盏灯。' },
  ]),
  scenery: [
    { number: 101, name: 'padgarden', at: [-760, -1490], lies: 'meadow', drawing: 'skythings.padgarden' },
    { number: 102, name: 'stairlights', at: [-390, -1010], drawing: 'skythings.stairlights' },
    { number: 103, name: 'ropebridge', at: [-1370, -1430], lies: 'flat', drawing: 'skythings.ropebridge' },
    { number: 104, name: 'toolcart', at: [-1160, -1560], drawing: 'skythings.toolcart' },
    { number: 105, name: 'skyflags', at: [-560, -1930], drawing: 'skythings.skyflags' },
    { number: 106, name: 'busbridge', at: [0, -1700], lies: 'flat', drawing: 'skythings.busbridge' },
    { number: 107, name: 'noodletables', at: [330, -1830], drawing: 'skythings.noodletables' },
    { number: 108, name: 'gulls', at: [1130, -1440], drawing: 'skythings.gulls' },
    { number: 109, name: 'whale', at: [1830, -1760], lies: 'behind', drawing: 'skythings.whale' },
    { number: 110, name: 'pinktrees', at: [-730, -330], drawing: 'skythings.pinktrees' },
    { number: 111, name: 'cloudfence', at: [-1080, -80], drawing: 'skythings.cloudfence' },
    { number: 112, name: 'sheepbarn', at: [-1260, 520], drawing: 'skythings.sheepbarn' },
    { number: 113, name: 'westwood', at: [-1560, 30], drawing: 'skythings.westwood' },
    { number: 114, name: 'raingarden', at: [-1330, -300], drawing: 'skythings.raingarden' },
    { number: 115, name: 'moonisle', at: [-1850, 930], drawing: 'skythings.moonisle' },
    { number: 116, name: 'southgarden', at: [130, -330], drawing: 'skythings.southgarden' },
    { number: 117, name: 'parcels', at: [660, -60], drawing: 'skythings.parcels' },
    { number: 118, name: 'eastwood', at: [1560, -60], drawing: 'skythings.eastwood' },
    { number: 119, name: 'station', at: [1290, -340], drawing: 'skythings.station' },
    { number: 120, name: 'eastfall', at: [1440, -330], lies: 'meadow', drawing: 'skythings.eastfall' },
    { number: 121, name: 'toymakerhouse', at: [1390, 470], drawing: 'skythings.toymakerhouse' },
    { number: 122, name: 'hallgarden', at: [-300, 420], drawing: 'skythings.hallgarden' },
    { number: 123, name: 'reeds', at: [900, 500], drawing: 'skythings.reeds' },
    { number: 124, name: 'nightwood', at: [-760, 760], drawing: 'skythings.nightwood' },
    { number: 125, name: 'starrain', at: [-160, 1330], lies: 'behind', drawing: 'skythings.starrain' },
    { number: 126, name: 'gatewood', at: [470, 1400], drawing: 'skythings.gatewood' },
    { number: 127, name: 'gateflowers', at: [1180, 1250], drawing: 'skythings.gateflowers' },
    { number: 128, name: 'forgeisle', at: [-760, 1500], drawing: 'skythings.forgeisle' },
    { number: 129, name: 'lowgreen', at: [300, -1660], lies: 'meadow', drawing: 'skythings.lowgreen' },
    { number: 130, name: 'westgreen', at: [-900, -150], lies: 'meadow', drawing: 'skythings.westgreen' },
    { number: 131, name: 'eastgreen', at: [800, -300], lies: 'meadow', drawing: 'skythings.eastgreen' },
    { number: 132, name: 'northgreen', at: [-200, 600], lies: 'meadow', drawing: 'skythings.northgreen' },
    { number: 133, name: 'gatemoss', at: [900, 1250], lies: 'meadow', drawing: 'skythings.gatemoss' },
    { number: 134, name: 'gatelight', at: [1050, 1190], lies: 'behind', drawing: 'skythings.gatelight' },
  ],
  always: [
    { name: 'pad', at: [-700, -1690], lies: 'flat', drawing: 'things.helipad', scale: 1.5 },
    { name: 'landing', id: 17100, at: [-700, -1670], drawing: 'things.helicopter', moves: 'helicopter_body', isStill: false, drifts: 2 },
    { name: 'keeper', at: [-485, -1690], drawing: 'things.helipad', moves: 'map-moving/keeper', isStill: false },
  ],
  roads: {
    pad: [[-1150, -1660, 70], [-960, -1760, 76], [-700, -1790, 90], [-400, -1700, 76], [-250, -1690, 66]],
    landing: [[-700, -1790, 90], [-470, -1640, 66], [-390, -1480, 60]],
    arrive: [[-330, -760, 84], [-290, -600, 78], [-200, -420, 78], [-60, -250, 100]],
    hall: [[-60, -250, 92], [-60, -60, 96], [-60, 190, 130], [-60, 350, 150]],
    cottage: [[-60, -250, 74], [-390, -290, 66], [-700, -230, 62], [-870, -90, 62], [-1060, -20, 76]],
    meadow: [[-870, -90, 58], [-790, 140, 54], [-900, 330, 54], [-1200, 390, 54], [-1610, 420, 60]],
    swing: [[-1060, -20, 60], [-1280, -140, 54], [-1480, -180, 50]],
    shop: [[-60, -250, 74], [260, -280, 66], [590, -270, 64], [820, -200, 66], [1000, -90, 80]],
    turn: [[1000, -90, 66], [1300, -220, 58], [1470, -180, 54], [1650, 0, 54]],
    stars: [[820, -200, 56], [700, 0, 52], [590, 150, 52], [560, 340, 54], [760, 390, 52], [1090, 560, 56], [1330, 780, 64]],
    gate: [[1180, 1200, 70], [1050, 1270, 96], [780, 1270, 60], [600, 1280, 54]],
  },
  crossings: {
    towerbridge: [[-1150, -1660, 60], [-1370, -1430, 50], [-1560, -1290, 60], [-1740, -1230, 60]],
    busbridge: [[-250, -1690, 60], [-30, -1720, 50], [170, -1740, 70], [420, -1740, 70], [620, -1690, 60]],
    stairs: [[-390, -1480, 60], [-430, -1290, 60], [-410, -1010, 60], [-330, -760, 60]],
    starbridge: [[1330, 780, 64], [1370, 960, 56], [1290, 1100, 56], [1180, 1200, 64]],
    forge: [[-820, 1445, 50], [-640, 1425, 50], [-440, 1445, 50]],
    beaconlawn: [[1190, -1585, 60], [1395, -1620, 60]],
    planetlawn: [[410, 840, 60], [600, 860, 60]],
    owllawn: [[-660, 700, 60], [-450, 690, 60]],
  },
  gaps: [
    { middle: [-420, -1130], radii: [110, 300] },
    { middle: [-1370, -1430], radii: [130, 130] },
    { middle: [-30, -1710], radii: [120, 70] },
    { middle: [1330, 980], radii: [130, 170] },
  ],
  stroll: [[-700, -1790], [-400, -1700]],
  routes: [
    { who: 'pilot', from: 20, about: 'from the helicopter round the pad', points: [[-700, -1790], [-944, -1765], [-1150, -1660], [-976, -1755], [-760, -1793], [-636, -1777], [-329, -1690]] },
    { who: 'sailor', from: 21, about: 'round the pad', points: [[-250, -1690], [-400, -1700], [-700, -1790], [-960, -1760]] },
    { who: 'girl', from: 25, about: 'from the rainbow to the cottage', points: [[-1610, 420], [-1031, 370], [-886, 321], [-821, 246], [-790, 124], [-870, -90], [-1060, -20]] },
    { who: 'heroine', about: 'from the cottage to the hall', points: [[-1060, -20], [-870, -90], [-731, -214], [-578, -267], [-341, -289], [-60, -250], [-60, 190]] },
    { who: 'boy', from: 33, about: 'from the shop to the propeller, running', points: [[1000, -90], [1261, -209], [1358, -225], [1483, -171], [1650, 0]] },
    { who: 'cook', about: 'from the square to the shop with a parcel', points: [[-60, -250], [260, -280], [590, -270], [791, -213], [1000, -90]] },
    { who: 'teacher', about: 'from the floor of stars to the pond', points: [[-60, 350], [-60, -250], [455, -281], [664, -256], [820, -200], [595, 138], [550, 281], [560, 340], [585, 358], [760, 390]] },
    { who: 'singer', from: 45, about: 'from the pond to the bridge', points: [[760, 390], [1069, 546], [1330, 780]] },
    { who: 'pilot', from: 54, about: 'over the bridge to the gate', points: [[1330, 780], [1369, 921], [1352, 1015], [1239, 1151], [1132, 1235], [1050, 1270]] },
    { who: 'mechanic', from: 20, about: 'along the pad, looking for screws', points: [[-329, -1690], [-636, -1777], [-760, -1793], [-976, -1755]] },
    { who: 'painter', from: 20, about: 'to the edge of the pad, where the light is best', points: [[-700, -1790], [-470, -1640], [-390, -1480]] },
    { who: 'gardener', from: 20, about: 'between the pad and its garden', points: [[-1150, -1660], [-976, -1755], [-760, -1793]] },
    { who: 'sailor', from: 23, about: 'from the pad up to the great island', points: [[-470, -1640], [-390, -1480], [-431, -1254], [-417, -1049], [-389, -929], [-264, -537], [-191, -407], [-60, -250]] },
  ],
  people: [
    { who: 'traveller', at: [-880, -1635], says: ['原来云是软的！'] },
    { who: 'clerk', at: [-450, -1770], says: ['登岛请扶好帽子。'] },
    { who: 'pupil', at: [-575, -1850], says: ['我家在下面，那个点！'] },
    { who: 'reader', at: [-330, -1800], from: 'waitroom', says: ['晚点了？正好再看一章。'] },
    { who: 'grocer', at: [560, -1800], from: 'noodles', says: ['面里加了一勺云。'] },
    { who: 'scholar', at: [740, -1690], from: 'balloonport', says: ['今天吹的是甜风。'] },
    { who: 'neighbour', at: [-735, -545], from: 'cloudwell', says: ['打上来的，全是云。'] },
    { who: 'guest', at: [-930, -60], from: 'cloudroof', says: ['屋顶很软，别跳太高。'] },
    { who: 'pupil', at: [-1390, -160], from: 'cloudswing', says: ['再高点，就摸到月亮！'] },
    { who: 'florist', at: [-450, -185], from: 'candyfloss', says: ['这朵不是云，能吃。'] },
    { who: 'scholar', at: [170, -490], from: 'kites', says: ['风筝嫌线太短。'] },
    { who: 'clerk', at: [870, -110], from: 'starcounter', says: ['星星论颗卖，愿望免费。'] },
    { who: 'guest', at: [1130, -130], from: 'starshop', says: ['送给自己，也要包装。'] },
    { who: 'pupil', at: [1010, -500], from: 'toytrain', says: ['呜——下一站，月亮！'] },
    { who: 'traveller', at: [690, -480], from: 'wishjar', says: ['我的愿望在最底下。'] },
    { who: 'confectioner', at: [-150, 120], from: 'hallsteps', says: ['爬完台阶，奖励一块糖。'] },
    { who: 'classmate', at: [45, 75], from: 'hallsteps', says: ['九十九级，我数过！'] },
    { who: 'reader', at: [110, 275], from: 'starmap', says: ['这颗星，还没有名字。'] },
    { who: 'neighbour', at: [-480, 245], from: 'moontea', says: ['月亮圆的时候，茶最香。'] },
    { who: 'scholar', at: [850, 620], from: 'cometslide', says: ['滑下来三秒，爬上去……'] },
    { who: 'tutor', at: [-320, 870], from: 'meteors', says: ['流星不等人，快看！'] },
    { who: 'playmate', at: [1025, 1225], from: 'gatebase', says: ['门后面，是什么呀？'] },
    { who: 'grocer', at: [1210, 1230], from: 'memories', says: ['旧照片，越看越年轻。'] },
  ],
}
