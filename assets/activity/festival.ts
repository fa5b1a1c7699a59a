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

/** Centres of the lanterns on their two strings, from the middle of the window's upper edge. */
const lanterns = [
  ...[[-290, 214], [-174, 238], [-58, 250], [58, 250], [174, 238], [290, 214]], // biome-ignore format: a string
  ...[[-232, 376], [-116, 400], [0, 410], [116, 400], [232, 376]], // biome-ignore format: a string
] as const;
const LANTERN = [96, 133] as const;
/** Distances from the window's upper edge to the two strings and to the centre of all lanterns. */
const [UPPER_STRING_Y, LOWER_STRING_Y, CENTER_Y] = [96, 262, 290];
const [GIFT, GLOW] = [54, 170];

const lantern = ([x, y]: readonly [number, number], place: number): NodeSpec => {
  const string = y - LANTERN[1] / 2 - (place < 6 ? UPPER_STRING_Y : LOWER_STRING_Y);
  return picture(`lantern${place + 1}`, 'thing/lantern_0', {
    size: LANTERN,
    x,
    y: CENTER_Y - y,
    children: [
      skin('string', 'veil', {
        size: [3, string],
        y: LANTERN[1] / 2 - 6,
        anchor: [0.5, 0],
        color: '#e0b46a',
      }),
      picture('gift', '', { size: [GIFT, GIFT], y: 6, active: false }),
      // Shines behind the lantern while it holds a gift.
      {
        ...picture('light', 'kit/glow', { size: [GLOW, GLOW], y: 6, color: '#fff3c4', active: false }),
        zIndex: -1,
      },
    ],
  });
};

const [ICON, PLATE] = [82, [128, 128]] as const;
const SIGN = [176, 46] as const;
/** Distances between the buttons, and the distance by which the middle column hangs lower. */
const [COLUMN_STEP, ROW_STEP, MIDDLE_DROP] = [226, 206, 40];

/** A button that leads to an activity: its name, words and icon, and its column and row from 0. */
type WayButton = readonly [button: string, words: string, icon: string, column: number, row: number];

const wayButton = ([name, words, icon, column, row]: WayButton): NodeSpec => ({
  name,
  size: [180, 184],
  x: (column - 1) * COLUMN_STEP,
  y: -row * ROW_STEP - (column === 1 ? MIDDLE_DROP : 0),
  parts: pressable(),
  children: [
    // Red dots are placed relative to this node.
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

/** A festival's own screen: lanterns with gifts, and below them a button for each of its activities. */
export const festivalScene = (
  name: string,
  title: string,
  scene: SceneName,
  ways: readonly WayButton[],
): NodeSpec =>
  screen(
    name,
    [backdrop(scene)],
    [
      group('lanternStrings', { size: [720, 500], top: 0, center: [0, undefined], anchor: [0.5, 1] }, [
        group('gp_19_rewards', { size: [720, 380], y: -CENTER_Y, parts: pressable() }, lanterns.map(lantern)),
      ]),
      group('ways', { size: [0, 0], center: [0, -10] }, ways.map(wayButton)),
      ribbon(title, { top: 34 }),
      closeButton('btn_close', { top: 16, right: 16 }),
    ],
  );
