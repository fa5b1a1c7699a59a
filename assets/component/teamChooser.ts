import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { BattleFormationComponent } from '#module/formation/items/BattleFormationComponent';
import { button, caption, type Place, skin } from '../kit';

/** The button that chooses a team before a fight. `moduleId` of its `BattleFormationComponent` is the feature. */
export function teamChooser(name = 'battleFormationComponent', place: Place = {}): NodeSpec {
  const size = place.size ?? ([200, 88] as const);
  const chooser = button(name, '布 阵', {
    ...place,
    size,
    children: [
      skin('chosenTeam', 'tag_2', {
        size: [84, 30],
        y: size[1] / 2 - 4,
        children: [caption('chosenTeamName', '', { size: [76, 26], fontSize: 19 })],
      }),
    ],
  });
  return withParts(chooser, use(BattleFormationComponent));
}
