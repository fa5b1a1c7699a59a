import type { NodeSpec } from '#engine/prefab/build';
import { fill, pressable, skin } from '../../../component';
import { liveWords } from '../../talkRow';

const WIDTH = 472;

/** The latest chat message as one line on the home screen. Its touch area reaches further up than the line. */
export default {
  name: 'broadcast_msg',
  y: 12,
  size: [WIDTH, 60],
  parts: pressable(),
  children: [
    // Two plates, one on the other: over snow and sand one alone is too light for the speaker's orange name.
    skin('bg', 'pill', { y: -12, size: [WIDTH, 36], children: [skin('shade', 'pill', fill())] }),
    liveWords('rich_txt', { x: 14 - WIDTH / 2, y: 2, fontSize: 20, lineHeight: 28 }),
  ],
} satisfies NodeSpec;
