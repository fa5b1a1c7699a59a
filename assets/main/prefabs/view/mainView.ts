import { GrayEffect } from '#engine/effects/GrayEffect';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { menu } from '#module/main/menu';
import { cover, group, picture, pressable, row, skin, text } from '../../../kit';

const WIDTH = 720;

/** One entrance of the bottom menu; the chosen one stands on a gold plate. */
function entry({ feature, words, icon }: (typeof menu)[number]): NodeSpec {
  return {
    name: `menu${feature}`,
    size: [WIDTH / menu.length, 130],
    parts: pressable(),
    children: [
      skin('choose_bg', 'menu_on', { size: [104, 108], y: 26, opacity: 0 }),
      group('un_choose_bg', { y: 12 }, [
        picture('picture', icon, { size: [64, 64], parts: [use(GrayEffect)] }),
        picture('lock', 'icon/locked', { size: [34, 34], x: 24, y: -18, active: false }),
      ]),
      picture('icon', icon, { size: [68, 68], y: 28 }),
      text('name', words, { size: [112, 32], y: -46, fontSize: 22 }),
      group('news', { x: 36, y: 46 }, [
        picture('red', 'kit/dot', {
          active: false,
          children: [text('redNum', '', { size: [20, 22], fontSize: 18, color: '#ffffff' })],
        }),
      ]),
    ],
  };
}

/** Height of the ground below the menu, where a phone has its home bar. */
const HOME_BAR_HEIGHT = 100;

const bar = skin('menuBar', 'menu_bar', {
  size: [WIDTH, 136],
  bottom: 0,
  left: 0,
  right: 0,
  parts: [use(BlockInputEvents)],
  children: [
    skin('foot', 'veil', {
      size: [WIDTH, HOME_BAR_HEIGHT],
      bottom: -HOME_BAR_HEIGHT,
      left: 0,
      right: 0,
      color: '#fde0b0',
    }),
    row('entries', { size: [WIDTH, 130], gap: 0 }, menu.map(entry)),
    // A low bubble, as there may be buttons above it. Its tail points at the first entrance.
    skin('victory', 'bubble', {
      size: [150, 66],
      x: 92 - WIDTH / 2,
      y: 81,
      active: false,
      children: [text('victoryWords', '', { y: 9, size: [134, 34], fontSize: 22 })],
    }),
  ],
});

export default cover('mainView', [], [bar]);
