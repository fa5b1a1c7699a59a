import { attrRow, group, panel, rows } from '../../component';

/** Code sets the panel's height by the number of its rows. */
export default panel('heroRuneAttrDetailView', { title: '总属性', size: [520, 300] }, [
  rows('attrs', {
    cell: attrRow('attr', 420),
    gap: 6,
    top: 76,
    bottom: 32,
    center: [0, undefined],
    size: [420, 190],
  }),
  group('touchNode', { top: 64, bottom: 0, left: 0, right: 0 }),
]);
