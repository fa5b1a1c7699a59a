import { GuideFlowLO, GuideStepLO, ModuleHelpLO, StorySubLO } from '#config/table/guide';
import { MODULE_Common_Enum as Feature, GashaponType_Common_Enum as Pool } from '#proxy/proto/CommonProto';
import { TaskType_Task_Enum as TaskKind } from '#proxy/proto/TaskProto';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { say } from './say';
import { STAGES } from './stages';
import { type Line, tellings } from './tales';

const MENTOR = { npcName: say('猫头鹰爷爷', 'Grandfather Owl'), npcUrl: 'owl' };
const FRIEND = { npcName: say('小熊', 'Bear Cub'), npcUrl: 'bear' };

/** A story is a row of lines with rising numbers: its own times 100, and on. */
enum Story {
  Awakening = 1,
  Friends = 2,
  Crystals = 3,
  Glow = 4,
  Notes = 5,
  Tea = 6,
  /** The bosses' tales, each with its stage. */
  Tale = 1000,
}
const stories: readonly (readonly [Story, readonly Line[]])[] = [
  [
    Story.Awakening,
    [
      {
        ...MENTOR,
        content: say(
          '%name%，你终于醒啦！森林里的水晶都被怪物抢走了。',
          '%name%, you are awake at last! Monsters have taken the crystals of the forest.',
        ),
      },
      { ...FRIEND, content: say('没有水晶，蜂蜜都不甜了……', 'Without them even honey is not sweet…') },
    ],
  ],
  [Story.Crystals, [{ ...FRIEND, content: say('快看，它掉了东西！', 'Look, it dropped something!') }]],
  [Story.Friends, [{ ...FRIEND, content: say('伙伴越多，走得越远！', 'More friends, longer way!') }]],
  [Story.Glow, [{ ...FRIEND, content: say('哇，它会发光！', 'Look, he glows!') }]],
  [
    Story.Notes,
    [{ ...MENTOR, content: say('我年轻时也走过这条路。', 'I walked this way when I was young.') }],
  ],
  [
    Story.Tea,
    [
      { ...FRIEND, content: say('啊——哈——我走不动了……', 'Aaah… I cannot take another step…') },
      { ...MENTOR, content: say('去喝杯茶吧，我们继续打。', 'Have some tea. We fight on.') },
    ],
  ],
  ...tellings.map(([stage, lines]): [Story, readonly Line[]] => [Story.Tale + stage, lines]),
];
const storyId = (story: Story) => story * 100;

const lines = stories.flatMap(([story, told]) =>
  told.map((line, place) => ({
    ...blank(StorySubLO),
    id: storyId(story) + place,
    ...line,
    flipX: line.npcName === MENTOR.npcName ? 1 : 2,
    quality: 3,
  })),
);

// --- the first steps ---

/**
 * When it is due, where it leads, where to tap, and what is said. Conditions are calls, with && or || between them, and
 * ! before those that shall not hold.
 */
type Step = readonly [condition: string, target: string, area: string, tip: string];

interface Lesson {
  /** The lesson begins when this holds, and only while its taps can be paid … */
  readonly from: string;
  /** … and is of no use any more when that does. */
  readonly until: string;
  readonly story?: Story;
  /** At most three taps. Without any only the story is told. */
  readonly steps: readonly Step[];
}

const all = (...conditions: string[]) => conditions.join('&&');
const not = (condition: string) => `!${condition}`;
const isOpen = (view: string) => `isUIOpen(${view})`;
const hasPassed = (stage: number) => `isHangupPass(${stage})`;
const isPlayed = (story: Story) => `isStoryPlayed(${storyId(story)})`;

const element = (view: string, name: string) => `getUiElmRect(${view},${name})`;
const entrance = (button: string) => `getRectByNode(getHangupViewEntryBtn(${button}))`;
/** Opens a screen of the menu, if it isn't open. */
const go = (feature: Feature, view: string, tip: string): Step => [
  all(isOpen('MainView'), not(isOpen(view))),
  isOpen(view),
  element('MainView', `menu${feature}`),
  tip,
];
const enter = (button: string, view: string, tip: string): Step => [
  all(isOpen('HangUpView'), not(isOpen(view))),
  isOpen(view),
  entrance(button),
  tip,
];
/** A tap on something of a screen. */
const press = (view: string, area: string, until: string, tip: string): Step => [
  isOpen(view),
  until,
  area,
  tip,
];

const tips = {
  level: say('升级！大家都会变强', 'Level up, and all grow'),
  crystal: say('敲开它', 'Break it'),
  free: say('第一次不用花钱', 'The first is free'),
  task: say('你已经做到了，领奖吧', 'Done already. Take it'),
  gear: say('全部强化', 'Strengthen all'),
  join: say('让它上场', 'Send him in'),
  torch: say('打不过？点个火把', 'Too strong? Light a torch'),
};

