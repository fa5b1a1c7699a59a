import type { NodeSpec } from '#engine/prefab/build';
import { group, model, picture, text } from '../../kit';

/** The node comes in at the height of the fighters; what it shows stands in the sky above them. */
const SKY = 192;
/** Its outer end lies so far inside of the node. */
const INSIDE = 35;
const [WIDTH, HEIGHT] = [440, 92];

/** Who unleashes a skill, and its name, told for the left side. */
export default {
  name: 'yellSkillEffect',
  children: [
    group('plate', { x: INSIDE + WIDTH / 2, y: SKY }, [
      picture('rim', 'kit/fight_banner_rim', { size: [WIDTH + 30, HEIGHT + 12] }),
      picture('bg', 'kit/fight_banner', { size: [WIDTH, HEIGHT] }),
      group('gp_shell', { x: 84 - WIDTH / 2, y: 2 - HEIGHT / 2 }, [model('role', '', { scale: 0.295 })]),
      text('skill_name', '', { x: 36, size: [260, 70], fontSize: 46, color: '#ffffff', outline: 5 }),
    ]),
  ],
} satisfies NodeSpec;
