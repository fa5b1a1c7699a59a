import type { NodeSpec } from '#engine/prefab/build';
import { group, INNER, iconButton, look, picture, skin, text } from '../kit';
import { playerHead } from './playerHead';

/**
 * A friend or a guild member: head, badge and name over the strength, and the state at the right. The caller's cell
 * component fills `playerHeadNode`, `offcial_img`, `nameLb`, `fightCapLb` and `playerStateLb`, and hears
 * `openOperationBtn`, the three dots. `more` replaces the dots.
 */
export function playerRow(
  name: string,
  { height = 104, more }: { height?: number; more?: NodeSpec['children'] } = {},
): NodeSpec {
  const half = INNER / 2;
  const dots = iconButton('openOperationBtn', 'kit/round', {
    x: half - 52,
    pictureSize: [60, 63],
    children: [text('dots', '···', { size: [50, 40], y: 4, fontSize: 32 })],
  });
  return {
    name,
    size: [INNER, height],
    children: [
      skin('itemBg', 'card', { size: [INNER, height] }),
      playerHead('playerHeadNode', { size: [80, 80], x: 54 - half }),
      group('nameLine', { x: 110 - half, y: 18, size: [0, 0] }, [
        picture('offcial_img', '', { size: [36, 36], x: 18 }),
        text('nameLb', '', { align: 'left', size: [more ? 230 : 250, 34], fontSize: 24 }),
      ]),
      picture('fightIcon', 'icon/flexed-biceps', { size: [26, 26], x: 124 - half, y: -20 }),
      text('fightCapLb', '', {
        align: 'left',
        size: [150, 30],
        x: 142 - half,
        y: -20,
        fontSize: 22,
        color: look.quiet,
      }),
      text('playerStateLb', '', {
        ...(more
          ? { align: 'left', x: 250 - half, y: -20, size: [106, 30], fontSize: 20 }
          : { align: 'right', x: half - 106, y: -20, size: [130, 32], fontSize: 22 }),
      }),
      ...(more ?? [dots]),
    ],
  };
}
