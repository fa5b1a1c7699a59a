import { RewardTrack, TRACK_STEP, TrackCell } from '#component/ui/board/RewardTrack';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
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
  skin,
  text,
} from '../kit';
import type { SceneName } from '../standin/scenes';
import { costButton } from './costButton';
import { backdrop } from './frames';
import { itemCell } from './itemCell';

/** The window above the page, in which the strip of activities stands, and below it. */
const [ABOVE, BELOW] = [220, 24];
const STRIP = 228;
const WIDTH = 688;

/** From the upper edge of a board page to its head, and from the lower one to its foot. */
export const BOARD_HEAD = 240;
export const BOARD_FOOT = 32;

/**
 * A page of the entrance window that fills all of it with a scene of its own. Places count from the middle of the window,
 * its edges are the window's: heads at `top: BOARD_HEAD`, feet at `bottom: BOARD_FOOT`.
 */
export const boardPage = (
  name: string,
  /** Or a ground of the page's own. */
  scene: SceneName | NodeSpec,
  children: NodeSpec['children'],
  y = 0,
): NodeSpec =>
  group(name, { size: [720, 1280], top: -ABOVE, bottom: -BELOW, center: [0, undefined] }, [
    typeof scene === 'string' ? backdrop(scene, y) : scene,
    // A plate on which the strip's names can be read.
    skin('stripGround', 'veil', {
      // Also behind a notch, which the strip keeps clear of.
      size: [4000, STRIP + 200],
      top: -200,
      center: [0, undefined],
      color: '#fff3dc',
      opacity: 190,
    }),
    ...(children ?? []),
  ]);

/** Once, blue, and ten times, gold; their code sets the price. */
export function drawButtons(
  [once, onceWords]: readonly [name: string, words: string],
  [often, oftenWords]: readonly [name: string, words: string],
): NodeSpec {
  const size = [300, 104] as const;
  return group('drawButtons', { size: [612, 104], bottom: BOARD_FOOT, center: [0, undefined] }, [
    costButton(once, onceWords, { size, x: -156, kind: 'blue', fontSize: 32 }),
    costButton(often, oftenWords, { size, x: 156, kind: 'gold', fontSize: 32 }),
  ]);
}

/** Ways to a board's side pages, one beside the other: rules, ranks, prizes, market. The place is that of the first. */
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
 * What the next prize asks for, and how far the player has come. `goalGold` shows, and the claim's button, while there is
 * something to claim.
 */
export function goalCard(
  names: { words: string; bar: string; numbers: string; prize: string; claim?: string },
  place: Place,
): NodeSpec {
  const left = 24 - WIDTH / 2;
  // The button stands beside the bar.
  const length = names.claim === undefined ? 460 : 374;
  const claim =
    names.claim !== undefined &&
    button(names.claim, '领 取', { size: [150, 84], x: WIDTH / 2 - 198, kind: 'green', active: false });
  return card('goalCard', { ...centred(place), size: [WIDTH, 124] }, [
    skin('goalGold', 'card_gold', { size: [WIDTH, 124], active: false }),
    text(names.words, '', { size: [500, 34], x: left, y: 30, anchor: [0, 0.5], align: 'left' }),
    progressBar(names.bar, { size: [length, 30], x: left + length / 2, y: -20 }),
    caption(names.numbers, '', { size: [length - 40, 28], x: left + length / 2, y: -19, fontSize: 22 }),
    itemCell(names.prize, { side: 96, x: WIDTH / 2 - 66, tappable: true }),
    claim,
  ]);
}

/** The line's part of the card, behind the disc. */
const TRACK = [548, 142] as const;

/**
 * The best number on a gold disc, and rewards at equal distances along a line that scrolls. `best` names the number, the
 * words below tell whose it is. Its `RewardTrack` takes a `RewardTrackData`.
 */
export function rewardTrack(best: string, words: string, place: Place): NodeSpec {
  const disc = 64 - WIDTH / 2;
  const cell: NodeSpec = {
    name: 'trackCell',
    size: [TRACK_STEP, TRACK[1]],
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
  const line = progressBar('trackBar', { size: [TRACK[0], 20], y: -24, kind: 'gold' });
  // Both grow with the rewards, to the right.
  for (const part of line.children ?? [])
    if (part) Object.assign(part, { x: -TRACK[0] / 2, anchor: [0, 0.5] });
  const content = group('trackContent', { size: TRACK, anchor: [0, 1] }, [
    { ...line, x: TRACK[0] / 2, y: -TRACK[1] / 2 - 24 },
    rows('trackCells', { size: TRACK, left: 0, top: 0, cell, horizontal: true, gap: 0, hugs: true }),
  ]);
  const scroll: Partial<ScrollView> = { content: link(content), horizontal: true, vertical: false };
  const made = card('rewardTrack', { ...centred(place), size: [WIDTH, 150] }, [
    picture('trackDisc', 'kit/round_gold', { size: [88, 92], x: disc, y: 18 }),
    text(best, '0', { size: [76, 50], x: disc, y: 21, fontSize: 36, color: '#6b3a10' }),
    text('trackCaption', words, { size: [112, 28], x: disc, y: -50, fontSize: 20, color: look.quiet }),
    {
      ...group('trackScroll', { size: TRACK, right: 8, top: 4, parts: [use(Mask), use(ScrollView, scroll)] }),
      children: [content],
    },
  ]);
  return { ...made, parts: [...(made.parts ?? []), use(RewardTrack)] };
}

/** A thing without a cell: its picture and its count, if wanted in a white bubble. */
export function looseThing(names: { icon: string; num: string; bubble?: string }, place: Place): NodeSpec {
  const side = place.size?.[0] ?? 56;
  return group(names.bubble ?? `${names.icon}Thing`, { ...place, size: [side, side] }, [
    names.bubble !== undefined && picture('thingBubble', 'kit/round', { size: [side + 14, side + 16] }),
    picture(names.icon, '', { size: [side, side] }),
    // Large numbers reach beyond it.
    group('thingCount', { size: [side + 40, 28], y: 4 - side / 2 }, [
      caption(names.num, '', { size: [side + 40, 28], fontSize: 22 }),
    ]),
  ]);
}

/** "跳过动画": a `Toggle`. */
export function skipSwitch(name: string, place: Place): NodeSpec {
  const mark = picture('checkMark', 'kit/check_on', { x: -76, size: [40, 40], active: false });
  return {
    ...group(name, { ...place, size: [204, 80], parts: [use(Toggle, { checkMark: link(mark) })] }),
    children: [
      skin('skipPill', 'pill', { size: [204, 48] }),
      picture('skipBox', 'kit/check_off', { x: -76, size: [40, 40] }),
      mark,
      text('skipWords', '跳过动画', { size: [140, 32], x: 22, fontSize: 22, color: look.paper }),
    ],
  };
}

/** Somebody at his place: figure, number on a tag, and name (`rankName`) over value (`rankValue`) on a pill below. */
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
