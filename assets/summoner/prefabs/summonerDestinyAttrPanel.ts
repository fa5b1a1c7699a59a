import { attrRow, hugPanel, rows } from '../../component';

export default hugPanel('summonerDestinyAttrPanel', { width: 520, title: '总属性' }, [
  rows('attrList', { cell: attrRow('attr', 420), size: [420, 0], hugs: true, gap: 6 }),
]);
