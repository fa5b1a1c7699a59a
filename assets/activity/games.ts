import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { FlyTips } from '#module/games/items/FlyTips';
import { BOARD_HEAD, button, caption, card, group, picture, rewardTrack, rows, text } from '../component';

const HEAD_HEIGHT = 150;

/** Head of a game of skill, with its rewards. It blocks touches, which would play the game. */
export const runHead = (best: string, words: string, top = BOARD_HEAD): NodeSpec =>
  group(
    'runHead',
    { size: [4000, top + HEAD_HEIGHT], top: 0, center: [0, undefined], parts: [use(BlockInputEvents)] },
    [rewardTrack(best, words, { top })],
  );

/** The points of the current run, above the word for them. */
export const runScore = (name: string, words = '', top = BOARD_HEAD): NodeSpec =>
  group('runScore', { size: [400, 164], top: top + HEAD_HEIGHT + 16, center: [0, undefined] }, [
    caption(name, '0', { size: [400, 120], top: 0, center: [0, undefined], fontSize: 104, outline: 8 }),
    caption('scoreWords', words, { size: [400, 44], bottom: 0, center: [0, undefined], fontSize: 32 }),
  ]);

const TIP_SIZE = [440, 48] as const;
const TIP_COUNT = 3;

const tip: NodeSpec = {
  name: 'tip',
  size: TIP_SIZE,
  parts: [use(FlyTips)],
  children: [text('tipWords', '', { left: 0, size: TIP_SIZE, fontSize: 26, align: 'left' })],
};

/** Foot of the page before a run: tips, and the button that starts it. */
export const runIntro = (name: string, tips: string, start: string): NodeSpec =>
  group(name, { size: [600, 350], bottom: 36, center: [0, undefined] }, [
    card('tipsCard', { size: [600, 40 + TIP_COUNT * TIP_SIZE[1]], top: 0, center: [0, undefined] }, [
      picture('tipsHand', 'icon/backhand-index-pointing-up', { size: [88, 88], x: -228 }),
      rows(tips, { size: [TIP_SIZE[0], TIP_COUNT * TIP_SIZE[1]], x: 58, gap: 0, cell: tip }),
    ]),
    button(start, '开 始', {
      size: [340, 104],
      bottom: 0,
      center: [0, undefined],
      kind: 'gold',
      fontSize: 40,
    }),
  ]);
