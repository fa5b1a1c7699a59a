import { ChoiceItem } from '#component/button/ChoiceItem';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { button, fill, group, type Place, rows, skin } from '../kit';

const [WIDTH, HEIGHT, EDGE] = [240, 76, 14];

/**
 * What can be done with one row of a list, as buttons beside it, and behind them `mask`, which catches all other taps. Its
 * `ListView` takes a `Choice` for each; code shows both, and puts the menu beside its row.
 */
export function choices(name: string, mask: string, place: Place): NodeSpec[] {
  const cell: NodeSpec = {
    name: 'choice',
    size: [WIDTH, HEIGHT],
    parts: [use(ChoiceItem)],
    children: [button('choiceBtn', '', { size: [WIDTH, HEIGHT], fontSize: 26 })],
  };
  return sideMenu(name, mask, place, cell);
}

/** The same with cells of another kind. */
export function sideMenu(name: string, mask: string, place: Place, cell: NodeSpec): NodeSpec[] {
  const [width, height] = cell.size ?? [WIDTH, HEIGHT];
  const where = { ...place, size: [width + 2 * EDGE, height], anchor: [0.5, 1] } as const;
  const menu = rows(name, { ...where, cell, hugs: true, gap: 8, padding: [EDGE, EDGE, EDGE, EDGE] });
  const plate = skin(name, 'card_light', where);
  return [
    { ...group(mask, { ...fill(-400), active: false }), parts: [use(GameButton)] },
    { ...menu, active: false, parts: [...(plate.parts ?? []), ...(menu.parts ?? [])] },
  ];
}
