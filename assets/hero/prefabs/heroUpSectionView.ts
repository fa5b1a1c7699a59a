import { column, costButton, hugPanel, look, rows, skillIcon, text, upgradeRow } from '../../component';

/** Raises the section of a hero or of the summoner. */
export default hugPanel('heroUpSectionView', { width: 608, title: '英雄升阶' }, [
  rows('attrs', { cell: upgradeRow('attr', 544), gap: 2, size: [544, 0], hugs: true }),
  column('skillGroup', { size: [544, 0], gap: 8, hugs: true }, [
    text('skillWords', '解锁新技能', { size: [400, 36] }),
    skillIcon('skillItem'),
  ]),
  text('obstacleWords', '', { size: [544, 36], color: look.lack, active: false }),
  costButton('upSectionButton', '突 破', { kind: 'purple', size: [320, 96], fontSize: 32, things: 2 }),
]);
