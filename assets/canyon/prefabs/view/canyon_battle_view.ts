import { link, use } from '#engine/prefab/build';
import { CanyonBattleRewardAnimationWidget } from '#module/battle/show/widget/CanyonBattleRewardAnimationWidget';
import { CanyonBattleTrialBossInfo } from '#module/battle/show/widget/CanyonBattleTrialBossInfo';
import { fightView, roundLabel } from '../../../battle/fightView';
import { caption, group, picture, rows, skin } from '../../../kit';
import { talentCell } from '../../talent';

const TALENT_SIDE = 54;

const drops = group('drops', {});
const waveLabel = caption('waveLabel', '', {
  x: -306,
  y: 26,
  size: [200, 56],
  align: 'left',
  fontSize: 44,
  color: '#ffe14d',
  outline: 4,
});

const nextBoss = group('nextBoss', { x: 246, size: [230, 132], active: false }, [
  caption('nextBossName', 'BOSS', { x: -70, size: [84, 40], fontSize: 22 }),
  skin('nextBossCell', 'cell_6', { x: 18, y: 10, size: [88, 88] }),
  picture('nextBossHead', '', { x: 18, y: 12, size: [70, 70] }),
  caption('nextBossWaves', '', { x: 18, y: -44, size: [120, 40], fontSize: 22, outline: 3 }),
]);

/** One wave of the canyon: up to ten enemies run against the tower on the left. */
export default fightView(
  'canyon_battle_view',
  { scene: 'scene/canyon', lying: [drops], hits: 190, hasTeam: true },
  [
    group(
      'waveCard',
      { top: 24, center: [0, undefined], size: [640, 128], parts: [use(CanyonBattleTrialBossInfo)] },
      [
        skin('waveCardBack', 'card_dark', { size: [640, 128] }),
        waveLabel,
        roundLabel({ x: -306, y: -30, size: [200, 34], fontSize: 24, align: 'left' }),
        // Has room for all eight talents of the game.
        rows('talents', {
          cell: talentCell('talent', TALENT_SIDE),
          grid: true,
          gap: 4,
          justify: 'center',
          x: 14,
          size: [4 * TALENT_SIDE + 12, 2 * TALENT_SIDE + 4],
        }),
        nextBoss,
      ],
    ),
    group('rewards', {
      parts: [use(CanyonBattleRewardAnimationWidget, { layer: link('drops'), counter: link('waveLabel') })],
    }),
  ],
);
