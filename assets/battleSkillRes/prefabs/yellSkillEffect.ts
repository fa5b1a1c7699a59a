import type { NodeSpec } from '#engine/prefab/build';
import { group, model, picture, text } from '../../kit';

/** Distance from the node, which flies in at the height of the fighters, up to the banner. */
const BANNER_Y = 192;
/** Distance from the node's origin to the banner's outer end. */
const BANNER_LEFT = 35;
const [WIDTH, HEIGHT] = [440, 92];

/** The banner with a fighter and the name of the skill in use, laid out for the left side. */
export default {
  name: 'yellSkillEffect',
  children: [
    group('plate', { x: BANNER_LEFT + WIDTH / 2, y: BANNER_Y }, [
      picture('rim', 'kit/fight_banner_rim', { size: [WIDTH + 30, HEIGHT + 12] }),
      picture('bg', 'kit/fight_banner', { size: [WIDTH, HEIGHT] }),
      group('gp_shell', { x: 84 - WIDTH / 2, y: 2 - HEIGHT / 2 }, [model('role', '', { scale: 0.295 })]),
      text('skill_name', '', { x: 36, size: [260, 70], fontSize: 46, color: '#ffffff', outline: 5 }),
    ]),
  ],
} satisfies NodeSpec;
