import { type NodeSpec, use } from '#engine/prefab/build';
import { ActViewLiveStreamBagItem } from '#module/exchange/items/ActViewLiveStreamBagItem';
import {
  button,
  card,
  costButton,
  hugPanel,
  itemCell,
  look,
  rows,
  share,
  skin,
  text,
} from '../../../component';

const WIDTH = 568;
const SIDE = share(5, WIDTH, 10);

const present: NodeSpec = {
  name: 'livePresent',
  size: [SIDE, SIDE + 34],
  parts: [use(ActViewLiveStreamBagItem)],
  children: [
    itemCell('presentItem', { side: SIDE, y: 17 }),
    skin('presentRing', 'select', { size: [SIDE + 10, SIDE + 10], y: 19, active: false }),
    text('presentNum', '', { size: [SIDE, 30], y: -SIDE / 2 - 2, fontSize: 22 }),
  ],
};

export default hugPanel('ActViewLiveStreamRefresh', { width: 640, title: '赠送礼物', gap: 18 }, [
  rows('ScrollView', {
    cell: present,
    size: [WIDTH, SIDE + 34],
    horizontal: true,
    gap: 10,
    justify: 'center',
  }),
  card('presentCard', { size: [WIDTH, 168] }, [
    text('lb_name', '', {
      size: [360, 44],
      x: 20 - WIDTH / 2,
      y: 48,
      align: 'left',
      fontSize: 30,
    }),
    text('lb_desc', '', {
      size: [WIDTH - 200, 84],
      x: 20 - WIDTH / 2,
      y: -24,
      align: 'left',
      fontSize: 22,
      lineHeight: 30,
      color: look.quiet,
    }),
    button('btn_preview', '预览', { size: [140, 80], x: WIDTH / 2 - 90, fontSize: 26 }),
  ]),
  costButton('btnUse', '赠 送', { kind: 'gold', size: [400, 104], fontSize: 34 }),
]);
