import { type NodeSpec, use } from '#engine/prefab/build';
import { MoonGame } from '#module/games/moon/MoonGame';
import { MOON } from '#rules/activities/skillRuns';
import { group, picture, sceneScreen } from '../component';
import type { SceneName } from '../standin/scenes';
import { runHead, runIntro, runScore } from './games';

const HEAD_TOP = 208;
const [MOON_Y, THROWER_Y] = [60, -330];
const HEART_SIDE = 46;

/** Scene of a throwing game: the moon swings above a figure that throws things at it. */
export const moonScene = (
  name: string,
  title: string,
  scene: SceneName,
  moon: string,
  thrower: string,
): NodeSpec =>
  sceneScreen(
    name,
    title,
    scene,
    [],
    [
      group('moonSky', { top: 0, bottom: 0, left: 0, right: 0 }),
      runHead('lb_maxScore', '今日最高', HEAD_TOP),
      runScore('lb_curGrade', '', HEAD_TOP),
      group('moonGame', { size: [0, 0], center: [0, 0], parts: [use(MoonGame)] }, [
        group('moon', { y: MOON_Y }, [
          picture('moonGlow', 'kit/glow_gold', { size: [330, 330], opacity: 170 }),
          picture('moonLight', 'kit/rays', { size: [420, 420], opacity: 0 }),
          picture('moonPicture', moon, { size: [150, 150] }),
        ]),
        picture('bullet', '', { size: [62, 62], y: THROWER_Y }),
        group('thrower', { y: THROWER_Y }, [
          picture('throwerPicture', thrower, { size: [180, 180], y: -112 }),
        ]),
      ]),
      group(
        'lives',
        { size: [MOON.lives * HEART_SIDE, HEART_SIDE], top: HEAD_TOP + 200, right: 36 },
        Array.from({ length: MOON.lives }, (_, i) =>
          picture('heart', 'icon/red-heart', {
            size: [HEART_SIDE, HEART_SIDE],
            x: (i - (MOON.lives - 1) / 2) * (HEART_SIDE + 6),
          }),
        ),
      ),
      runIntro('intro', 'tipsList', 'btn_begin'),
    ],
  );
