import { GuideFlowLO, GuideStepLO, ModuleHelpLO, StorySubLO } from '#config/table/guide';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

const MENTOR = { npcName: say('猫头鹰爷爷', 'Grandfather Owl'), npcUrl: 'owl' };
const FRIEND = { npcName: say('小熊', 'Bear Cub'), npcUrl: 'bear' };

/** A story is a row of lines with rising numbers: its own times 100, and on. */
const stories: readonly (readonly [speaker: typeof MENTOR, text: string])[][] = [
  [
    [
      MENTOR,
      say(
        '%name%，你终于醒啦！森林里的水晶都被怪物抢走了。',
        '%name%, you are awake at last! Monsters have taken the crystals of the forest.',
      ),
    ],
    [FRIEND, say('没有水晶，蜂蜜都不甜了……', 'Without them even honey is not sweet…')],
    [
      MENTOR,
      say('点燃火把，轻点屏幕，先把它们赶跑吧！', 'Light the torch and tap the screen: chase them away!'),
    ],
  ],
  [
    [FRIEND, say('好厉害！我也要和你一起冒险！', 'You are great! Take me along!')],
    [
      MENTOR,
      say(
        '伙伴越多，走得越远。去招募更多朋友吧。',
        'The more friends, the longer the way. Go and find some.',
      ),
    ],
  ],
];
const storyId = (place: number) => (place + 1) * 100;

const lines = stories.flatMap((story, place) =>
  story.map(([speaker, content], line) => ({
    ...blank(StorySubLO),
    id: storyId(place) + line,
    ...speaker,
    content,
    flipX: speaker === MENTOR ? 1 : 2,
    quality: 3,
  })),
);

const menuButton = (feature: Feature) => `getUiElmRect(MainView,menu${feature})`;

/** The first steps: tap the enemies, then look at the heroes. */
const steps = [
  {
    id: 1,
    condition: 'isUIOpen(HangUpView)',
    target: 'isHangupPass(1)',
    toucharea: 'getScreen(1)',
    guideType: 1,
    storyID: storyId(0),
    tips: [1, say('轻点屏幕，赶跑怪物', 'Tap to chase the monsters')] as const,
  },
  {
    id: 2,
    condition: 'isUIOpen(MainView)',
    target: 'isUIOpen(HeroMainView)',
    toucharea: menuButton(Feature.Hero),
    guideType: 1,
    storyID: storyId(1),
    tips: [1, say('看看你的伙伴', 'Look at your friends')] as const,
  },
];

const help: readonly (readonly [feature: Feature, title: string, text: string])[] = [
  [
    Feature.Risk,
    say('冒险规则', 'The Adventure'),
    say(
      '英雄会自动战斗。击败每一关的首领即可前进，离开游戏时收益也会累积。',
      'Heroes fight by themselves. Beat the boss of a stage to go on. Earnings grow while you are away.',
    ),
  ],
  [
    Feature.CrystalTower,
    say('水晶规则', 'Crystals'),
    say(
      '在冒险中击碎水晶塔可获得水晶，开启水晶可获得宝藏。',
      'Break crystal towers on the adventure, and open the crystals for treasure.',
    ),
  ],
];

export const story = [
  rows(StorySubLO, lines),
  rows(
    GuideStepLO,
    steps.map((step) => ({ ...blank(GuideStepLO), ...step })),
  ),
  rows(
    GuideFlowLO,
    steps.map(({ id, condition, target }) => ({ id, order: id, steps: [id], condition, finish: target })),
  ),
  rows(
    ModuleHelpLO,
    help.map(([id, title, text]) => ({ id, content: [[title, 1], [text]] as const })),
  ),
];
