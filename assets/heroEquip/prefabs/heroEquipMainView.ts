import { button, INNER, page, row, rows, share, wideList } from '../../component';
import { heroCell } from '../heroCell';
import { SLOT_WIDTH, slotCell } from '../slotCell';

const size = [share(2), 84] as const;

export default page('heroEquipMainView', '装 备', {}, [
  // The chosen hero's cell grows, and then touches the list.
  rows('heroList', { cell: heroCell, top: 84, left: 20, size: [116, 640], gap: 14 }),
  wideList('equipList', {
    cell: slotCell,
    top: 84,
    bottom: 136,
    size: [SLOT_WIDTH, 400],
    center: [(INNER - SLOT_WIDTH) / 2, undefined],
    // The hero's six places for gear fill a high window.
    grows: { lines: 6, tallest: 180 },
    empty: '队伍里还没有英雄',
  }),
  row('wholeHero', { bottom: 32, center: [0, undefined], size: [INNER, 84], gap: 12 }, [
    button('oneKeyRebornBtn', '全部重置', { size }),
    button('oneKeyUpBtn', '全部强化', { kind: 'gold', size }),
  ]),
]);
