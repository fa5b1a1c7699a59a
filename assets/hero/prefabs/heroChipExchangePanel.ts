import {
  chooser,
  costButton,
  hugPanel,
  itemCell,
  picture,
  resourceBar,
  richText,
  row,
} from '../../component';

export default hugPanel('heroChipExchangePanel', { width: 608, title: '碎 片 转 换' }, [
  resourceBar('resourceBar', { size: [500, 50], justify: 'center' }),
  richText('tipsLb', '', { maxWidth: 520, fontSize: 26, lineHeight: 38 }),
  row('exchange', { size: [544, 170], gap: 40 }, [
    itemCell('costItem', { named: true }),
    picture('arrow', 'kit/arrow_next', { size: [56, 44] }),
    itemCell('targetItem', { named: true }),
  ]),
  chooser('optGroup'),
  costButton('exchangeBtn', '转 换', { kind: 'gold', size: [280, 100] }),
]);
