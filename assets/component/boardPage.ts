import { RewardTrack, TRACK_STEP, TrackCell } from '#component/ui/board/RewardTrack';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Toggle } from '#engine/ui/Toggle';
import {
  button,
  caption,
  card,
  centred,
  entrance,
  group,
  look,
  type Place,
  picture,
  progressBar,
  rows,
  scroll,
  skin,
  text,
} from '../kit';
import type { SceneName } from '../standin/scenes';
import { costButton } from './costButton';
import { backdrop } from './frames';
import { itemCell } from './itemCell';

/** Height of the entrance window above the page, where the strip of activities stands, and below the page. */
const [SPACE_ABOVE, SPACE_BELOW] = [220, 24];
const STRIP_HEIGHT = 228;
const WIDTH = 688;

/** Distance from a board page's upper edge to its content. */
export const BOARD_HEAD = 240;
/** Distance from a board page's lower edge to its content. */
export const BOARD_FOOT = 32;

/**
 * An activity's page whose scene fills the whole entrance window. Its edges and its centre are the window's, so its
 * content reaches from `top: BOARD_HEAD` to `bottom: BOARD_FOOT`.
 */
export const boardPage = (
  name: string,
  /** The name of a scene, or a node in its place. */
  scene: SceneName | NodeSpec,
  children: NodeSpec['children'],
  y = 0,
): NodeSpec =>
  group(name, { size: [720, 1280], top: -SPACE_ABOVE, bottom: -SPACE_BELOW, center: [0, undefined] }, [
    typeof scene === 'string' ? backdrop(scene, y) : scene,
    // A light plate, on which the names in the strip of activities can be read.
    skin('stripGround', 'veil', {
      // Reaches behind a notch, which the strip itself keeps clear of.
      size: [4000, STRIP_HEIGHT + 200],
      top: -200,
      center: [0, undefined],
      color: '#fff3dc',
      opacity: 190,
    }),
    ...(children ?? []),
  ]);

/** Two buttons: draw once, in blue, and draw ten times, in gold. Code sets their prices. */
export function drawButtons(
  [once, onceWords]: readonly [name: string, words: string],
  [tenTimes, tenTimesWords]: readonly [name: string, words: string],
): NodeSpec {
  const size = [300, 104] as const;
  return group('drawButtons', { size: [612, 104], bottom: BOARD_FOOT, center: [0, undefined] }, [
    costButton(once, onceWords, { size, x: -156, kind: 'blue', fontSize: 32 }),
    costButton(tenTimes, tenTimesWords, { size, x: 156, kind: 'gold', fontSize: 32 }),
  ]);
}

/** Entrances to a board's side pages, side by side: rules, ranks, prizes, market. */
export const sideWays = (
  ways: readonly (readonly [name: string, words: string, icon: string])[],
  place: Place = { left: 16, bottom: BOARD_FOOT },
): NodeSpec =>
  group(
    'sideWays',
    { ...place, size: [ways.length * 106, 100] },
    ways.map(([name, words, icon], i) => entrance(name, words, icon, { left: i * 106, top: 0 })),
  );

/**
 * The next prize, what it asks for, and the player's progress. Code shows `goalGold` and the claim button while there
 * is something to claim.
 */
export function goalCard(
  names: { words: string; bar: string; numbers: string; prize: string; claim?: string },
  place: Place,
): NodeSpec {
  const left = 24 - WIDTH / 2;
  // Beside a claim button, the text and the bar are shorter.
  const [textLength, length] = names.claim === undefined ? [500, 460] : [384, 374];
  const claim =
    names.claim !== undefined &&
    button(names.claim, '领 取', { size: [150, 84], x: WIDTH / 2 - 198, kind: 'green', active: false });
  return card('goalCard', { ...centred(place), size: [WIDTH, 124] }, [
    skin('goalGold', 'card_gold', { size: [WIDTH, 124], active: false }),
    text(names.words, '', { size: [textLength, 34], x: left, y: 30, align: 'left' }),
    progressBar(names.bar, { size: [length, 30], x: left + length / 2, y: -20 }),
    caption(names.numbers, '', { size: [length - 40, 28], x: left + length / 2, y: -19, fontSize: 22 }),
    itemCell(names.prize, { side: 96, x: WIDTH / 2 - 66, tappable: true }),
    claim,
  ]);
}

/** Size of the line's scrolling window, right of the disc. */
const TRACK_SIZE = [548, 142] as const;

