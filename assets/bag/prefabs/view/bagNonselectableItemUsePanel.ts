import { button, chooser, hugPanel, itemCell, text } from '../../../component';

export default hugPanel('bagNonselectableItemUsePanel', { width: 608, title: '提 示' }, [
  text('tipsLb', '', { size: [520, 76], fontSize: 26, lineHeight: 36 }),
  { name: 'costPlace', size: [240, 172], children: [itemCell('costItem', { named: true, y: 26 })] },
  chooser('optGroup'),
  button('useBtn', '使用', { kind: 'gold', size: [280, 88] }),
]);
