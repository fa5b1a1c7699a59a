import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { button, group, picture, skin, text } from '../../component';

/** As high as the room between the shelf and the feet of the fifth fighter. */
const [WIDE, HIGH] = [560, 56];
const GO = 128;

/** What would help after a defeat. It covers what is said meanwhile. */
export const adviceCard = (bottom: number): NodeSpec =>
  group(
    'adviceCard',
    { left: 12, bottom, size: [WIDE, HIGH], active: false, parts: [use(BlockInputEvents)] },
    [
      skin('adviceGround', 'card', { size: [WIDE, HIGH] }),
      picture('adviceOwl', 'icon/owl', { x: 36 - WIDE / 2, y: 2, size: [54, 54] }),
      text('adviceWords', '', { x: -34, size: [340, 36], fontSize: 25, align: 'left' }),
      button('adviceGo', '去看看', { small: true, kind: 'gold', x: (WIDE - GO) / 2 - 6, size: [GO, 50] }),
    ],
  );
