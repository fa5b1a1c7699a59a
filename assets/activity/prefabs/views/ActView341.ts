import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView341Component } from '#module/gifts/items/ActView341Component';
import {
  button,
  card,
  eventClock,
  eventPanel,
  eventStage,
  INNER,
  itemCell,
  look,
  picture,
  richText,
  rows,
  share,
  skin,
  text,
} from '../../../component';

const GAP = 6;
const [WIDTH, HEIGHT] = [share(7, INNER, GAP), 124];

const day: NodeSpec = {
  name: 'dealDayCell',
  size: [WIDTH, HEIGHT],
  parts: [use(ActView341Component)],
  children: [
    skin('dealGround', 'card', { size: [WIDTH, HEIGHT] }),
    skin('dealRing', 'select', { size: [WIDTH + 8, HEIGHT + 8], active: false }),
    text('dealDay', '', { size: [WIDTH - 8, 28], y: 42, fontSize: 20 }),
    picture('dealIcon', '', { size: [56, 56], y: -12 }),
    picture('dealTick', 'kit/tick', { size: [44, 44], x: 12, y: -30, active: false }),
    picture('dealLock', 'kit/lock', { size: [30, 30], x: 24, y: -42, active: false }),
  ],
};

export default eventPanel(
  'ActView341',
  '每日特惠',
  [672, 900],
  eventStage(
    [INNER, 190],
    [
      picture('dealPicture', 'icon/spiral-calendar', { size: [110, 110], x: -220, y: -8 }),
      richText('lb_tips', '', {
        x: 66,
        y: 10,
        fontSize: 26,
        color: '#ffffff',
        maxWidth: 420,
        lineHeight: 40,
      }),
      eventClock({ x: -30, y: -66 }),
    ],
  ),
  [
    rows('giftList', {
      cell: day,
      size: [INNER, HEIGHT],
      top: 262,
      center: [0, undefined],
      horizontal: true,
      gap: GAP,
    }),
    card('dealCard', { size: [INNER, 320], top: 402, center: [0, undefined] }, [
      text('lb_day', '', { size: [500, 44], y: 126, fontSize: 32 }),
      rows('rewardList', {
        size: [INNER - 40, 112],
        y: 34,
        gap: 30,
        horizontal: true,
        justify: 'center',
        cell: itemCell('thing', { side: 108, tappable: true, named: true }),
      }),
      {
        name: 'oldPrice',
        y: -122,
        size: [260, 36],
        children: [
          text('lb_oldPrice', '', { size: [260, 34], fontSize: 24, color: look.quiet }),
          picture('strike', 'kit/bar_back', { size: [150, 3] }),
        ],
      },
      text('lb_note', '', { size: [520, 36], y: -122, fontSize: 24, color: look.quiet }),
    ]),
    button('buyBtn', '', {
      kind: 'gold',
      size: [400, 104],
      fontSize: 38,
      bottom: 34,
      center: [0, undefined],
    }),
  ],
);
