import { use } from '#engine/prefab/build';
import { Graphics } from '#engine/render/Graphics';
import { button, cover, group, picture, skin, text } from '../../kit';

const ORANGE = '#ff9d1e';
const GOLD = '#ffd45e';
const BUBBLE_SIZE = [340, 112] as const;
const OWL_SIDE = 126;

/** The newcomers' guide: a pointing hand, a speaking owl, and a light on the target after a tap beside it. */
export default cover('guide_view', [
  group('shell', { active: false }, [
    { name: 'shellDark', opacity: 168, parts: [use(Graphics)] },
    picture('shellEdge', 'kit/ring', { size: [262, 262], color: GOLD }),
  ]),
  picture('node_guangquan', 'kit/ring', { size: [150, 150], color: ORANGE, active: false }),
  picture('node_guangquan2', 'kit/ring', { size: [150, 150], color: ORANGE, active: false }),
  group('tips1', { size: [OWL_SIDE + BUBBLE_SIZE[0] - 6, OWL_SIDE], active: false }, [
    picture('owl', 'icon/owl', { size: [OWL_SIDE, OWL_SIDE], x: -BUBBLE_SIZE[0] / 2 + 3 }),
    skin('tipGround', 'bubble', {
      size: BUBBLE_SIZE,
      x: OWL_SIDE / 2 - 3,
      children: [text('lb_tip1', '', { size: [BUBBLE_SIZE[0] - 44, 76], y: 6, fontSize: 28 })],
    }),
  ]),
  picture('node_shouzhi', 'icon/backhand-index-pointing-up', {
    size: [128, 128],
    anchor: [0.4, 0.95],
    active: false,
  }),
  button('skip_btn', '跳过>>', { small: true, top: 32, right: 24, active: false }),
]);
