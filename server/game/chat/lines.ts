/** A message of a neighbour, with its English translation. */
export type Line = readonly [source: string, english: string];

/**
 * Small talk of neighbours in the world chat. "%s" stands for a hero's name; a slash and three digits are an emoji.
 * Each four lines stay together, so lines that answer each other belong to the same four. They must fit any hour.
 */
export const smallTalk: readonly Line[] = [
  ['大家好呀！今天的蜂蜜特别甜/001', 'Hello all! The honey is extra sweet today/001'],
  ['刚抽到%s，开心！/006', 'I just summoned %s, what a day!/006'],
  ['谁知道哪个宝箱最值钱？', 'Which chest is worth the most?'],
  ['我的罐头又不见了/010', 'My can is gone again/010'],
  ['打BOSS前记得强化装备哦', 'Upgrade your gear before a boss'],
  ['终于过了这一关！/013', 'I finally made it past that stage!/013'],
  ['有人看到我的小鸭子吗？', 'Has anybody seen my little duck?'],
  ['今天的任务做完了，打个盹/014', 'All tasks done, time for a nap/014'],
  ['水晶够多了，该换新的了', 'So many crystals, time to trade up'],
  ['我家%s又偷吃蛋糕了', '%s has been at my cake again'],
  ['新人求带！/007', 'New here, any good advice?/007'],
  ['阵容里一定要有个坦克', 'Never go without a tank up front'],
  ['刚才那个BOSS差一点点/009', 'That boss was so close/009'],
  ['火把点起来，自己去喝茶', 'Light the torch and have some tea'],
  ['你们都用什么阵容呀？', 'What team do you all play?'],
  ['下雨天最适合挂机了', 'Rainy days are made for idling'],
  ['%s真的很可爱！/005', '%s is just adorable!/005'],
  ['商店打折了，快去看看', 'The shop has a sale, go and look'],
  ['梦里都在打怪/015', 'I even fight monsters in my dreams/015'],
  ['恭喜刚升级的朋友们！/013', 'Congrats to all who just levelled up!/013'],
  ['熊猫今天又迟到了', 'The panda is late again'],
  ['我用三颗糖换了一把剑', 'I traded three sweets for a sword'],
  ['爬塔爬到腿软', 'That tower has too many stairs'],
  ['谁把胡萝卜放在我包里的？', 'Who put carrots into my bag?'],
  ['攒了好久，终于能招募十次了', 'I saved for ages, now I can summon ten!'],
  ['十连出了%s！/012', 'Summoned ten, and %s came!/012'],
  ['别笑，我的刺猬超厉害', "Don't laugh, my hedgehog is mighty"],
  ['冒险的路上有你们真好/017', 'Glad to have you all on the road/017'],
  ['据说彩虹后面有宝藏', "They say there's gold at the rainbow's end"],
  ['挂机一晚上，包都装不下了', 'One night away, and my bag is full'],
  ['我数到三，大家一起打BOSS', 'On three we all hit the boss'],
  ['一、二……我睡着了/014', "One, two... and I'm asleep/014"],
  ['今天谁排第一呀？', 'Who is in first place today?'],
  ['符文怎么搭配最好？', 'Which runes go well together?'],
  ['先暴击，再说别的', 'Critical hits first, the rest later'],
  ['狐狸又在耍小聪明了/007', 'The fox thinks he is so clever/007'],
  ['给大家表演一个原地转圈/004', 'Watch me spin on the spot/004'],
  ['%s和狮子谁更强？', 'Who would win, %s or the lion?'],
  ['吃饱了才有力气冒险', 'No adventure on an empty stomach'],
  ['差一颗星，就差一颗！', 'One star short, just one!'],
  ['求好运！/020', 'Wish me luck!/020'],
  ['好运来了，分你一半', 'Luck is here, half of it is yours'],
  ['森林里好多萤火虫', 'So many fireflies in the forest'],
  ['慢慢来，比较快', 'Slow and steady wins the race'],
  ['我有个大胆的想法/011', 'I have a bold idea/011'],
  ['别，上次你也这么说/018', 'No, you said that last time, too/018'],
  ['有没有人一起钓鱼？', 'Is anybody coming fishing?'],
  ['鱼没钓到，钓到一只靴子', 'No fish for me, just a boot'],
  ['明天见，冒险者们/006', 'See you tomorrow, adventurers/006'],
  ['我再打一关就休息', "One more stage, then I'll rest"],
  ['（三小时后）真的最后一关', '(three hours later) This is the last one'],
  ['猫头鹰爷爷说得对', 'Grandfather Owl was right'],
];

/** Answers to a question. */
export const answers: readonly Line[] = [
  ['好问题，我也想知道/008', "Good question, I'd like to know, too/008"],
  ['问猫头鹰爷爷吧，他什么都知道', 'Ask Grandfather Owl, he knows it all'],
  ['先强化装备试试？', 'Why not upgrade your gear first?'],
  ['我是靠运气的/020', 'I just got lucky/020'],
  ['点一下图标，里面有说明', "Tap its picture, it's explained there"],
];

/** Answers to a greeting. */
export const greetings: readonly Line[] = [
  ['你好呀，欢迎！/001', 'Hello and welcome!/001'],
  ['嗨！今天打到第几关了？', 'Hi! How far did you get today?'],
  ['来得正好，蛋糕刚出炉/017', 'Just in time, the cake is ready/017'],
  ['新朋友！快坐/006', 'A new friend! Have a seat/006'],
];

/** Answers to any other message. */
export const replies: readonly Line[] = [
  ['哈哈，说得对！/003', 'Ha, so true!/003'],
  ['我也这么觉得', 'I think so too'],
  ['加油加油！/013', 'You can do it!/013'],
  ['厉害了/012', 'Impressive/012'],
  ['等等我，我马上来', "Wait for me, I'm on my way"],
  ['真的吗？/020', 'Really?/020'],
  ['我昨天也是这样', 'The same happened to me yesterday'],
  ['记在小本本上了', "I'm writing that down"],
];

/** A neighbour's answers to a player's letter. */
export const letters: readonly Line[] = [
  [
    '收到你的信真开心！今晚我在营火边烤棉花糖，给你留一串。',
    'Your letter made my day! I am roasting marshmallows by the fire tonight, and one stick is yours.',
  ],
  [
    '谢谢你写信给我！邮差是只乌龟，所以回得有点慢。',
    'Thank you for writing! The postman is a turtle, so this took a while.',
  ],
  [
    '哈哈，我把你的信念给大家听了，连石头都笑了。下次再写！',
    'Ha! I read your letter to everybody, and even the stones laughed. Write again!',
  ],
  [
    '说得太好了。下次打BOSS叫上我，我带饼干。',
    "Well said. Call me when you go for the next boss, and I'll bring biscuits.",
  ],
];

/** The first letter that a new player gets from a neighbour. */
export const firstLetter: Line = [
  '嗨！昨天看见你一路打怪，好厉害。我就住在隔壁的山坡上，有空来喝茶。听说放着不管的罐头会自己变好吃，你信吗？',
  "Hi! I saw you fight your way along yesterday, what a sight. I live on the hill next door, so come by for tea. They say cans get better when nobody's looking. Do you believe that?",
];

/** All lines, for the text tables. */
export const allLines: readonly Line[] = [
  ...smallTalk,
  ...answers,
  ...greetings,
  ...replies,
  ...letters,
  firstLetter,
];
