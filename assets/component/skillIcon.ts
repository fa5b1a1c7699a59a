import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { at, caption, group, look, type Place, picture, skin, text } from '../kit';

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

/** For two lines of its name, which are wider than the picture. */
const [WORDS, WIDER] = [48, 30];

export interface SkillIconOptions extends Place {
  blockTouch?: boolean;
  /** False where the name stands beside it, or where a tap has to tell it. */
  named?: boolean;
  component?: ComponentClass<SkillItemComponent>;
  /** Behind the picture, and before it. */
  under?: NodeSpec;
  over?: NodeSpec;
  /** While it is locked, how to unlock it stands in the name's place: `skillNote`. */
  noted?: boolean;
}

/**
 * A skill: its picture, whether it is active, and below it its name. `size` is that of the picture. Its
 * `SkillItemComponent` takes the record.
 */
export function skillIcon(name: string, options: SkillIconOptions = {}): NodeSpec {
  const { blockTouch = false, named = true, noted, component = SkillItemComponent, ...others } = options;
  const { size: [side] = [108], under, over, ...place } = others;
  const room = named ? WORDS : 0;
  // Squeezed, the frame would lose its edge between the corners.
  const drawn = Math.max(side, 120);
  const below = { size: [side + WIDER, WORDS], y: -side / 2, fontSize: 20 } as const;
  const active = badge('activeSkill', '主', side);
  const passive = badge('passiveSkill', '被', side);
  return {
    name,
    ...at({ ...place, size: [named ? side + WIDER : side, side + room] }),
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
