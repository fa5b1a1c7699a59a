import { say } from './say';

/** A kind of fish, or another thing that can be caught. */
export interface Kind {
  readonly icon: string;
  readonly name: string;
  readonly english: string;
  readonly words: string;
}

interface Island {
  /** Names its pictures. */
  readonly scene: string;
  readonly name: string;
  /** The angler's level at which it opens. */
  readonly from: number;
  /** From the smallest to the king. Size, colour and price depend on the place in this list. */
  readonly kinds: readonly Kind[];
}

/** A number at the end of the icon shifts its hue by these degrees. */
type Entry = readonly [icon: string, name: string, english: string, words: string, englishWords: string];

const kindsOf = (list: readonly Entry[]): Kind[] =>
  list.map(([icon, name, english, words, englishWords]) => ({
    icon: icon.replaceAll('-', '_'),
    name: say(name, english),
    english,
    words: say(words, englishWords),
  }));

export const islands: readonly Island[] = [
  {
    scene: 'pond',
    name: say('荷花塘', 'Lotus Pond'),
    from: 0,
    kinds: kindsOf([
      ['fish', '小鲫鱼', 'Crucian', '它说它只是路过。', 'It says it was only passing by.'],
      [
        'fish-240',
        '柳叶鱼',
        'Willowfish',
        '风一吹，就跟着柳枝跳舞。',
        'When the willows dance, it dances along.',
      ],
      ['fish-180', '草塘鲤', 'Pond Carp', '整个池塘的闲话都归它管。', 'It knows all the gossip of the pond.'],
      [
        'tropical-fish',
        '彩虹鲷',
        'Rainbow Bream',
        '晴天里，它把水面染成彩色。',
        'On sunny days it paints the water.',
      ],
      ['frog', '池塘蛙', 'Pond Frog', '每晚的音乐会，它都是主唱。', 'The lead singer of every summer night.'],
      ['fish-300', '大嘴鲶', 'Bigmouth', '一张嘴，就停不下来。', 'Once it starts to talk, nothing stops it.'],
      ['tropical-fish-180', '金锦鲤', 'Golden Koi', '许愿的请排队。', 'For wishes, please wait in line.'],
      [
        'turtle',
        '荷叶龟',
        'Lily Turtle',
        '它昨天出发来咬钩，刚刚才到。',
        'It set off for your hook yesterday.',
      ],
      [
        'crocodile',
        '塘主鳄',
        'Old Croc',
        '池塘是他的，鱼竿也差点是他的。',
        'The pond is his. Your rod nearly was.',
      ],
    ]),
  },
  {
    scene: 'maple',
    name: say('红叶湖', 'Maple Lake'),
    from: 6,
    kinds: kindsOf([
      [
        'shrimp',
        '小河虾',
        'River Shrimp',
        '只会倒着游，所以从不迷路。',
        'It swims backwards, and is never lost.',
      ],
      ['fish-120', '枫叶鱼', 'Mapletail', '秋天一到，谁也找不到它。', 'In autumn nobody can find it.'],
      [
        'tropical-fish-120',
        '花斑鲈',
        'Spotted Perch',
        '身上的斑点，它自己数过三遍。',
        'It has counted its spots three times.',
      ],
      ['fish-60', '秋水鳟', 'Autumn Trout', '逆着水游，顺便锻炼身体。', 'It swims upstream for its figure.'],
      ['crab', '红螯蟹', 'Red Crab', '跟谁握手，谁就不想再握第二次。', 'Nobody shakes its hand twice.'],
      [
        'dolphin-180',
        '镜湖鲟',
        'Mirror Sturgeon',
        '每天照镜子的时间比游泳还长。',
        'It looks at itself more than it swims.',
      ],
      [
        'tropical-fish-60',
        '火尾鱼',
        'Firetail',
        '尾巴发亮，晚上不用点灯。',
        'Its tail is bright enough to read by.',
      ],
      ['duck', '绿头鸭', 'Mallard', '它坚持说自己也是鱼。', 'It insists that it is a fish, too.'],
      ['sauropod', '湖怪阿绿', 'Lake Nelly', '大家都拍糊过他的照片。', 'Every photo of him is blurred.'],
    ]),
  },
  {
    scene: 'bay',
    name: say('椰风湾', 'Coconut Bay'),
    from: 11,
    kinds: kindsOf([
      [
        'tropical-fish-300',
        '小丑鱼',
        'Clownfish',
        '讲的笑话都有点咸。',
        'All of its jokes are a little salty.',
      ],
      ['spiral-shell', '海螺', 'Conch', '贴近耳朵，能听见它在打呼噜。', 'Hold it to your ear: it snores.'],
      ['blowfish', '河豚', 'Puffer', '它没生气，它就长这样。', "It isn't angry. It just looks like that."],
      [
        'tropical-fish-240',
        '椰子鲷',
        'Coconut Bream',
        '等了一个夏天，椰子还没掉下来。',
        'It has waited all summer for a coconut.',
      ],
      ['oyster', '牡蛎', 'Oyster', '有话从来不直说。', 'It never opens up to anybody.'],
      [
        'dolphin',
        '飞跃海豚',
        'Leaping Dolphin',
        '落水的动作，评委给了十分。',
        'The judges gave its splash a ten.',
      ],
      [
        'blowfish-60',
        '金刺豚',
        'Gold Puffer',
        '一身金刺，想抱抱它的都后悔了。',
        'Everybody who hugged it was sorry.',
      ],
      [
        'octopus',
        '海湾章鱼',
        'Bay Octopus',
        '八只手，一只也不想做家务。',
        'Eight arms, and none for the dishes.',
      ],
      [
        'shark',
        '独牙鲨',
        'One-Tooth Shark',
        '全海湾最凶的鲨鱼，只能喝粥。',
        'The terror of the bay lives on porridge.',
      ],
    ]),
  },
  {
    scene: 'reef',
    name: say('珊瑚礁', 'Coral Reef'),
    from: 16,
    kinds: kindsOf([
      [
        'shrimp-300',
        '珊瑚虾',
        'Coral Shrimp',
        '住在粉色的房子里，只穿粉色。',
        'Its house is pink, and so is all it wears.',
      ],
      [
        'snail',
        '红唇螺',
        'Red-Lipped Snail',
        '出门前，口红要涂一整天。',
        'It needs a day to put on its lipstick.',
      ],
      [
        'blowfish-120',
        '鹦嘴鱼',
        'Parrotfish',
        '你说一句，它学三句。',
        'It repeats all you say, three times.',
      ],
      [
        'blowfish-300',
        '晚霞豚',
        'Sunset Puffer',
        '太阳一下山，它就脸红。',
        'It blushes when the sun goes down.',
      ],
      [
        'jellyfish',
        '幽光水母',
        'Glimmerjelly',
        '没有脑子，所以从不烦恼。',
        'It has no brain, and no worries.',
      ],
      [
        'dolphin-120',
        '霞光海豚',
        'Rose Dolphin',
        '它认识礁石上的每一个人。',
        'It knows everybody on the reef.',
      ],
      [
        'shrimp-180',
        '宝石虾',
        'Jewel Shrimp',
        '别人问价，它只笑不答。',
        'Asked for its price, it only smiles.',
      ],
      ['lobster', '大龙虾', 'Lobster', '最讨厌别人问它配什么酱。', 'Never ask it which sauce it likes.'],
      [
        'squid',
        '礁石巨乌贼',
        'Kraken',
        '他弄沉过三条船，都是纸折的。',
        'He has sunk three ships, all of paper.',
      ],
    ]),
  },
  {
    scene: 'ice',
    name: say('冰晶湖', 'Crystal Ice'),
    from: 21,
    kinds: kindsOf([
      ['fish-30', '冰片鱼', 'Icefin', '薄得可以当书签。', 'Thin enough to mark your page.'],
      ['shrimp-240', '雪花虾', 'Snow Shrimp', '世上没有两只一样的。', 'No two of them are the same.'],
      ['fish-330', '北风鳟', 'North Trout', '它到哪儿，哪儿就降温。', 'Wherever it goes, it gets colder.'],
      ['blowfish-180', '霜豚', 'Frost Puffer', '一吹气，自己就结冰了。', 'It puffs itself up, and freezes.'],
      ['seal', '小海豹', 'Seal Pup', '它只想要你桶里的鱼。', 'It only wants the fish in your bucket.'],
      ['whale', '冰原鲸', 'Ice Whale', '冰洞是它自己用头撞的。', 'It headbutted its own hole in the ice.'],
      [
        'tropical-fish-330',
        '极光鱼',
        'Aurora Fish',
        '睡着以后，天上就有极光。',
        'The northern lights are its dreams.',
      ],
      ['penguin', '企鹅', 'Penguin', '穿着礼服来，却没收到请柬。', "Dressed for a ball. It wasn't invited."],
      ['polar-bear', '白熊钓友', 'Fellow Angler', '你们俩的鱼钩缠在一起了。', 'Your hook has caught on his.'],
    ]),
  },
  {
    scene: 'stars',
    name: say('星光海', 'Sea of Stars'),
    from: 26,
    kinds: kindsOf([
      [
        'tropical-fish-30',
        '星点鱼',
        'Starfin',
        '天黑以后，分不清它和星星。',
        'At night you take it for a star.',
      ],
      ['shrimp-120', '夜光虾', 'Night Shrimp', '怕黑，所以自己发光。', 'Afraid of the dark, so it glows.'],
      ['tropical-fish-270', '月光鲷', 'Moon Bream', '初一很瘦，十五很胖。', 'Thin at new moon, fat at full.'],
      [
        'blowfish-240',
        '夜豚',
        'Night Puffer',
        '半夜起来找吃的，被你钓到了。',
        'It only got up for a midnight snack.',
      ],
      ['jellyfish-300', '星水母', 'Star Jelly', '一闪一闪，是在说晚安。', 'It twinkles to say good night.'],
      ['dolphin-60', '银月海豚', 'Moon Dolphin', '它跳起来，是想摸摸月亮。', 'It leaps to touch the moon.'],
      ['snail-240', '流星螺', 'Comet Snail', '全世界最慢的流星。', 'The slowest comet in the world.'],
      [
        'octopus-240',
        '星空章鱼',
        'Star Octopus',
        '会算命，八只手一起算。',
        'It tells fortunes, eight at a time.',
      ],
      [
        'spouting-whale',
        '喷泉鲸',
        'Fountain Whale',
        '他一打喷嚏，海上就下雨。',
        'When he sneezes, it rains at sea.',
      ],
    ]),
  },
  {
    scene: 'clouds',
    name: say('云顶天池', 'Cloud Tarn'),
    from: 31,
    kinds: kindsOf([
      ['fish-150', '云片鱼', 'Cloudfin', '轻得要用绳子拴住。', 'So light that it needs a string.'],
      ['shrimp-60', '棉花虾', 'Cotton Shrimp', '甜的，但它不让你尝。', "It is sweet, but won't let you try."],
      [
        'tropical-fish-150',
        '晨曦鲷',
        'Dawn Bream',
        '每天叫太阳起床的就是它。',
        'It wakes the sun every morning.',
      ],
      ['blowfish-270', '气球豚', 'Balloon Puffer', '别松手，它会飞走。', 'Hold it tight, or it flies away.'],
      ['swan', '白天鹅', 'Swan', '小时候的事，它不想再提。', "It won't talk about its childhood."],
      ['whale-60', '云鲸', 'Cloud Whale', '你昨天看见的那朵云就是它。', 'That cloud yesterday? That was it.'],
      [
        'tropical-fish-210',
        '彩霞鱼',
        'Rosy Fish',
        '它游过的地方，傍晚会变红。',
        'Where it has swum, evenings turn red.',
      ],
      [
        'phoenix-bird',
        '洗澡的凤凰',
        'Bathing Phoenix',
        '请先敲门，它还没洗完。',
        'Please knock. It is still in the bath.',
      ],
      ['dragon', '云中龙', 'Cloud Dragon', '他来找掉在这里的眼镜。', 'He was looking for his glasses.'],
    ]),
  },
];

