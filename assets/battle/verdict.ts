import { type NodeSpec, use } from '#engine/prefab/build';
import { BattleVerdict } from '#module/battle/view/BattleVerdict';
import { group, model, picture, rays, skin } from '../kit';

/** The coloured band behind the word for victory or defeat. */
export function strip(name: string, height: number, color: string, edge: string): NodeSpec {
  const line = (side: string, y: number) => skin(side, 'veil', { ...across, size: [720, 6], y, color: edge });
  return skin(name, 'veil', {
    ...across,
    size: [720, height],
    color,
    children: [line('upper', height / 2 - 3), line('lower', 3 - height / 2)],
  });
}
const across = { left: 0, right: 0 } as const;

const effect = (name: string, file: string) => model(name, `battle/spine/${file}/${file}`);

/**
 * Tells whether a fight was won: an emblem and a word in front of a band that opens upwards from `y` of `mask`. Its
 * `BattleVerdict` shows it.
 */
export const verdict = (name = 'verdict'): NodeSpec =>
  group(name, { left: 0, right: 0, size: [720, 0], y: 0, parts: [use(BattleVerdict)] }, [
    rays('rays', { size: [1900, 1900], color: '#ffe9a8', active: false }, -9),
    picture('warmth', 'kit/glow', { size: [1000, 760], color: '#ffd98a', active: false }),
    group('mask', { ...across, size: [720, 0] }, [
      strip('win_strip', 196, '#2c8c84', '#ffd45e'),
      strip('lose_strip', 120, '#3d5a80', '#a9c4e4'),
    ]),
    group('node_bg_root', {}, [
      effect('win_add_eff', 'ui_tiaozhanchenggong_02'),
      effect('lose_add_eff', 'ui_tiaozhanshibai_2'),
      effect('win_eff', 'ui_tiaozhanchenggong_01'),
      effect('lose_eff', 'ui_tiaozhanshibai_1'),
    ]),
  ]);
