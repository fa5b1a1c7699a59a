import { GuideFlowLO, GuideStepLO } from '#config/table/guide';
import { Feature, GashaponType } from '#proxy/proto/CommonProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { say } from './say';
import { STAGES } from './stages';
import { Story, storyId } from './story';
import { tellings } from './tales';

/** Values of `guideType`: the finger asks for the tap a few times, or until it comes. */
const [TAP, TAP_AGAIN] = [1, 2];
/** The `lockID` that keeps the list of crystals from scrolling. */
const CRYSTAL_LIST_LOCK = 1;

/**
 * A tap that the player is asked for. Conditions are calls, joined by && or ||, with ! before those that must be false.
 */
interface Step {
  /** When the finger shows. */
  readonly condition: string;
  /** When the step is done. Without it one tap is enough. */
  readonly target?: string;
  /** Where to tap. */
  readonly toucharea: string;
  readonly tip: string;
  readonly guideType?: number;
  readonly lockID?: number;
}

interface Lesson {
  /** When the lesson begins. The player must be able to pay for its taps by then. */
  readonly from: string;
  /** When the lesson has become useless. */
  readonly until: string;
  /** Told on the battlefield before the taps. */
  readonly story?: Story;
  /** When the player has already found out, so that the story is left out. */
  readonly isStale?: string;
  /** At most three taps. Without any only the story is told. */
  readonly steps: readonly Step[];
}

const all = (...conditions: string[]) => conditions.join('&&');
const any = (...conditions: string[]) => `(${conditions.join('||')})`;
const not = (condition: string) => `!${condition}`;
const isOpen = (view: string) => `isUIOpen(${view})`;
const isOnTop = (view: string) => all(isOpen(view), `isWithoutPopUi(${view})`);
/** No popup covers the screen, and no crystal is breaking, whose content the player wants to see. */
const NOTHING_ABOVE = all(not('hasPopView()'), not('isPlayingOpenCrystalAnimation()'));
const ON_THE_FIELD = 'isMainScreen(HangUpView)';
const hasPassed = (stage: number) => `isHangupPass(${stage})`;
const isPlayed = (story: Story) => `isStoryPlayed(${storyId(story)})`;

const element = (view: string, name: string) => `getUiElmRect(${view},${name})`;
/** A cell of a list, or a tab. */
const childOf = (view: string, list: string, index: number) =>
  `getUiElmRectInChirlren(getUiElm(${view},${list}),${index})`;
const menu = (feature: Feature) => element('MainView', `menu${feature}`);

/** Opens a screen of the menu, if it isn't open. */
const go = (feature: Feature, view: string, tip: string): Step => ({
  condition: all(isOpen('MainView'), NOTHING_ABOVE, not(isOpen(view))),
  target: isOpen(view),
  toucharea: menu(feature),
  tip,
});
/** Goes back to the adventure, where the next step is, if another screen is open. */
const home = (target: string, tip: string): Step => ({
  condition: all(isOpen('MainView'), NOTHING_ABOVE, not(isOpen('HangUpView'))),
  target: any(isOpen('HangUpView'), target),
  toucharea: menu(Feature.Risk),
  tip,
});
const entrance = (button: string) => `getRectByNode(getHangupViewEntryBtn(${button}))`;
/** Opens the drawer with the buttons of less used screens. It stays open until the player taps one of the buttons. */
const openDrawer = (button: string, view: string, tip: string): Step => ({
  condition: all(isOpen('HangUpView'), NOTHING_ABOVE, not(entrance(button))),
  target: any(isOpen(view), entrance(button)),
  toucharea: element('HangUpView', 'btn_left_bottom'),
  tip,
});
/** Opens a screen that has its button on the page of the adventure. */
const enter = (button: string, view: string, tip: string): Step[] => [
  home(isOpen(view), tip),
  {
    condition: all(isOpen('HangUpView'), NOTHING_ABOVE),
    target: isOpen(view),
    toucharea: entrance(button),
    tip,
  },
];
/** Opens a screen whose button is hidden while the drawer is open: closes the drawer first. */
const enterFromShelf = (button: string, view: string, tip: string): Step[] => [
  {
    condition: all(isOpen('HangUpView'), NOTHING_ABOVE, entrance('TASK')),
    target: any(isOpen(view), not(entrance('TASK'))),
    toucharea: element('HangUpView', 'btn_left_bottom'),
    tip,
  },
  ...enter(button, view, tip),
];
/** A tap inside a screen. */
const press = (view: string, toucharea: string, target: string, tip: string): Step => ({
  condition: isOnTop(view),
  target,
  toucharea,
  tip,
});

