import { GrayEffect } from '#engine/effects/GrayEffect';
import { type NodeSpec, use } from '#engine/prefab/build';
import { caption, group, look, picture, pressable, row, skin, text, thumbRoom } from '../../component';

/** Distance from the window's upper edge to the group. */
const GROUP_TOP = 80;
const SIGN_SIDE = 78;

/** The sign for a wave of the stage. The gold ground marks the current wave. */
const sign = (name: string): NodeSpec =>
  group(name, { size: [SIGN_SIDE, SIGN_SIDE] }, [
    picture('ground', 'kit/round', { size: [SIGN_SIDE, SIGN_SIDE * 1.05] }),
    picture('present', 'kit/round_gold', { size: [SIGN_SIDE, SIGN_SIDE * 1.05], opacity: 0 }),
    picture('icon', '', { size: [50, 50], y: 2 }),
  ]);

/** The cup with the next stage reward: grey until the player gets there, gold while it can be claimed. */
const cup = (): NodeSpec => {
  const gold = picture('img_cup', 'icon/trophy', { size: [68, 68], y: 24, active: false });
  const grey = picture('img_cup_gray', 'icon/trophy', {
    size: [68, 68],
    y: 24,
    active: false,
    parts: [use(GrayEffect)],
  });
  return group('node_reward', { top: 56, center: [202, undefined], size: [100, 112], parts: pressable() }, [
    picture('cupGlow', 'kit/glow_gold', { size: [150, 150], y: 24, active: false }),
    gold,
    grey,
    picture('img_cup_red', 'kit/dot', { x: 34, y: 50, active: false }),
    caption('lb_reward_level', '', { size: [80, 26], y: -13, fontSize: 21 }),
    caption('lb_reward', '', { size: [96, 28], y: -40, fontSize: 20 }),
  ]);
};

/** The coins earned in the current stage, left of the player's gold. */
const coinCounter = (): NodeSpec =>
  group('bg_add', { top: -15, x: 85, size: [0, 60] }, [
    group('gp_addPanel', {}, [
      skin('addPill', 'pill', {
        size: [84, 36],
        x: 42,
        children: [text('lb_addcoin', '', { size: [72, 30], fontSize: 22, color: look.gold })],
      }),
    ]),
  ]);

/** The button that leads to an unfinished round of the canyon. Its plate is narrow, so the touch area is higher. */
const canyonTip = (): NodeSpec => {
  const size = [340, 36] as const;
  const place = thumbRoom({ top: 232, center: [0, undefined] }, size);
  return group('btn_canyon', { ...place, active: false, parts: pressable() }, [
    skin('canyonPlate', 'pill', { size }),
    row('canyonWords', { size: [320, 32], gap: 10 }, [
      text('lb_canyon_tip', '峡谷守卫战', { fontSize: 20, color: look.gold }),
      text('lb_canyon_tip2', '', { fontSize: 20, color: look.paper }),
    ]),
  ]);
};

/** The progress of the adventure: the waves of the stage, the next stage reward, and the stage's name. */
export const wayAhead = (): NodeSpec =>
  group('top', { top: GROUP_TOP, center: [0, undefined], size: [720, 340] }, [
    skin('track', 'bar_back', { size: [318, 12], top: 84, center: [40, undefined], opacity: 90 }),
    group('icons', { top: 93, center: [0, undefined], scale: 0.84 }, [
      sign('round1'),
      sign('round2'),
      sign('round3'),
      sign('round4'),
    ]),
    cup(),
    coinCounter(),
    row('wave', { top: 142, center: [0, undefined], size: [420, 40], gap: 10 }, [
      caption('lb_wave_name', '', { fontSize: 30 }),
      caption('lb_wave', '', { fontSize: 24, color: look.gold }),
    ]),
    canyonTip(),
    group('gp_broadcast', { top: 272, center: [0, undefined], size: [500, 48] }),
  ]);
