import { HugContent } from '#component/ui/layout/HugContent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, use } from '#engine/prefab/build';
import {
  button,
  column,
  cover,
  DETAIL_WIDTH,
  detailHead,
  fill,
  group,
  INNER_WIDTH,
  picture,
  skin,
  textCard,
} from '../../component';

const badge = picture('fishRateImg', '', { size: [110, 52], x: INNER_WIDTH / 2 - 62, y: 30 });

const content = column('content', { size: [INNER_WIDTH, 0], top: 34, hugs: true, gap: 0 }, [
  detailHead([badge]),
  group('gap', { size: [0, 14] }),
  textCard('lb_desc'),
  group('gap2', { size: [0, 18] }),
  button('btn_left', '确认', { kind: 'gold', size: [240, 80] }),
  button('quickAddResBtn', '数量+1000', { small: true, kind: 'grey', size: [200, 60], active: false }),
]);

export default cover('fishingSimpleDetailView', [
  group('node_touch', fill()),
  skin('gp_main', 'panel', {
    size: [DETAIL_WIDTH, 360],
    parts: [use(BlockInputEvents), use(HugContent, { content: link(content), extra: 64 })],
    children: [content],
  }),
]);
