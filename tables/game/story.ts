import { StorySubLO } from '#config/table/guide';
import { blank, rows } from '../format/TableContent';
import { say } from './say';
import { type Line, tellings } from './tales';

const MENTOR = { npcName: say('猫头鹰爷爷', 'Grandfather Owl'), npcUrl: 'owl' };
const FRIEND = { npcName: say('小熊', 'Bear Cub'), npcUrl: 'bear' };

/** Numbers of the stories. The ids of a story's lines begin at a hundred times its number. */
export enum Story {
  Awakening = 1,
  Friends = 2,
  Crystals = 3,
  Glow = 4,
  Notes = 5,
  Tea = 6,
  /** A boss's tale has this number plus that of the boss's stage. */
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
          "%name%, you're awake at last! Monsters have taken the crystals of the forest.",
        ),
      },
      { ...FRIEND, content: say('没有水晶，蜂蜜都不甜了……', "Without them, even honey isn't sweet...") },
    ],
  ],
  [Story.Crystals, [{ ...FRIEND, content: say('快看，它掉了东西！', 'Look, it dropped something!') }]],
  [
    Story.Friends,
    [{ ...FRIEND, content: say('伙伴越多，走得越远！', 'The more friends, the further we go!') }],
  ],
  [Story.Glow, [{ ...FRIEND, content: say('哇，它会发光！', 'Look, he glows!') }]],
  [
    Story.Notes,
    [{ ...MENTOR, content: say('我年轻时也走过这条路。', 'I walked this way when I was young.') }],
  ],
  [
    Story.Tea,
    [
      { ...FRIEND, content: say('啊——哈——我走不动了……', "Aaah... I can't take another step...") },
      { ...MENTOR, content: say('去喝杯茶吧，我们继续打。', "Have some tea. We'll fight on.") },
    ],
  ],
  ...tellings.map(([stage, lines]): [Story, readonly Line[]] => [Story.Tale + stage, lines]),
];
export const storyId = (story: Story) => story * 100;

const lines = stories.flatMap(([story, storyLines]) =>
  storyLines.map((line, place) => ({
    ...blank(StorySubLO),
    id: storyId(story) + place,
    ...line,
    flipX: line.npcName === MENTOR.npcName ? 1 : 2,
    quality: 3,
  })),
);

/** The ids of the lines of each story, in their order. */
export const storyScenes = Object.fromEntries(
  stories.map(([story, storyLines]) => [
    storyId(story),
    storyLines.map((_, place) => storyId(story) + place),
  ]),
);

export default [rows(StorySubLO, lines)];
