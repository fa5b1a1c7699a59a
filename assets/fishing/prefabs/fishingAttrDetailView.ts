/*
 * Lists summed attributes in a panel that grows with them.
 */
import { attrLine, hugPanel, rows } from '../../component';

/**
 * Leaves 30 on either side.
 */
const WIDTH = 540;

export default hugPanel('fishingAttrDetailView', { width: 600, title: '属性详情', bottom: 44 }, [
  rows('listView', { cell: attrLine('sum', WIDTH, false), size: [WIDTH, 0], gap: 6, hugs: true }),
]);
