import { NNoticeLO } from '#config/table/messages';
import { NameLO, PlayerLevelUpgradeLO } from '#config/table/player';
import { rows } from '../format/TableContent';
import { price, range, round } from './curves';
import { say } from './say';

const TOP_LEVEL = 200;
/** Experience for the next level. */
export const experienceFor = (level: number): number => round(20 * price(level));

const names: readonly (readonly [adjective: string, english: string, noun: string, english: string])[] = [
  ['勇敢的', 'Brave', '小熊', 'Bear Cub'],
  ['迷糊的', 'Dizzy', '旅人', 'Traveller'],
  ['快乐的', 'Merry', '面包师', 'Baker'],
  ['机灵的', 'Clever', '狐狸', 'Little Fox'],
  ['沉默的', 'Silent', '骑士', 'Knight'],
  ['追风的', 'Swift', '少年', 'Youngster'],
  ['贪吃的', 'Hungry', '松鼠', 'Squirrel'],
  ['闪亮的', 'Shining', '星星', 'Star'],
  ['神秘的', 'Mysterious', '船长', 'Captain'],
  ['慵懒的', 'Lazy', '猫咪', 'Kitten'],
  ['热情的', 'Eager', '铁匠', 'Blacksmith'],
  ['淡定的', 'Calm', '水獭', 'Otter'],
  ['早起的', 'Early', '云雀', 'Lark'],
  ['爱笑的', 'Laughing', '农夫', 'Farmer'],
  ['健忘的', 'Forgetful', '教授', 'Professor'],
  ['倔强的', 'Stubborn', '山羊', 'Goat'],
  ['温柔的', 'Gentle', '园丁', 'Gardener'],
  ['好奇的', 'Curious', '浣熊', 'Raccoon'],
  ['圆滚滚的', 'Round', '刺猬', 'Hedgehog'],
  ['怕冷的', 'Shivering', '企鹅', 'Penguin'],
  ['唱歌的', 'Singing', '水手', 'Sailor'],
  ['健谈的', 'Chatty', '鹦鹉', 'Parrot'],
  ['认真的', 'Earnest', '裁缝', 'Tailor'],
  ['调皮的', 'Cheeky', '猴子', 'Monkey'],
  ['幸运的', 'Lucky', '渔夫', 'Fisherman'],
  ['害羞的', 'Shy', '蘑菇', 'Mushroom'],
  ['迷路的', 'Lost', '邮差', 'Postman'],
  ['打盹的', 'Napping', '考拉', 'Koala'],
  ['冒失的', 'Clumsy', '学徒', 'Apprentice'],
  ['节俭的', 'Thrifty', '仓鼠', 'Hamster'],
  ['优雅的', 'Elegant', '白鹭', 'Egret'],
  ['闯荡的', 'Roaming', '牧羊人', 'Shepherd'],
];

const notice: readonly (readonly [type: number, text: string])[] = [
  [1, say('欢迎来到冒险小镇', 'Welcome to Idle Realm')],
  [2, say('一起出发吧', "Let's go")],
  [
    4,
    say(
      '英雄们会自己战斗，哪怕你去喝杯茶。',
      'Your heroes fight by themselves, even while you are having tea.',
    ),
  ],
  [
    4,
    say(
      '集齐伙伴，点燃火把，看看你能走多远！',
      'Gather your heroes, light your torch, and see how far you get!',
    ),
  ],
  [2, say('小提示', 'Hint')],
  [
    4,
    say(
      '离开后收益也会积累，记得回来领取。',
      'Earnings grow while you are away. Come back and collect them.',
    ),
  ],
];

export default [
  rows(
    PlayerLevelUpgradeLO,
    range(1, TOP_LEVEL).map((level) => ({ level, exp: experienceFor(level) })),
  ),
  rows(
    NameLO,
    names.map(([adjective, english, noun, englishNoun], place) => ({
      id: place + 1,
      adjective: say(adjective, english),
      noun: say(noun, englishNoun),
    })),
  ),
  rows(
    NNoticeLO,
    notice.map(([type, desc], place) => ({
      code: place + 1,
      type,
      point: notice.slice(0, place + 1).filter((line) => line[0] === 2).length,
      desc,
    })),
  ),
];
