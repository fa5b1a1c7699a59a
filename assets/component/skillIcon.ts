import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { at, caption, group, look, type Place, picture, skin, text } from '../kit';

/** A tag whose one character tells active skills from passive ones. */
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

/** Height of the skill's name, which takes two lines, and its width beyond the picture's. */
const [NAME_HEIGHT, EXTRA_NAME_WIDTH] = [48, 30];

export interface SkillIconOptions extends Place {
  blockTouch?: boolean;
  /** Whether the name stands below the picture; on by default. */
  named?: boolean;
  component?: ComponentClass<SkillItemComponent>;
  /** Stands behind the picture. */
  under?: NodeSpec;
  /** Stands in front of the picture. */
  over?: NodeSpec;
  /** Adds the label `skillNote`, which tells how to unlock a locked skill in place of its name. */
  noted?: boolean;
}

/**
 * A skill: its picture, whether it is active, and below it its name. `size` is that of the picture. Its
 * `SkillItemComponent` takes the record.
 */
export function skillIcon(name: string, options: SkillIconOptions = {}): NodeSpec {
  const { blockTouch = false, named = true, noted, component = SkillItemComponent, ...others } = options;
  const { size: [side] = [108], under, over, ...place } = others;
  const room = named ? NAME_HEIGHT : 0;
  // The frame's borders need 120: smaller icons draw it at that size and scale it down.
  const drawn = Math.max(side, 120);
  const below = { size: [side + EXTRA_NAME_WIDTH, NAME_HEIGHT], y: -side / 2, fontSize: 20 } as const;
  const active = badge('activeSkill', '主', side);
  const passive = badge('passiveSkill', '被', side);
  return {
    name,
    ...at({ ...place, size: [named ? side + EXTRA_NAME_WIDTH : side, side + room] }),
    parts: [use(component, { blockTouch })],
    children: [
      group('face', { y: room / 2 }, [
        under,
        skin('skillFrame', 'cell_0', { size: [drawn, drawn], scale: side / drawn }),
        picture('skillPicture', '', { size: [side * 0.64, side * 0.64], y: 2 }),
        ...[active.plate, active.label, passive.plate, passive.label],
        over,
      ]),
      text('skillName', '', { ...below, valign: 'top', active: named }),
      noted && text('skillNote', '', { ...below, color: look.quiet }),
    ],
  };
}
