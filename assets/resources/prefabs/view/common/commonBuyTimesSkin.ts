import { chooser } from '../../../../component/chooser';
import { costButton } from '../../../../component/costButton';
import { hugPanel } from '../../../../component/hugPanel';
import { itemCell } from '../../../../component/itemCell';
import { group, look, richText, text } from '../../../../kit';

const WIDTH = 620;

export default hugPanel('commonBuyTimesPanel', { width: WIDTH, title: '兑 换', top: 92, gap: 20 }, [
  text('tipsTxt', '', { size: [WIDTH - 80, 40], fontSize: 28 }),
  itemCell('targetItem', { side: 136, tappable: true }),
  chooser('numChooseGroup'),
  richText('bottom_tipsTxt', '', { maxWidth: WIDTH - 90, fontSize: 22, align: 'center', color: look.quiet }),
  group('gap', { size: [0, 0] }),
  costButton('costBtn', '', { kind: 'gold', size: [300, 90] }),
]);