const tips = {
  story: say('伙伴们在叫你', 'Your friends are calling'),
  tap: say('轻点屏幕，赶跑怪物', 'Tap to chase the monsters away'),
  cup: say('这是你的奖杯礼物', 'Your reward'),
  level: say('升级！大家都会变强', 'Level up to make everybody stronger'),
  crystal: say('敲开它', 'Crack it open'),
  free: say('第一次不用花钱', 'The first is free'),
  ten: say('招募十次，必有红色英雄', 'Summon ten: a red hero is guaranteed'),
  task: say('你已经做到了，领奖吧', 'Already done. Take your reward!'),
  gear: say('全部强化', 'Upgrade All'),
  torch: say('打不过？点个火把', 'Too strong? Light a torch'),
  notes: say('爷爷的笔记', "Grandfather's notes"),
};

const lessons: readonly Lesson[] = [
  {
    from: isOpen('MainView'),
    until: hasPassed(1),
    story: Story.Awakening,
    steps: [
      home(hasPassed(1), tips.tap),
      {
        condition: all('isHangupIdle()', isOpen('HangUpView'), NOTHING_ABOVE),
        target: hasPassed(1),
        // The whole field, with the finger on the monsters.
        toucharea: 'getRect(getBattleRolePos(),1100,700,330,0)',
        tip: tips.tap,
        guideType: TAP_AGAIN,
      },
    ],
  },
  {
    from: all(hasPassed(1), 'isCanPlayerLevelUp()'),
    until: hasPassed(4),
    steps: [
      go(Feature.Hero, 'HeroMainView', tips.level),
      press('HeroMainView', 'getRectByNode(getHeroLevelBtn(0))', 'getPlayerLevel()>1', tips.level),
    ],
  },
  {
    from: all(hasPassed(3), 'hasCrystalByIndex(1)'),
    until: hasPassed(8),
    story: Story.Crystals,
    isStale: not('hasCrystalByIndex(1)'),
    steps: [
      go(Feature.CrystalTower, 'CrystalTowerMainView', tips.crystal),
      {
        ...press(
          'CrystalTowerMainView',
          'getRectByNode(getCrystaViewItemNodeByIndex(1))',
          not('hasCrystalByIndex(1)'),
          tips.crystal,
        ),
        lockID: CRYSTAL_LIST_LOCK,
      },
    ],
  },
  {
    from: all(hasPassed(3), 'hasHangupCup()'),
    until: hasPassed(8),
    steps: [
      home(not('hasHangupCup()'), tips.cup),
      press('HangUpView', element('HangUpView', 'node_reward'), not('hasHangupCup()'), tips.cup),
    ],
  },
  {
    // After the tale of the first boss, who holds stage 5. Players who have already used the free call only hear the
    // story, when they are back on the field.
    from: all(hasPassed(5), any(`hasFreeGashapon(${GashaponType.High})`, ON_THE_FIELD)),
    until: hasPassed(13),
    story: Story.Friends,
    steps: [
      ...enterFromShelf('Gacha', 'GashaponMainView', tips.free),
      press(
        'GashaponMainView',
        element('GashaponMainView', 'btn_1'),
        not(`hasFreeGashapon(${GashaponType.High})`),
        tips.free,
      ),
    ],
  },
  {
    from: all(hasPassed(6), `hasTaskToGet(${TaskType.Daily})`),
    until: hasPassed(12),
    steps: [
      openDrawer('TASK', 'TaskView', tips.task),
      ...enter('TASK', 'TaskView', tips.task),
      // The list begins with finished tasks.
      { condition: isOnTop('TaskView'), toucharea: element('TaskView', 'rowButton'), tip: tips.task },
    ],
  },
  {
    from: all(hasPassed(10), `isCheckItems(${item(Item.Iron, 20)})`),
    until: hasPassed(16),
    steps: [
      go(Feature.Equip, 'HeroEquipMainView', tips.gear),
      {
        condition: isOnTop('HeroEquipMainView'),
        toucharea: element('HeroEquipMainView', 'oneKeyUpBtn'),
        tip: tips.gear,
      },
    ],
  },
  {
    from: all(hasPassed(10), `isCheckItems(${item(Item.SummonTicket, 10)})`),
    until: hasPassed(25),
    steps: [
      ...enterFromShelf('Gacha', 'GashaponMainView', tips.ten),
      press(
        'GashaponMainView',
        element('GashaponMainView', 'btn_10'),
        not(`isCheckItems(${item(Item.SummonTicket, 10)})`),
        tips.ten,
      ),
    ],
  },
  {
    // By then the first red hero is in the team.
    from: all(hasPassed(10), `getGashaponNum(${GashaponType.High})>=10`),
    until: hasPassed(25),
    story: Story.Glow,
    steps: [],
  },
  {
    // Only for players who have lost a fight and never lit a torch.
    from: all(hasPassed(12), 'isHangupLost()', not('isTorchUsed()'), `isCheckItems(${item(Item.Torch, 1)})`),
    until: hasPassed(25),
    steps: [
      press(
        'HangUpView',
        'getRectByNode(getUiElm(HangUpView,battle_torch_model))',
        isOpen('HangupTorchView'),
        tips.torch,
      ),
      // The player may have chosen a torch that takes more items than they have.
      press(
        'HangupTorchView',
        `getRectByNode(getItemInHangupTorchView(${Item.Torch}))`,
        any('isTorchUsed()', 'canLightTorch()'),
        tips.torch,
      ),
      press('HangupTorchView', element('HangupTorchView', 'btnUse'), 'isTorchUsed()', tips.torch),
    ],
  },
  {
    from: all(hasPassed(30), `isCheckItems(${item(Item.BookPage, 1)})`),
    until: hasPassed(34),
    story: Story.Notes,
    steps: [
      go(Feature.Hero, 'HeroMainView', tips.notes),
      press('HeroMainView', childOf('HeroMainView', 'content', 0), isOpen('SummonerMainPanel'), tips.notes),
      {
        condition: isOnTop('SummonerMainPanel'),
        toucharea: childOf('SummonerMainPanel', 'tabbar', 1),
        tip: tips.notes,
      },
    ],
  },
  // At the first stage that stops the player for some minutes, whichever it is.
  {
    from: any(hasPassed(38), all(hasPassed(30), 'isHangupLost(8)')),
    until: hasPassed(50),
    story: Story.Tea,
    steps: [],
  },
  // Tales of the bosses, without any taps. Each can be told until the next boss has fallen.
  ...tellings.map(([stage], place): Lesson => {
    const story = Story.Tale + stage;
    // The last stage never counts as passed, so its tale is told when the player gets there.
    const from = hasPassed(Math.min(stage, STAGES - 1));
    const [nextBoss] = tellings[place + 1] ?? [STAGES];
    return { from, until: hasPassed(nextBoss), story, steps: [] };
  }),
  {
    // For players who have skipped the first lesson: without taps, the first fight would never end.
    from: 'isGuideRecorded(1)',
    until: hasPassed(1),
    steps: [
      {
        condition: all('isHangupIdle()', isOpen('HangUpView'), NOTHING_ABOVE),
        target: hasPassed(1),
        // Larger than any screen, so that no tap is blocked this time.
        toucharea: 'getRect(getBattleRolePos(),8000,8000,330,0)',
        tip: tips.tap,
        guideType: TAP_AGAIN,
      },
    ],
  },
];