/**
 * The player's best result on a gold disc, and rewards at equal distances along a line that scrolls. `best` names the
 * result's label, `words` stand below it. Its `RewardTrack` takes a `RewardTrackData`.
 */
export function rewardTrack(best: string, words: string, place: Place): NodeSpec {
  const disc = 64 - WIDTH / 2;
  const cell: NodeSpec = {
    name: 'trackCell',
    size: [TRACK_STEP, TRACK_SIZE[1]],
    parts: [use(TrackCell)],
    children: [
      itemCell('trackReward', { side: 88, y: 20, tappable: true }),
      picture('trackTick', 'kit/tick', { size: [48, 48], y: 20, active: false }),
      skin('trackPill', 'pill', {
        size: [60, 30],
        y: -50,
        children: [text('trackMark', '', { size: [54, 28], fontSize: 22, color: look.paper })],
      }),
    ],
  };
  const line = progressBar('trackBar', { size: [TRACK_SIZE[0], 20], y: -24, kind: 'gold' });
  // Ground and fill grow to the right with the number of rewards.
  for (const part of line.children ?? [])
    if (part) Object.assign(part, { x: -TRACK_SIZE[0] / 2, anchor: [0, 0.5] });
  const content = group('trackContent', { size: TRACK_SIZE, anchor: [0, 1] }, [
    { ...line, x: TRACK_SIZE[0] / 2, y: -TRACK_SIZE[1] / 2 - 24 },
    rows('trackCells', { size: TRACK_SIZE, left: 0, top: 0, cell, horizontal: true, gap: 0, hugs: true }),
  ]);
  return card('rewardTrack', { ...centred(place), size: [WIDTH, 150], parts: [use(RewardTrack)] }, [
    picture('trackDisc', 'kit/round_gold', { size: [88, 92], x: disc, y: 18 }),
    text(best, '0', { size: [76, 50], x: disc, y: 21, fontSize: 36, color: '#6b3a10' }),
    text('trackCaption', words, { size: [112, 28], x: disc, y: -50, fontSize: 20, color: look.quiet }),
    scroll('trackScroll', { size: TRACK_SIZE, right: 8, top: 4, horizontal: true }, content),
  ]);
}

/** An item without a cell: its picture and its count, in a white bubble if `bubble` names one. */
export function looseThing(names: { icon: string; num: string; bubble?: string }, place: Place): NodeSpec {
  const side = place.size?.[0] ?? 56;
  return group(names.bubble ?? `${names.icon}Thing`, { ...place, size: [side, side] }, [
    names.bubble !== undefined && picture('thingBubble', 'kit/round', { size: [side + 14, side + 16] }),
    picture(names.icon, '', { size: [side, side] }),
    // Wider than the picture, for large numbers.
    group('thingCount', { size: [side + 40, 28], y: 4 - side / 2 }, [
      caption(names.num, '', { size: [side + 40, 28], fontSize: 22 }),
    ]),
  ]);
}

/** The check box that skips an animation: a `Toggle`. */
export function skipSwitch(name: string, place: Place): NodeSpec {
  const mark = picture('checkMark', 'kit/check_on', { x: -76, size: [40, 40], active: false });
  const parts = [use(Toggle, { checkMark: link(mark) })];
  return group(name, { ...place, size: [204, 80], parts }, [
    skin('skipPill', 'pill', { size: [204, 48] }),
    picture('skipBox', 'kit/check_off', { x: -76, size: [40, 40] }),
    mark,
    text('skipWords', '跳过动画', { size: [140, 32], x: 22, fontSize: 22, color: look.paper }),
  ]);
}

/** A ranked player: figure, rank on a tag, and name (`rankName`) over value (`rankValue`) on a pill below. */
export function rankPlace(name: string, figure: NodeSpec, place: Place): NodeSpec {
  const [width, height] = place.size ?? [200, 200];
  const pill = Math.min(width, 190);
  const line = { size: [pill - 20, 28], fontSize: 22 } as const;
  return group(name, { ...place, size: [width, height] }, [
    figure,
    skin('rankTag', 'tag_5', {
      size: [48, 44],
      x: 34 - width / 2,
      y: height / 2 - 30,
      children: [caption('rankNumber', '', { size: [46, 34], fontSize: 26 })],
    }),
    skin('rankPill', 'pill', {
      size: [pill, 58],
      y: 26 - height / 2,
      children: [
        text('rankName', '', { ...line, y: 13, color: look.paper }),
        text('rankValue', '', { ...line, y: -13, color: look.gold }),
      ],
    }),
  ]);
}
