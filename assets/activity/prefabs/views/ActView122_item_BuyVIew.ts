import { HugContent } from '#component/ui/layout/HugContent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, use } from '#engine/prefab/build';
import { button, column, costButton, cover, fill, group, row, share, skin } from '../../../component';
import {
  contentsWindow,
  DETAIL_WIDTH,
  detailHead,
  INNER_WIDTH,
  textCard,
} from '../../../component/itemDetail';

const BUTTON = [share(2, INNER_WIDTH), 88] as const;

const content = column('content', { size: [INNER_WIDTH, 0], top: 34, hugs: true, gap: 0 }, [
  detailHead(),
  group('gap', { size: [0, 14] }),
  textCard('lb_desc'),
  contentsWindow(),
  group('gap2', { size: [0, 18] }),
  row('buttons', { size: [INNER_WIDTH, 92], gap: 12 }, [
    button('btn_left', '确认@close', { size: BUTTON }),
    costButton('ColorCostBtn', '兑换', { kind: 'gold', size: BUTTON }),
  ]),
  button('quickAddResBtn', '数量+1000', { small: true, kind: 'grey', size: [200, 60], active: false }),
]);

export default cover('actView122ItemBuyView', [
  group('node_touch', fill()),
  skin('gp_main', 'panel', {
    size: [DETAIL_WIDTH, 360],
    parts: [use(BlockInputEvents), use(HugContent, { content: link(content), extra: 64 })],
    children: [content],
  }),
]);
