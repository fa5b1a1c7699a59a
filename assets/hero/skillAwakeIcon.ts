import type { NodeSpec } from '#engine/prefab/build';
import { HeroSkillAwakeComp } from '#module/hero/items/HeroSkillAwakeComp';
import { group, look, type Place, picture, skillIcon, text } from '../component';

/** Two lines on how a skill is unlocked. */
const NOTE = 56;

/**
 * A skill that shows whether it is awakened. Its `HeroSkillAwakeComp` takes the record. `noted` makes room below
 * for how to unlock it.
 */
export function skillAwakeIcon(
  name: string,
  options: Place & { blockTouch?: boolean; noted?: boolean } = {},
): NodeSpec {
  const { noted = false, ...others } = options;
  const made = skillIcon(name, others);
  const [side] = made.size ?? [108];
  const glow = picture('spineShow', 'kit/glow_gold', { size: [side + 50, side + 50], active: false });
  const mark = picture('awakeShow', 'icon/sparkles', {
    size: [36, 36],
    x: side / 2 - 14,
    y: side / 2 - 14,
    active: false,
  });
  const [{ settings }] = made.parts ?? [{}];
  const parts = [{ type: HeroSkillAwakeComp, settings }];
  const face = [glow, ...(made.children ?? []), mark];
  if (!noted) return { ...made, parts, children: face };
  const note = text('skillNote', '', {
    size: [side + 34, NOTE],
    y: -side / 2,
    fontSize: 20,
    color: look.quiet,
  });
  return {
    ...made,
    size: [side + 34, side + NOTE],
    parts,
    children: [group('face', { y: NOTE / 2 }, face), note],
  };
}
