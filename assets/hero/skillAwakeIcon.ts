import { link, type NodeSpec } from '#engine/prefab/build';
import { HeroSkillAwakeComp } from '#module/hero/items/HeroSkillAwakeComp';
import { type Place, picture, skillIcon, text } from '../component';

/**
 * A skill that shows whether it is awakened. Its `HeroSkillAwakeComp` takes the record. `noted` adds the line on how to
 * unlock it, in place of the name on the picture.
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
    ...{ size: [36, 36], x: side / 2 - 14, y: side / 2 - 14, active: false },
  });
  const note = text('skillNote', '', { size: [side + 34, 50], y: -side / 2 - 30, fontSize: 20 });
  const [{ settings }] = made.parts ?? [{}];
  const own: Partial<HeroSkillAwakeComp> = { spineShow: link(glow), awakeShow: link(mark) };
  return {
    ...made,
    parts: [{ type: HeroSkillAwakeComp, settings: { ...settings, ...own } }],
    children: [glow, ...(made.children ?? []), mark, noted && note],
  };
}
