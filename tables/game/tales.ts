/** The quarrel of the six brothers who hold the crystals: each boss says two things when defeated. */
import { say } from './say';

export interface Line {
  readonly npcName: string;
  readonly npcUrl: string;
  readonly content: string;
}

const brothers = {
  bignose: { npcName: say('大鼻哥布林', 'Bignose'), npcUrl: 'goblin' },
  redface: { npcName: say('红脸食人魔', 'Redface'), npcUrl: 'ogre' },
  troll: { npcName: say('桥下巨怪', 'Bridge Troll'), npcUrl: 'troll' },
  stone: { npcName: say('石像守卫', 'Stone Guard'), npcUrl: 'moai' },
  fiend: { npcName: say('小魔头', 'Little Fiend'), npcUrl: 'angry_face_with_horns' },
  jester: { npcName: say('疯帽小丑', 'Mad Jester'), npcUrl: 'clown_face' },
};
const { bignose, redface, troll, stone, fiend, jester } = brothers;

type Tale = readonly [stage: number, brother: Omit<Line, 'content'>, first: string, second: string];

const tales: readonly Tale[] = [
  [
    5,
    bignose,
    say('哎哟，我的鼻子！', 'Ouch, my nose!'),
    say('我大哥不会放过你！', 'My big brother will hear of this!'),
  ],
  [
    10,
    redface,
    say('谁敢欺负我家大鼻子？……哦，是你们。', 'Who hurt our Bignose? ... Oh. You did.'),
    say('我还有个弟弟在桥下……', "I've a brother under a bridge..."),
  ],
  [
    20,
    troll,
    say('过桥要交蜂蜜！', 'The toll is honey!'),
    say('……好吧，这次免费。别告诉石头哥。', '... All right, free this once. Not a word to Stone.'),
  ],
  [
    30,
    stone,
    say('我已经一百年没有动过了。', "I haven't moved for a hundred years."),
    say('现在我想起来为什么了。腰疼。', 'Now I remember why. My back.'),
  ],
  [
    40,
    fiend,
    say('水晶是我先看见的！', 'I saw the crystals first!'),
    say('小丑说是他先看见的。他连路都看不见！', "Jester says he did. He can't even see the road!"),
  ],
  [
    50,
    jester,
    say('水晶？什么水晶？我帽子里只有兔子。', 'Crystals? What crystals? I keep rabbits in this hat.'),
    say('……兔子把水晶吃了。', '... The rabbits have eaten the crystals.'),
  ],
  [
    60,
    bignose,
    say('我回来了，鼻子上还贴了膏药！', "I'm back, with a plaster on my nose!"),
    say('哎哟！膏药也没用！', 'Ouch! So much for plasters!'),
  ],
  [
    70,
    redface,
    say('我脸红不是因为生气，是因为晒的。', "I'm not red with anger. It's the sun."),
    say('现在是因为害羞。', "Now I'm blushing."),
  ],
  [
    80,
    troll,
    say('我搬家了，新桥更高级。', "I've moved. This bridge is much smarter."),
    say('谁知道它也会塌呢。', 'Who knew it would collapse, too?'),
  ],
  [
    90,
    stone,
    say('弟弟们说我不够活泼。看，我会眨眼。', 'My brothers call me stiff. Look: I can wink.'),
    say('再眨一次就要碎了。', 'One more wink, and I crumble.'),
  ],
  [
    100,
    fiend,
    say('一百关！我给你们准备了蛋糕。', 'A hundred stages! I have baked you a cake.'),
    say('好吧，蛋糕被我吃了。', 'All right. I ate it.'),
  ],
  [
    110,
    jester,
    say('猜猜水晶在哪只手里？', 'Guess which hand holds the crystal!'),
    say('两只都不在，我也弄丢了！', "Neither! I've lost it too!"),
  ],
  [
    120,
    bignose,
    say('大哥们都在吵架，只好又派我来。', 'My brothers are all quarrelling, so they sent me again.'),
    say('我去劝架，比这安全。', "I'll go and part them. That's safer."),
  ],
  [
    130,
    redface,
    say('桥怪说水晶归他，因为他最重。', 'Troll says the crystals are his, because he is the heaviest.'),
    say('明明是我最重！……别称我。', 'I am the heaviest! ... No, no scales.'),
  ],
  [
    140,
    troll,
    say('红脸又告状了？他小时候就这样。', 'Has Redface told on me? He was like that as a child.'),
    say('你们要不要评评理？……不要？哎哟。', 'Will you be the judge? ... No? Ouch.'),
  ],
  [
    150,
    stone,
    say('他们吵架，总让我站在中间。', 'When they quarrel, I always stand between them.'),
    say('反正我也走不动。', "I can't walk off, you see."),
  ],
  [
    160,
    fiend,
    say('妈妈说我最乖！', "Mother says I'm the good one!"),
    say('……你们认识我妈妈？', '... You know my mother?'),
  ],
  [
    170,
    jester,
    say('我把兄弟们的水晶都换成了玻璃。', "I've swapped my brothers' crystals for glass."),
    say('他们把我的也换了。我们是一家人。', "They've swapped mine, too. That's family."),
  ],
  [
    180,
    bignose,
    say('我的鼻子闻到了蜂蜜。你们带了吗？', 'My nose smells honey. Have you brought some?'),
    say('那我就不拦路了，给我留一勺。', "Then I won't stand in your way. Save me a spoonful."),
  ],
  [
    190,
    redface,
    say('大鼻子说你们请他吃蜂蜜？', 'Bignose says you gave him honey?'),
    say('我也……没有很想吃。就一点点。', "Not that I'd want any. A little, perhaps."),
  ],
  [
    200,
    troll,
    say('我给你们的小熊修了一座桥。', 'I have built your Bear Cub a bridge.'),
    say('过桥不收钱。真的。摔一跤不算。', 'No toll. Really. Falling off is free too.'),
  ],
  [
    210,
    stone,
    say('兄弟们今天没有吵架。太安静了。', "My brothers haven't quarrelled today. Too quiet."),
    say('还是你们来了热闹。', 'Glad you dropped in.'),
  ],
  [
    220,
    fiend,
    say('我不是小魔头了，我是中魔头！', "I'm not the Little Fiend any more. I'm a medium one!"),
    say('……还是小的好。', '... Little was better.'),
  ],
  [
    230,
    jester,
    say('最后一个谜语：谁拿着真的水晶？', 'A last riddle: who holds the real crystals?'),
    say('是老大。我们其实一共七兄弟。', 'The eldest. There are seven of us, you know.'),
  ],
  [
    240,
    bignose,
    say('老七？不，老大！他脾气可大了。', 'The youngest? No, the eldest! And what a temper!'),
    say('他的鼻子比我的还大。', 'His nose is even bigger than mine.'),
  ],
  [
    250,
    redface,
    say('老大说要把水晶还给森林。', 'The eldest wants to give the crystals back to the forest.'),
    say('他说了三百年了。', "He's been saying so for three hundred years."),
  ],
  [
    260,
    troll,
    say('我们投票了，三比三。', 'We took a vote: three to three.'),
    say('你们这一票，打得我很清楚。', 'Your vote was very clear. Ouch.'),
  ],
  [
    270,
    stone,
    say('我改投赞成。', 'I vote for it now.'),
    say('四比二。水晶该回家了。', 'Four to two. The crystals are going home.'),
  ],
  [
    280,
    fiend,
    say('那我可以留一颗吗？最小的？', 'May I keep one? The smallest?'),
    say('好吧，我留盒子。', "All right. I'll keep the box."),
  ],
  [
    290,
    jester,
    say('其实根本没有老大，是我戴了七顶帽子。', 'There is no eldest. It was me, in seven hats.'),
    say('这次是真的：水晶就在前面！', "This time it's true: the crystals are right ahead!"),
  ],
  [
    300,
    bignose,
    say('拿去吧，都在这儿。蜂蜜会甜回来的。', 'Take them, here they are. Your honey will be sweet again.'),
    say('以后……还能来找你们打架吗？', 'May we ... still come round for a fight?'),
  ],
];

/** The lines that are told after a stage. */
export const tellings: readonly (readonly [stage: number, lines: readonly Line[]])[] = tales.map(
  ([stage, brother, ...words]) => [stage, words.map((content) => ({ ...brother, content }))],
);
