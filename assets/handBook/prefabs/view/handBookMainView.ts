import { type NodeSpec, use } from '#engine/prefab/build';
import { HandBookUpPartComponent } from '#module/hand_book/items/HandBookUpPartComponent';
import { StarFlight } from '#module/hand_book/items/StarFlight';
import {
  button,
  card,
  group,
  iconButton,
  page,
  stepsAside,
  tabBar,
  text,
  valueBar,
  wideList,
} from '../../../component';
import { handBookCell } from '../../handBookCell';

/** The number of collected entries, and the progress to the next reward for star points. */
const upPart = card(
  'upPart',
  { top: 70, center: [0, undefined], size: [608, 152], parts: [use(HandBookUpPartComponent)] },
  [
    iconButton('btnReview', 'thing/chest', { x: -244, y: 8, size: [96, 96], pictureSize: [84, 84] }),
    text('collected', '', { x: -180, y: 34, size: [320, 40], fontSize: 28, align: 'left' }),
    valueBar('scoreBar', { x: -20, y: -22, size: [320, 36], kind: 'gold' }),
    button('btnClaim', '领取', { x: 220, size: [132, 80], fontSize: 26 }),
  ],
);

const view = page('handBookMainView', '图 鉴', { close: true }, [
  upPart,
  tabBar('list_filter', 6, { icon: true, top: 238 }),
  wideList('ScrollViewNew', { cell: handBookCell, top: 342, bottom: 24 }),
]);

export default {
  ...view,
  children: [
    ...(view.children ?? []),
    stepsAside(tabBar('ScrollViewNew_MainBtn', 4, { icon: true, bottom: 32 })),
    group('driftAnimContent', { center: [0, 0], parts: [use(StarFlight)] }),
  ],
} satisfies NodeSpec;
