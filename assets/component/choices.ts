import { ChoiceItem } from '#component/button/ChoiceItem';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { button, fill, group, type Place, rows, skin } from '../kit';

const [WIDTH, HEIGHT, PADDING] = [240, 76, 14];

/**
 * A menu of what can be done with one row of a list, and behind it `mask`, which catches all other taps. Its `ListView`
 * takes `Choice` records. Code shows menu and mask, and moves the menu beside its row.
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

/** A menu beside a row of a list, with any kind of cells, and behind it `mask`, which catches all other taps. */
export function sideMenu(name: string, mask: string, place: Place, cell: NodeSpec): NodeSpec[] {
  const [width, height] = cell.size ?? [WIDTH, HEIGHT];
  const where = { ...place, size: [width + 2 * PADDING, height], anchor: [0.5, 1] } as const;
  const menu = rows(name, {
    ...where,
    cell,
    hugs: true,
    gap: 8,
    padding: [PADDING, PADDING, PADDING, PADDING],
  });
  const plate = skin(name, 'card_light', where);
  return [
    group(mask, { ...fill(-400), active: false, parts: [use(GameButton)] }),
    { ...menu, active: false, parts: [...(plate.parts ?? []), ...(menu.parts ?? [])] },
  ];
}
