import type { NodeSpec } from '#engine/prefab/build';
import { HeroSkillAwakeComp } from '#module/hero/items/HeroSkillAwakeComp';
import { picture, skillIcon } from '../component';
import type { SkillIconOptions } from '../component/skillIcon';

/** A skill that shows whether it is awakened. Its `HeroSkillAwakeComp` takes the record. */
export function skillAwakeIcon(name: string, options: SkillIconOptions = {}): NodeSpec {
  const [side] = options.size ?? [108];
  return skillIcon(name, {
    ...options,
    component: HeroSkillAwakeComp,
    under: picture('spineShow', 'kit/glow_gold', { size: [side + 50, side + 50], active: false }),
    over: picture('awakeShow', 'icon/sparkles', {
      size: [36, 36],
      x: side / 2 - 14,
      y: side / 2 - 14,
      active: false,
    }),
  });
}
