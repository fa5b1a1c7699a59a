import type { Triple } from '#config/column/columns';
import {
  FriendPetInteractLO,
  FriendPetMailLO,
  FriendPetRecordLO,
  FriendPetWorkEndLO,
} from '#config/table/friends';
import { ModuleHelpLO } from '#config/table/guide';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { PetIdentity, PetMailType, PetRecordType, PetWorkEnd } from '#proxy/proto/FriendProto';
import { rows } from '../format/TableContent';
import { diamonds, gold, Item, item } from './codes';
import { friend } from './constants';
import { range } from './curves';
import { priceRows } from './priceRows';
import { say } from './say';

/** Hours that a pet works, and the percentage of its gold that its master gets. */
const WORK_HOURS = friend.PetWorkTime / 3600;
const MASTER_PERCENT = friend.PetWorkMasterPetGet[0] / 10;

const { EBattleResultWin: Won, EBattleResultLose: Lost } = BattleOutcome;

/** Possible rewards of a game. Where the amount is 0, the server gives a little by the player's stage. */
const treats: readonly (readonly Triple[])[] = [
  [gold(0)],
  [item(Item.Honey, 0), diamonds(2), item(Item.QuickBattleTicket, 1)],
];
/** Games that master and pet can play with each other. */
const games = [
  {
    type: PetIdentity.Master,
    img: 'feather',
    name: say('挠痒痒', 'Tickle'),
    desc3: say('用羽毛挠挠{pet}的脚心，看TA能忍多久', 'Tickle {pet} with a feather. How long will it last?'),
    desc1: say(
      '{pet}忍了三秒，笑得满地打滚，口袋里掉出了这些',
      '{pet} lasted three seconds, rolled on the floor, and this fell out of a pocket',
    ),
    desc2: say(
      '{master}挠了{pet}的脚心，笑声传遍了三座山头',
      '{master} tickled {pet}. The laughter was heard three hills away',
    ),
  },
  {
    type: PetIdentity.Master,
    img: 'speech-balloon',
    name: say('讲笑话', 'Tell a Joke'),
    desc3: say('给{pet}讲一个又老又冷的笑话', 'Tell {pet} a very old joke'),
    desc1: say(
      '{pet}愣了一会儿，突然笑到直不起腰，还送了你一份谢礼',
      '{pet} thought about it, then laughed and laughed, and thanked you with a gift',
    ),
    desc2: say(
      '{master}讲了个冷笑话，{pet}很给面子地笑了',
      '{master} told a very old joke, and {pet} was kind enough to laugh',
    ),
  },
  {
    type: PetIdentity.Master,
    img: 'balloon',
    name: say('举高高', 'Up You Go'),
    desc3: say('把{pet}高高举起来，看看远处的风景', 'Lift {pet} up high, to look at the hills far away'),
    desc1: say(
      '{pet}在半空里看见了树上藏着的宝贝，都分给了你',
      'From up there {pet} saw what was hidden in the trees, and shared it with you',
    ),
    desc2: say('{master}把{pet}举得比树还高', '{master} lifted {pet} higher than the trees'),
  },
  {
    type: PetIdentity.Pet,
    img: 'teapot',
    name: say('端杯茶', 'Serve Tea'),
    desc3: say('给{master}端一杯茶，顺便歇一会儿', 'Serve {master} some tea, and have a rest yourself'),
    desc1: say('{pet}端来一杯茶，只洒了一半', '{pet} brought tea, and spilled only half of it'),
    desc2: say('{master}喝得眉开眼笑，给了{pet}一份小费', '{master} was delighted, and gave {pet} a tip'),
  },
  {
    type: PetIdentity.Pet,
    img: 'running-shoe',
    name: say('藏鞋子', 'Hide a Shoe'),
    desc3: say('把{master}的一只鞋藏起来，只藏一只', "Hide one of {master}'s shoes. Only one"),
    desc1: say(
      '{pet}藏起了一只鞋，{master}单脚跳了一下午',
      '{pet} hid a shoe, and {master} hopped about all afternoon',
    ),
    desc2: say(
      '{master}翻箱倒柜找鞋，{pet}捡到了不少东西',
      '{master} turned the house upside down for it, and {pet} picked up a thing or two',
    ),
  },
  {
    type: PetIdentity.Pet,
    img: 'microphone',
    name: say('唱首歌', 'Sing a Song'),
    desc3: say('给{master}唱一首自己编的歌', 'Sing {master} a song of your own'),
    desc1: say(
      '{pet}唱得很响，邻居们都关上了窗',
      '{pet} sang so loudly that the neighbours shut their windows',
    ),
    desc2: say(
      '{master}听得入了迷，给{pet}扔了几枚金币',
      '{master} was enchanted, and threw {pet} some coins',
    ),
  },
];