const lessons: readonly Lesson[] = [
  {
    from: isOpen('HangUpView'),
    until: hasPassed(1),
    story: Story.Awakening,
    steps: [
      press(
        'HangUpView',
        'getScreen(1)',
        hasPassed(1),
        say('轻点屏幕，赶跑怪物', 'Tap to chase the monsters'),
      ),
    ],
  },
  {
    from: all(hasPassed(1), 'isCanPlayerLevelUp()'),
    until: hasPassed(4),
    steps: [
      go(Feature.Hero, 'HeroMainView', tips.level),
      press('HeroMainView', 'getRectByNode(getHeroLevelBtn(0))', not('isCanPlayerLevelUp()'), tips.level),
    ],
  },
  {
    from: all(hasPassed(3), 'hasCrystalByIndex(1)'),
    until: hasPassed(8),
    story: Story.Crystals,
    steps: [
      go(Feature.CrystalTower, 'CrystalTowerMainView', tips.crystal),
      press(
        'CrystalTowerMainView',
        'getRectByNode(getCrystaViewItemNodeByIndex(1))',
        not('hasCrystalByIndex(1)'),
        tips.crystal,
      ),
    ],
  },
  {
    from: hasPassed(3),
    until: hasPassed(8),
    steps: [
      press(
        'HangUpView',
        element('HangUpView', 'node_reward'),
        hasPassed(8),
        say('这是你的奖杯礼物', 'Your prize'),
      ),
    ],
  },
  {
    from: all(hasPassed(4), `hasFreeGashapon(${Pool.High})`),
    until: hasPassed(13),
    story: Story.Friends,
    steps: [
      enter('Gacha', 'GashaponMainView', tips.free),
      press(
        'GashaponMainView',
        element('GashaponMainView', 'btn_1'),
        not(`hasFreeGashapon(${Pool.High})`),
        tips.free,
      ),
    ],
  },
  {
    from: all(hasPassed(6), `hasTaskToGet(${TaskKind.Daily})`),
    until: hasPassed(12),
    steps: [enter('TASK', 'TaskView', tips.task)],
  },
  {
    from: all(hasPassed(10), `isCheckItems(${item(Item.Iron, 20)})`),
    until: hasPassed(16),
    steps: [
      go(Feature.Equip, 'HeroEquipMainView', tips.gear),
      press('HeroEquipMainView', element('HeroEquipMainView', 'oneKeyUpBtn'), hasPassed(16), tips.gear),
    ],
  },
  {
    from: all(hasPassed(12), 'getFreeHeroNum()'),
    until: hasPassed(25),
    story: Story.Glow,
    steps: [
      go(Feature.Hero, 'HeroMainView', tips.join),
      press('HeroMainView', element('HeroMainView', 'formationBtn'), isOpen('HeroFormationView'), tips.join),
    ],
  },
  {
    // Only for those who haven't found out by themselves.
    from: all(hasPassed(19), not('isTorchUsed()'), `isCheckItems(${item(Item.Torch, 1)})`),
    until: hasPassed(20),
    steps: [
      press('HangUpView', 'getRect(getBattleRolePos(),140,180,0,60)', isOpen('HangupTorchView'), tips.torch),
      press('HangupTorchView', element('HangupTorchView', 'btnUse'), 'isTorchUsed()', tips.torch),
    ],
  },
  {
    from: all(hasPassed(30), `isCheckItems(${item(Item.BookPage, 1)})`),
    until: hasPassed(34),
    story: Story.Notes,
    steps: [go(Feature.Hero, 'HeroMainView', say('爷爷的笔记', "Grandfather's notes"))],
  },
  { from: hasPassed(38), until: hasPassed(50), story: Story.Tea, steps: [] },
  // After that there are no more lessons, only what the bosses have to say.
  ...tellings.map(([stage]): Lesson => {
    const story = Story.Tale + stage;
    // Nobody passes the last stage for good: its tale is told when he gets there.
    return { from: hasPassed(Math.min(stage, STAGES - 1)), until: hasPassed(stage + 5), story, steps: [] };
  }),
];

const STEPS_PER_LESSON = 10;

/** The story is a step of its own, before the taps. */
const steps = lessons.flatMap(({ steps, story }, lesson) => {
  const id = (lesson + 1) * STEPS_PER_LESSON;
  const told = story
    ? [
        {
          ...blank(GuideStepLO),
          id,
          condition: not(isPlayed(story)),
          target: isPlayed(story),
          storyID: storyId(story),
        },
      ]
    : [];
  const taps = steps.map(([condition, target, toucharea, tip], place) => ({
    ...blank(GuideStepLO),
    ...{ id: id + 1 + place, condition, target, toucharea },
    guideType: 1,
    tips: [1, tip] as const,
  }));
  return [...told, ...taps];
});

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

export default [
  rows(StorySubLO, lines),
  rows(GuideStepLO, steps),
  rows(
    GuideFlowLO,
    lessons.map(({ from, until, story, steps: taps }, lesson) => ({
      id: lesson + 1,
      order: lesson + 1,
      steps: steps.map(({ id }) => id).filter((id) => Math.floor(id / STEPS_PER_LESSON) === lesson + 1),
      condition: from,
      // A lesson without taps is over when its story is.
      finish: story && !taps.length ? `${until}||${isPlayed(story)}` : until,
    })),
  ),
  rows(
    ModuleHelpLO,
    help.map(([id, title, text]) => ({ id, content: [[title, 1], [text]] as const })),
  ),
];
