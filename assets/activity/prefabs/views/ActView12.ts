import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView12Component } from '#module/welfare/items/ActView12Component';
import {
  button,
  caption,
  eventPanel,
  eventStage,
  group,
  INNER,
  picture,
  rows,
  share,
  skin,
  text,
} from '../../../component';

const HEIGHT = 188;
const normal = [share(4), HEIGHT] as const;
const special = [share(2), HEIGHT] as const;
const SIDE = 88;

/** One of a day's two backgrounds, with the ring that marks a reward to claim. */
const background = (kind: 'normal' | 'special', size: readonly [number, number]): NodeSpec =>
  group(`${kind}BgGroup`, { size }, [
    skin(`${kind}BgImg`, 'card', { size }),
    skin(`${kind}Effect`, 'select', { size: [size[0] + 8, size[1] + 8], active: false }),
  ]);

const day: NodeSpec = {
  name: 'sevenDay',
  size: normal,
  parts: [use(ActView12Component)],
  children: [
    group('blackGroup', { size: [SIDE, SIDE] }, [
      background('normal', normal),
      background('special', special),
      skin('iconFrame', 'cell_3', { size: [SIDE, SIDE], y: 4 }),
      picture('itemIcon', '', { size: [58, 58], y: 6 }),
      caption('itemNum', '', {
        size: [SIDE - 12, 28],
        x: SIDE / 2 - 6,
        y: -26,
        align: 'right',
        fontSize: 22,
      }),
    ]),
    text('dayTxt', '', { size: [130, 32], y: 70, fontSize: 24 }),
    text('itemName', '', { size: [132, 48], y: -68, fontSize: 20, lineHeight: 22 }),
    picture('getImg', 'kit/tick', { size: [56, 56], x: 24, y: 6, active: false }),
  ],
};

export default eventPanel(
  'ActView12',
  '7日签到',
  [672, 904],
  eventStage(
    [INNER, 262],
    [
      picture('platform', 'kit/platform', { size: [240, 60], x: -170, y: -84 }),
      { name: 'heroDynamicModel', x: -170, y: -76, scale: 0.4, parts: [use(HeroDynamicModel)] },
      caption('sevenWords', '登录7日，领取10连抽福利', {
        size: [236, 100],
        x: 140,
        y: 0,
        fontSize: 32,
        lineHeight: 42,
        outline: 3,
      }),
    ],
  ),
  [
    rows('rewardList', {
      cell: day,
      size: [INNER, 2 * HEIGHT + 12],
      top: 336,
      center: [0, undefined],
      grid: true,
      gap: 12,
    }),
    button('getBtn', '领 取', { kind: 'gold', size: [400, 104], bottom: 34, center: [0, undefined] }),
  ],
);
