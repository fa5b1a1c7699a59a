import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import {
  at,
  button,
  emptyView,
  fill,
  foeRow,
  group,
  helpButton,
  picture,
  pressable,
  ribbon,
  skin,
  text,
  wideList,
} from '../component';

/** Distance from the page's upper edge to its content, below the tabs. */
const CONTENT_TOP = 170;
const [CARD_HEIGHT, GAP] = [148, 14];
const [BOTTOM_MARGIN, BUTTON_HEIGHT] = [28, 84];

/** A small button that opens another screen, on a plate of its own. */
const way = (name: string, words: string, icon: string, place: number): NodeSpec => ({
  name,
  ...at({ bottom: BOTTOM_MARGIN, left: 32 + place * 90, size: [82, BUTTON_HEIGHT] }),
  parts: pressable(),
  children: [
    skin('plate', 'entry', fill()),
    picture('icon', icon, { size: [42, 42], y: 14 }),
    text('label', words, { y: -23, size: [76, 28], fontSize: 20 }),
  ],
});

/** The check box that skips the fights and shows only their results. */
const skip = group(
  'skipGroup',
  { bottom: BOTTOM_MARGIN, right: 26, size: [168, BUTTON_HEIGHT], parts: pressable() },
  [
    picture('box', 'kit/check_off', { x: -58 }),
    picture('skipImg', 'kit/check_on', { x: -58 }),
    text('label', '跳过战斗', { x: -30, size: [112, 60], fontSize: 24, align: 'left' }),
  ],
);

/** A page of the arenas' screen. `ownParts` stand on the gold card about the player, above the opponents. */
export const arenaPage = (
  name: string,
  title: string,
  cell: ComponentClass,
  ownParts: NodeSpec['children'],
): NodeSpec => ({
  name,
  size: [672, 1012],
  ...at(fill()),
  children: [
    skin('own', 'card_gold', {
      top: CONTENT_TOP,
      center: [0, undefined],
      size: [608, CARD_HEIGHT],
      children: ownParts,
    }),
    wideList('challengeList', {
      top: CONTENT_TOP + CARD_HEIGHT + GAP,
      bottom: BOTTOM_MARGIN + BUTTON_HEIGHT + GAP,
      cell: { ...foeRow('foe'), parts: [use(cell)] },
      // Five opponents fill a high window.
      grows: { lines: 5, tallest: 164 },
      empty: emptyView('正在寻找对手', { icon: 'icon/crossed-swords', height: 300 }),
    }),
    way('rankBtn', '排行', 'icon/bar-chart', 0),
    way('rewardBtn', '奖励', 'icon/wrapped-gift', 1),
    way('recordBtn', '记录', 'icon/scroll', 2),
    button('refreshBtn', '刷 新', {
      bottom: BOTTOM_MARGIN,
      left: 312,
      size: [150, BUTTON_HEIGHT],
      fontSize: 28,
    }),
    skip,
    ribbon(title),
    helpButton('helpBtn'),
  ],
});

/** The player's rank, points and strength on the gold card. */
export const ownWords = (rank: string, score: string, strength: string): NodeSpec[] => [
  picture('cup', 'icon/trophy', { x: -252, y: 14, size: [72, 72] }),
  text(rank, '', { align: 'left', x: -202, y: 42, size: [300, 48], fontSize: 34 }),
  text(score, '', { align: 'left', x: -202, y: 2, size: [136, 34], fontSize: 24 }),
  text(strength, '', { align: 'left', x: -60, y: 2, size: [164, 34], fontSize: 24 }),
];