const STEPS_PER_LESSON = 10;

/** The story is a step of its own. The taps wait for it, and begin with the way to the field, where it is told. */
const steps = lessons.flatMap(({ steps, story, until, isStale }, lesson) => {
  const id = (lesson + 1) * STEPS_PER_LESSON;
  const isTold = story ? any(isPlayed(story), ...(isStale ? [isStale] : [])) : '';
  const storySteps = story
    ? [
        {
          ...blank(GuideStepLO),
          id,
          storyID: storyId(story),
          condition: all(not(isPlayed(story)), not(until), ON_THE_FIELD, NOTHING_ABOVE),
          target: isTold,
        },
      ]
    : [];
  const later = isTold ? steps.map((step) => ({ ...step, condition: all(isTold, step.condition) })) : steps;
  const taps = isTold && steps.length ? [home(isTold, tips.story), ...later] : later;
  const tapSteps = taps.map(({ tip, ...step }, place) => ({
    ...blank(GuideStepLO),
    id: id + 1 + place,
    guideType: TAP,
    target: '',
    lockID: 0,
    ...step,
    tips: [1, tip] as const,
  }));
  return [...storySteps, ...tapSteps];
});

export default [
  rows(GuideStepLO, steps),
  rows(
    GuideFlowLO,
    lessons.map(({ from, until, steps: { length } }, lesson) => ({
      id: lesson + 1,
      // Stories without taps are short, so they come first. On other screens they wait, and let the lessons pass.
      order: length ? lessons.length + lesson : lesson,
      steps: steps.map(({ id }) => id).filter((id) => Math.floor(id / STEPS_PER_LESSON) === lesson + 1),
      condition: length ? from : all(from, ON_THE_FIELD),
      finish: until,
    })),
  ),
];
