import { type NodeSpec, use } from '#engine/prefab/build';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { attrLine, group, INNER, look, rows, skin, text } from '../../component';
import { fishCell } from './fishCell';

const HIGH = 124;
const SIDE = 96;
const LEFT = SIDE + 34;
const left = { anchor: [0, 0.5], align: 'left' } as const;

/** A fish of the tank, how long it is, and what it gives. Beside it stands what can be done with it, 132 wide. */
export function fishRow(
  name: string,
  component: ComponentClass<Component>,
  action?: NodeSpec,
  ground: 'card' | 'card_gold' = 'card',
): NodeSpec {
  const x = LEFT - INNER / 2;
  const cell = fishCell('fishIconItem', {
    side: SIDE,
    x: 18 + SIDE / 2 - INNER / 2,
    children: [
      group('namePlace', { x: LEFT - 18 - SIDE / 2, y: 30 }, [
        text('label_name', '', { ...left, size: [180, 40], fontSize: 26 }),
      ]),
    ],
  });
  return {
    name,
    size: [INNER, HIGH],
    parts: [use(component)],
    children: [
      skin('rowGround', ground, { size: [INNER, HIGH] }),
      cell,
      text('lb_fish_size', '', {
        ...left,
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
