import type { ComponentSpec, NodeSpec } from '#engine/prefab/build';
import { BattleMain } from '#module/battle/BattleMain';
import { battleField, battleSlot } from '../../battle/field';

/** The usual battlefield, run by the component `scene` in place of `BattleMain`. */
export function testField(scene: ComponentSpec): NodeSpec {
  const field = battleField('scene/meadow');
  const parts = (field.parts ?? []).map((part) => (part.type === (BattleMain as unknown) ? scene : part));
  return { ...battleSlot(), children: [{ ...field, parts }] };
}
