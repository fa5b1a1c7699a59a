import type { Line } from '../chat/lines';

/**
 * Small talk of neighbours in the guild chat. A slash and three digits are an emoji. Each four lines stay together, so
 * lines that answer each other belong to the same four. They must fit any time of day.
 */
export const guildTalk: readonly Line[] = [
  ['大家今天签到了吗？/001', 'Has everybody signed in today?/001'],
  ['我刚打完BOSS，手都酸了/009', 'Just hit the boss, my arms are sore/009'],
  ['篝火边上还有空位吗？', 'Any room left by the fire?'],
  ['科技中心又亮灯了', 'The lights are on in the workshop again'],
  ['谁把我的杯子拿走了？', 'Who took my cup?'],
  ['快来吃烤棉花糖！/006', 'Come and have toasted marshmallows!/006'],
  ['我练了强攻训练，效果不错', 'The attack drill really helps'],
  ['BOSS打了个喷嚏，吓我一跳/018', 'The boss sneezed and gave me a fright/018'],
  ['有大家在，真安心', 'Good to have you all around'],
  ['联盟的旗子真好看', 'Our flag looks splendid'],
  ['我带了一篮子苹果，自己拿', 'I brought a basket of apples, help yourselves'],
  ['联盟币攒够了，去升一级', 'Enough merit at last, off to learn something'],
  ['昨天梦到我们拿了第一/015', 'I dreamt that we came first/015'],
  ['新来的朋友别客气', 'Newcomers, make yourselves at home'],
  ['谁会修屋顶？', 'Can anybody mend a roof?'],
  ['BOSS怕不怕痒？', 'Is the boss ticklish?'],
  ['我先守着，你们歇会儿', "I'll take the first watch, you have a rest"],
  ['签到的钟声真好听', 'I love the sound of the sign-in bell'],
  ['猫又睡在公告板上了', 'The cat is asleep on the notice board again'],
  ['先打BOSS，再吃饭', 'First the boss, then dinner'],
  ['今天的云真美', 'What lovely clouds today'],
  ['长老说要多喝水', 'The elders say: drink more water'],
  ['我排在伤害榜第几？', 'Where am I in the damage ranking?'],
  ['有人教教我怎么布阵吗？', 'Can anybody help me with my team?'],
  ['实验室冒烟了，正常吗？', 'Smoke is coming from the laboratory. Is that normal?'],
  ['正常，昨天也冒了', 'It is. There was some yesterday too'],
  ['我把火把留在门口了', 'I left my torch at the door'],
  ['谁要一起去钓鱼？', 'Who is coming fishing?'],
  ['小声点，BOSS睡着了', 'Hush, the boss is asleep'],
  ['那正好，上！/013', 'All the better. Now!/013'],
  ['我的头像是不是该换了？', 'Should I change my portrait?'],
  ['努力不会骗人，闹钟会', 'Hard work never lies. Alarm clocks do'],
  ['今天谁最早到？', 'Who was here first today?'],
  ['是我，我根本没走', 'Me. I never left'],
  ['下一级要好多联盟币啊/010', 'The next level takes so much merit/010'],
  ['慢慢来，我们有的是时间', 'No hurry, we have all the time in the world'],
  ['大家辛苦了，喝口热汤', 'Well done, all! Have some hot soup'],
  ['谁在屋顶上唱歌？', 'Who is singing on the roof?'],
  ['给BOSS写了封信，他没回', 'I wrote the boss a letter. No answer'],
  ['我们是最棒的联盟！/012', 'We are the best guild there is!/012'],
  ['明天还在这里见', 'Same place tomorrow'],
  ['门没锁，进来就好', 'The door is open, just come in'],
  ['今天运气真好，到处都是宝箱', 'Lucky day, chests everywhere'],
  ['我负责加油，你们负责打', 'You fight, I cheer'],
];

/** For a new member. */
export const welcomes: readonly Line[] = [
  ['欢迎欢迎！火边坐/001', 'Welcome! Sit by the fire/001'],
  ['新朋友来啦！/006', 'A new friend!/006'],
  ['你好呀，有事尽管问', 'Hello! If you have questions, ask away'],
  ['又多了一个伙伴，太好了', 'One more of us, how lovely'],
];

/** When the boss has lost half of its life. */
export const halfWay: readonly Line[] = [
  ['BOSS只剩一半血了，大家加油！', 'The boss is down to half his life. Keep going!'],
  ['他开始喘气了，再来！', 'He is out of breath. Once more!'],
  ['一半了！今天就能打倒他', 'Halfway there! He may fall today'],
];

/** When the boss is defeated. */
export const victories: readonly Line[] = [
  ['BOSS倒下了！/012', 'The boss is down!/012'],
  ['赢啦！奖励在邮件里', 'We won! The rewards are in the mail'],
  ['下一个已经到门口了……', 'The next one is already at the door...'],
];

export const guildLines: readonly Line[] = [...guildTalk, ...welcomes, ...halfWay, ...victories];