/** One message as the master, the pet and others read it. */
type Words = readonly [forMaster: string, forPet: string, forOthers: string];
const columnsOf = ([desc1, desc2, desc3]: Words) => ({ desc1, desc2, desc3 });

const records: readonly (readonly [type: PetRecordType, result: number, words: Words])[] = [
  [
    PetRecordType.CatchPet1,
    Won,
    [
      say('你的网兜扣住了{pet}！', 'Your net came down on {pet}!'),
      say(
        '{master}的网兜扣住了你，请你去打几小时工。',
        "{master}'s net came down on you: a few hours of work for you.",
      ),
      say('{master}的网兜扣住了{pet}！', "{master}'s net came down on {pet}!"),
    ],
  ],
  [
    PetRecordType.CatchPet1,
    Lost,
    [
      say('你想抓{pet}，结果网兜扣在了自己头上。', 'You went for {pet}, and your net came down on yourself.'),
      say('{master}想抓你，一头栽进了草丛。', '{master} went for you, and fell into a bush.'),
      say('{master}想抓{pet}，一头栽进了草丛。', '{master} went for {pet}, and fell into a bush.'),
    ],
  ],
  [
    PetRecordType.CatchPet2,
    Won,
    [
      say('你打赢了{other}，{pet}换到你这儿上班啦！', 'You beat {other}. Now {pet} works for you!'),
      say('{master}打赢了{other}，你换了个主人。', '{master} beat {other}. You have a new master.'),
      say('{master}从{other}那儿挖走了{pet}。', '{master} took {pet} from {other}.'),
    ],
  ],
  [
    PetRecordType.CatchPet2,
    Lost,
    [
      say('你想从{other}那儿挖走{pet}，没打过。', 'You fought {other} for {pet}, and lost.'),
      say('{master}想把你从{other}那儿挖走，没打过。', '{master} fought {other} for you, and lost.'),
      say('{master}想从{other}那儿挖走{pet}，没打过。', '{master} fought {other} for {pet}, and lost.'),
    ],
  ],
  [
    PetRecordType.CatchPet3,
    Won,
    [
      say('连当主人的{pet}也进了你的网兜！', 'Even a master like {pet} ends up in your net!'),
      say('当主人的你，被{master}请去打工了。', 'A master yourself, you now work for {master}.'),
      say('连当主人的{pet}也进了{master}的网兜！', "Even a master like {pet} ended up in {master}'s net!"),
    ],
  ],
  [
    PetRecordType.CatchPet3,
    Lost,
    [
      say('当主人的{pet}可没那么好抓。', 'A master like {pet} is not caught that easily.'),
      say('{master}想抓你，被你的员工们笑跑了。', '{master} went for you, and your own pets laughed.'),
      say('{master}想抓当主人的{pet}，没成。', '{master} went for a master like {pet}, and missed.'),
    ],
  ],
  [
    PetRecordType.AskHelp,
    Won,
    [
      say('{other}打赢了你，把{pet}接下班了。', '{other} beat you, and took {pet} home.'),
      say('{other}打赢了{master}，接你下班啦！', '{other} beat {master}. Home you go!'),
      say('{other}打赢了{master}，把{pet}接下班了。', '{other} beat {master}, and took {pet} home.'),
    ],
  ],
  [
    PetRecordType.AskHelp,
    Lost,
    [
      say('{other}来接{pet}下班，被你请去喝茶了。', '{other} came for {pet}, and stayed for tea.'),
      say('{other}来接你下班，没打过{master}。', '{other} came for you, but lost to {master}.'),
      say('{other}想接{pet}下班，没打过{master}。', '{other} came for {pet}, but lost to {master}.'),
    ],
  ],
  [
    PetRecordType.Rebel,
    Won,
    [
      say('{pet}反叛成功，大摇大摆地下班了。', '{pet} rebelled, won, and strolled home.'),
      say('你打赢了{master}，自由啦！', 'You beat {master}. Free again!'),
      say('{pet}打赢了主人{master}，自由啦！', '{pet} beat {master} and is free again!'),
    ],
  ],
  [
    PetRecordType.Rebel,
    Lost,
    [
      say('{pet}想反叛，打到一半饿了，又回来干活了。', '{pet} rebelled, got hungry, and went back to work.'),
      say('你想反叛{master}，这次没打过。', 'You rebelled against {master}, and lost this time.'),
      say('{pet}想反叛{master}，这次没打过。', '{pet} rebelled against {master}, and lost this time.'),
    ],
  ],
  [
    PetRecordType.Release,
    Won,
    [
      say('你给{pet}放了假。', 'You gave {pet} the day off.'),
      say('{master}给你放了假。', '{master} gave you the day off.'),
      say('{master}给{pet}放了假。', '{master} gave {pet} the day off.'),
    ],
  ],
];

