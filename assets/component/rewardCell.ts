import { CommonRewardBaseItem } from '#component/ui/item/CommonRewardBaseItem';
import { type NodeSpec, use } from '#engine/prefab/build';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { caption, model, picture } from '../kit';
import { itemCell } from './itemCell';

const SIDE = 128;
export const REWARD_CELL: readonly [width: number, height: number] = [164, 172];
/** The cell stands above the middle: its name needs room below. */
const CELL_Y = (REWARD_CELL[1] - SIDE) / 2;

const skeleton = (name: string) => model(name, '', { y: CELL_Y, scale: 0.62, opacity: 150 });

/** A reward with its light, its name and its marks. Its name is light, for veils, or dark on a panel. */
export function rewardCell(name = 'rewardCell', isOnPanel = false): NodeSpec {
  const glow = picture('glow', 'kit/glow', { size: [236, 236], y: CELL_Y, active: false });
  const [eff01, eff02] = [skeleton('eff01'), skeleton('eff02')];
  const item = itemCell('base_item', { side: SIDE, y: CELL_Y, named: isOnPanel || 'light' });
  const corner = { x: SIDE / 2 - 12, y: CELL_Y + SIDE / 2 - 8 };
  const converted = picture('conversion', 'icon/clockwise-vertical-arrows', {
    size: [40, 40],
    x: -corner.x,
    y: corner.y,
    active: false,
  });
  const rate = caption('rateLb', '', { size: [70, 28], fontSize: 20 });
  const rateBg = picture('rateBg', '', { ...corner, size: [76, 34], active: false, children: [rate] });
  return {
    name,
    size: REWARD_CELL,
    parts: [use(CommonRewardBaseItem), use(UIAnimationScale)],
    children: [glow, eff01, eff02, item, converted, rateBg],
  };
}
