import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { button, group, picture, skin, text } from '../../component';

/** Size of the card. */
const [WIDTH, HEIGHT] = [560, 56];
const BUTTON_WIDTH = 128;

/** Advice after a defeat. It stands above the chat's latest line once there is one. */
export const adviceCard = (bottom: number): NodeSpec =>
  group('advicePlace', { left: 12, bottom, size: [WIDTH, HEIGHT] }, [
    group('adviceCard', { size: [WIDTH, HEIGHT], active: false, parts: [use(BlockInputEvents)] }, [
      skin('adviceGround', 'card', { size: [WIDTH, HEIGHT] }),
      picture('adviceOwl', 'icon/owl', { x: 36 - WIDTH / 2, y: 2, size: [54, 54] }),
      text('adviceWords', '', { x: -204, size: [340, 36], fontSize: 25, align: 'left' }),
      button('adviceGo', '去看看', {
        small: true,
        kind: 'gold',
        x: (WIDTH - BUTTON_WIDTH) / 2 - 6,
        size: [BUTTON_WIDTH, 50],
      }),
    ]),
  ]);
