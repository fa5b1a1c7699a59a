import { type NodeSpec, use } from '#engine/prefab/build';
import { JumpPlayer } from '#module/games/jump/JumpPlayer';
import { JumpViewComp } from '#module/games/jump/JumpViewComp';
import { boardPage, caption, fill, group, picture, skin } from '../../../../component';
import { blocks } from '../../../blocks';
import { runHead, runIntro, runScore } from '../../../games';

const HERO_SIDE = 108;
const BAR_WIDTH = 315;

/** The hero, whose origin is at the feet. */
const hero: NodeSpec = {
  name: 'hero',
  size: [HERO_SIDE, HERO_SIDE],
  anchor: [0.5, 0],
  parts: [use(JumpPlayer)],
  children: [
    picture('heroShadow', 'kit/shadow', { size: [84, 26], opacity: 120 }),
    group('rotateNode', { y: 46 }, [
      picture('heroFigure', 'icon/rabbit-face', { size: [HERO_SIDE, HERO_SIDE] }),
    ]),
    group('damageNode', { y: 130 }, [caption('damage', '', { fontSize: 52, outline: 4 })]),
  ],
};

const bar = group('powerBar', { size: [440, 60], bottom: 60, center: [0, undefined] }, [
  caption('small', '小', { x: -174, anchor: [1, 0.5], fontSize: 30 }),
  skin('powerBack', 'bar_back', { size: [BAR_WIDTH + 8, 32] }),
  skin('powerLine', 'bar_gold', { size: [0, 24], x: -BAR_WIDTH / 2, anchor: [0, 0.5] }),
  caption('large', '大', { x: 174, anchor: [0, 0.5], fontSize: 30 }),
]);

const game = group(
  'jumpGameView',
  { ...fill([0, -1600, 0, -1600]), parts: [use(JumpViewComp, { blockList: blocks })] },
  [
    group('worldPlace', { size: [0, 0], center: [0, 30] }, [
      group('world', {}, [group('blockParent', {}), hero]),
    ]),
    runScore('curScoreLb', '积分'),
    bar,
  ],
);

export default boardPage('ActView71', 'heights', [
  game,
  runHead('LabelScoreH', '历史最高'),
  runIntro('game_info', 'TipsList', 'BtnStart'),
]);
