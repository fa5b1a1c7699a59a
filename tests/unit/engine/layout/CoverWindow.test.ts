/*
 * Checks the size that CoverWindow gives a picture of 1280 by 1600 after the scene has been
 * resized.
 */
import { expect, it } from 'vitest';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

const scene = new Node('scene');
scene.becomeRoot();

// Moved up by 100, the picture needs a height of 1700 + 2 * 100 = 1900, a factor of 1.1875, hence
// the width of 1520.
it.each<[string, [number, number], number, number[]]>([
  ['a phone', [720, 1280], 0, [1280, 1600]],
  ['a desktop', [2560, 1280], 0, [2560, 3200]],
  ['a long phone, with the picture moved up', [720, 1700], 100, [1520, 1900]],
])('a scene covers %s', (_, window, y, expected) => {
  const screen = scene.addChild(new Node('screen'));
  screen.setSize(720, 1280);
  const picture = screen.addChild(new Node('picture'));
  picture.addComponent(CoverWindow, { width: 1280, height: 1600, y });
  runFrame(0);
  scene.setSize(...window);
  runFrame(0);
  expect([picture.width, picture.height, picture.x, picture.y]).toEqual([...expected, 0, y]);
  screen.destroy();
});
