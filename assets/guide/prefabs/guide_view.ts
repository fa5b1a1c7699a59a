import { use } from '#engine/prefab/build';
import { Graphics } from '#engine/render/Graphics';
import { button, cover, group, picture, skin, text } from '../../kit';

const ORANGE = '#ff9d1e';
const GOLD = '#ffd45e';
const BUBBLE = [340, 112] as const;
const OWL = 126;

/** A hand that points, an owl that speaks, and a light for who has missed the target. */
export default cover('guide_view', [
  group('shell', { active: false }, [
    { name: 'shellDark', opacity: 168, parts: [use(Graphics)] },
    picture('shellEdge', 'kit/ring', { size: [262, 262], color: GOLD }),
  ]),
  picture('node_guangquan', 'kit/ring', { size: [150, 150], color: ORANGE, active: false }),
  picture('node_guangquan2', 'kit/ring', { size: [150, 150], color: ORANGE, active: false }),
  group('tips1', { size: [OWL + BUBBLE[0] - 6, OWL], active: false }, [
    picture('owl', 'icon/owl', { size: [OWL, OWL], x: -BUBBLE[0] / 2 + 3 }),
    skin('tipGround', 'bubble', {
      size: BUBBLE,
      x: OWL / 2 - 3,
      children: [text('lb_tip1', '', { size: [BUBBLE[0] - 44, 76], y: 6, fontSize: 28 })],
    }),
  ]),
  picture('node_shouzhi', 'icon/backhand-index-pointing-up', {
    size: [128, 128],
    anchor: [0.4, 0.95],
    active: false,
  }),
  button('skip_btn', '跳过>>', { small: true, top: 32, right: 24, active: false }),
]);
