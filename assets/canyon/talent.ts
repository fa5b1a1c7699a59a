import { type NodeSpec, use } from '#engine/prefab/build';
import { BattleTalentItem } from '#module/battle/show/widget/BattleTalentItem';
import { group, type Place, picture, row } from '../kit';

/** A talent of the team: its picture on the colour of its level, and a star for each level. */
export function talentCell(name: string, side: number, place: Place = {}): NodeSpec {
  const unit = side / 54;
  const star = (number: number) => picture(`star_${number}`, 'kit/star_on', { size: [18 * unit, 18 * unit] });
  return group(name, { ...place, size: [side, side], parts: [use(BattleTalentItem)] }, [
    picture('talentCell', 'kit/cell_3', { size: [side, side] }),
    picture('talentIcon', '', { y: 2 * unit, size: [38 * unit, 38 * unit] }),
    row('stars', { y: -20 * unit, size: [side, 18 * unit], gap: -3 * unit }, [1, 2, 3].map(star)),
  ]);
}
