import { type NodeSpec, use } from '#engine/prefab/build';
import { BagItem } from '#module/bag/items/BagItem';
import {
  button,
  caption,
  closeButton,
  detailCard,
  emptyView,
  group,
  INNER,
  itemCell,
  look,
  page,
  picture,
  share,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../component';

const SIDE = share(5);

const bagItem: NodeSpec = {
  name: 'bagItem',
  size: [SIDE, SIDE],
  parts: [use(BagItem)],
  children: [
    itemCell('thing', { side: SIDE }),
    skin('worn', 'tag_2', {
      size: [56, 28],
      x: 30 - SIDE / 2,
      y: 22 - SIDE / 2,
      active: false,
      children: [caption('wornWords', '佩戴', { size: [50, 24], fontSize: 18, outline: false })],
    } as never),
    picture('redPoint', 'kit/dot', { x: SIDE / 2 - 6, y: SIDE / 2 - 6, active: false } as never),
  ],
};

export default page('bagView', '背 包', {}, [
  tabBar('tabBar', 6, { icon: true, top: 70 }),
  group('topLine', { top: 182, center: [0, undefined], size: [INNER, 92] }, [
    button('ColorBtn', '批量分解', { size: [INNER, 80], y: 6, icon: 'icon/hammer-and-pick' }),
    text('capacity_lb', '', { size: [INNER, 40], y: 6, color: look.quiet }),
  ]),
  wideList('ScrollView', {
    cell: bagItem,
    top: 182,
    bottom: 32,
    empty: emptyView('这里还是空的', { icon: 'icon/backpack', hint: '冒险、任务和商店会带来新东西' }),
  }),
  detailCard(
    'contentNode',
    { list: 'ScrollView' },
    button('btnUse', '', { kind: 'gold', size: [160, 84], right: 20, bottom: 18 }),
  ),
  closeButton('btnClose'),
]);
