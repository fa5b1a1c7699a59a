import { type NodeSpec, use } from '#engine/prefab/build';
import { EventHead } from '#module/activity/component/EventHead';
import { ExtraLine } from '#module/activity/component/ExtraLine';
import {
  caption,
  closeButton,
  group,
  panel,
  picture,
  ribbon,
  richText,
  row,
  skin,
  stepsAside,
  text,
} from '../kit';

const [WIDTH, HEAD_HEIGHT] = [656, 168];
const clock = { fontSize: 20, color: '#ffe9a8' } as const;

/** Distance from a page's upper edge to its content, which begins below the head. */
export const EVENT_BODY = HEAD_HEIGHT + 24;
/** Distance from a page's lower edge to its content. */
export const EVENT_FOOT = 24;

/** "活动倒计时：2天8时" on a pill: the label of the time is called `lb_time`. */
export const eventClock = (
  place: { x: number; y: number; active?: boolean },
  words = '活动倒计时：',
): NodeSpec =>
  skin('timeNode', 'pill', {
    ...place,
    size: [250, 36],
    anchor: [0, 0.5],
    children: [
      row('timeRow', { size: [240, 30], x: 125, gap: 6 }, [
        text('timeWords', words, clock),
        text('lb_time', '', clock),
      ]),
    ],
  });

/** A pill as wide as its words, on which `updateRounds`, `updateItemOneShow` and `updateItemsShow` of a list write. */
export function extraLine({ x, y }: { x: number; y: number }): NodeSpec {
  const icon = (name: string) => picture(name, '', { size: [34, 34], active: false });
  const count = (name: string) => text(name, '', { color: '#ffffff', active: false });
  const pill = skin('gp_exp', 'pill', {
    x: x + 116,
    y,
    size: [232, 46],
    anchor: [1, 0.5],
    opacity: 0,
    parts: [use(ExtraLine)],
    children: [
      richText('lb_extTip', '', { fontSize: 22, color: '#ffffff' }),
      ...[icon('sp_cost_icon'), count('lb_cost_num'), icon('sp_cost_icon0'), count('lb_cost_num0')],
    ],
  });
  return { ...pill, layout: { fitContent: true, spacingX: 6, paddingLeft: 18, paddingRight: 18 } };
}

/**
 * The head of a page: the activity's picture, its name and the time left. `ActivityBaseView` gives its `EventHead` the
 * activity's code. `corner` stands at its lower right, above the tabs of activities that share an icon. With
 * `clockWords` the screen writes the time left itself, behind these words into `lb_time`.
 */
export function eventHead(corner: NodeSpec['children'] = [], clockWords?: string): NodeSpec {
  const left = 30 - WIDTH / 2;
  const side = corner?.length ? 84 : 104;
  return {
    name: 'eventHead',
    size: [WIDTH, HEAD_HEIGHT],
    widget: { top: 8, horizontalCenter: 0 },
    parts: [use(EventHead, { hasOwnClock: clockWords !== undefined })],
    children: [
      picture('img_viewBg', 'kit/title_day', { size: [WIDTH, HEAD_HEIGHT] }),
      picture('bunting', 'kit/bunting', { y: HEAD_HEIGHT / 2 - 28, size: [632, 56] }),
      picture('eventPicture', '', { x: 232, y: corner?.length ? 12 : -10, size: [side, side] }),
      caption('eventName', '', {
        x: left,
        y: 6,
        size: [370, 62],
        align: 'left',
        fontSize: 46,
        outline: 4,
      }),
      eventClock({ x: left, y: -48, active: clockWords !== undefined }, clockWords),
      ...(corner ?? []),
    ],
  };
}

/** An activity's page in the entrance window, 672 wide: its head, and from `EVENT_BODY` down its content. */
export const eventPage = (
  name: string,
  children: NodeSpec['children'],
  corner?: NodeSpec['children'],
  clockWords?: string,
): NodeSpec =>
  stepsAside(
    group(name, { size: [672, 1036], top: 0, bottom: 0, center: [0, undefined] }, [
      eventHead(corner, clockWords),
      ...(children ?? []),
    ]),
  );

/** A festive stage with a line of flags along its upper edge, for a figure or a text. */
export const eventStage = (
  size: readonly [width: number, height: number],
  children: NodeSpec['children'] = [],
): NodeSpec =>
  skin('eventStage', 'stage', {
    size,
    top: 56,
    center: [0, undefined],
    children: [
      picture('bunting', 'kit/bunting', { y: size[1] / 2 - 26, size: [size[0], 56] }),
      ...(children ?? []),
    ],
  });

/** An activity's panel outside the entrance window, 600 or 672 wide: the title `lb_title`, a stage and content. */
export const eventPanel = (
  name: string,
  title: string,
  size: readonly [width: number, height: number],
  stage: NodeSpec,
  children: NodeSpec['children'],
): NodeSpec =>
  panel(name, { size, close: false }, [
    stage,
    ...(children ?? []),
    ribbon(title, undefined, 'lb_title'),
    closeButton(),
  ]);
