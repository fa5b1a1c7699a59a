import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { ActView122Item } from '#module/exchange/items/ActView122Item';
import { ActView2122ItemCom } from '#module/exchange/items/ActView2122ItemCom';
import {
  clip,
  costButton,
  emptyView,
  eventClock,
  eventPanel,
  eventStage,
  extraLine,
  group,
  itemCell,
  look,
  picture,
  share,
  skin,
  text,
  wideList,
} from '../component';

const SIZE = [share(3), 276] as const;
const INSIDE = SIZE[0] - 16;
const STAGE = [608, 168] as const;

const cell = (name: string, component: ComponentClass, tappable: boolean): NodeSpec => ({
  name,
  size: SIZE,
  parts: [use(component)],
  children: [
    skin('offerGround', 'card', { size: SIZE }),
    skin('readyGround', 'card_gold', { size: SIZE, active: false }),
    text('offerName', '', { size: [INSIDE, 32], y: 108, fontSize: 22 }),
    itemCell('offerCell', { side: 104, y: 40, tappable }),
    text('limitLb', '', { size: [INSIDE, 28], y: -30, fontSize: 20, color: look.quiet }),
    costButton('node_purchase', '', { kind: 'gold', size: [SIZE[0] - 24, 80], y: -90, fontSize: 26 }),
  ],
});

/** An offer of an exchange shop, three in a row. */
export const offerCell = (): NodeSpec => cell('offer', ActView2122ItemCom, true);
/** An offer of an exchange shop whose thing, when tapped, opens the panel that sells it. */
export const lookedAtOffer = (): NodeSpec => cell('offer', ActView122Item, false);

/** Heights of what lies above and below a panel's list. */
const [HEAD_HEIGHT, FOOT_HEIGHT] = [240, 32];

/** Makes a panel as high as its list; more rows than fit into it scroll. */
export function hugsList(panel: NodeSpec): NodeSpec {
  const hug = use(HugContent, {
    content: link('content'),
    extra: HEAD_HEIGHT + FOOT_HEIGHT,
    least: 640,
    most: 1120,
  });
  return withParts(panel, hug);
}

/** The festival's host beside a sign. Real background pictures show their own guests. */
const host = group('host', { active: false }, [
  picture('hostShadow', 'kit/shadow', { size: [116, 26], y: -36 }),
  picture('hostFace', 'icon/bear', { size: [108, 108], y: 14 }),
  picture('hostSign', '', { size: [56, 56], x: 76, y: 12 }),
]);

/** The panel of `ActCommonListPanel`, with rows or cells of any kind. */
export const listPanel = (name: string, row: NodeSpec): NodeSpec =>
  hugsList(
    eventPanel(
      name,
      '',
      [672, 1120],
      eventStage(STAGE, [
        clip('viewFrame', { size: STAGE, radius: 26 }, [picture('img_viewBg', '', { size: STAGE })]),
        host,
        eventClock({ x: -286, y: -52 }),
        extraLine({ x: 176, y: -52 }),
      ]),
      [
        wideList('list', {
          cell: row,
          top: HEAD_HEIGHT,
          bottom: FOOT_HEIGHT,
          empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
        }),
      ],
    ),
  );
