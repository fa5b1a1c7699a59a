import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GiftBag } from '#module/gifts/items/GiftBag';
import {
  button,
  eventPanel,
  eventStage,
  group,
  iconButton,
  itemCell,
  picture,
  rows,
  skin,
  tabs,
  text,
} from '../component';

const STAGE = [536, 240] as const;
const HALF_WIDTH = STAGE[0] / 2;
/** Sides of a gift's mark and of its larger touch area. The lit mark belongs to the gift on show. */
const [MARK_SIDE, TOUCH_SIDE] = [34, 56];

const mark: NodeSpec = {
  name: 'mark',
  size: [TOUCH_SIDE, TOUCH_SIDE],
  parts: [use(TabBarItemComponent)],
  children: [
    picture('background', 'kit/star_dark', { size: [MARK_SIDE, MARK_SIDE] }),
    picture('foreground', 'kit/star_on', { size: [MARK_SIDE, MARK_SIDE], active: false }),
    text('text', '', { active: false }),
    { name: 'noticeNode' },
  ],
};

const LEAD_HEIGHT = 36;

/** Names of a panel's nodes, and its fixed text. */
interface GiftNames {
  readonly rewards: string;
  readonly buy: string;
  /** Text above the rewards. */
  readonly lead?: string;
  readonly time?: string;
  /** Only in panels with several gifts, as are `left` and `right`. */
  readonly marks?: string;
  readonly left?: string;
  readonly right?: string;
}

/** The gift that pops up: `img_bg` is its picture. */
export const giftBag = (source: string, place: { x?: number; y?: number } = {}): NodeSpec =>
  group('giftBag', { size: [220, 200], ...place, parts: [use(GiftBag)] }, [
    picture('spine2', 'kit/glow_gold', { size: [300, 260] }),
    picture('bagShadow', 'kit/shadow', { size: [190, 36], y: -76 }),
    group('spine1', { size: [150, 150] }, [picture('img_bg', source, { size: [150, 150] })]),
    group('spine3', { size: [220, 160] }, [
      picture('spark1', 'icon/sparkles', { size: [44, 44], x: -108, y: 44 }),
      picture('spark2', 'icon/sparkles', { size: [34, 34], x: 108, y: 10 }),
    ]),
  ]);

/**
 * A panel that shows one gift at a time, filled by `GiftPanel`. `stage` lies in its festive upper part, `words` above
 * the price.
 */
export const giftPanel = (
  name: string,
  title: string,
  names: GiftNames,
  stage: readonly NodeSpec[],
  words: NodeSpec | false = false,
): NodeSpec => {
  const { rewards, buy, lead, time, marks, left, right } = names;
  const height = words ? 776 : 700;
  const rewardsTop = marks ? 358 : 338;
  return eventPanel(
    name,
    title,
    [600, height],
    eventStage(STAGE, [
      ...stage,
      time !== undefined &&
        skin('timeNode', 'pill', {
          size: [170, 38],
          x: HALF_WIDTH - 96,
          y: 30 - STAGE[1] / 2,
          children: [text(time, '', { size: [156, 32], fontSize: 20, color: '#ffe9a8' })],
        }),
      left !== undefined && iconButton(left, 'kit/arrow_left', { x: 36 - HALF_WIDTH, y: -6 }),
      right !== undefined && iconButton(right, 'kit/arrow_right', { x: HALF_WIDTH - 36, y: -6 }),
    ]),
    [
      marks !== undefined &&
        tabs(marks, { size: [STAGE[0], TOUCH_SIDE], top: 295, center: [0, undefined], gap: 0 }, mark),
      lead !== undefined &&
        text('rewardLead', lead, {
          size: [STAGE[0], LEAD_HEIGHT],
          top: rewardsTop - 6,
          center: [0, undefined],
          fontSize: 24,
        }),
      rows(rewards, {
        size: [STAGE[0], 104],
        top: lead ? rewardsTop + LEAD_HEIGHT : rewardsTop,
        center: [0, undefined],
        gap: 30,
        horizontal: true,
        justify: 'center',
        cell: itemCell('giftReward', { side: 104, tappable: true, named: true }),
      }),
      words,
      button(buy, '', {
        kind: 'gold',
        size: [400, 104],
        bottom: 34,
        center: [0, undefined],
        fontSize: 40,
      }),
    ],
  );
};
