/*
 * Builds a row for one fish by combining `fishCell` with labels for length and attributes. The
 * caller's `component` sits on the root, while the cell brings its own component for icon and
 * name.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { attrLine, group, INNER, look, rows, skin, text } from '../../component';
import { fishCell } from './fishCell';

const HEIGHT = 124;
const CELL_SIDE = 96;
/**
 * The cell starts at 18 and ends at 114, so text begins 16 after it.
 */
const TEXT_LEFT = CELL_SIDE + 34;

/** A fish of the tank, its length and its attributes. `action`: a button at the right, 132 wide. */
export function fishRow(
  name: string,
  component: ComponentClass<Component>,
  action?: NodeSpec,
  ground: 'card' | 'card_gold' = 'card',
): NodeSpec {
  // The same distance, now counted from the row's centre.
  const x = TEXT_LEFT - INNER / 2;
  // `named` stays off, so `fishCell` adds no name below; this group supplies `label_name` beside
  // the icon instead. Its x counts from the cell's centre: 130 - 18 - 48 = 64, and with the centre
  // at 66 that gives 130 again.
  const cell = fishCell('fishIconItem', {
    side: CELL_SIDE,
    x: 18 + CELL_SIDE / 2 - INNER / 2,
    children: [
      group('namePlace', { x: TEXT_LEFT - 18 - CELL_SIDE / 2, y: 30 }, [
        text('label_name', '', { align: 'left', size: [180, 40], fontSize: 26 }),
      ]),
    ],
  });
  return {
    name,
    size: [INNER, HEIGHT],
    parts: [use(component)],
    children: [
      skin('rowGround', ground, { size: [INNER, HEIGHT] }),
      cell,
      text('lb_fish_size', '', {
        align: 'left',
        x: x + 188,
        y: 30,
        size: [120, 34],
        fontSize: 22,
        color: look.quiet,
      }),
      rows('list_attr', {
        cell: attrLine('bonus', 300, false),
        x: x - 16,
        y: -22,
        anchor: [0, 0.5],
        size: [300, 42],
      }),
      action,
    ],
  };
}
