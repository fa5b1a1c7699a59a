import { button, chooser, hugPanel, itemCell, picture, richText, row } from '../../component';

export default hugPanel('heroUpStarAutoExchangePanel', { width: 608, title: '提 示' }, [
  richText('tipsLb', '', { maxWidth: 520, fontSize: 26, lineHeight: 38 }),
  row('exchange', { size: [544, 170], gap: 40 }, [
    itemCell('costItem', { named: true }),
    picture('arrow', 'kit/arrow_next', { size: [56, 44] }),
    itemCell('targetItem', { named: true }),
  ]),
  chooser('optGroup'),
  button('useBtn', '使用', { kind: 'gold', size: [280, 88] }),
]);
