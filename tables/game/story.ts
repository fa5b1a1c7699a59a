import { GuideFlowLO, GuideStepLO, ModuleHelpLO, StorySubLO } from '#config/table/guide';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

const MENTOR = { npcName: say('猫头鹰爷爷', 'Grandfather Owl'), npcUrl: 'owl' };
const FRIEND = { npcName: say('小熊', 'Bear Cub'), npcUrl: 'bear' };

/** A story is a row of lines with rising numbers: its own times 100, and on. */
enum Story {
  Awakening = 1,
  Friends = 2,
  Crystals = 3,
}
const stories: Record<Story, readonly (readonly [speaker: typeof MENTOR, text: string])[]> = {
  [Story.Awakening]: [
    [
      MENTOR,
      say(
        '%name%，你终于醒啦！森林里的水晶都被怪物抢走了。',
        '%name%, you are awake at last! Monsters have taken the crystals of the forest.',
      ),
    ],
    [FRIEND, say('没有水晶，蜂蜜都不甜了……', 'Without them even honey is not sweet…')],
    [MENTOR, say('轻点屏幕，先把它们赶跑吧！', 'Tap the screen and chase them away!')],
  ],
  [Story.Friends]: [
    [FRIEND, say('好厉害！我也要和你一起冒险！', 'You are great! Take me along!')],
    [
      MENTOR,
      say(
        '伙伴越多，走得越远。去招募更多朋友吧。',
        'The more friends, the longer the way. Go and find some.',
      ),
    ],
  ],
  [Story.Crystals]: [
    [FRIEND, say('快看，它们掉了一颗水晶！', 'Look, they have dropped a crystal!')],
    [MENTOR, say('敲开它，里面藏着森林的谢礼。', 'Break it open. The forest has hidden its thanks inside.')],
  ],
};
const storyId = (story: Story) => story * 100;

const lines = [Story.Awakening, Story.Friends, Story.Crystals].flatMap((story) =>
  stories[story].map(([speaker, content], line) => ({
    ...blank(StorySubLO),
    id: storyId(story) + line,
    ...speaker,
    content,
    flipX: speaker === MENTOR ? 1 : 2,
    quality: 3,
  })),
);

// --- the first steps ---

interface Lesson {
  /** The lesson begins when this holds, and is of no use any more when that does. */
  readonly from: string;
  readonly until: string;
  readonly story?: Story;
  /** When each step is due, what it leads to, where to tap, and what is said. */
  readonly steps: readonly (readonly [condition: string, target: string, area: string, tip: string])[];
}

const menuButton = (feature: Feature) => `getUiElmRect(MainView,menu${feature})`;
const entrance = (button: string) => `getRectByNode(getHangupViewEntryBtn(${button}))`;
const isOpen = (view: string) => `isUIOpen(${view})`;
const hasPassed = (stage: number) => `isHangupPass(${stage})`;

const lessons: readonly Lesson[] = [
  {
    from: isOpen('HangUpView'),
    until: hasPassed(1),
    story: Story.Awakening,
    steps: [
      [
        isOpen('HangUpView'),
        hasPassed(1),
        'getScreen(1)',
        say('轻点屏幕，赶跑怪物', 'Tap to chase the monsters'),
      ],
    ],
  },
  {
    from: hasPassed(1),
    until: hasPassed(10),
    steps: [
      [
        isOpen('MainView'),
        isOpen('HeroMainView'),
        menuButton(Feature.Hero),
        say('看看你的伙伴', 'Look at your friends'),
      ],
      [
        isOpen('HeroMainView'),
        hasPassed(10),
        'getRectByNode(getHeroLevelBtn(0))',
        say('你升级，伙伴才能跟着升级', 'Friends can only grow as far as you have'),
      ],
    ],
  },
  {
    from: hasPassed(3),
    until: hasPassed(12),
    story: Story.Crystals,
    steps: [
      [
        isOpen('MainView'),
        isOpen('CrystalTowerMainView'),
        menuButton(Feature.CrystalTower),
        say('去敲开水晶', 'Go and break the crystal'),
      ],
      [
        isOpen('CrystalTowerMainView'),
        hasPassed(12),
        'getRectByNode(getCrystaViewItemNodeByIndex(1))',
        say('敲一下试试', 'Give it a knock'),
      ],
    ],
  },
  {
    from: hasPassed(4),
    until: hasPassed(14),
    story: Story.Friends,
    steps: [
      [
        isOpen('HangUpView'),
        isOpen('GashaponMainView'),
        entrance('Gacha'),
        say('第一次招募不用花钱', 'The first call is free'),
      ],
    ],
  },
  {
    from: hasPassed(6),
    until: hasPassed(16),
    steps: [
      [
        isOpen('HangUpView'),
        isOpen('TaskView'),
        entrance('TASK'),
        say('今天有奖励等着你', 'Prizes wait for you'),
      ],
    ],
  },
];

const steps = lessons.flatMap(({ steps, story }, lesson) =>
  steps.map(([condition, target, toucharea, tip], place) => ({
    ...blank(GuideStepLO),
    id: (lesson + 1) * 10 + place,
    condition,
    target,
    toucharea,
    guideType: 1,
    storyID: story && !place ? storyId(story) : 0,
    tips: [1, tip] as const,
  })),
);

const help: readonly (readonly [feature: Feature, title: string, text: string])[] = [
  [
    Feature.HangUpSystem,
    say('冒险规则', 'The Adventure'),
    say(
      '英雄会自动战斗。击败每一关的首领即可前进，离开游戏时收益也会累积。',
      'Heroes fight by themselves. Beat the boss of a stage to go on. Earnings grow while you are away.',
    ),
  ],
  [
    Feature.CrystalTower,
    say('水晶规则', 'Crystals and Treasure'),
    say(
      '在冒险中击碎水晶塔可获得水晶，开启水晶可获得宝藏。',
      'Break crystal towers on the adventure, and open the crystals for treasure.',
    ),
  ],
  [
    Feature.HangUpSystemTurret,
    say('火把规则', 'Torches'),
    say(
      '火把点燃后会自动攻击，效果结束前再次使用可延长时间。',
      'A burning torch attacks by itself. Light another before it goes out, and it burns on.',
    ),
  ],
  [
    Feature.Gashapon,
    say('招募规则', 'How to Recruit'),
    say(
      '每次招募都会来一位伙伴。已经认识的伙伴会带来自己的碎片，用来升星。',
      'Each call brings a friend. One whom you know already brings shards of his own, for more stars.',
    ),
  ],
];

export const story = [
  rows(StorySubLO, lines),
  rows(GuideStepLO, steps),
  rows(
    GuideFlowLO,
    lessons.map(({ from, until, steps }, lesson) => ({
      id: lesson + 1,
      order: lesson + 1,
      steps: steps.map((_, place) => (lesson + 1) * 10 + place),
      condition: from,
      finish: until,
    })),
  ),
  rows(
    ModuleHelpLO,
    help.map(([id, title, text]) => ({ id, content: [[title, 1], [text]] as const })),
  ),
];
