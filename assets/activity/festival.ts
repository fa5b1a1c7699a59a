import type { NodeSpec } from '#engine/prefab/build';
import {
  backdrop,
  caption,
  closeButton,
  group,
  picture,
  pressable,
  ribbon,
  screen,
  skin,
} from '../component';
import type { SceneName } from '../standin/scenes';

/** Lanterns on two strings, counted from the middle of the window's upper edge. */
const lanterns = [
  ...[[-290, 214], [-174, 238], [-58, 250], [58, 250], [174, 238], [290, 214]], // biome-ignore format: a string
  ...[[-232, 376], [-116, 400], [0, 410], [116, 400], [232, 376]], // biome-ignore format: a string
] as const;
const LANTERN = [96, 133] as const;
/** Where the strings are, and the middle of all lanterns. */
const [UPPER, LOWER, MIDDLE] = [96, 262, 290];
const [GIFT, GLOW] = [54, 170];

const lantern = ([x, y]: readonly [number, number], place: number): NodeSpec => {
  const string = y - LANTERN[1] / 2 - (place < 6 ? UPPER : LOWER);
  return picture(`lantern${place + 1}`, 'thing/lantern_0', {
    size: LANTERN,
    x,
    y: MIDDLE - y,
    children: [
      skin('string', 'veil', {
        size: [3, string],
        y: LANTERN[1] / 2 - 6,
        anchor: [0.5, 0],
        color: '#e0b46a',
      }),
      picture('gift', '', { size: [GIFT, GIFT], y: 6, active: false }),
      // Behind both: the lantern is lit while something is in it.
      {
        ...picture('light', 'kit/glow', { size: [GLOW, GLOW], y: 6, color: '#fff3c4', active: false }),
        zIndex: -1,
      },
    ],
  });
};

const [ICON, PLATE] = [82, [128, 128]] as const;
const SIGN = [176, 46] as const;
/** From way to way, and how much lower the middle column hangs. */
const [ACROSS, DOWN, LOWER_BY] = [226, 206, 40];

/** Button, its words, its picture and its place: column and row from 0. */
type Way = readonly [button: string, words: string, icon: string, column: number, row: number];

const way = ([name, words, icon, column, row]: Way): NodeSpec => ({
  name,
  size: [180, 184],
  x: (column - 1) * ACROSS,
  y: -row * DOWN - (column === 1 ? LOWER_BY : 0),
  parts: pressable(),
  children: [
    // Red dots stand at a fixed place from it.
    { name: 'dotPlace', x: 34, y: 18, zIndex: 1 },
    skin('plate', 'entry', { size: PLATE, y: 24 }),
    picture('wayIcon', icon, { size: [ICON, ICON], y: 30 }),
    skin('sign', 'btn_coral_small', {
      size: SIGN,
      y: -54,
      children: [caption('words', words, { size: [SIGN[0] - 14, 36], y: 3, fontSize: 26 })],
    }),
  ],
});

/** A festival's own screen: lanterns with gifts above, below them a way to each of its activities. */
export const festivalScene = (
  name: string,
  title: string,
  scene: SceneName,
  ways: readonly Way[],
): NodeSpec =>
  screen(name, [
    backdrop(scene),
    group('lanternStrings', { size: [720, 500], top: 0, center: [0, undefined], anchor: [0.5, 1] }, [
      {
        ...group('gp_19_rewards', { size: [720, 380], y: -MIDDLE }),
        parts: pressable(),
        children: lanterns.map(lantern),
      },
    ]),
    group('ways', { size: [0, 0], center: [0, -10] }, ways.map(way)),
    ribbon(title, { top: 34 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ]);
