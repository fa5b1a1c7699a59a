import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, caption, type Place, picture, skin } from '../kit';

/** Two words on a tag tell active skills from passive ones. */
function badge(name: string, words: string, side: number) {
  const label = caption(`${name}Lb`, words, {
    size: [30, 26],
    fontSize: 18,
    x: 16 - side / 2,
    y: side / 2 - 14,
  });
  const plate = skin(name, 'tag_6', { size: [34, 30], x: 16 - side / 2, y: side / 2 - 14, active: false });
  return { label: { ...label, active: false }, plate };
}

/** A skill: its picture, its name at the foot, and whether it is active. Its `SkillItemComponent` takes the record. */
export function skillIcon(name: string, options: Place & { blockTouch?: boolean } = {}): NodeSpec {
  const { blockTouch = false, ...place } = options;
  const [side] = place.size ?? [108];
  const frame = skin('skillFrame', 'cell_0', { size: [side, side] });
  const icon = picture('skillPicture', '', { size: [side * 0.58, side * 0.58], y: side * 0.06 });
  const words = caption('skillName', '', { size: [side - 14, 26], y: 24 - side / 2, fontSize: 20 });
  const active = badge('activeSkill', '主', side);
  const passive = badge('passiveSkill', '被', side);
  return {
    name,
    ...at({ ...place, size: [side, side] }),
    parts: [use(SkillItemComponent, { blockTouch })],
    children: [frame, icon, words, active.plate, active.label, passive.plate, passive.label],
  };
}
