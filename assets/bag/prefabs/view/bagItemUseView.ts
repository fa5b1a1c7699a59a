import { button, chooser, contentsList, DETAIL_WIDTH, hugPanel, text } from '../../../component';

export default hugPanel('bagItemUseView', { width: DETAIL_WIDTH, title: '提 示' }, [
  text('lbNode', '', { size: [540, 72], fontSize: 26, lineHeight: 36 }),
  contentsList(600),
  chooser('optGroup'),
  button('useBtn', '使用', { kind: 'gold', size: [280, 88] }),
]);
