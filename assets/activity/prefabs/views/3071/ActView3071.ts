import { boardPage, fill } from '../../../../component';
import { birdField } from '../../../birdField';
import { runHead, runIntro, runScore } from '../../../games';

const game = birdField('gp_game', fill(), {
  speed: 3.2,
  gravity: 0.24,
  power: 6.6,
  life: 1,
  minHeight: 160,
  obstacleSpacingY: 290,
  // More than any run reaches, so only a collision ends it.
  obstacleCount: 9999,
});

export default boardPage('ActView3071', game, [
  runHead('lb_maxScore', '今日最高'),
  runScore('lb_curGrade', '层数@gaps'),
  runIntro('intro', 'tipsList', 'btn_begin'),
]);