export const oddments = kindsOf([
  [
    'hiking-boot',
    '旧靴子',
    'Old Boot',
    '左脚的。右脚那只也许还在水里。',
    'A left one. The right may still be there.',
  ],
  ['canned-food', '空罐头', 'Empty Can', '里面的鱼早就游走了。', 'The fish in it left long ago.'],
  ['wood', '浮木', 'Driftwood', '它拉得真像一条大鱼。', 'It pulled just like a big one.'],
  ['ring-buoy', '救生圈', 'Lifebuoy', '希望没有人正在找它。', "Let's hope nobody is missing it."],
  ['basket', '破篮子', 'Leaky Basket', '装什么都漏，除了水草。', 'It holds nothing but weeds.'],
  ['diving-mask', '潜水镜', 'Diving Mask', '水下有人在看你钓鱼。', 'Somebody is watching you from below.'],
]);

export const treasures = kindsOf([
  ['ring', '丢失的戒指', 'Lost Ring', '有人在这里求过婚，手滑了。', 'Somebody proposed here, and slipped.'],
  ['old-key', '古老的钥匙', 'Ancient Key', '总有一扇门在等它。', 'Somewhere a door is waiting for it.'],
  ['crown', '国王的王冠', "King's Crown", '国王说是风吹掉的。', 'The king says it was the wind.'],
]);