const letters: readonly (readonly [type: PetMailType, result: number, title: string, words: Words])[] = [
  [
    PetMailType.CatchPet1,
    Won,
    say('打工邀请', 'A Job for You'),
    [
      say('{pet}收到了你的打工邀请。', '{pet} got your job offer.'),
      say(
        `{master}趁你打盹扣下了网兜，请你去踩${WORK_HOURS}小时转轮，包茶水。下班就发工钱；等不及的话，可以反叛，也可以请朋友帮忙。`,
        `While you were napping {master} came with a net: ${WORK_HOURS} hours in the wheel, tea included. Pay comes at the end. In a hurry? Rebel, or ask a friend for help.`,
      ),
      say('{master}请{pet}去打工了。', '{pet} works for {master} now.'),
    ],
  ],
  [
    PetMailType.CatchPet1,
    Lost,
    say('有惊无险', 'That Was Close'),
    [
      say('你想抓{pet}，没抓到。', 'You went for {pet}, and missed.'),
      say(
        '{master}提着网兜悄悄走来，一头栽进了草丛。你翻了个身，继续睡。',
        '{master} crept up with a net, and fell into a bush. You turned over and slept on.',
      ),
      say('{master}想抓{pet}，没抓到。', '{master} went for {pet}, and missed.'),
    ],
  ],
  [
    PetMailType.CatchPet2,
    Won,
    say('有人挖角', 'Headhunters'),
    [
      say('{pet}从{other}那儿换到了你这儿。', '{pet} has left {other} for you.'),
      say(
        '{master}打赢了{other}，从今天起换个地方喝茶。',
        '{master} beat {other}. Tea is served elsewhere now.',
      ),
      say(
        '{master}打赢了你的队伍，把{pet}挖走了。别生气，去复仇榜上找TA！',
        "{master} beat your team and took {pet}. Never mind: that's what the revenge list is for!",
      ),
    ],
  ],
  [
    PetMailType.CatchPet2,
    Lost,
    say('挖角失败', 'Headhunters Sent Home'),
    [
      say('你想挖走{pet}，没打过{other}。', 'You fought for {pet}, and lost to {other}.'),
      say('{master}想挖走你，没打过{other}。', '{master} fought for you, and lost to {other}.'),
      say(
        '{master}想挖走{pet}，被你的队伍客客气气地送出了门。',
        '{master} came for {pet}. Your team politely showed them out.',
      ),
    ],
  ],
  [
    PetMailType.Rebel,
    Won,
    say('反叛成功', 'A Rebel Goes Home'),
    [
      say(
        '{pet}打赢了你，大摇大摆地下班了。要不要再去请一次？',
        '{pet} beat you and strolled home. Care to ask again?',
      ),
      say('你打赢了{master}，自由啦！', 'You beat {master}. Free again!'),
      say('{pet}打赢了主人{master}，自由啦！', '{pet} beat {master} and is free again!'),
    ],
  ],
  [
    PetMailType.Rebel,
    Lost,
    say('反叛未遂', 'A Rebel Gets Hungry'),
    [
      say(
        '{pet}想反叛，打到一半饿了，吃完点心又回来干活了。',
        '{pet} rebelled, got hungry, had a snack, and went back to work.',
      ),
      say('你想反叛{master}，这次没打过。', 'You rebelled against {master}, and lost this time.'),
      say('{pet}想反叛{master}，这次没打过。', '{pet} rebelled against {master}, and lost this time.'),
    ],
  ],
  [
    PetMailType.Release,
    Won,
    say('放假啦', 'A Day Off'),
    [
      say('你给{pet}放了假。', 'You gave {pet} the day off.'),
      say(
        '{master}给你放了假，工钱一分不少，记得去领。',
        '{master} gave you the day off. Your pay is waiting for you.',
      ),
      say('{master}给{pet}放了假。', '{master} gave {pet} the day off.'),
    ],
  ],
];

