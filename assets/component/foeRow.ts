import type { NodeSpec } from '#engine/prefab/build';
import { button, fill, INNER, look, picture, skin, text } from '../kit';
import { playerHead } from './playerHead';

const HEIGHT = 116;

/**
 * An opponent who can be challenged. The caller's cell component fills `playerHead`, `playerName`, `playerFight` (red
 * above the player's own strength, green below it) and `playerScore`, and hears `challengeBtn`.
 */
export function foeRow(name: string, width = INNER): NodeSpec {
  const half = width / 2;
  const left = { x: 120 - half, align: 'left' } as const;
  const score = { x: half - 216, size: [100, 34] } as const;
  return {
    name,
    size: [width, HEIGHT],
    children: [
      skin('itemBg', 'card', { ...fill(), size: [width, HEIGHT] }),
      playerHead('playerHead', { size: [88, 88], x: 60 - half }),
      text('playerName', '', { ...left, size: [width - 390, 36], y: 21, fontSize: 26 }),
      picture('fightIcon', 'icon/flexed-biceps', { size: [30, 30], x: 136 - half, y: -21 }),
      text('playerFight', '', { ...left, x: 158 - half, size: [width - 428, 34], y: -21 }),
      text('scoreWords', '积分', { ...score, y: 20, fontSize: look.type.small, color: look.quiet }),
      text('playerScore', '', { ...score, y: -16, fontSize: 26 }),
      button('challengeBtn', '挑 战', { kind: 'gold', size: [140, 80], x: half - 84, fontSize: 28 }),
    ],
  };
}
