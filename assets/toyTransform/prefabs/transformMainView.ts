import { ThingChoice } from '#module/toyTransform/items/ThingChoice';
import { ThingItem } from '#module/toyTransform/items/ThingItem';
import {
  attrLine,
  button,
  caption,
  costButton,
  emptyView,
  fill,
  fullPanel,
  group,
  INNER,
  itemCell,
  list,
  look,
  picture,
  row,
  rows,
  skin,
  smallEntrance,
  tabBar,
  text,
  timer,
} from '../../component';

const half = INNER / 2;
const [STAGE_TOP, STAGE_HEIGHT] = [312, 320];
const GIFTS_TOP = STAGE_TOP + STAGE_HEIGHT + 12;
const COSTS_TOP = GIFTS_TOP + 172;
const across = { center: [0, undefined] } as const;

/** The attributes that the item gives, on a card as high as its lines. */
const lines = rows('giftList', {
  ...across,
  top: GIFTS_TOP,
  size: [INNER, 66],
  hugs: true,
  gap: 4,
  padding: [12, 12, 12, 12],
  cell: attrLine('gift', INNER - 24),
});
const gifts = { ...lines, parts: [...(skin('giftList', 'card').parts ?? []), ...(lines.parts ?? [])] };

/** The time left until the item is transformed, and the buttons that shorten or end the wait. */
const wait = row('waitGp', { ...across, top: COSTS_TOP, size: [INNER, 104], gap: 12, active: false }, [
  skin('waitPill', 'pill', {
    size: [184, 52],
    children: [
      picture('waitIcon', 'icon/hourglass-done', { x: -66, size: [34, 34] }),
      timer('waitTimer', { x: 18, size: [130, 38], color: look.paper }),
    ],
  }),
  costButton('btn_hurry', '加 速', { kind: 'green', size: [150, 84], fontSize: 26 }),
  button('btn_ad', '看广告', { size: [130, 84], fontSize: 24 }),
  button('btn_stop', '放弃', { kind: 'coral', size: [110, 84], fontSize: 24 }),
]);

export default fullPanel(
  'transformMainView',
  '实验室',
  [
    tabBar('tabbar', 3, { top: 72 }),
    group('bench', fill(), [
      skin('stage', 'stage', {
        ...across,
        top: STAGE_TOP,
        size: [INNER, STAGE_HEIGHT],
        children: [
          picture('stageLight', 'kit/glow', { y: -4, size: [330, 330], opacity: 150 }),
          picture('platform', 'kit/platform', { y: -112 }),
          itemCell('thing', { side: 180, y: -18, component: ThingItem }),
          text('thingName', '', { y: 126, size: [340, 44], fontSize: look.type.heading }),
          skin('levelPill', 'pill', {
            x: 82 - half,
            y: 126,
            size: [124, 42],
            children: [
              picture('levelIcon', 'icon/alembic', { x: -42, size: [30, 30] }),
              caption('levelLb', '', { x: 14, size: [80, 34], color: look.gold }),
            ],
          }),
          button('btn_reset', '重置', { small: true, x: half - 76, y: 124, size: [120, 56] }),
          smallEntrance('btn_talent', '天赋', 'icon/dizzy', { right: 16, bottom: 12 }),
        ],
      }),
      gifts,
      group('offeringGp', { ...across, top: COSTS_TOP, size: [INNER, 104] }, [
        text('offeringLb', '', { x: 16 - half, size: [230, 40], align: 'left' }),
        rows('offeringList', {
          x: 120,
          size: [340, 96],
          gap: 10,
          horizontal: true,
          justify: 'end',
          cell: itemCell('offered', { side: 92, component: ThingItem }),
        }),
      ]),
      wait,
      text('noteLb', '', { ...across, bottom: 144, size: [INNER, 40], color: look.quiet }),
      text('doneLb', '已经完美无缺', {
        ...across,
        bottom: 56,
        size: [INNER, 50],
        fontSize: 28,
        color: look.gain,
      }),
      costButton('btn_transform', '', {
        ...across,
        kind: 'gold',
        things: 2,
        bottom: 32,
        size: [400, 96],
        fontSize: look.type.heading,
      }),
    ]),
    list('things', {
      ...across,
      top: 168,
      size: [INNER + 16, 132],
      horizontal: true,
      gap: 12,
      padding: [10, 8, 10, 8],
      cell: itemCell('sample', { side: 112, component: ThingChoice }),
    }),
    group('missing', { ...across, top: 340, size: [INNER, 420] }, [
      { ...emptyView('', { icon: 'icon/alembic', hint: '' }), active: true },
    ]),
  ],
  { help: true },
);
