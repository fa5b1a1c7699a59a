import type { NodeSpec } from '#engine/prefab/build';
import { fill, pressable, skin } from '../../../component';
import { liveWords } from '../../talkRow';

const WIDTH = 472;

/** One line on the home screen. The thumb gets some of the grass above it. */
export default {
  name: 'broadcast_msg',
  y: 12,
  size: [WIDTH, 60],
  parts: pressable(),
  children: [
    // Two plates: over snow and sand, one would leave the speaker's orange name pale.
    skin('bg', 'pill', { y: -12, size: [WIDTH, 36], children: [skin('shade', 'pill', fill())] }),
    liveWords('rich_txt', { x: 14 - WIDTH / 2, y: 2, fontSize: 20, lineHeight: 28 }),
  ],
} satisfies NodeSpec;