/** Messages for master and pet when work ends. Each can only name the other one. */
const endings: readonly (readonly [PetWorkEnd, string, string])[] = [
  [
    PetWorkEnd.WorkEnd,
    say('{pet}干完活，哼着歌回家了', '{pet} is done, and goes home with a song'),
    say('在{master}那儿的活干完了，领工钱啦', 'Your work for {master} is done. Here is your pay'),
  ],
  [
    PetWorkEnd.Rob,
    say('{pet}被人挖走了，到那时为止的工钱照算', '{pet} has a new master. Work until then is paid'),
    say('你换了个主人，{master}把工钱结清了', 'You have a new master. {master} has paid what you earned'),
  ],
  [
    PetWorkEnd.Rebal,
    say('{pet}反叛成功，走之前交了最后一次工', '{pet} rebelled and won, and left this behind'),
    say('你打赢了{master}，自由啦，工钱照领', 'You beat {master}. Free again, and paid'),
  ],
  [
    PetWorkEnd.AskHelp,
    say('{pet}的朋友把TA接走了', 'A friend came and took {pet} home'),
    say('朋友打赢了{master}，接你下班啦', 'A friend beat {master}, and you are free again'),
  ],
  [
    PetWorkEnd.Release,
    say('你给{pet}放了假', '{pet} has the day off'),
    say('{master}给你放了假，还结清了工钱', '{master} gave you the day off, and your pay'),
  ],
];

const rules = [
  say('网兜与工钱', 'Nets and Pay'),
  say(
    `打赢好友或别的玩家，就能请TA来打工${WORK_HOURS}小时，你得到TA挂机金币的${MASTER_PERCENT}%。TA自己的收益一点不少，下班时还有工钱。`,
    `Beat a friend or another player, and they work for you for ${WORK_HOURS} hours. You get ${MASTER_PERCENT}% of the gold they earn meanwhile. They lose nothing and are paid at the end.`,
  ),
  say('被抓住了？', 'Got Caught?'),
  say(
    '等下班领工钱，或者反叛主人，或者请好友和盟友帮忙：谁打赢了你的主人，你就自由了。',
    'Wait for your pay, rebel against your master, or ask friends and guild mates for help: whoever beats your master sets you free.',
  ),
  say(
    '别人也会来挖走你的宠物，在复仇榜上可以找他们算账。抓捕和反叛要花体力。',
    'Others want your pets, too. The revenge list shows who took them. Catching and rebelling cost stamina.',
  ),
];

/** Further catches that a player can buy on a day. Each costs more than the last. */
const CATCHES_SOLD = 5;

export default [
  rows(
    FriendPetInteractLO,
    games.map((game, i) => ({ ...game, id: i + 1, action: 1, poolRewards: treats })),
  ),
  rows(FriendPetRecordLO, [
    // `result` is the number of the game here, and the outcome of a fight below.
    ...games.map(({ desc1, desc2 }, i) => {
      return { code: i + 1, type: PetRecordType.Interact, result: i + 1, desc1, desc2, desc3: desc2 };
    }),
    ...records.map(([type, result, words], i) => {
      return { code: games.length + i + 1, type, result, ...columnsOf(words) };
    }),
  ]),
  rows(
    FriendPetMailLO,
    letters.map(([type, result, title, words], i) => {
      return { code: i + 1, type, result, title, ...columnsOf(words), array1: 0, array2: 0, array3: 0 };
    }),
  ),
  rows(
    FriendPetWorkEndLO,
    endings.map(([reason, desc1, desc2]) => ({ reason, desc1, desc2 })),
  ),
  priceRows(
    Feature.FriendPet,
    range(1, CATCHES_SOLD).map((num) => 10 + 10 * num),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.FriendPet,
      content: [[rules[0], 1], [rules[1]], [], [rules[2], 1], [rules[3]], [rules[4]]],
    },
  ]),
];
