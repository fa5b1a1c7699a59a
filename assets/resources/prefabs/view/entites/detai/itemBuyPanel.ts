import { chooser } from '../../../../../component/chooser';
import { hugPanel } from '../../../../../component/hugPanel';
import {
  contentsList,
  DETAIL_WIDTH,
  detailHead,
  INNER_WIDTH,
  textCard,
} from '../../../../../component/itemDetail';
import { button, look, text } from '../../../../../kit';

const line = { size: [INNER_WIDTH, 30], overflow: 'wrap', fontSize: 22 } as const;

export default hugPanel('itemBuyView', { width: DETAIL_WIDTH, top: 40, bottom: 30, gap: 14 }, [
  detailHead(),
  textCard('lb_desc'),
  text('lb_dt', '', { ...line, color: look.lack }),
  text('lb_tips', '', { ...line, color: look.quiet }),
  contentsList(180),
  text('lb_limit', '', { ...line, color: look.quiet }),
  chooser(),
  button('btn_ope', '兑换', { kind: 'gold', size: [280, 84] }),
]);
